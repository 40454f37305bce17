// What lists, and the screen readers that read them out, say of a profile.
import { isoDate } from '@/bazi/dates/isoDate';
import { padZero } from '@/bazi/dates/padZero';
import { getBaziDisplayText, hasKnownBirthTime, type DateTimeParts } from '@/bazi/pillars';
import type { Lookup } from '@/i18n/textLookup';
import type { Profile } from '../types';

type BirthTime = DateTimeParts | null | undefined;

export const genderText = ({ gender }: Profile, t: Lookup): string =>
  t(gender === 1 ? 'main:solar.男' : 'main:solar.女');

/** The name of the zodiac animal; empty while it isn't known. */
export const animalText = ({ zodiac }: Pick<Profile, 'zodiac'>, t: Lookup): string =>
  zodiac
    ? t(`global:bazi.shenxiao.${zodiac}`)
        .replace(/<[^>]*>/g, '')
        .replace(/\s+/g, ' ')
    : '';

/** "1998-07-31 14:10"; the date alone without a birth time. */
export function formatBirthTime(solarTime: BirthTime): string {
  if (!solarTime) return '';
  return hasKnownBirthTime(solarTime) ? `${isoDate(solarTime)} ${clock(solarTime)}` : isoDate(solarTime);
}

/** The same in the order and with the signs of a language. */
export function formatProfileBirthTime(solarTime: BirthTime, locale: string): string {
  if (!solarTime) return '';
  const date = formatLocally(locale, solarTime) ?? isoDate(solarTime);
  return hasKnownBirthTime(solarTime) ? `${date} ${clock(solarTime)}` : date;
}

/** All that a row shows, in its order. */
export function describeProfile(profile: Profile, birthTime: string, t: Lookup): string {
  const { nickname, id, isDefault } = profile;
  return [
    nickname || id,
    genderText(profile, t),
    isDefault && t('main:self'),
    birthTime && t('main:birthTime') + birthTime,
    animalText(profile, t),
    getBaziDisplayText(profile),
  ]
    .filter(Boolean)
    .join('. ');
}

/** All languages write it like this. Left to the device, it might come with AM and PM. */
const clock = ({ hour, minute }: DateTimeParts) => `${padZero(hour ?? 0)}:${padZero(minute ?? 0)}`;

// Each takes longer to make than a whole row to draw.
const formatters = new Map<string, Intl.DateTimeFormat>();

/** Nothing for a date that lacks a part, and for a language that the device doesn't know. */
function formatLocally(locale: string, { year, month, day }: DateTimeParts): string | undefined {
  try {
    let formatter = formatters.get(locale);
    if (!formatter) {
      formatter = new Intl.DateTimeFormat(locale.replace('_', '-'), {
        year: 'numeric',
        month: '2-digit',
        day: '2-digit',
        // Read and written in the same zone, the date comes out as it went in.
        timeZone: 'UTC',
      });
      formatters.set(locale, formatter);
    }
    return formatter.format(Date.UTC(year ?? NaN, (month ?? NaN) - 1, day ?? NaN));
  } catch {
    return undefined;
  }
}
