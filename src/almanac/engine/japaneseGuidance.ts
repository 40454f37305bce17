// What suits a day in Japan and what doesn't, by the day's duty and by four old kinds of chosen days.
import type {
  AlmanacDayModel,
  JapaneseActivity,
  JapaneseActivityGuidance,
  JapaneseCalendarGuidance,
  JapaneseGuidanceSource,
  JapaneseSelectionDay,
} from './types';

type Branch = (typeof BRANCHES)[number];

/** Of the months by solar terms: the first begins with spring. */
const BRANCHES = ['寅', '卯', '辰', '巳', '午', '未', '申', '酉', '戌', '亥', '子', '丑'] as const;

/**
 * No activity stands in both lists of one entry; an activity becomes mixed only when two reasons
 * disagree.
 */
interface Advice {
  recommends: readonly JapaneseActivity[];
  cautions: readonly JapaneseActivity[];
}

/**
 * Keyed by the duty's name exactly as the day model spells it; any other name finds no advice and
 * adds nothing. The order within a list shows in the result, since activities keep the place of
 * their first mention.
 */
const DUTIES: Readonly<Record<string, Advice>> = {
  建: {
    recommends: ['religiousCeremony', 'wedding', 'openingBusiness', 'newBeginnings', 'moving', 'travel'],
    cautions: ['groundBreaking', 'storage'],
  },
  除: { recommends: ['medicalCare', 'sowing', 'groundBreaking'], cautions: ['wedding'] },
  满: {
    recommends: [
      ...(['construction', 'moving', 'newBeginnings', 'wedding'] as const),
      ...(['celebration', 'sowing', 'groundBreaking'] as const),
    ],
    cautions: [],
  },
  平: {
    recommends: ['construction', 'sowing', 'travel', 'wedding', 'celebration'],
    cautions: ['groundBreaking'],
  },
  定: {
    recommends: ['construction', 'moving', 'wedding', 'openingBusiness', 'sowing'],
    cautions: ['litigation', 'travel'],
  },
  执: {
    recommends: ['religiousCeremony', 'wedding', 'celebration', 'construction', 'sowing'],
    cautions: ['financialOrganization'],
  },
  破: {
    recommends: ['litigation', 'negotiation'],
    cautions: ['wedding', 'celebration', 'religiousCeremony'],
  },
  危: { recommends: [], cautions: ['travel', 'groundBreaking'] },
  成: {
    recommends: ['construction', 'openingBusiness', 'sowing', 'newBeginnings'],
    cautions: ['litigation', 'negotiation'],
  },
  收: { recommends: ['storage', 'purchasing', 'financialOrganization'], cautions: ['wedding'] },
  开: {
    recommends: ['construction', 'moving', 'wedding', 'openingBusiness', 'newBeginnings'],
    cautions: ['funeral'],
  },
  闭: {
    recommends: ['storage', 'financialOrganization'],
    cautions: ['construction', 'openingBusiness', 'wedding', 'newBeginnings'],
  },
};

interface SelectionRule extends JapaneseSelectionDay, Advice {
  /**
   * Reads nothing but its input, so the rules don't depend on each other and several can hold on
   * one day.
   */
  isOn(day: SelectionInput): boolean;
}

interface SelectionInput {
  /**
   * Both characters of the day's cycle, such as 戊寅; `branch` is the second alone.
   */
  pillar: string;
  branch: string;
  /** 0 is the month in which spring begins. */
  month: number;
  /**
   * From 1 to 12, a leap month counting as the month whose number it bears.
   */
  lunarMonth: number;
  lunarDay: number;
}

/**
 * One pillar for each run of three months: months 0 to 2 look for 戊寅, months 3 to 5 for 甲午.
 */
const TENSHA_PILLARS = ['戊寅', '甲午', '戊申', '甲子'];
/**
 * One pair for each month, in the order of `BRANCHES`. Within a pair the order has no meaning.
 */
const ICHIRYUMANBAI_BRANCHES = '丑午 酉寅 子卯 卯辰 巳午 酉午 子未 卯申 酉午 酉戌 亥子 卯子'.split(' ');
/**
 * These three repeat through the year: months 0, 3, 6 and 9 share 亥.
 */
const SANRINBO_BRANCHES: readonly Branch[] = ['亥', '寅', '午'];
/** The first of four days in each of six lunar months; the others follow eight days apart. */
const FUJOJU_FIRST_DAYS = [3, 2, 1, 4, 5, 6];

/**
 * The order here is the order in which selection days are returned and in which their sources
 * follow the duty's.
 */
