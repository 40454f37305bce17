// What the back end says about a period of luck. Names are Chinese terms, translated when they are shown; texts arrive
// finished, in the user's language. Any list may be missing.
import type { DiZhiName, TianGanName, WuXingName } from '@/bazi/Bazi';
import type { PillarName } from '@/bazi/types';

/** From the widest to the narrowest. */
export const LUCK_DEPTHS = ['大运', '流年', '流月', '流日', '流时'] as const;
export type LuckDepth = (typeof LUCK_DEPTHS)[number];

/** A calendar date, as precise as the level of the period that it names. */
export interface LuckDate {
  year: number;
  month?: number;
  day?: number;
  hour?: number;
}

export interface LuckCyclesRequest {
  fromDate: LuckDate;
  luckDepth: LuckDepth;
  limit: number;
}

/** One period, with the one inside it that was asked for. */
export interface LuckCycleNode {
  type: LuckDepth;
  天干: TianGanName;
  地支: DiZhiName;
  运势信号?: FortuneSignals;
  /** Of a year. */
  太岁信号?: TaiSuiSignal[];
  /** Only the first is read. */
  children?: LuckCycleNode[];
}

export interface FortuneSignals {
  运势计分?: LuckScore;
  五行能量变化?: Partial<Record<WuXingName, ElementEnergyShare>>;
  喜用神事件?: FavorableElementEvent[];
  神煞留意?: ShenShaNote[];
  各柱关系留意?: PillarRelationNote[];
  调候留意?: TiaoHouNote[];
}

export interface LuckScore {
  /** 0 to 100, maybe as a text. */
  综合评分?: number | string;
  /** Plain text */
  评语?: string;
}

export interface ElementEnergyShare {
  /** Percent, maybe as a text. */
  能量占比?: number | string;
}

/** Explanations (描述) are rich text, here and below. */
export interface FavorableElementEvent {
  事件: string;
  描述: string;
}

export interface ShenShaNote {
  神煞: string;
  描述?: string;
}

export interface PillarRelationNote {
  /** Key of a text of "dashboard:pillarRelationsChanges.events". */
  事件: string;
  关联柱: PillarName[];
  描述?: string;
}

export interface TiaoHouNote {
  /** A stem or a branch. */
  用神: string;
  事件: '调候透干' | '调候得地' | '调候出现';
  /** Where it stands; tells entries apart. */
  位置: string;
  描述?: string;
}

export interface TaiSuiSignal {
  事件: '值太岁' | '冲太岁' | '刑太岁' | '害太岁' | '破太岁' | '相安无事';
  描述: string;
}
