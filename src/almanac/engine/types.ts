// What the almanac says of a day. Terms stay Chinese, as the calendar library names them; views translate them.
import type { SixtyCycleMonth } from 'tyme4ts';

export const ALMANAC_MIN_YEAR = 1900;
export const ALMANAC_MAX_YEAR = 2300;

/** A day of the Gregorian calendar, without time or zone. */
export interface AlmanacDate {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
}

export type Luck = '吉' | '凶';

// Lunar dates

export interface AlmanacLunarDate {
  year: number;
  /** 1 to 12, negative for a leap month. */
  monthWithLeap: number;
  day: number;
}

export interface AlmanacLunarMonthOption {
  monthWithLeap: number;
  /** 正月 to 十二月; a leap month begins with 闰. */
  name: string;
  dayCount: number;
}

export interface VietnameseLunarDate {
  year: number;
  /** 1 to 12; a leap month has the number of the month that it repeats. */
  month: number;
  day: number;
  isLeapMonth: boolean;
}

export interface KoreanLunarDate {
  year: number;
  /** 1 to 12, negative for a leap month. */
  month: number;
  day: number;
  monthName: string;
  isLeapMonth: boolean;
}

// Festivals and holidays

export const HOLIDAY_REGIONS = ['CN', 'TW', 'HK', 'MO', 'KR', 'JP', 'VN'] as const;
export type HolidayRegion = (typeof HOLIDAY_REGIONS)[number];

export const isHolidayRegion = (value: unknown): value is HolidayRegion =>
  (HOLIDAY_REGIONS as readonly unknown[]).includes(value);

export interface AlmanacEvent {
  /** Unique within a day; events of several regions with one id are one event. */
  id: string;
  /** A text of `almanac_calendar`: "events." and a name. */
  nameKey: string;
  kind: 'festival' | 'public-holiday';
  /** The region that named the event first. */
  region: HolidayRegion;
  /** Every region that keeps it, `region` first. */
  regions: HolidayRegion[];
  source: 'calendar-library' | 'calculated-rule' | 'official-data';
  confidence: 'calculated' | 'official' | 'estimated';
}

export type HolidayProvider = (date: AlmanacDate, regions: readonly HolidayRegion[]) => AlmanacEvent[];

export interface AlmanacWorkSchedule {
  status: 'work' | 'rest';
  source: 'official-data' | 'calendar-library-legal-holiday';
}

// Holiday calendars that governments announce year by year

export type OfficialCalendarDayType = 'rest' | 'makeup-workday' | 'public-holiday' | 'observed-holiday';

export interface OfficialCalendarDay {
  /** "2026-03-05". */
  date: string;
  dayType: OfficialCalendarDayType;
  holidayId: string;
}

export interface OfficialCalendarEntry extends OfficialCalendarDay {
  region: HolidayRegion;
}

/** The official entries of a day, at most one for each region asked for, in their order. */
export type OfficialCalendarProvider = (
  date: AlmanacDate,
  regions: readonly HolidayRegion[],
) => OfficialCalendarEntry[];

export interface OfficialCalendarCoverage {
  from: string;
  to: string;
}

export interface OfficialCalendarYear {
  schemaVersion: 1;
  region: HolidayRegion;
  year: number;
  revision: number;
  publishedAt: string;
  sourceUrl: string;
  sourcePublishedAt?: string;
  coverage: OfficialCalendarCoverage;
  days: OfficialCalendarDay[];
}

export interface OfficialCalendarPublishedFile {
  revision: number;
  url: string;
  /** In lower case. */
  sha256: string;
  publishedAt: string;
  sourceUrl: string;
  coverage: OfficialCalendarCoverage;
}

export interface OfficialCalendarManifest {
  schemaVersion: 1;
  region: HolidayRegion;
  publishedAt: string;
  years: Record<string, { current: OfficialCalendarPublishedFile }>;
}

// The day and the month

