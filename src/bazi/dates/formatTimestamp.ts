import { padZero } from './padZero';

const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六'] as const;

/** When something happened, as briefly as today's date allows. Weeks begin on Monday. */
export function formatTimestamp(
  timestamp: number | string,
  getTranslation: (key: string, values: Record<string, string | number>) => string,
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
    const week = WEEKDAYS[moment.getDay()] ?? '';
    return getTranslation('global:timeStamp.sameWeek', { week, time });
  }
  return getTranslation('global:timeStamp.monthDay', date);
}
