// The records of birth data: profiles as the back end keeps them, and what forms and onboarding collect for one.
import type { BirthDateTime, GanZhiTime } from '@/bazi/types';
import type { BaziBasicInfo } from './BaziBasicInfo';

export type { BirthDateTime, GanZhiTime } from '@/bazi/types';
export type * from './BaziBasicInfo';

/** The birth data of one person, with the chart that the back end derives from it. */
export interface Profile {
  id: string;
  userId?: string;
  /** May be empty. */
  nickname: string;
  /** 1 male, 0 female */
  gender: number;
  /** The user's own profile; at most one of them is. */
  isDefault?: boolean;
  /** Date and time as the clocks at the birth place showed them. */
  solarTime: BirthDateTime;
  /** As typed or chosen. Empty or "Unknown", in any letter case: no place. */
  location?: string;
  /** 2: the day changes at midnight, so early and late 子 hour are told apart; 1: it changes at 23:00. */
  sect?: number;
  /** The birth time is read as standard time even where daylight saving was in force. */
  forceStandardTime?: boolean;
  /** The years of a southern-hemisphere chart begin at 立秋. */
  autoSouth?: boolean;
  /** False when the birth date was found by its four pillars. */
  useTrueSolarTerm?: boolean;
  /** The user's own choice of elements. `null` leaves the word to the analysis. */
  overrides?: ElementOverrides | null;

  // From here on the back end alone writes.
  /** Daylight saving time was in force at the birth. */
  isDst?: boolean;
  trueSolarTime?: BirthDateTime;
  /** The pillars in one text, two characters each: four, or three without a birth time. */
  bazi?: string;
  /** The animal of the birth year, one character. */
  zodiac?: string;
  country?: string;
  latitude?: number;
  longitude?: number;
  /** IANA name */
  timezone?: string;
  /** Minutes, positive east of Greenwich. */
  utcOffset?: number;
  /** Describes the chart in words that any AI can be asked about. */
  promptForOthers?: string;
  /** ISO 8601 */
  createdAt?: string;
  updatedAt?: string;
  /** Only in the answer of `getProfileDetails`. Older answers may lack a section. */
  basicInfo?: Partial<BaziBasicInfo>;
}

/** Names of elements: 木, 火, 土, 金, 水. */
export interface ElementOverrides {
  favorableElements?: readonly string[] | null;
  unfavorableElements?: readonly string[] | null;
}

/** What a user writes of a profile. */
export type ProfileInput = Pick<
  Profile,
  | 'nickname'
  | 'gender'
  | 'solarTime'
  | 'location'
  | 'sect'
  | 'forceStandardTime'
  | 'autoSouth'
  | 'useTrueSolarTerm'
>;
export type NewProfile = Omit<ProfileInput, 'nickname'> & { nickname?: string };
export type ProfileChanges = Partial<ProfileInput> & { overrides?: ElementOverrides };

/** The four values of a chart that stay with the default profile, so that the home screen can show them at once. */
export interface ProfileSummary {
  /** Key of a text, such as 甲木之鼠. */
  颜色生肖说明: string;
  /** Theme of the first group of spirits. */
  神煞标签: string;
  /** The rarest talent of the chart. */
  格局标签T: string;
  日柱天干: string;
}

/** The default profile as the app keeps it. Without a loaded chart the summary is missing. */
export interface MainProfile extends Profile, Partial<ProfileSummary> {}

/** Orders of the profile list: a field and its direction. */
export enum SortOptionEnum {
  NicknameAsc = 'nickname_asc',
  NicknameDesc = 'nickname_desc',
  SolarTimeAsc = 'solarTime_asc',
  SolarTimeDesc = 'solarTime_desc',
  CreatedAtAsc = 'createdAt_asc',
  CreatedAtDesc = 'createdAt_desc',
}

/** Empty when the user has unticked every order; then only the default profile has a fixed place. */
export type ProfileSortRule = `${SortOptionEnum}` | '';

/** How a birth date is entered: as a Gregorian date, a lunar date, or four pillars. */
export type BirthDateType = 'solar' | 'lunar' | 'sizhu';

/** A date as it was picked, on the calendar of its field. */
export interface PickedDate {
  year?: number;
  /** Lunar: a leap month is the negative of the month that it follows. */
  month?: number;
  day?: number;
  /** Hour and minute are absent when the birth time is not known. */
  hour?: number;
  minute?: number;
  /** Empty while the date is incomplete. */
  formatedTime: string;
}

/** What the forms for a profile hold while birth data is being entered. */
export interface BirthDetails {
  solar: PickedDate;
  lunar: PickedDate;
  bazi: {
    /** The one chosen among the times that carry the pillars. */
    solarTime?: BirthDateTime;
    ganzhiTime?: GanZhiTime;
    formatedSolarTime: string;
  };
  nickname: string;
  gender: number;
  location: string;
  /** True is `sect` 2 of a profile. */
  sect: boolean;
  /** The opposite of a profile's `forceStandardTime`. */
  autoSummer: boolean;
  autoSouth: boolean;
}

/** What a guest entered during onboarding. It becomes a profile after the sign-in. */
export interface OnboardingProfileDraft {
  /** The calendar of year, month and day. */
  dateKind: 'solar' | 'lunar';
  year: number;
  /** A lunar leap month is the negative of the month that it follows. */
  month: number;
  day: number;
  hour?: number;
  minute?: number;
  location: string;
  nickname: string;
  gender: '男' | '女';
}