export interface AlmanacCalculationOptions {
  /** Absent: Chinese. */
  calendarSystem?: 'korean' | 'vietnamese';
  /** Where solar terms and Korean months begin; absent: Seoul or Ho Chi Minh City. */
  timeZone?: string;
}

/** A period and the day within it, from 1. */
export interface NamedDay {
  name: string;
  day: number;
}

export interface AlmanacHour {
  startHour: number;
  endHour: number;
  /** -1 when the double hour begins on the day before. */
  dayOffset: number;
  sixtyCycle: string;
  twelveStar: string;
  luck: Luck;
}

export interface AlmanacDayModel {
  date: AlmanacDate;
  dateKey: string;
  /** 0 is Sunday. */
  weekday: number;
  weekOfYear: number;
  lunar: {
    year: number;
    /** Negative for a leap month. */
    month: number;
    day: number;
    monthName: string;
    dayName: string;
    isLeapMonth: boolean;
  };
  vietnameseLunar: VietnameseLunarDate;
  sixtyCycles: { year: string; month: string; day: string };
  zodiac: string;
  sixStar: string;
  minorRen: string;
  nineStar: string;
  /** The solar term that begins on this day. */
  solarTerm: string | null;
  seasonalCalendar: {
    solarTerm: NamedDay;
    dogDay: NamedDay | null;
    plumRainDay: NamedDay | null;
    nineDay: NamedDay | null;
    phenology: NamedDay;
    /** `moonAge`: days from the new moon to noon. */
    phase: NamedDay & { moonAge: number };
  };
  events: AlmanacEvent[];
  workSchedule: AlmanacWorkSchedule | null;
  recommends: string[];
  avoids: string[];
  hours: AlmanacHour[];
  directions: { joy: string; yangNoble: string; yinNoble: string; wealth: string; fortune: string };
  clash: { dayZodiac: string; zodiac: string; ominousDirection: string };
  dayMeta: {
    duty: string;
    twelveStar: string;
    ecliptic: string;
    eclipticLuck: Luck;
    sound: string;
    twentyEightStar: string;
    twentyEightStarLuck: Luck;
    fetus: { heavenStem: string; earthBranch: string; side: 'inside' | 'outside'; direction: string };
    pengZu: { heavenStem: string; earthBranch: string };
  };
  gods: { name: string; luck: Luck }[];
  /** Under the Korean calculation only. */
  korean?: {
    timeZone: string;
    sonDirection: KoreanDirection | null;
    isBokdanDay: boolean;
    selectionReferences: KoreanSelectionReference[];
    sources: KoreanAlmanacSources;
  };
}

/** What a month grid shows of a day. */
export interface AlmanacMonthCell {
  date: AlmanacDate;
  dateKey: string;
  inCurrentMonth: boolean;
  model: {
    weekday: number;
    lunar: { month: number; day: number; dayName: string };
    /** Month 0 and day 0 outside the Vietnamese calculation. */
    vietnameseLunar: { month: number; day: number };
    sixStar: string;
    solarTerm: string | null;
    /** Under the Korean calculation only. */
    dogDay: NamedDay | null;
    events: AlmanacEvent[];
    workSchedule: AlmanacWorkSchedule | null;
    /** Under the Korean calculation only, and null there too on a day without one. */
    koreanSonDirection: KoreanDirection | null;
  };
}

/** The solar terms of a day by the clock of a zone. */
export interface SolarTermContext {
  currentName: string;
  /** From 1, on the day that the term begins. */
  day: number;
  /** The term that begins on this day. */
  eventName: string | null;
  sixtyCycleMonth: SixtyCycleMonth;
}

// Korea

export type KoreanDirection = 'EAST' | 'SOUTH' | 'WEST' | 'NORTH';

export interface KoreanSelectionReference {
  key: 'son-direction' | 'sonless-day' | 'bokdan-day';
  status: 'information' | 'preferred' | 'caution';
  source: 'KOREAN_FOLK';
  /** Of the son direction only. */
  direction?: KoreanDirection;
}

