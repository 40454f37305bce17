import { hasKnownBirthTime } from '@/bazi/pillars';
import {
  checkZiShi,
  getLunarTimeFromSolarTime,
  getTranslatedLunarTime,
  transformTimeToString,
} from '@/bazi/time';
import type { LanguageEnum } from '@/i18n/languages';
import type { Profile } from '@/profiles/types';

type Translate = (key: string) => string;

/** The birth data of a profile, line by line. Each label brings its own punctuation. */
export function birthLines(profile: Profile, text: Translate, language: LanguageEnum): string[] {
  const { gender, solarTime, trueSolarTime, isDst } = profile;
  const isTimeKnown = hasKnownBirthTime(solarTime);
  const lines = [
    text('dashboard:gender') + text(`main:solar.${gender === 1 ? '男' : '女'}`),
    text('dashboard:location') + placeText(profile, text),
    `${text('dashboard:solar')}${solarText(profile, text)}\u00A0${isDst ? text('dashboard:daylightSavingTime') : ''}`,
    `${text('dashboard:lunar')}${lunarText(profile, text, language)}\u00A0${ziHourText(profile, text)}`,
  ];
  if (isTimeKnown && trueSolarTime) {
    lines.push(text('dashboard:realTime') + transformTimeToString(trueSolarTime, 'solar'));
  }
  return lines;
}

function placeText({ location = '', autoSouth }: Profile, text: Translate): string {
  const place = location.trim();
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
  if (!solarTime) return '';
  const withHour = hasKnownBirthTime(solarTime);
  const { lunarTime } = getLunarTimeFromSolarTime(solarTime);
  const date = getTranslatedLunarTime(lunarTime, language, {
    withHour,
    withSpace: true,
    simplifyEnglish: true,
  });
  return withHour || date === '' ? date : `${date} ${text('dashboard:unknownBirthTime')}`;
}

/** Who tells the early 子 hour from the late one wants to see which it is. */
function ziHourText({ sect, solarTime }: Profile, text: Translate): string {
  const half = sect === 2 && hasKnownBirthTime(solarTime) ? checkZiShi(solarTime) : undefined;
  return half ? text(`dashboard:lunarSect.${half}`) : '';
}
