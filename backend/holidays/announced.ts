// What governments have announced. China's days off and working days come from the calendar library, the rest is copied
// from the published lists by hand.
import { LegalHoliday } from 'tyme4ts';
import { addAlmanacDays, formatAlmanacDateKey } from '../../src/almanac/engine/date';
import type { HolidayRegion, OfficialCalendarDay } from '../../src/almanac/engine/types';

/**
 * One region's holidays in one calendar year, in the same form whether they were computed or read
 * from a list.
 */
export interface AnnouncedYear {
  year: number;
  /** The office that announces them. */
  sourceUrl: string;
  days: OfficialCalendarDay[];
}

/** Empty for a region of which nothing is known here. */
export function announcedHolidays(region: HolidayRegion): AnnouncedYear[] {
  // The days are worked out anew at each call, by a walk through every listed year.
  if (region === 'CN') {
    return CHINESE_YEARS.map((year) => ({ year, sourceUrl: 'https://www.gov.cn/', days: chineseDays(year) }));
  }
  // The table is partial: a region that isn't in it falls back to no years, and so to an empty
  // result.
  const { sourceUrl = '', years = {} } = LISTS[region] ?? {};
  // Keys of an object are text. The year stays text for readList, which puts it before each date,
  // and becomes a number in the record.
  return Object.entries(years).map(([year, list]) => ({
    year: Number(year),
    sourceUrl,
    days: readList(year, list),
  }));
}

/**
 * A year is served only if it stands here, whatever the library knows of others.
 */
const CHINESE_YEARS = [2024, 2025, 2026];
/**
 * Keys are the names the library gives, so they must match to the character. 国庆中秋 is the name for
 * both holidays together and counts as the national day. A name not listed here becomes plain
 * "holiday".
 */
const CHINESE_HOLIDAYS: Record<string, string> = {
  元旦: 'new-years-day',
  春节: 'lunar-new-year',
  清明节: 'qingming-festival',
  劳动节: 'labour-day',
  端午节: 'dragon-boat-festival',
  中秋节: 'mid-autumn-festival',
  国庆节: 'national-day',
  国庆中秋: 'national-day',
};

function chineseDays(year: number): OfficialCalendarDay[] {
  const days: OfficialCalendarDay[] = [];
  // Goes from 1 January day by day and stops when the date rolls over into the next year.
  for (let date = { year, month: 1, day: 1 }; date.year === year; date = addAlmanacDays(date, 1)) {
    const holiday = LegalHoliday.fromYmd(date.year, date.month, date.day);
    // Ordinary days, weekends among them, have no entry in the library and are left out.
    if (!holiday) continue;
    // A working day that makes up for time off is kept too, under the holiday it is named after:
    // dayType tells the two apart, not holidayId.
    days.push({
      date: formatAlmanacDateKey(date),
      dayType: holiday.isWork() ? 'makeup-workday' : 'rest',
      holidayId: CHINESE_HOLIDAYS[holiday.getName()] ?? 'holiday',
    });
  }
  // In order of date, since the walk is.
  return days;
}

/** A line a day; "+" stands before a day off in place of another. */
const readList = (year: string, list: string): OfficialCalendarDay[] =>
  list
    .trim()
    .split(/\s*\n\s*/)
    .map((line) => {
      // In the list of 2026, "+03-02 kr-substitute-holiday" becomes the date 2026-03-02 with that
      // id and the type observed-holiday. Date and id are parted by a single space; a second one
      // would leave the id empty.
      const [date = '', holidayId = ''] = line.replace('+', '').split(' ');
      // Looks at the line itself, as the sign is gone from the copy that was split.
      const dayType = line.startsWith('+') ? 'observed-holiday' : 'public-holiday';
      return { date: `${year}-${date}`, dayType, holidayId };
    });

