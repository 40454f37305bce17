// How charts without a birth hour are shown: the hour column keeps its place and holds an asterisk.
import type { BirthDateTime, GanZhiTime } from './types';

export const FOUR_PILLAR_KEYS = ['年', '月', '日', '时'] as const;
export const THREE_PILLAR_KEYS = ['年', '月', '日'] as const;
/** The last part of the column titles' text keys. */
export const FOUR_PILLAR_HEADER_KEYS = ['year', 'month', 'day', 'hour'] as const;
export const THREE_PILLAR_HEADER_KEYS = ['year', 'month', 'day'] as const;

export const UNKNOWN_TIME_PILLAR_TEXT = '*';
const UNKNOWN_TIME_PILLAR = '**';

/** A date-time that may lack any part, as forms and older records hold it. */
export type DateTimeParts = { readonly [Part in keyof BirthDateTime]?: number | null };

/** What the display of a chart reads of a profile. */
export interface ChartProfile {
  readonly solarTime?: DateTimeParts | null;
  readonly trueSolarTime?: DateTimeParts | null;
  readonly bazi?: string | null;
  readonly basicInfo?: { readonly 八字?: string | null } | null;
}

type Profile = ChartProfile | null | undefined;

export function hasKnownBirthTime<Time extends DateTimeParts>(
  time: Time | null | undefined,
): time is Time & { hour: number; minute: number } {
  return Number.isFinite(time?.hour) && Number.isFinite(time?.minute);
}

export function isThreePillarsProfile(profile: Profile): boolean {
  if (!profile) return false;
  const { length } = chartText(profile);
  if (length > 0 && length <= 6) return true;
  return profile.solarTime != null && !hasKnownBirthTime(profile.solarTime);
}

/** The pillars that the chart has. */
export function getVisiblePillarKeys(profile: Profile) {
  return isThreePillarsProfile(profile) ? THREE_PILLAR_KEYS : FOUR_PILLAR_KEYS;
}

export function getVisiblePillarHeaderKeys(profile: Profile) {
  return isThreePillarsProfile(profile) ? THREE_PILLAR_HEADER_KEYS : FOUR_PILLAR_HEADER_KEYS;
}

/** The columns of a chart table: four for every profile. */
export function getDisplayPillarKeys(_profile?: Profile) {
  return FOUR_PILLAR_KEYS;
}

export function getDisplayPillarHeaderKeys(_profile?: Profile) {
  return FOUR_PILLAR_HEADER_KEYS;
}

export function isUnknownTimePillar(profile: Profile, key: string): boolean {
  return key === '时' && isThreePillarsProfile(profile);
}

export function getPillarDisplayText(profile: Profile, key: string, text: string | null | undefined): string {
  return isUnknownTimePillar(profile, key) ? UNKNOWN_TIME_PILLAR_TEXT : (text ?? '');
}

export function getPillarDisplayArray(
  profile: Profile,
  key: string,
  texts: readonly string[] | null | undefined,
): readonly string[] {
  return isUnknownTimePillar(profile, key) ? [UNKNOWN_TIME_PILLAR_TEXT] : (texts ?? []);
}

/** The birth date to show: by true solar time where the birth time is known, else the date as it was entered. */
export function getProfileBirthDate(profile: Profile): BirthDateTime | undefined {
  const trueSolarTime = isThreePillarsProfile(profile) ? undefined : profile?.trueSolarTime;
  const time = hasKnownBirthTime(trueSolarTime) ? trueSolarTime : profile?.solarTime;
  if (!time?.year || !time.month || !time.day) return undefined;
  const date = { year: time.year, month: time.month, day: time.day };
  return hasKnownBirthTime(time) ? { ...date, hour: time.hour, minute: time.minute } : date;
}

/** The pillars that someone chose, to be joined by blanks; a chart that lacks only its hour ends in asterisks. */
export function getGanzhiParts(time: Partial<GanZhiTime> | null | undefined): string[] {
  const { yearGanZhi, monthGanZhi, dayGanZhi, timeGanZhi } = time ?? {};
  const lacksOnlyHour = yearGanZhi && monthGanZhi && dayGanZhi && !timeGanZhi;
  return [yearGanZhi, monthGanZhi, dayGanZhi, lacksOnlyHour ? UNKNOWN_TIME_PILLAR : timeGanZhi].filter(
    (pillar): pillar is string => Boolean(pillar),
  );
}

/** The chart in one text, with asterisks for a missing hour pillar. */
export function getBaziDisplayText(profile: Profile): string {
  const text = chartText(profile);
  if (!isThreePillarsProfile(profile)) return text;
  const [pillars, hour] = [text.slice(0, 6), text.slice(6)];
  const lacksHour = pillars.length > 4 && (hour === '' || hour === UNKNOWN_TIME_PILLAR_TEXT);
  return lacksHour ? pillars + UNKNOWN_TIME_PILLAR : text;
}

function chartText(profile: Profile): string {
  return (profile?.basicInfo?.八字 || profile?.bazi || '').replace(/\s/g, '');
}
