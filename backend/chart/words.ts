// The language of the sentences about a chart, and how each language names the terms in them.
import {
  GAN_ZHI_READINGS,
  getWuXingFromTiangan,
  isDiZhi,
  isTianGan,
  tianGanWuXingMap,
} from '../../src/bazi/Bazi';
import texts from '../../src/i18n/locales/en/global.json';
import japanese from '../../src/i18n/locales/ja/global.json';
import korean from '../../src/i18n/locales/ko/global.json';
import vietnamese from '../../src/i18n/locales/vi/global.json';
import { withParticles } from './particles';
import { toTraditional } from './traditional';

/** The same thing in each language. Traditional Chinese follows from the first. */
export type Phrase = [chinese: string, english: string, japanese: string, korean: string, vietnamese: string];

/** Chooses the reader's. */
export type Say = (...phrase: Phrase) => string;

/**
 * Must keep the order of Phrase, since a language's position here is the index of its text there.
 * A new language needs an entry in both, and a text in every phrase.
 */
const ORDER = ['zh', 'en', 'ja', 'ko', 'vi'];

/** `names`: of people, which stay as they are written. English for a language that the app doesn't have. */
export function sayIn(locale = 'en', ...names: string[]): Say {
  // Two letters are enough to choose the text, so "zh" and "zh-TW" both start from the Chinese
  // one. An unknown locale gives -1, where a phrase has nothing, and that leads to the English
  // fallback.
  const place = ORDER.indexOf(locale.slice(0, 2));
  // The position is worked out once, and the function returned serves for any number of phrases.
  return (...phrase) => {
    const text = phrase[place] ?? phrase[1];
    // Works on the finished sentence, when the name before a particle is known: 금을(를) becomes 금을,
    // as 금 ends in a consonant, and 토을(를) becomes 토를.
    if (locale === 'ko') return withParticles(text);
    // Also converts the terms that were filled into the sentence, so 劫财 comes out as 劫財. Only this
    // step could alter the names of people, which is why they are handed on here and nowhere else.
    return locale === 'zh-TW' ? toTraditional(text, names) : text;
  };
}

/**
 * Keyed by the characters that the chart itself uses, as are the other tables of this kind.
 * Callers pass the Chinese term and get the word for it.
 */
const ELEMENTS: Record<string, string> = { 金: 'metal', 木: 'wood', 水: 'water', 火: 'fire', 土: 'earth' };
/**
 * The key of the hour is the simplified 时, the form that the pillars' keys have to use as well.
 */
const PILLARS: Record<string, string> = { 年: 'year', 月: 'month', 日: 'day', 时: 'hour' };

/**
 * One flat table for four groups of terms, so englishTerm needn't be told which group a term
 * belongs to. If two groups had the same key, the later one would win.
 */
const TERMS: Record<string, string> = {
  ...texts.bazi.shishen,
  ...texts.bazi.geju,
  ...texts.bazi.shensha,
  ...texts.bazi.xingyun,
};

/**
 * Like its neighbours, it returns what it doesn't know unchanged, so an unexpected term shows up
 * in Chinese instead of as "undefined".
 */
export const englishElement = (element: string) => ELEMENTS[element] ?? element;
export const englishPillar = (key: string) => PILLARS[key] ?? key;
/** As the app itself says it. */
export const englishTerm = (term: string) => TERMS[term] ?? term;
/** "Jia wood" */
export const englishStem = (stem: string) =>
  isTianGan(stem) ? `${GAN_ZHI_READINGS[stem].en} ${englishElement(tianGanWuXingMap[stem])}` : stem;
/**
 * Gives the reading alone, without an element, unlike englishStem: 子 is "Zi", while 甲 is "Jia
 * wood".
 */
export const englishBranch = (branch: string) => (isDiZhi(branch) ? GAN_ZHI_READINGS[branch].en : branch);
/** "Jia-Zi" */
export const englishCycle = ([stem = '', branch = '']: string) =>
  `${isTianGan(stem) ? GAN_ZHI_READINGS[stem].en : stem}-${englishBranch(branch)}`;
/** The app draws a ten god so marked in the colour of its element. */
export const markGod = (god: string) => `<span data-shishen="shishen">${god}</span>`;
/**
 * For a term that opens a sentence, since the element words are in lower case. An empty word stays
 * empty.
 */
export const capital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
/**
 * Takes the Chinese elements and translates them itself. British usage puts no comma before the
 * last "and": "metal, wood and water".
 */
export const englishList = (elements: readonly string[]) =>
  new Intl.ListFormat('en-GB').format(elements.map(englishElement));

