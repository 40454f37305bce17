// The language of the sentences about a chart: Chinese for those who read it, English for everybody else.
import { GAN_ZHI_READINGS, isDiZhi, isTianGan, tianGanWuXingMap } from '../../src/bazi/Bazi';
import texts from '../../src/i18n/locales/en/global.json';

/** Chooses between the two ways to say the same thing. */
export type Say = (chinese: string, english: string) => string;

export const sayIn =
  (locale: string | undefined): Say =>
  (chinese, english) =>
    locale?.startsWith('zh') ? chinese : english;

const ELEMENTS: Record<string, string> = { 金: 'metal', 木: 'wood', 水: 'water', 火: 'fire', 土: 'earth' };
const PILLARS: Record<string, string> = { 年: 'year', 月: 'month', 日: 'day', 时: 'hour' };

const TERMS: Record<string, string> = {
  ...texts.bazi.shishen,
  ...texts.bazi.geju,
  ...texts.bazi.shensha,
  ...texts.bazi.xingyun,
};

export const englishElement = (element: string) => ELEMENTS[element] ?? element;
export const englishPillar = (key: string) => PILLARS[key] ?? key;
/** As the app itself says it. */
export const englishTerm = (term: string) => TERMS[term] ?? term;
/** "Jia wood" */
export const englishStem = (stem: string) =>
  isTianGan(stem) ? `${GAN_ZHI_READINGS[stem].en} ${englishElement(tianGanWuXingMap[stem])}` : stem;
export const englishBranch = (branch: string) => (isDiZhi(branch) ? GAN_ZHI_READINGS[branch].en : branch);
/** "Jia-Zi" */
export const englishCycle = ([stem = '', branch = '']: string) =>
  `${isTianGan(stem) ? GAN_ZHI_READINGS[stem].en : stem}-${englishBranch(branch)}`;
/** The app draws a ten god so marked in the colour of its element. */
export const markGod = (god: string) => `<span data-shishen="shishen">${god}</span>`;
export const englishList = (elements: readonly string[]) =>
  new Intl.ListFormat('en-GB').format(elements.map(englishElement));

interface StemWords {
  /** What the stem is likened to. */
  image: [chinese: string, english: string];
  nature: [chinese: string, english: string];
  poem: [chinese: string, english: string];
}

export const STEM_WORDS: Record<string, StemWords> = {
  甲: {
    image: ['参天大树', 'a tall tree'],
    nature: ['正直向上', 'Upright, always growing'],
    poem: [
      '一木擎天立，\n春来叶自新。',
      'One trunk holds up the sky;\nin spring the leaves return by themselves.',
    ],
  },
  乙: {
    image: ['藤蔓花草', 'vines and flowers'],
    nature: ['柔韧灵活', 'Supple and adaptable'],
    poem: [
      '细藤缘壁上，\n风过不曾折。',
      'A thin vine climbs the wall;\nthe wind goes by and breaks nothing.',
    ],
  },
  丙: {
    image: ['当空太阳', 'the sun'],
    nature: ['热情开朗', 'Warm and open'],
    poem: [
      '日出千山暖，\n光来万物明。',
      'The sun comes up on a thousand hills;\nwhat lay in the dark is clear.',
    ],
  },
  丁: {
    image: ['灯烛之火', 'a lamp'],
    nature: ['细腻温和', 'Gentle and attentive'],
    poem: ['一灯照夜静，\n不与日争辉。', 'One lamp lights the quiet night\nand leaves the day to the sun.'],
  },
  戊: {
    image: ['高山厚土', 'a mountain'],
    nature: ['稳重可靠', 'Steady and dependable'],
    poem: [
      '山高云作伴，\n岁久石无言。',
      'Clouds keep the mountain company;\nyears pass, and the rock says nothing.',
    ],
  },
  己: {
    image: ['田园沃土', 'garden soil'],
    nature: ['包容踏实', 'Patient and practical'],
    poem: ['一犁春雨足，\n百谷自田中。', 'One furrow and enough spring rain:\nthe field does the rest.'],
  },
  庚: {
    image: ['刀剑钢铁', 'forged iron'],
    nature: ['果断刚强', 'Decisive and strong'],
    poem: [
      '百炼方成器，\n出匣剑有声。',
      'The hundredth fire makes the tool;\nthe blade rings as it is drawn.',
    ],
  },
  辛: {
    image: ['珠玉首饰', 'a jewel'],
    nature: ['敏锐讲究', 'Keen and particular'],
    poem: ['水洗尘泥尽，\n清光在掌中。', 'Water takes the mud away;\na clear light lies in the hand.'],
  },
  壬: {
    image: ['江河大海', 'a great river'],
    nature: ['开阔善变', 'Broad and quick to change'],
    poem: ['江水东流去，\n千湾不改心。', 'A thousand bends,\nand the river still means to reach the sea.'],
  },
  癸: {
    image: ['雨露清泉', 'rain and dew'],
    nature: ['沉静敏感', 'Quiet and perceptive'],
    poem: [
      '夜雨无声落，\n朝来草色深。',
      'Rain fell at night without a sound;\nthe grass is greener this morning.',
    ],
  },
};

/** The surroundings that a branch gives to the image of its stem. */
export const BRANCH_WORDS: Record<string, [chinese: string, english: string]> = {
  子: ['寒江边', 'by a cold river'],
  丑: ['冻土上', 'on frozen ground'],
  寅: ['春山里', 'in the hills of spring'],
  卯: ['花径旁', 'beside a path in bloom'],
  辰: ['雨后田野间', 'in fields after the rain'],
  巳: ['炉火边', 'beside a hearth'],
  午: ['正午', 'at noon'],
  未: ['夏日园中', 'in a summer garden'],
  申: ['矿山前', 'before hills full of ore'],
  酉: ['秋月下', 'under an autumn moon'],
  戌: ['余烬旁', 'beside the embers'],
  亥: ['冬湖边', 'by a lake in winter'],
};
