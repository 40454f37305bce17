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
  const date = formatLocally('date', locale, solarTime) ?? isoDate(solarTime);
  if (!hasKnownBirthTime(solarTime)) return date;
  return `${date} ${formatLocally('time', locale, solarTime) ?? clock(solarTime)}`;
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

const clock = ({ hour, minute }: DateTimeParts) => `${padZero(hour ?? 0)}:${padZero(minute ?? 0)}`;

const FORMS: Record<'date' | 'time', Intl.DateTimeFormatOptions> = {
  date: { year: 'numeric', month: '2-digit', day: '2-digit' },
  time: { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' },
};
// Each takes longer to make than a whole row to draw.
const formatters = new Map<string, Intl.DateTimeFormat>();

/** Nothing for a date that lacks a part, and for a language that the device doesn't know. */
function formatLocally(form: keyof typeof FORMS, locale: string, time: DateTimeParts): string | undefined {
  const { year, month, day, hour, minute } = time;
  const key = `${form} ${locale}`;
  try {
    let formatter = formatters.get(key);
    if (!formatter) {
      // Read and written in the same zone, the time comes out as it went in.
      formatter = new Intl.DateTimeFormat(locale.replace('_', '-'), { ...FORMS[form], timeZone: 'UTC' });
      formatters.set(key, formatter);
    }
    return formatter.format(Date.UTC(year ?? NaN, (month ?? NaN) - 1, day ?? NaN, hour ?? 0, minute ?? 0));
  } catch {
    return undefined;
  }
}