/** The app's own names of elements, stems, branches, animals, ten gods, patterns, phases, spirits and pillars. */
function namesIn({ bazi }: typeof japanese | typeof korean | typeof vietnamese, pillars: string) {
  // Stems and branches are prepared apart from the other terms because their texts hold more than
  // the reading. A text of "甲", a line break and "(gap)" would be cut down to "gap".
  const readings = Object.entries({ ...bazi.tiangan, ...bazi.dizhi }).map(([term, text]) => [
    term,
    // The character may stand on a line of its own, and its reading in brackets.
    text.replace(/^.*\n/, '').replace(/[()]/g, ''),
  ]);
  // Later entries replace earlier ones with the same key: readings go before the groups above
  // them, and the names of the pillars before everything. These are matched by position, so
  // `pillars` must list year, month, day and hour in that order, with single spaces between them.
  const names: Record<string, string> = {
    ...{ ...bazi.wuxing, ...bazi.shishen, ...bazi.geju, ...bazi.xingyun, ...bazi.shenxiao, ...bazi.shensha },
    ...Object.fromEntries(readings),
    ...Object.fromEntries(pillars.split(' ').map((name, index) => ['年月日时'.charAt(index), name])),
  };
  // A term without a name is returned as it is, so callers can pass any text and needn't check it
  // first.
  return (term: string) => names[term] ?? term;
}
/**
 * The lookups are built once, when the module loads. Japanese writes the pillars with the same
 * characters, except that 时 becomes 時.
 */
export const ja = namesIn(japanese, '年 月 日 時');
export const ko = namesIn(korean, '연 월 일 시');
/**
 * Each pillar has to be a single word here, because the list is split at its spaces: năm goes to 年
 * and giờ to 时.
 */
export const vi = namesIn(vietnamese, 'năm tháng ngày giờ');

/** "Jia wood" */
export function nameOfStem(name: string, say: Say): string {
  // The element that belongs to the stem, 木 for 甲. For a name that has none, the empty text leaves
  // just the name.
  const own = getWuXingFromTiangan(name) ?? '';
  // Chinese and Japanese keep the characters, as in 甲木, and Korean joins its two readings. Only
  // English and Vietnamese put a space between stem and element.
  return say(name + own, englishStem(name), name + own, ko(name) + ko(own), `${vi(name)} ${vi(own)}`);
}
/** "Jia-Zi" */
export const nameOfCycle = (name: string, say: Say): string =>
  say(name, englishCycle(name), name, Array.from(name, ko).join(''), Array.from(name, vi).join(' '));

/** What each ten god stands for in somebody's life. */
export const TEN_GOD_SENSES: Record<string, Phrase> = {
  比肩: [
    '独立自主、同伴相助',
    'independence and loyal companions',
    '自立心と頼れる仲間',
    '독립심과 든든한 동료',
    'tính tự lập và bạn đồng hành',
  ],
  劫财: [
    '敢闯敢争、重情重义',
    'daring and competition',
    '大胆さと競争心',
    '대담함과 경쟁심',
    'sự táo bạo và cạnh tranh',
  ],
  食神: [
    '才艺与享受生活',
    'talent and the joy of living',
    '才能と人生を楽しむ心',
    '재능과 삶을 즐기는 여유',
    'tài năng và niềm vui sống',
  ],
  伤官: [
    '创意与不拘常规',
    'new ideas and a will of your own',
    '独創性と自由な発想',
    '창의력과 자유로운 생각',
    'sáng tạo và cá tính riêng',
  ],
  偏财: [
    '机会与人脉',
    'opportunities and a generous hand',
    'チャンスと人脈',
    '기회와 인맥',
    'cơ hội và các mối quan hệ',
  ],
  正财: [
    '踏实收入、善于理财',
    'steady income and good housekeeping',
    '堅実な収入と金銭管理',
    '안정된 수입과 알뜰한 관리',
    'thu nhập ổn định và khéo quản lý',
  ],
  七杀: [
    '魄力与担当压力',
    'drive and strength under pressure',
    '行動力と重圧に負けない強さ',
    '추진력과 압박을 이기는 힘',
    'nghị lực và sức chịu áp lực',
  ],
  正官: [
    '责任与名声',
    'responsibility and a good name',
    '責任感と信用',
    '책임감과 명예',
    'trách nhiệm và danh tiếng',
  ],
  偏印: [
    '直觉与独到钻研',
    'intuition and unusual knowledge',
    '直感と独自の探究心',
    '직관과 남다른 탐구심',
    'trực giác và kiến thức độc đáo',
  ],
  正印: ['学习与关爱', 'learning and care', '学びと思いやり', '배움과 보살핌', 'học hỏi và sự chăm sóc'],
};

/**
 * Texts for one stem, each in all five languages. The images begin in lower case in English and
 * Vietnamese, so that they can stand within a sentence.
 */