export type KoreanAlmanacField =
  | 'lunar'
  | 'solarTerm'
  | 'dogDays'
  | 'sixtyCycles'
  | 'hourLuck'
  | 'clash'
  | 'sonDirection'
  | 'duty'
  | 'twentyEightStar'
  | 'sound'
  | 'moonPhase'
  | 'gods'
  | 'bokdanDay';

export type KoreanAlmanacSources = Readonly<Record<KoreanAlmanacField, 'CHINESE_TONGSHU' | 'KOREAN_FOLK'>>;

export interface KoreanCalendarContext {
  lunar: KoreanLunarDate;
  solarTerm: SolarTermContext;
}

// Vietnam

export interface VietnameseCalendarContext {
  lunar: VietnameseLunarDate;
  solarTerm: SolarTermContext;
  displaySixtyCycles: { year: string; month: string };
  zodiac: string;
}

export type VietnameseActivity =
  | 'worship'
  | 'prayer'
  | 'wedding'
  | 'travel'
  | 'openingBusiness'
  | 'moving'
  | 'contracts'
  | 'trading'
  | 'construction'
  | 'groundBreaking'
  | 'burial'
  | 'litigation'
  | 'medicalCare'
  | 'repair'
  | 'demolition'
  | 'harvest'
  | 'storage'
  | 'planting';

export type VietnameseSource =
  | 'TWELVE_DUTIES'
  | 'NGOC_HAP_THONG_THU_NGUYEN'
  | 'ECLIPTIC_TWELVE_STARS'
  | 'VIETNAMESE_FOLK_TABOOS'
  | 'CAN_CHI_RELATIONS';

export interface VietnameseStar {
  key: string;
  source: VietnameseSource;
}

/** Fields of a day model. */
export interface VietnameseCalendarInput {
  /** 1 to 12. */
  lunarMonth: number;
  lunarDay: number;
  daySixtyCycle: string;
  duty: string;
  ecliptic: string;
  twelveStar: string;
}

export interface VietnameseCalendarResult {
  recommends: VietnameseActivity[];
  /** An activity that is both recommended and avoided stands here only. */
  avoids: VietnameseActivity[];
  auspiciousStars: VietnameseStar[];
  inauspiciousStars: VietnameseStar[];
  conflictingBranches: string[];
  conflictingStems: string[];
  sources: { recommendations: VietnameseSource[]; conflicts: VietnameseSource[] };
}

// Japan

export type JapaneseActivity =
  | 'borrowing'
  | 'celebration'
  | 'construction'
  | 'financialOrganization'
  | 'funeral'
  | 'groundBreaking'
  | 'litigation'
  | 'medicalCare'
  | 'moving'
  | 'negotiation'
  | 'newBeginnings'
  | 'openingBusiness'
  | 'purchasing'
  | 'religiousCeremony'
  | 'sowing'
  | 'storage'
  | 'travel'
  | 'wedding';

export interface JapaneseSelectionDay {
  key: 'tenshaDay' | 'ichiryumanbaiDay' | 'fujojuDay' | 'sanrinboDay';
  type: 'auspicious' | 'caution';
}

export interface JapaneseGuidanceSource {
  kind: 'duty' | 'selectionDay';
  /** The duty in Chinese, or the key of the selection day. */
  key: string;
}

export interface JapaneseActivityGuidance {
  activity: JapaneseActivity;
  recommendSources: JapaneseGuidanceSource[];
  cautionSources: JapaneseGuidanceSource[];
}

export interface JapaneseCalendarGuidance {
  recommendedActivities: JapaneseActivityGuidance[];
  cautionedActivities: JapaneseActivityGuidance[];
  mixedActivities: JapaneseActivityGuidance[];
  auspiciousDays: JapaneseSelectionDay[];
  cautionDays: JapaneseSelectionDay[];
}

export interface JapaneseSixStarPeriod {
  period: 'morning' | 'noon' | 'afternoon' | 'evening' | 'allDay' | 'exceptNoon';
  luck: Luck;
}
