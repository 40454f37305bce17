// What the app's glossaries lack.
import type { LanguageEnum } from '../../src/i18n/languages';

/**
 * English is required because it is the last resort when nothing else is found; the other
 * languages may be left out. A gap is no error: a title falls back to English at once, while a
 * text first gives way to the guide. 天干, for example, has no Chinese text here, so a Chinese
 * reader gets the app's own tip, or else the English words.
 */
type Words = Partial<Record<LanguageEnum, string>> & { en: string };

/**
 * A concept needs a guide or a text, or its page can end up empty when the app has no tip for it.
 * The entries below have one or the other. If one had both, the text would win in the languages
 * that it covers, and the guide would come before the English text in the rest. Both are read as
 * Markdown, so the passages of a guide become separate paragraphs, in the order of the list.
 */
interface Concept {
  /**
   * Heads the concept's own page and also the section that explains the concept below a single
   * term. On its own page the heading disappears where it equals the key: 天干 shows no second 天干 in
   * Chinese, but "Heavenly Stems" in English. 日柱等级 is titled 日柱, so there both appear.
   */
  title: Words;
  /** Texts of the dashboard that explain it. */
  guide?: string[];
  /** Where there are none. */
  text?: Words;
}

/**
 * The five arguments are all strings and go by position: English, simplified Chinese, traditional
 * Chinese, Japanese, Korean. Two of them swapped would still compile and show up only on the page.
 * Since all five are required, a title made here has no gaps in these languages, unlike the texts,
 * which are written as plain objects and may leave some out.
 */
const title = (en: string, zh_cn: string, zh_tw: string, ja: string, ko: string): Words => ({
  en,
  zh_cn,
  zh_tw,
  ja,
  ko,
});

/**
 * The keys do the linking, so they must match to the character. findWikiEntry looks up a term here
 * after cutting 介绍 from its end: 五行介绍 finds 五行, and 夏令时 is found as it stands. The concept names
 * in SECTIONS of the entries lead here too, for the section below a term. The same key finds the
 * app's own tip, which comes before what is written here. After renaming a key, its page would no
 * longer be found, and a section naming it would show the bare Chinese name as its heading. A new
 * concept also needs its pinyin in PINYIN_MAPPING to have an address.
 */