interface StemWords {
  /** What the stem is likened to. */
  image: Phrase;
  /**
   * Stands by itself: it begins with a capital in English and Vietnamese, and has no full stop.
   */
  nature: Phrase;
  /**
   * Two lines in every language, parted by a single line break within the text.
   */
  poem: Phrase;
}

/**
 * Has an entry for each of the ten stems; any other key gives undefined. The Chinese texts are in
 * simplified characters only. When one of them gains a character that is written differently in
 * traditional script, the table in traditional.ts needs that pair too, or the simplified form
 * stays.
 */
export const STEM_WORDS: Record<string, StemWords> = {
  甲: {
    image: ['参天大树', 'a tall tree', '大樹', '큰 나무', 'cây cổ thụ'],
    nature: [
      '正直向上',
      'Upright, always growing',
      'まっすぐで向上心がある',
      '곧고 늘 자라는 성품',
      'Ngay thẳng, luôn vươn lên',
    ],
    poem: [
      '一木擎天立，\n春来叶自新。',
      'One trunk holds up the sky;\nin spring the leaves return by themselves.',
      '一本の幹が空を支え、\n春には若葉がひとりでに戻る。',
      '한 그루가 하늘을 떠받치고,\n봄이면 새잎이 절로 돋는다.',
      'Một thân cây đỡ bầu trời,\nxuân về lá lại tự xanh.',
    ],
  },
  乙: {
    image: ['藤蔓花草', 'vines and flowers', 'つると草花', '덩굴과 꽃', 'dây leo và hoa cỏ'],
    nature: [
      '柔韧灵活',
      'Supple and adaptable',
      'しなやかで柔軟',
      '유연하고 융통성 있는 성품',
      'Mềm dẻo, linh hoạt',
    ],
    poem: [
      '细藤缘壁上，\n风过不曾折。',
      'A thin vine climbs the wall;\nthe wind goes by and breaks nothing.',
      '細いつるが壁をのぼり、\n風が過ぎても折れはしない。',
      '가는 덩굴이 담을 오르고,\n바람이 지나도 꺾이지 않는다.',
      'Dây mảnh men theo vách,\ngió qua chẳng gãy cành nào.',
    ],
  },
  丙: {
    image: ['当空太阳', 'the sun', '太陽', '태양', 'mặt trời'],
    nature: ['热情开朗', 'Warm and open', '情熱的で明るい', '따뜻하고 밝은 성품', 'Nồng nhiệt, cởi mở'],
    poem: [
      '日出千山暖，\n光来万物明。',
      'The sun comes up on a thousand hills;\nwhat lay in the dark is clear.',
      '日が昇り千の山が温まり、\n光が届き万物が明るむ。',
      '해가 뜨니 온 산이 따뜻하고,\n빛이 오니 만물이 환하다.',
      'Mặt trời lên, nghìn núi ấm,\nánh sáng về, vạn vật tỏ tường.',
    ],
  },
  丁: {
    image: ['灯烛之火', 'a lamp', 'ともしび', '등불', 'ngọn đèn'],
    nature: ['细腻温和', 'Gentle and attentive', '繊細で穏やか', '섬세하고 온화한 성품', 'Tinh tế, dịu dàng'],
    poem: [
      '一灯照夜静，\n不与日争辉。',
      'One lamp lights the quiet night\nand leaves the day to the sun.',
      'ひとつの灯が夜を静かに照らし、\n日とは輝きを競わない。',
      '등불 하나 고요한 밤을 비추고,\n해와 빛을 다투지 않는다.',
      'Một ngọn đèn soi đêm vắng,\nchẳng tranh sáng với ban ngày.',
    ],
  },
  戊: {
    image: ['高山厚土', 'a mountain', '高い山', '높은 산', 'ngọn núi cao'],
    nature: [
      '稳重可靠',
      'Steady and dependable',
      '落ち着いて頼もしい',
      '듬직하고 믿음직한 성품',
      'Vững vàng, đáng tin',
    ],
    poem: [
      '山高云作伴，\n岁久石无言。',
      'Clouds keep the mountain company;\nyears pass, and the rock says nothing.',
      '高い山は雲を友とし、\n年を経ても岩は語らない。',
      '높은 산은 구름을 벗 삼고,\n세월이 가도 바위는 말이 없다.',
      'Núi cao có mây làm bạn,\nnăm tháng qua, đá lặng thinh.',
    ],
  },
  己: {
    image: ['田园沃土', 'garden soil', '田畑の土', '기름진 밭', 'đất vườn màu mỡ'],
    nature: ['包容踏实', 'Patient and practical', '寛容で堅実', '너그럽고 착실한 성품', 'Bao dung, thực tế'],
    poem: [
      '一犁春雨足，\n百谷自田中。',
      'One furrow and enough spring rain:\nthe field does the rest.',
      'ひと鋤の土に春の雨、\nあとは畑が実らせる。',
      '한 고랑 봄비면 넉넉하니,\n나머지는 밭이 해낸다.',
      'Một luống cày, mưa xuân đủ,\nphần còn lại đất sẽ lo.',
    ],
  },
  庚: {
    image: ['刀剑钢铁', 'forged iron', '鍛えた鉄', '단단한 쇠', 'thép đã tôi'],
    nature: [
      '果断刚强',
      'Decisive and strong',
      '決断力があり強い',
      '결단력 있고 강한 성품',
      'Quyết đoán, mạnh mẽ',
    ],
    poem: [
      '百炼方成器，\n出匣剑有声。',
      'The hundredth fire makes the tool;\nthe blade rings as it is drawn.',
      '百たび鍛えて器となり、\n鞘を離れて剣は鳴る。',
      '백 번 달구어 그릇이 되고,\n칼집을 나서며 칼이 운다.',
      'Trăm lần lửa mới thành khí cụ,\nrời vỏ, gươm ngân vang.',
    ],
  },
  辛: {
    image: ['珠玉首饰', 'a jewel', '宝石', '보석', 'viên ngọc'],
    nature: [
      '敏锐讲究',
      'Keen and particular',
      '鋭くこだわりがある',
      '예리하고 꼼꼼한 성품',
      'Sắc sảo, kỹ tính',
    ],
    poem: [
      '水洗尘泥尽，\n清光在掌中。',
      'Water takes the mud away;\na clear light lies in the hand.',
      '水が泥を洗い流し、\n澄んだ光が手のひらに。',
      '물이 진흙을 씻어 내니,\n맑은 빛이 손안에 있다.',
      'Nước rửa sạch bùn đất,\nánh trong nằm giữa lòng tay.',
    ],
  },
  壬: {
    image: ['江河大海', 'a great river', '大河', '큰 강', 'dòng sông lớn'],
    nature: [
      '开阔善变',
      'Broad and quick to change',
      'おおらかで変化に強い',
      '넓고 변화에 능한 성품',
      'Phóng khoáng, mau thích nghi',
    ],
    poem: [
      '江水东流去，\n千湾不改心。',
      'A thousand bends,\nand the river still means to reach the sea.',
      '千の曲がり角を過ぎても、\n川は海への思いを変えない。',
      '천 굽이를 돌아도,\n강은 바다로 가는 마음을 바꾸지 않는다.',
      'Nghìn khúc quanh co,\nsông vẫn một lòng về biển.',
    ],
  },
  癸: {
    image: ['雨露清泉', 'rain and dew', '雨と露', '비와 이슬', 'mưa và sương'],
    nature: [
      '沉静敏感',
      'Quiet and perceptive',
      '静かで感受性が豊か',
      '차분하고 섬세한 성품',
      'Trầm lặng, nhạy cảm',
    ],
    poem: [
      '夜雨无声落，\n朝来草色深。',
      'Rain fell at night without a sound;\nthe grass is greener this morning.',
      '夜の雨は音もなく降り、\n朝の草はいっそう青い。',
      '밤비는 소리 없이 내리고,\n아침 풀빛은 더 짙다.',
      'Mưa đêm rơi không tiếng,\nsáng ra cỏ thêm xanh.',
    ],
  },
};

