/*
 * Writes a profile's birth data as translated lines in a fixed order: gender, place, solar date,
 * lunar date and, where it can be told, the true solar time. The helpers below make the values,
 * and a translated label is put before them. A helper with nothing to show returns an empty text,
 * which is dropped when the values of a line are joined.
 */
import { hasKnownBirthTime } from '@/bazi/pillars';
import { checkZiShi, findLunarTime, getTranslatedLunarTime, transformTimeToString } from '@/bazi/time';
import type { LanguageEnum } from '@/i18n/languages';
import type { Profile } from '@/profiles/types';

type Translate = (key: string) => string;

/** The birth data of a profile, line by line. */
export function birthLines(profile: Profile, text: Translate, language: LanguageEnum): string[] {
  const { gender, solarTime, trueSolarTime, isDst } = profile;
  // A true solar time means nothing for a date without a birth time, so its line is then left out
  // altogether.
  const isTimeKnown = hasKnownBirthTime(solarTime);
  // Labels bring their own punctuation, but not all of them the blank after a colon.
  const line = (label: string, ...values: string[]) =>
    text(`dashboard:${label}`).replace(/:$/, ': ') + values.filter(Boolean).join('\u00A0');
  return [
    line('gender', text(`main:solar.${gender === 1 ? '男' : '女'}`)),
    line('location', placeText(profile, text)),
    line('solar', solarText(profile, text), isDst ? text('dashboard:daylightSavingTime') : ''),
    line('lunar', lunarText(profile, text, language), ziHourText(profile, text)),
    ...(isTimeKnown && trueSolarTime
      ? [line('realTime', transformTimeToString(trueSolarTime, 'solar'))]
      : []),
  ];
}

function placeText({ location = '', autoSouth }: Profile, text: Translate): string {
  const place = location.trim();
  // A missing place, blanks and "unknown" in whatever case are treated alike.
  const isUnknown = place === '' || place.toLowerCase() === 'unknown';
  const name = isUnknown ? text('dashboard:locationUnknown') : place;
  return autoSouth ? `${name}（${text('home:label.southernHemisphereTerms')}）` : name;
}

function solarText({ solarTime }: Profile, text: Translate): string {
  if (!solarTime) return '';
  const date = transformTimeToString(solarTime, 'solar');
  return hasKnownBirthTime(solarTime) ? date : `${date} ${text('dashboard:unknownBirthTime')}`;
}

function lunarText({ solarTime }: Profile, text: Translate, language: LanguageEnum): string {
  const withHour = hasKnownBirthTime(solarTime);
  // Without a lunar date the value is empty, and the note on the unknown time is left out with it.
  const lunarTime = findLunarTime(solarTime);
  if (!lunarTime) return '';
  const date = getTranslatedLunarTime(lunarTime, language, {
    withHour,
    withSpace: true,
    simplifyEnglish: true,
  });
  // The trim keeps a trailing blank of the date from doubling the one before the note.
  return withHour || date === '' ? date : `${date.trimEnd()} ${text('dashboard:unknownBirthTime')}`;
}

/** Who tells the early 子 hour from the late one wants to see which it is. */
function ziHourText({ sect, solarTime }: Profile, text: Translate): string {
  // The half is told for sect 2 with a known birth time; otherwise the lunar line ends with the
  // date.
  const half = sect === 2 && hasKnownBirthTime(solarTime) ? checkZiShi(solarTime) : undefined;
  return half ? text(`dashboard:lunarSect.${half}`) : '';
}
