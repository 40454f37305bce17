// Records that the chart rules share with the rest of the app and with the back end.

/** A date-time of the Gregorian calendar. Without a known birth time, hour, minute and second are left out. */
export interface BirthDateTime {
  year: number;
  month: number;
  day: number;
  hour?: number;
  minute?: number;
  second?: number;
}

/** Four pillars as texts of stem and branch; the hour pillar is absent when the birth hour is not known. */
export interface GanZhiTime {
  yearGanZhi: string;
  monthGanZhi: string;
  dayGanZhi: string;
  timeGanZhi?: string;
}

/** Kinds of relations between stems and between branches. */
export enum RelationType {
  冲 = '冲',
  合 = '合',
  害 = '害',
  破 = '破',
  刑 = '刑',
  三刑 = '三刑',
  暗合 = '暗合',
  半合 = '半合',
  三合 = '三合',
  三会 = '三会',
}

export type NatalPillarKey = '年' | '月' | '日' | '时';
export type PillarName = '年柱' | '月柱' | '日柱' | '时柱' | '大运' | '流年' | '流月' | '流日' | '流时';

export interface XingChongHeHuiItem {
  /** The other pillar, or the first of two others. */
  柱: string;
  /** The relation's name, with what it forms. */
  知识点: string;
  /** What the relation forms. */
  元素?: string;
  /** The two other pillars of a relation of three. */
  柱1?: string;
  柱2?: string;
  /** The branch that two others arch. */
  拱?: string;
}

/** The relations that one pillar completes with the pillars before it. */
export interface PillarRelations {
  天干: Partial<Record<RelationType, XingChongHeHuiItem[]>>;
  地支: Partial<Record<RelationType, XingChongHeHuiItem[]>>;
  拱?: XingChongHeHuiItem;
  伏吟?: XingChongHeHuiItem[];
  双合?: XingChongHeHuiItem[];
  双冲?: XingChongHeHuiItem[];
}

/** Explains one whole-pillar relation of a natal chart in markdown. */
export interface RelationExplanation {
  from: string;
  to: string;
  type: string;
  知识点T: string;
}

/**
 * Relations by pillar. The back end keys them by the short natal names and adds explanations; relations computed on
 * the device are keyed by the full names.
 */
export type XingChongHeHuiRecord = Partial<Record<NatalPillarKey | PillarName, PillarRelations>> & {
  知识点T?: RelationExplanation[];
};
