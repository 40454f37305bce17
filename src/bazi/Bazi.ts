// The vocabulary of charts: simplified Chinese characters in every language, translated only when they are shown.
// It stands on nearly every screen, so it takes its names from two small files and leaves the engine with its tables
// alone.
import { EarthBranch } from './rules/EarthBranch';
import { HeavenStem } from './rules/HeavenStem';

export const TIAN_GAN_LIST = HeavenStem.NAMES;
export const DI_ZHI_LIST = EarthBranch.NAMES;
/** In the order in which screens list the elements. */
export const WU_XING_LIST = ['金', '木', '水', '火', '土'] as const;

export type TianGanName = (typeof TIAN_GAN_LIST)[number];
export type DiZhiName = (typeof DI_ZHI_LIST)[number];
export type WuXingName = (typeof WU_XING_LIST)[number];
export type ShiShenName = keyof typeof TEN_GOD_ABBREVIATIONS;

/** Which kind of character a cell of a chart holds. */
export enum BaziTypeEnum {
  TIANGAN = 0,
  DIZHI = 1,
}

export const tianGanWuXingMap: Readonly<Record<TianGanName, WuXingName>> = {
  甲: '木',
  乙: '木',
  丙: '火',
  丁: '火',
  戊: '土',
  己: '土',
  庚: '金',
  辛: '金',
  壬: '水',
  癸: '水',
};

export const diZhiWuXingMap: Readonly<Record<DiZhiName, WuXingName>> = {
  子: '水',
  丑: '土',
  寅: '木',
  卯: '木',
  辰: '土',
  巳: '火',
  午: '火',
  未: '土',
  申: '金',
  酉: '金',
  戌: '土',
  亥: '水',
};

export const wuXingColorMap: Readonly<Record<WuXingName, string>> = {
  木: '#53c694',
  火: '#df4848',
  土: '#a17041',
  金: '#ecc058',
  水: '#5778bf',
};

export const wuXingPinyinMap: Readonly<Record<WuXingName, string>> = {
  木: 'mu',
  火: 'huo',
  土: 'tu',
  金: 'jin',
  水: 'shui',
};

/** Colours of the colour zodiac, by the word that stands before the animal. Gold is not the colour of metal. */
export const colorPinyinMap = {
  青: '#47bb9d',
  碧: '#5cb66d',
  赤: '#db5934',
  紫: '#ac61bb',
  黄: '#dfa54d',
  褐: '#be6e58',
  白: '#ffffff',
  金: '#e6b131',
  黑: '#333333',
  蓝: '#5778bf',
} as const;

export const shengXiaoPinyinMap = {
  鼠: 'shu',
  牛: 'niu',
  虎: 'hu',
  兔: 'tu',
  龙: 'long',
  蛇: 'she',
  马: 'ma',
  羊: 'yang',
  猴: 'hou',
  鸡: 'ji',
  狗: 'gou',
  猪: 'zhu',
} as const;

/** Glyphs of the zodiac icon font, in its private range. */
export const shengXiaoPinyinIconMap = {
  shu: '\ue908',
  niu: '\ue906',
  hu: '\ue902',
  tu: '\ue909',
  long: '\ue904',
  she: '\ue907',
  ma: '\ue905',
  yang: '\ue90a',
  hou: '\ue901',
  ji: '\ue903',
  gou: '\ue900',
  zhu: '\ue90b',
} as const;

const TEN_GOD_ABBREVIATIONS = {
  正官: '官',
  七杀: '杀',
  正印: '印',
  偏印: '枭',
  正财: '财',
  偏财: '才',
  食神: '食',
  伤官: '伤',
  比肩: '比',
  劫财: '劫',
} as const;

/** How stems and branches read, in pinyin and in Korean. */
export const GAN_ZHI_READINGS: Readonly<Record<TianGanName | DiZhiName, { en: string; ko: string }>> = {
  甲: { en: 'Jia', ko: '갑' },
  乙: { en: 'Yi', ko: '을' },
  丙: { en: 'Bing', ko: '병' },
  丁: { en: 'Ding', ko: '정' },
  戊: { en: 'Wu', ko: '무' },
  己: { en: 'Ji', ko: '기' },
  庚: { en: 'Geng', ko: '경' },
  辛: { en: 'Xin', ko: '신' },
  壬: { en: 'Ren', ko: '임' },
  癸: { en: 'Gui', ko: '계' },
  子: { en: 'Zi', ko: '자' },
  丑: { en: 'Chou', ko: '축' },
  寅: { en: 'Yin', ko: '인' },
  卯: { en: 'Mao', ko: '묘' },
  辰: { en: 'Chen', ko: '진' },
  巳: { en: 'Si', ko: '사' },
  午: { en: 'Wu', ko: '오' },
  未: { en: 'Wei', ko: '미' },
  申: { en: 'Shen', ko: '신' },
  酉: { en: 'You', ko: '유' },
  戌: { en: 'Xu', ko: '술' },
  亥: { en: 'Hai', ko: '해' },
};

