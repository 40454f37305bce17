// Birth data as the forms hold it, read from a profile and turned into what the back end takes.
import { formatLunarTime, formatSolarTime } from '@/bazi/DateUtils';
import { hasKnownBirthTime, type DateTimeParts } from '@/bazi/pillars';
import { findLunarTime, getSolarTimeFromLunarTime } from '@/bazi/time';
import type {
  BirthDateTime,
  BirthDateType,
  BirthDetails,
  NewProfile,
  PickedDate,
  Profile,
} from '@/profiles/types';

export type { BirthDateType, BirthDetails } from '@/profiles/types';

/** An empty form. */
export const INITIAL_BIRTH_DETAILS: BirthDetails = {
  solar: { formatedTime: '' },
  lunar: { formatedTime: '' },
  bazi: { formatedSolarTime: '' },
  nickname: '',
  gender: 1,
  location: '',
  sect: false,
  autoSummer: true,
  autoSouth: false,
};

/** Forms choose "男" or "女"; requests carry 1 or 0. */
export const getGenderValue = (gender: string): 0 | 1 => (gender === '女' ? 0 : 1);

/** Whether daylight saving is taken off the birth time. */
export const getAutoSummerEnabled = ({ forceStandardTime, isDst }: Profile): boolean =>
  typeof forceStandardTime === 'boolean' ? !forceStandardTime : isDst === true;

/** The form for a stored profile. `unknownTime` stands behind a date without a birth time. */
export function profileToBirthDetails(profile: Profile, unknownTime: string): BirthDetails {
  // Older records may lack it.
  const time: BirthDateTime | undefined = profile.solarTime;
  const lunarTime = findLunarTime(time);
  const hasTime = hasKnownBirthTime(time);
  const solar = datePartsOf(time, hasTime);
  const lunar = datePartsOf(lunarTime, hasTime);
  const solarText = formatSolarTime(solar, false, unknownTime);
  return {
    solar: { ...solar, formatedTime: solarText },
    lunar: { ...lunar, formatedTime: formatLunarTime(lunar) },
    bazi: { solarTime: buildSolarTimePayload(time), formatedSolarTime: time ? solarText : '' },
    location: !profile.location || profile.location === 'Unknown' ? '' : profile.location,
    gender: profile.gender,
    nickname: profile.nickname,
    sect: profile.sect === 2,
    autoSummer: getAutoSummerEnabled(profile),
    autoSouth: Boolean(profile.autoSouth),
  };
}

function datePartsOf(time: BirthDateTime | undefined, hasTime: boolean): Omit<PickedDate, 'formatedTime'> {
  if (!time) return {};
  const { year, month, day, hour, minute } = time;
  return hasTime ? { year, month, day, hour, minute } : { year, month, day };
}

/** Nothing without a whole date; no time of day without hour and minute. */
export function buildSolarTimePayload(time: DateTimeParts | null | undefined): BirthDateTime | undefined {
  const { year, month, day } = time ?? {};
  if (!year || !month || !day) return undefined;
  const date = { year, month, day };
  if (!hasKnownBirthTime(time)) return date;
  return { ...date, hour: time.hour, minute: time.minute, second: time.second ?? 0 };
}

export function areSolarTimesEqual(
  a: BirthDateTime | null | undefined,
  b: BirthDateTime | null | undefined,
): boolean {
  if (!a || !b) return !a && !b;
  if (a.year !== b.year || a.month !== b.month || a.day !== b.day) return false;
  const [hasA, hasB] = [hasKnownBirthTime(a), hasKnownBirthTime(b)];
  if (!hasA || !hasB) return hasA === hasB;
  return a.hour === b.hour && a.minute === b.minute && (a.second ?? 0) === (b.second ?? 0);
}

/** The birth time that a form holds for its kind of date; nothing while that is incomplete. */
export function getSolarTimeForDateType(
  type: BirthDateType,
  { solar, lunar, bazi }: BirthDetails,
): BirthDateTime | undefined {
  if (type === 'lunar') return buildSolarTimePayload(solarTimeOfLunar(lunar));
  if (type === 'sizhu') return buildSolarTimePayload(bazi.solarTime);
  return buildSolarTimePayload({ ...solar, second: 0 });
}

/** The request for a new profile. The form asks only once its date is complete. */
export function mapCreateProfileRequestParams(
  type: 'solar' | 'lunar' | 'bazi',
  details: BirthDetails,
): NewProfile {
  const solarTime = getSolarTimeForDateType(type === 'bazi' ? 'sizhu' : type, details);
  if (!solarTime) throw new Error('The birth date is incomplete');
  return {
    solarTime,
    location: details.location,
    gender: details.gender,
    nickname: details.nickname,
    sect: details.sect ? 2 : 1,
    forceStandardTime: !details.autoSummer,
    autoSouth: details.autoSouth,
    // A date that was found by its pillars must keep them.
    useTrueSolarTerm: type !== 'bazi',
  };
}

/** A lunar day without a birth time is read at noon, which lies on the same solar day everywhere. */
function solarTimeOfLunar(lunar: PickedDate): DateTimeParts | undefined {
  const { year, month, day } = lunar;
  if (!year || !month || !day) return undefined;
  if (hasKnownBirthTime(lunar)) {
    return getSolarTimeFromLunarTime({ year, month, day, hour: lunar.hour, minute: lunar.minute, second: 0 });
  }
  const solar = getSolarTimeFromLunarTime({ year, month, day, hour: 12, minute: 0, second: 0 });
  return { year: solar.year, month: solar.month, day: solar.day };
}