export const CONCEPTS: Record<string, Concept> = {
  天干: {
    title: title('Heavenly Stems', '天干', '天干', '天干', '천간'),
    text: {
      en: 'The ten stems run through the five elements twice, once yang and once yin. They are like the branches of a tree above the ground: what others see of you. The stem of your day of birth stands for you yourself and is called the **Day Master**.',
      ja: '十の天干は、五行をそれぞれ陽と陰に分けたものです。木の枝のように外に現れた性格や行動を表します。生まれた日の天干が、自分自身を表す**日主**です。',
      ko: '열 개의 천간은 오행을 각각 양과 음으로 나눈 것입니다. 땅 위의 가지처럼 겉으로 드러나는 성격과 행동을 나타냅니다. 태어난 날의 천간이 나 자신을 뜻하는 **일간**입니다.',
    },
  },
  地支: {
    title: title('Earthly Branches', '地支', '地支', '地支', '지지'),
    text: {
      en: 'The twelve branches stand for the twelve animals, the months of the year and the double hours of the day. They are the roots under the ground: each hides one to three stems, and a stem is only strong where it finds its own kind there.',
      ja: '十二の地支は、十二支の動物、十二か月、一日の十二の時刻に当たります。地中の根のように、それぞれ一つから三つの天干を内に蔵しています。',
      ko: '열두 지지는 열두 띠와 열두 달, 하루의 열두 시진에 해당합니다. 땅속의 뿌리처럼 저마다 하나에서 세 개의 천간을 품고 있습니다.',
    },
  },
  十神: { title: title('Ten Gods', '十神', '十神', '十神', '십신'), guide: ['shishen.energyDesc.summary'] },
  神煞: {
    title: title('Shen Sha: stars and spirits', '神煞', '神煞', '神殺', '신살'),
    guide: ['shenshaCard.guideDes.summary', 'shenshaCard.guideDes.analysis.content'],
  },
  纳音: {
    title: title('Na Yin: the sound of a pillar', '纳音', '納音', '納音', '납음'),
    text: {
      en: 'The sixty pillars go in pairs, and each pair has a picture of its own: gold in the sea, fire in the furnace. The pictures come from ancient music, in which every pillar had its tone. They are easy to remember and add colour to a chart.',
      ja: '六十干支を二つずつ組にし、「海中金」「炉中火」のような情景を添えたものです。古代の音律に由来し、命式に彩りを添えます。',
      ko: '육십갑자를 둘씩 묶어 “바닷속의 금”, “화로 속의 불” 같은 모습을 붙인 것입니다. 옛 음률에서 비롯되었으며 사주에 색을 더해 줍니다.',
    },
  },
  空亡: {
    title: title('Void branches', '空亡', '空亡', '空亡', '공망'),
    text: {
      en: 'Ten stems meet twelve branches, so in every round of ten days two branches are left over. These are void: what stands on them weighs less, the good as well as the hard. A combination or a clash can fill them again.',
      ja: '十の天干に十二の地支を配すると、十日ごとに二つの地支が余ります。これが空亡で、そこにある力は良くも悪くも軽くなります。',
      ko: '열 천간에 열두 지지를 짝지으면 열흘마다 지지 둘이 남습니다. 이것이 공망이며, 그 자리의 힘은 좋은 것도 나쁜 것도 가벼워집니다.',
    },
  },
  十二长生: {
    title: title('Twelve stages of growth', '十二长生', '十二長生', '十二運', '십이운성'),
    text: {
      en: 'A stem grows and fades through the twelve branches as a life does, from conception to rest. The stages tell how much strength it has in a place. Illness, death and end are pictures too: they say nothing about health or the length of a life.',
      ja: '天干の勢いが十二の地支をめぐって盛衰するさまを、人の一生にたとえたものです。「病」「死」「絶」も力の状態を表すだけで、健康や寿命とは関係ありません。',
      ko: '천간의 기운이 열두 지지를 돌며 차고 기우는 모습을 사람의 일생에 빗댄 것입니다. ‘병’, ‘사’, ‘절’도 힘의 상태일 뿐, 건강이나 수명과는 상관이 없습니다.',
    },
  },
  五行: {
    title: title('Five Elements', '五行', '五行', '五行', '오행'),
    guide: ['wuxing.energyDesc.summary'],
  },
  阴阳: { title: title('Yin and yang', '阴阳', '陰陽', '陰陽', '음양'), guide: ['yinyang.guideDes.summary'] },
  生肖: {
    title: title('Zodiac animals', '生肖', '生肖', '十二支の動物', '띠'),
    guide: ['shenXiaoCard.guideDes.summary', 'shenXiaoCard.guideDes.analysis.content'],
  },
  格局: {
    title: title('Patterns', '格局', '格局', '格局', '격국'),
    guide: ['geJuCard.guideDes.summary', 'geJuCard.guideDes.core.content'],
  },
  其他格局: {
    title: title('Other patterns', '其他格局', '其他格局', 'その他の格局', '그 밖의 격국'),
    guide: ['geJuCard.guideDes.otherGeJu.content'],
  },
  刑冲合会: {
    title: title('How pillars relate', '刑冲合会', '刑沖合會', '刑冲合会', '형충합회'),
    guide: [
      'siZhuRelations.guideDes.summary',
      'siZhuRelations.guideDes.天克地冲.content',
      'siZhuRelations.guideDes.伏吟.content',
      'siZhuRelations.guideDes.天地双合.content',
    ],
  },
  身强身弱: {
    title: title('Strong and weak day masters', '身强身弱', '身強身弱', '身強・身弱', '신강과 신약'),
    guide: ['rizhuStrength.strengthDesc.summary'],
  },
  喜用神: {
    title: title('Favourable elements', '喜用神', '喜用神', '喜用神', '희용신'),
    guide: ['xiYongShen.guideDes.summary', 'xiYongShen.guideDes.xiJi.content'],
  },
  日柱等级: {
    title: title('The day pillar', '日柱', '日柱', '日柱', '일주'),
    guide: ['riZhuLevel.guideDes.summary'],
  },
  调候: {
    title: title('The climate of a chart', '调候', '調候', '調候', '조후'),
    guide: ['tiaoHou.guideDes.summary', 'tiaoHou.guideDes.analysis.content'],
  },
  早晚子时: {
    title: title('Early and late Zi hour', '早晚子时', '早晚子時', '早子時と夜子時', '조자시와 야자시'),
    text: {
      en: 'The Zi hour runs from 23:00 to 1:00, across midnight. Schools differ on when its day begins. With this setting the day changes at midnight: a birth at 23:30 keeps the pillar of the old day. Without it the new day begins at 23:00.',
      zh_cn:
        '子时从23:00到次日1:00，横跨午夜。换日的时刻，各派看法不同：区分早晚子时，就在午夜换日，23:30出生仍用当天的日柱；不区分，则23:00起算作第二天。',
      zh_tw:
        '子時從23:00到次日1:00，橫跨午夜。換日的時刻，各派看法不同：區分早晚子時，就在午夜換日，23:30出生仍用當天的日柱；不區分，則23:00起算作第二天。',
      ja: '子の刻は23時から翌1時まで、真夜中をまたぎます。早子時と夜子時を分けると、日は午前0時に変わり、23時30分生まれはその日の日柱のままです。分けない場合は、23時から翌日とします。',
      ko: '자시는 23시부터 다음 날 1시까지로 자정을 넘깁니다. 조자시와 야자시를 나누면 날은 자정에 바뀌어, 23시 30분생은 그날의 일주를 씁니다. 나누지 않으면 23시부터 다음 날로 봅니다.',
    },
  },
  夏令时: {
    title: title('Daylight saving time', '夏令时', '夏令時間', 'サマータイム', '서머타임'),
    text: {
      en: 'Where clocks were put forward in summer, a birth certificate shows an hour that the sun did not. The hour is taken back before the chart is read. Switch this off if the time that you entered is standard time already.',
      zh_cn:
        '实行夏令时的地方，夏天的钟表会拨快一小时。排盘前要先减去这一小时。如果你填的已经是标准时间，就关闭这个选项。',
      zh_tw:
        '實行夏令時間的地方，夏天的鐘錶會撥快一小時。排盤前要先減去這一小時。如果你填的已經是標準時間，就關閉這個選項。',
      ja: 'サマータイムの期間は、時計が一時間進んでいます。命式を立てる前に、その一時間を戻します。入力した時刻がすでに標準時なら、この設定を切ってください。',
      ko: '서머타임 기간에는 시계가 한 시간 빠릅니다. 사주를 세우기 전에 그 한 시간을 되돌립니다. 입력한 시각이 이미 표준시라면 이 설정을 끄세요.',
    },
  },
  南半球节气: {
    title: title(
      'Seasons of the southern hemisphere',
      '南半球节气',
      '南半球節氣',
      '南半球の節気',
      '남반구 절기',
    ),
    text: {
      en: 'South of the equator the seasons are turned round: February brings autumn. With this setting the year of a chart begins in August, when spring begins there, and its months follow the seasons that the person was really born into.',
      zh_cn:
        '赤道以南季节相反，二月入秋。打开这个选项后，命盘以当地的立春（公历八月）为一年的开始，月柱也跟随出生地真实的季节。',
      zh_tw:
        '赤道以南季節相反，二月入秋。打開這個選項後，命盤以當地的立春（公曆八月）為一年的開始，月柱也跟隨出生地真實的季節。',
      ja: '赤道の南では季節が逆で、二月に秋を迎えます。この設定では、現地の立春に当たる八月から一年を始め、月柱も生まれた土地の季節に合わせます。',
      ko: '적도 남쪽은 계절이 반대여서 2월에 가을이 옵니다. 이 설정을 켜면 그곳의 봄이 시작되는 8월을 한 해의 시작으로 삼고, 월주도 태어난 곳의 실제 계절을 따릅니다.',
    },
  },
};

