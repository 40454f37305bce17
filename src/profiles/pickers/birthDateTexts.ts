import { formatLunarTime, formatSolarTime, getLunarPickerLocale } from '@/bazi/DateUtils';
import { getGanzhiParts, hasKnownBirthTime, type DateTimeParts } from '@/bazi/pillars';
import type { BirthDateType, BirthDetails } from '../types';
import type { DateKind } from './dateChoice';

type Translate = (key: string) => string;

export const tabTitle = (type: BirthDateType, translate: Translate) => translate(`home:calendarTabs.${type}`);

/** A picked date in words, with a remark in place of an unknown birth time. Empty without a full date. */
export function birthTimeText(kind: DateKind, time: DateTimeParts, translate: Translate): string {
  const unknownTime = translate('dashboard:unknownBirthTime');
  if (kind === 'solar') return formatSolarTime(time, false, unknownTime);
  const text = formatLunarTime(time, getLunarPickerLocale(translate));
  return text && !hasKnownBirthTime(time) ? `${text} ${unknownTime}` : text;
}

/** The lines of the birth-date field: none until there is a date of the kind that is shown. */
export function birthDateLines(type: BirthDateType, details: BirthDetails, translate: Translate): string[] {
  const title = tabTitle(type, translate);
  if (type !== 'sizhu') {
    const text = birthTimeText(type, details[type], translate);
    return text ? [`${title} ${text}`] : [];
  }
  const { solarTime, ganzhiTime, formatedSolarTime } = details.bazi;
  if (!solarTime?.year || !solarTime.month || !solarTime.day) return [];
  return [`${title} ${getGanzhiParts(ganzhiTime).join(' ')}`.trim(), formatedSolarTime];
}
