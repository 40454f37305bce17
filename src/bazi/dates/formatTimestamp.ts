import { padZero } from './padZero';

const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六'] as const;

/**
 * When something happened, as briefly as today's date allows. Weeks begin on Monday. The text for a day of this week is
 * made for Chinese weekdays: readers of other languages get the name of the day in its place.
 */
export function formatTimestamp(
  timestamp: number | string,
  getTranslation: (key: string, values: Record<string, string | number>) => string,
  language = 'zh_cn',
): string {
  const moment = new Date(timestamp);
  if (Number.isNaN(moment.getTime())) return '';
  const now = new Date();
  const dayFromToday = (days: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days);

  const time = `${padZero(moment.getHours())}:${padZero(moment.getMinutes())}`;
  if (moment >= dayFromToday(0) && moment < dayFromToday(1)) return time;
  if (moment >= dayFromToday(-1) && moment < dayFromToday(0)) {
    return getTranslation('global:timeStamp.yesterday', { time });
  }

  const date = { month: moment.getMonth() + 1, day: moment.getDate(), time };
  const year = moment.getFullYear();
  if (year !== now.getFullYear()) return getTranslation('global:timeStamp.yearMonthDay', { year, ...date });
  const monday = dayFromToday(-((now.getDay() + 6) % 7));
  if (moment >= monday && moment < now) {
    if (!language.startsWith('zh')) {
      return `${getTranslation(`almanac_calendar:terms.weekdaysLong.${moment.getDay()}`, {})} ${time}`;
    }
    const week = WEEKDAYS[moment.getDay()] ?? '';
    return getTranslation('global:timeStamp.sameWeek', { week, time });
  }
  return getTranslation('global:timeStamp.monthDay', date);
}