/** The surroundings that a branch gives to the image of its stem. */
export const BRANCH_WORDS: Record<string, Phrase> = {
  子: ['寒江边', 'by a cold river', '冷たい川辺', '차가운 강가', 'bên dòng sông lạnh'],
  丑: ['冻土上', 'on frozen ground', '凍った大地', '얼어붙은 땅', 'trên đất đóng băng'],
  寅: ['春山里', 'in the hills of spring', '春の山', '봄 산', 'giữa núi xuân'],
  卯: ['花径旁', 'beside a path in bloom', '花咲く小道', '꽃길 옆', 'bên lối đầy hoa'],
  辰: ['雨后田野间', 'in fields after the rain', '雨上がりの野', '비 갠 들판', 'trên đồng sau mưa'],
  巳: ['炉火边', 'beside a hearth', '炉のそば', '화롯가', 'bên bếp lửa'],
  午: ['正午', 'at noon', '真昼', '한낮', 'lúc giữa trưa'],
  未: ['夏日园中', 'in a summer garden', '夏の庭', '여름 정원', 'trong vườn mùa hạ'],
  申: ['矿山前', 'before hills full of ore', '鉱山のふもと', '광산 앞', 'trước núi quặng'],
  酉: ['秋月下', 'under an autumn moon', '秋の月の下', '가을 달 아래', 'dưới trăng thu'],
  戌: ['余烬旁', 'beside the embers', '残り火のそば', '잔불 곁', 'bên đống than hồng'],
  亥: ['冬湖边', 'by a lake in winter', '冬の湖畔', '겨울 호숫가', 'bên hồ mùa đông'],
};
