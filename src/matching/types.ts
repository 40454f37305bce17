// How two or three people are compared, and what the back end finds out about them. Terms stay Chinese in the records.

/** In the order in which lists of them are walked. */
export const RELATION_TYPES = [
  'lover',
  'friend',
  'family',
  'business_partner',
  'leader_subordinate',
  'colleague',
] as const;
export type RelationMatchType = (typeof RELATION_TYPES)[number];

export const FAMILY_ROLES = [
  'father',
  'mother',
  'son',
  'daughter',
  'older_sister',
  'older_brother',
  'younger_sister',
  'younger_brother',
] as const;
export const LEADER_SUBORDINATE_ROLES = ['leader', 'subordinate'] as const;
export type RelationRole = (typeof FAMILY_ROLES)[number] | (typeof LEADER_SUBORDINATE_ROLES)[number];

export const FIVE_ELEMENTS = ['wood', 'fire', 'earth', 'metal', 'water'] as const;
export type FiveElement = (typeof FIVE_ELEMENTS)[number];

/** What the user fills in. */
export interface RelationMatchForm {
  relationType: RelationMatchType;
  /** In the order of selection. */
  profileIds: readonly (string | undefined)[];
  /** One for each profile, at the same place. */
  roles?: readonly (RelationRole | undefined)[];
}

export type RelationMatchRequest =
  | { relationType: RelationMatchType; participants: { profileId: string; role: RelationRole }[] }
  | { relationType: RelationMatchType; profileIds: string[] };

/** A match is an asset of the user's. */
export interface RelationMatchAsset extends Omit<RelationMatchListAsset, 'data'> {
  data: RelationMatchData;
}

/** As much of it as a list needs. */
export interface RelationMatchListAsset {
  id: string;
  type: 'RELATION_MATCH';
  name?: string;
  createdAt?: string;
  updatedAt?: string;
  data: {
    assetType: 'RELATION_MATCH';
    title?: unknown;
    relationType: RelationMatchType;
    participants: RelationMatchListParticipant[];
  };
}

export type RelationMatchData = SinglePairData | PairwiseData;

interface MatchDataBase {
  assetType: 'RELATION_MATCH';
  locale: string;
  title: string;
  subTitle: string;
  relationType: RelationMatchType;
  relationLabel: string;
  /** ISO 8601 */
  generatedAt: string;
  participants: RelationMatchParticipant[];
  /** Those of the participants. */
  profileIds: string[];
}

/** Two people. */
export interface SinglePairData extends MatchDataBase {
  analysisMode: 'single_pair';
  basicCompatibilitySignals: BasicCompatibilitySignals;
}

/** Three people, compared two by two. */
export interface PairwiseData extends MatchDataBase {
  analysisMode: 'pairwise';
  /** The first with the second, the first with the third, the second with the third. */
  pairwiseResults: PairwiseResult[];
  groupCompatibilitySignals: { zodiac: GroupZodiacSignal };
}

export interface PairwiseResult {
  pairKey: string;
  profileIds: string[];
  roles: string[];
  basicCompatibilitySignals: BasicCompatibilitySignals;
}

/** One pair of three people as the result shows it. */
export interface PairwiseResultView {
  pairKey: string;
  participants: RelationMatchParticipant[];
  signals: BasicCompatibilitySignals;
}

export interface RelationMatchListParticipant {
  profileId: string;
  role: string;
  profileName: string;
  roleLabel?: string;
  /** The animal, one character. */
  zodiac?: string;
  /** 1 male, 0 female */
  gender?: number;
  genderLabel?: string;
  /** Pillars with blanks between them. */
  bazi?: string;
  /** Of older records: a text in any form. */
  birthday?: string;
  birthYear?: number;
  birthPlace?: string;
  solarTime?: RelationMatchTime;
  trueSolarTime?: RelationMatchTime;
  /** Begins with the stem. */
  dayMaster?: string;
  dayBranch?: string;
  /** As a word or as its character. */
  dayElement?: string;
}

export interface RelationMatchParticipant extends RelationMatchListParticipant {
  roleLabel: string;
  zodiac: string;
  pillars?: RelationMatchPillar[];
  natalFiveElementDistribution?: Record<FiveElement, number>;
}

export interface RelationMatchPillar {
  /** 年柱, 月柱, 日柱 or 时柱 */
  label: string;
  pillar: string;
  stem: string;
  branch: string;
  stemElement: string;
  branchElement: string;
  /** It isn't known. */
  hidden?: boolean;
}

export interface RelationMatchTime {
  year: number;
  month: number;
  day: number;
  hour?: number;
  minute?: number;
  second?: number;
}

/** What there is between two people. Every section may be missing. */
export interface BasicCompatibilitySignals {
  档案?: CompatibilityProfile[];
  基础信息?: Record<string, CompatibilitySignal>;
  /** By the pillars' names. A list is never drawn. */
  四柱关系?: Record<string, PillarSignals | CompatibilitySignal[]>;
  纳音关系?: Record<string, CompatibilitySignal>;
  神煞关系?: CompatibilitySignal[];
  /** By the people's names. */
  喜忌关系?: Record<string, PreferenceRelation>;
}

export type PillarSignals = Partial<Record<'天干' | '地支' | '整柱', CompatibilitySignal>>;

export interface CompatibilitySignal {
  /** The facts, mostly by the people's names. */
  情况?: Record<string, unknown>;
  /** The name of the relation. */
  关系?: string;
  关系详情?: string[];
  信号?: string;
  信号明细?: CompatibilitySignal[];
  /** Explanations, plain or with markup. */
  知识?: string[];
}

export interface CompatibilityProfile {
  档案id: string;
  档案名称: string;
  角色?: string;
  性别?: string;
  四柱?: string;
  生肖?: string;
  日主?: string;
  夫妻宫?: string;
  喜用?: string[];
  忌神?: string[];
}

export interface PreferenceRelation extends Omit<CompatibilitySignal, '情况'> {
  情况?: {
    本命喜用?: string[];
    本命忌神?: string[];
    /** What the others bring, by their names. */
    对方五行作用?: Record<string, PreferenceCounterpartyEffect>;
  };
}

export interface PreferenceCounterpartyEffect {
  补到喜用?: PreferenceEffect[];
  带动忌神?: PreferenceEffect[];
  判断?: string;
}

export interface PreferenceEffect {
  五行?: string;
  对方强度?: string;
  结论?: string;
  依据?: string[];
}

/** What the animals of three people make together. */
export interface GroupZodiacSignal {
  情况: { profileId: string; role: string; profileName: string; zodiac: string; branch: string }[];
  知识: string[];
  三合局: { key: string; element: string; zodiacs: string[]; branches: string[] } | null;
  关系: string;
  信号: string;
}
