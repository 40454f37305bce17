import { getGanZhiTime } from '@/bazi/ganZhiTime';
import {
  FOUR_PILLAR_KEYS,
  getPillarDisplayText,
  hasKnownBirthTime,
  UNKNOWN_TIME_PILLAR_TEXT,
} from '@/bazi/pillars';
import type { BirthDateTime } from '@/bazi/types';
import type { Profile } from '@/profiles/types';

/** Stems and branches of year, month, day and hour, one character each; "*" for an unknown hour. */
export interface PillarValues {
  tian: readonly string[];
  zhi: readonly string[];
}

/** As the back end has cast the chart. It knows how this birth is to be read: by which midnight, on which hemisphere. */
export function pillarsOfChart(profile: Profile): PillarValues | undefined {
  const text = profile.bazi?.replace(/\s/g, '') ?? '';
  if (text.length < 6) return undefined;
  const characters = (first: 0 | 1) =>
    FOUR_PILLAR_KEYS.map((key, index) => getPillarDisplayText(profile, key, text[2 * index + first]));
  return { tian: characters(0), zhi: characters(1) };
}

/** By the rules of the dashboard's own chart. Nothing for a date that is none. */
export function pillarsOfBirth(birthDate: BirthDateTime | null | undefined): PillarValues | undefined {
  if (!birthDate?.year || !birthDate.month || !birthDate.day) return undefined;
  const { year, month, day } = birthDate;
  const isKnown = hasKnownBirthTime(birthDate);
  const clock = isKnown ? { hour: birthDate.hour, minute: birthDate.minute } : { hour: 0, minute: 0 };
  try {
    const pillars = getGanZhiTime({ year, month, day, ...clock, second: 0 });
    const hour = isKnown ? pillars.timeGanZhi : UNKNOWN_TIME_PILLAR_TEXT.repeat(2);
    const names = [pillars.yearGanZhi, pillars.monthGanZhi, pillars.dayGanZhi, hour];
    return { tian: names.map((name) => name.charAt(0)), zhi: names.map((name) => name.charAt(1)) };
  } catch {
    return undefined;
  }
}
