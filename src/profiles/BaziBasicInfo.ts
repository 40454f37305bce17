// The back end's reading of a chart. The app shows it and never computes it. Values are Chinese terms, translated when
// they are shown; fields that end in T are finished texts in the user's language, maybe with markdown or simple HTML.
import type { NatalPillarKey, XingChongHeHuiRecord } from '@/bazi/types';

export type PillarKey = NatalPillarKey;
/** A chart without a birth time has no hour. Views then take what to show from the display rules. */
export type PerPillar<T> = Record<Exclude<PillarKey, '时'>, T> & { 时?: T };

export interface BaziBasicInfo {
  /** The pillars in one text. */
  八字: string;
  /** 1 male, 0 female */
  性别id: number;
  八字各柱信息: PerPillar<BaziPillarInfo>;
  纳音: PerPillar<string[]>;
  /** Growth phase of the day master at each branch. */
  星运: PerPillar<string>;
  /** Growth phase of each stem at its own branch. */
  自坐: PerPillar<string>;
  /** The two void branches in one text. */
  空亡: PerPillar<string>;
  /** Spirits */
  神煞: PerPillar<string[]>;
  刑冲合会: XingChongHeHuiRecord;
  五行情况分析: {
    /** Percent by element, shown in the order of the keys. */
    '五行能量分布-百分比': Record<string, number>;
    五行能量分析: Record<string, EnergySource[]>;
    知识点T: string[];
  };
  十神情况分析: {
    /** Percent by ten god, shown in the order of the keys. */
    '十神能量分布-百分比': Record<string, number>;
    /** Texts may mark ten gods with `<span data-shishen="shishen">`. */
    十神能量分析: Record<string, EnergySource[]>;
    知识点T: string[];
  };
  阴阳情况分析: {
    /** Shares of their sum. */
    阴阳能量分布: { 阳: number; 阴: number };
    知识点T: string[];
  };
  日主强弱: {
    日主强弱: DayMasterStrength;
    副标题: string;
    强弱分析: EnergySource[];
  };
  日柱等级信息: DayPillarLevel;
  格局信息: ChartPattern;
  /** May be empty. */
  神煞分析信息: ShenShaGroup[];
  /** The zodiac animal, one character. */
  生肖: string;
  /** The first is a colour and the animal: 青鼠. */
  颜色生肖: string[];
  颜色生肖解读: {
    /** Key of a text: day stem, its element, 之 and the animal. */
    颜色生肖说明: string;
    知识点T: string[];
  };
  调候信息: ClimateAdjustment;
  喜用神分析: {
    /** The result of the others. The user's own choice goes before it. */
    综合推荐: ElementAdvice;
    日主强弱推荐: ElementAdvice & { 知识点T: string };
    格局推荐: ElementAdvice & { 喜用十神: string[]; 忌用十神: string[]; 知识点T: string[] };
    /** The stems match the favourable elements one by one. */
    调候推荐: ElementAdvice & { 喜用天干: string[]; 知识点T: string };
  };
}

export interface BaziPillarInfo {
  天干: string;
  地支: string;
  /** "日主" for the day pillar. */
  天干十神: string;
  地支藏干: string[];
  /** One for each hidden stem, in their order. */
  地支十神: string[];
}

/** One thing that raises or lowers an energy. */
export interface EnergySource {
  知识点T: string;
  /** -3 to 3 */
  影响值: number;
}

/** From the weakest to the strongest. */
export type DayMasterStrength = '极弱' | '较弱' | '均衡' | '较强' | '太旺' | '极旺';

export interface DayPillarLevel {
  /** 1 ordinary to 4 top */
  等级: number;
  日特点T: string;
  干支关系T: string;
  吉神: string[];
  凶神: string[];
  十二运: string;
  纳音: string;
  /** What the pillar looks like. */
  类象T: string;
  知识点T: string;
  /** A poem, line by line. */
  诗T: string;
}

export interface ChartPattern {
  格局: string;
  格局等级: string;
  格局流通情况T: string[];
  格局破格情况T: string[];
  知识点T: string[];
  /** The rarest first. */
  其他格局天赋: PatternTalent[];
}

export interface PatternTalent {
  格局标签: string;
  格局标签T?: string;
  /** "传说" before "珍品" before "奇品". */
  稀有度: string;
}

export interface ShenShaGroup {
  /** A theme, such as 贵人相助. */
  神煞标签: string;
  /** "1" to "5" */
  图标: string;
  神煞列表: string[];
}

export interface ClimateAdjustment {
  调候湿燥等级: '寒湿' | '中和' | '暖燥';
  /** Stems or branches that the chart needs. */
  调候用神: string[];
  /** Which of them it has, among its stems and hidden in its branches. */
  当前八字调候情况: { 透干: string[]; 支藏: string[] };
  知识点T: string[];
}

export interface ElementAdvice {
  喜用五行: string[];
  忌用五行: string[];
}