/**
 * To add a year, write it as a key with one "MM-DD id" line for each day; indentation is dropped
 * when read. Korean days in place of another share one id, while Taiwanese ones carry the id of
 * the holiday they stand for. A day is filed under the year it falls in: +12-31 new-years-day of
 * 2027 belongs to the New Year that follows. New ids need a name in the app's translations, which
 * the test of the calendars checks.
 */
const LISTS: Partial<Record<HolidayRegion, { sourceUrl: string; years: Record<string, string> }>> = {
  KR: {
    sourceUrl: 'https://www.kasi.re.kr/',
    years: {
      2026: `
        01-01 kr-new-years-day
        02-16 kr-lunar-new-year
        02-17 kr-lunar-new-year
        02-18 kr-lunar-new-year
        03-01 kr-independence-movement-day
        +03-02 kr-substitute-holiday
        05-01 kr-labour-day
        05-05 kr-childrens-day
        05-24 kr-buddhas-birthday
        +05-25 kr-substitute-holiday
        06-03 kr-local-election-day
        06-06 kr-memorial-day
        07-17 kr-constitution-day
        08-15 kr-liberation-day
        +08-17 kr-substitute-holiday
        09-24 kr-chuseok
        09-25 kr-chuseok
        09-26 kr-chuseok
        10-03 kr-national-foundation-day
        +10-05 kr-substitute-holiday
        10-09 kr-hangul-day
        12-25 kr-christmas-day`,
      2027: `
        01-01 kr-new-years-day
        02-06 kr-lunar-new-year
        02-07 kr-lunar-new-year
        02-08 kr-lunar-new-year
        +02-09 kr-substitute-holiday
        03-01 kr-independence-movement-day
        05-01 kr-labour-day
        +05-03 kr-substitute-holiday
        05-05 kr-childrens-day
        05-13 kr-buddhas-birthday
        06-06 kr-memorial-day
        07-17 kr-constitution-day
        +07-19 kr-substitute-holiday
        08-15 kr-liberation-day
        +08-16 kr-substitute-holiday
        09-14 kr-chuseok
        09-15 kr-chuseok
        09-16 kr-chuseok
        10-03 kr-national-foundation-day
        +10-04 kr-substitute-holiday
        10-09 kr-hangul-day
        +10-11 kr-substitute-holiday
        12-25 kr-christmas-day
        +12-27 kr-substitute-holiday`,
    },
  },
  TW: {
    sourceUrl: 'https://www.dgpa.gov.tw/',
    years: {
      2026: `
        01-01 new-years-day
        02-15 lunar-new-year
        02-16 lunar-new-year
        02-17 lunar-new-year
        02-18 lunar-new-year
        02-19 lunar-new-year
        +02-20 lunar-new-year
        +02-27 peace-memorial-day
        02-28 peace-memorial-day
        +04-03 childrens-day-tw
        04-04 childrens-day-tw
        04-05 qingming-festival
        +04-06 qingming-festival
        05-01 labour-day
        06-19 dragon-boat-festival
        09-25 mid-autumn-festival
        09-28 teachers-day-tw
        +10-09 taiwan-national-day
        10-10 taiwan-national-day
        10-25 taiwan-restoration-day
        +10-26 taiwan-restoration-day
        12-25 constitution-day-tw`,
      2027: `
        01-01 new-years-day
        02-04 lunar-new-year
        02-05 lunar-new-year
        02-06 lunar-new-year
        02-07 lunar-new-year
        02-08 lunar-new-year
        +02-09 lunar-new-year
        +02-10 lunar-new-year
        02-28 peace-memorial-day
        +03-01 peace-memorial-day
        04-04 childrens-day-tw
        04-05 qingming-festival
        +04-06 childrens-day-tw
        +04-30 labour-day
        05-01 labour-day
        06-09 dragon-boat-festival
        09-15 mid-autumn-festival
        09-28 teachers-day-tw
        10-10 taiwan-national-day
        +10-11 taiwan-national-day
        10-25 taiwan-restoration-day
        +12-24 constitution-day-tw
        12-25 constitution-day-tw
        +12-31 new-years-day`,
    },
  },
};
