import { PUBLISHED_JAPAN_HOLIDAYS } from './japanHolidayData';

/** The national holidays that the Japanese Cabinet Office has published: names by dates, "2026-01-01". */
export const JAPAN_OFFICIAL_HOLIDAYS: ReadonlyMap<string, string> = new Map(
  PUBLISHED_JAPAN_HOLIDAYS.trim()
    .split('\n')
    .map((line) => {
      const comma = line.indexOf(',');
      const [year = '', month = '', day = ''] = line.slice(0, comma).split('-');
      return [`${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`, line.slice(comma + 1)];
    }),
);