/** For readers of English; other languages have longer ones in the app. */
export const TEN_GODS: Record<string, string> = {
  比肩: 'Your own element, of your own kind: an equal at your side. It stands for friends, brothers and sisters, and for standing on your own feet.',
  劫财: 'Your own element, of the other kind: a rival who spurs you on. It stands for company, daring, and money that is quickly shared.',
  食神: 'What you bring forth with ease: talent, good food, calm enjoyment. It lets strength flow into something that others like.',
  伤官: 'What you bring forth against the rules: wit, art and a sharp tongue. It is brilliant where it is free, and restless where it is not.',
  正财: 'What you manage with care: a salary, a household, things that last. It rewards patience.',
  偏财: 'What you win by chance and courage: trade, luck, generous friends. It comes and goes.',
  正官: 'What guides you with measure: rules, a good name, responsibility. It likes promises that are kept.',
  七杀: 'What presses you hard: competition, danger, command. Mastered, it becomes courage.',
  正印: 'What feeds you with warmth: teachers, a mother, knowledge. It gives protection and time to think.',
  偏印: 'What feeds you in odd ways: intuition, rare skills, solitude. It sees what others miss.',
  日主: 'The stem of your day of birth. It stands for you yourself, and everything else in the chart is read from it.',
};

/**
 * English texts for the stages, used when the app has no tip for the term. The keys must be
 * spelled as in the xingyun glossary, which the section shierchangsheng reads. The lookup does not
 * check the section: apart from shishen, a section whose English term has no text yet tries this
 * table, so a key added here would also answer for a term of the same name elsewhere. Short texts
 * are enough, because the page goes on with the explanation of 十二长生, which also says that illness
 * and death are only pictures.
 */
export const PHASES: Record<string, string> = {
  长生: 'A child is born: hope, and people who help. A time to begin.',
  沐浴: 'The first bath: curious, charming, easily distracted. A time to learn.',
  冠带: 'Dressed for the first time as a grown-up: ambition wakes. A time to show what you can do.',
  临官: 'The first post: strength and responsibility in balance. A time to work.',
  帝旺: 'The height of power. Nothing is missing but moderation.',
  衰: 'The evening begins: less force, more judgement.',
  病: 'Strength withdraws: sensitive, attentive to others. A time to take care.',
  死: 'Stillness: what is over may be let go. Good for thought and study.',
  墓: 'The store house: what was gathered is kept. Good for saving.',
  绝: 'Between two lives: nothing holds, and everything may begin anew.',
  胎: 'A seed takes hold: plans that nobody sees yet.',
  养: 'Carried and fed before the birth: patience, and growth in safety.',
};