const SELECTION_DAYS: readonly SelectionRule[] = [
  {
    key: 'tenshaDay',
    type: 'auspicious',
    recommends: ['newBeginnings', 'openingBusiness', 'wedding', 'moving'],
    cautions: [],
    isOn: ({ pillar, month }) => pillar === TENSHA_PILLARS[Math.floor(month / 3)],
  },
  {
    key: 'ichiryumanbaiDay',
    type: 'auspicious',
    recommends: ['newBeginnings', 'openingBusiness', 'sowing', 'financialOrganization'],
    cautions: ['borrowing'],
    isOn: ({ branch, month }) => ICHIRYUMANBAI_BRANCHES[month]?.includes(branch) ?? false,
  },
  {
    key: 'fujojuDay',
    type: 'caution',
    recommends: [],
    cautions: ['newBeginnings', 'openingBusiness', 'wedding'],
    // All first days are below 8, so the remainder picks the day itself and those 8, 16 and 24
    // later. Months 7 to 12 repeat 1 to 6: month 10 gives index 3, first day 4, and so 4, 12, 20
    // and 28.
    isOn: ({ lunarMonth, lunarDay }) => lunarDay % 8 === FUJOJU_FIRST_DAYS[(lunarMonth - 1) % 6],
  },
  {
    key: 'sanrinboDay',
    type: 'caution',
    recommends: [],
    cautions: ['construction', 'groundBreaking'],
    isOn: ({ branch, month }) => branch === SANRINBO_BRANCHES[month % 3],
  },
];

/** What the guidance reads of a day model. */
export interface JapaneseGuidanceInput {
  sixtyCycles: Pick<AlmanacDayModel['sixtyCycles'], 'day' | 'month'>;
  dayMeta: Pick<AlmanacDayModel['dayMeta'], 'duty'>;
  lunar: Pick<AlmanacDayModel['lunar'], 'month' | 'day'>;
}

/**
 * Finds the selection days first, then pools their advice with the duty's and sorts the activities
 * by whether their sources agree.
 */
export function getJapaneseCalendarGuidance({
  sixtyCycles,
  dayMeta: { duty },
  lunar,
}: JapaneseGuidanceInput): JapaneseCalendarGuidance {
  // A month whose branch isn't in `BRANCHES` gets -1. The three rules that go by month then look
  // up nothing and don't hold; the one by lunar date still works.
  const day: SelectionInput = {
    pillar: sixtyCycles.day,
    branch: sixtyCycles.day.charAt(1),
    month: BRANCHES.findIndex((branch) => branch === sixtyCycles.month.charAt(1)),
    lunarMonth: Math.abs(lunar.month),
    lunarDay: lunar.day,
  };
  const selectionDays = SELECTION_DAYS.filter((rule) => rule.isOn(day));
  // The duty goes first, so its activities lead the lists and its source stands before those of
  // selection days. With 建 and tenshaDay, wedding has the duty as its first source and tenshaDay
  // as its second.
  const activities = collectActivities([
    { source: { kind: 'duty', key: duty }, advice: DUTIES[duty] },
    ...selectionDays.map(
      (advice) => ({ source: { kind: 'selectionDay', key: advice.key }, advice }) as const,
    ),
  ]);
  // Copies just key and type, to keep a rule's advice and its function out of the result.
  const daysOfType = (wanted: JapaneseSelectionDay['type']) =>
    selectionDays.filter(({ type }) => type === wanted).map(({ key, type }) => ({ key, type }));
  // The three lists don't overlap and lose nothing: an activity is collected only together with a
  // source, so one of its two source lists is filled.
  return {
    recommendedActivities: activities.filter(({ cautionSources }) => cautionSources.length === 0),
    cautionedActivities: activities.filter(({ recommendSources }) => recommendSources.length === 0),
    mixedActivities: activities.filter(
      ({ recommendSources, cautionSources }) => recommendSources.length > 0 && cautionSources.length > 0,
    ),
    auspiciousDays: daysOfType('auspicious'),
    cautionDays: daysOfType('caution'),
  };
}

/** Each activity once, in the order of its first mention, with everything that speaks for it and against it. */
function collectActivities(
  reasons: readonly { source: JapaneseGuidanceSource; advice?: Advice }[],
): JapaneseActivityGuidance[] {
  // A Map keeps the order of first insertion, and setting a known key again doesn't move it.
  const collected = new Map<JapaneseActivity, JapaneseActivityGuidance>();
  // Returns the stored object itself, so that pushing a source to it changes what is collected.
  const guidanceOf = (activity: JapaneseActivity) => {
    const guidance = collected.get(activity) ?? { activity, recommendSources: [], cautionSources: [] };
    collected.set(activity, guidance);
    return guidance;
  };
  for (const { source, advice } of reasons) {
    advice?.recommends.forEach((activity) => guidanceOf(activity).recommendSources.push(source));
    advice?.cautions.forEach((activity) => guidanceOf(activity).cautionSources.push(source));
  }
  return [...collected.values()];
}