export const tianGanPinYinMap = tableOf(TIAN_GAN_LIST, (stem) => GAN_ZHI_READINGS[stem].en.toLowerCase());

/** What stands for a stem or a branch in the languages that don't show the character alone. */
export const ganZhiTranslationMap = {
  en: tableOf([...TIAN_GAN_LIST, ...DI_ZHI_LIST], (name) => GAN_ZHI_READINGS[name].en),
  ko: tableOf([...TIAN_GAN_LIST, ...DI_ZHI_LIST], (name) => `${name}(${GAN_ZHI_READINGS[name].ko})`),
};

/** The dashboard's tabs. A value also ends the key of the tab's title. */
export enum TabsNameEnum {
  BasicInfo = 'basicInfo',
  PersonalityReport = 'personalityReport',
  FortuneYears = 'fortuneYears',
  InDepthReports = 'inDepthReports',
  Year2026Reports = 'year2026Reports',
}

/** The tabs within the in-depth reports. */
export enum SubTabsNameEnum {
  LifeOverview = 'lifeOverview',
  Career = 'career',
  LoveAndMarriage = 'loveAndMarriage',
  Wealth = 'wealth',
}

const SUB_TAB_REPORTS: Readonly<Record<SubTabsNameEnum, string>> = {
  [SubTabsNameEnum.LifeOverview]: 'reportLife',
  [SubTabsNameEnum.Career]: 'reportCareer',
  [SubTabsNameEnum.LoveAndMarriage]: 'reportLove',
  [SubTabsNameEnum.Wealth]: 'reportWealth',
};

/** A term as chart data holds it: it may be missing, or a word that no table knows. */
type Term = string | null | undefined;

export const isTianGan = (text: Term): text is TianGanName => find(tianGanWuXingMap, text) !== undefined;
export const isDiZhi = (text: Term): text is DiZhiName => find(diZhiWuXingMap, text) !== undefined;

export const getWuXingFromTiangan = (stem: Term) => find(tianGanWuXingMap, stem);
export const getWuXingFromDiZhi = (branch: Term) => find(diZhiWuXingMap, branch);
export const getColorForWuXing = (element: Term) => find(wuXingColorMap, element);
export const getPinyinForWuXing = (element: Term) => find(wuXingPinyinMap, element);
export const getPinYinFromTiangan = (stem: Term) => find(tianGanPinYinMap, stem);
export const getPinyinForShengXiao = (animal: Term) => find(shengXiaoPinyinMap, animal);
export const getShengXiaoPinyinForIcon = (pinyin: Term) => find(shengXiaoPinyinIconMap, pinyin);

/** The colour, not the pinyin, of a colour zodiac's colour word. */
export const getPinyinByColor = (colorWord: Term) => find(colorPinyinMap, colorWord);

/** One character for a ten god; any other text stays as it is. */
export const getTenGodAbbreviation = (tenGod: string): string =>
  find(TEN_GOD_ABBREVIATIONS, tenGod) ?? tenGod;

/** The name under which a tab's report is counted. */
export const getSubTabsName = (tab: string): string => find(SUB_TAB_REPORTS, tab) ?? 'reportLife';

/** A text of stems and branches in a language of the app; characters without a reading stay. */
export function getGanZhiTranslation(text: string, language: string): string {
  const names = find(ganZhiTranslationMap, language);
  return names ? Array.from(text, (character) => find(names, character) ?? character).join('') : text;
}

function find<Value>(table: Readonly<Record<string, Value>>, key: Term): Value | undefined {
  return key != null && Object.prototype.hasOwnProperty.call(table, key) ? table[key] : undefined;
}

function tableOf<Key extends string>(
  keys: readonly Key[],
  valueOf: (key: Key) => string,
): Record<Key, string> {
  // The entries are the keys, each once, which the type of `fromEntries` forgets.
  return Object.fromEntries(keys.map((key) => [key, valueOf(key)])) as Record<Key, string>;
}
