// Names of lunar months and days: the Chinese ones, which charts are written with, and those of the date pickers.
import { LunarYear } from 'tyme4ts';

export const lunarMonthNames: readonly string[] = [
  ...['正月', '二月', '三月', '四月', '五月', '六月'],
  ...['七月', '八月', '九月', '十月', '十一月', '十二月'],
];

export const lunarDayNames: readonly string[] = [
  ...['初一', '初二', '初三', '初四', '初五', '初六', '初七', '初八', '初九', '初十'],
  ...['十一', '十二', '十三', '十四', '十五', '十六', '十七', '十八', '十九', '二十'],
  ...['廿一', '廿二', '廿三', '廿四', '廿五', '廿六', '廿七', '廿八', '廿九', '三十'],
];

const LEAP = '闰';

/** The lunar texts of one language. */
export interface LunarPickerLocale {
  /** Twelve. */
  months: readonly string[];
  /** Thirty. */
  days: readonly string[];
  /** A leap month's name, with `{{month}}` for the name of the month that it follows. */
  leapMonth: string;
  /** A year, with `{{year}}` for its number. */
  year: string;
}

const CHINESE: LunarPickerLocale = {
  months: lunarMonthNames,
  days: lunarDayNames,
  leapMonth: `${LEAP}{{month}}`,
  year: '{{year}}年',
};

/** The lunar texts behind a text lookup, which answers the key itself where it has no text. */
export function getLunarPickerLocale(getTranslation: (key: string) => string): LunarPickerLocale {
  const textOf = (name: string, otherwise: string) => {
    const key = `home:datePicker.lunar.${name}`;
    const text = getTranslation(key);
    return text === key ? otherwise : text;
  };
  return {
    months: CHINESE.months.map((name, index) => textOf(`months.${index}`, name)),
    days: CHINESE.days.map((name, index) => textOf(`days.${index}`, name)),
    leapMonth: textOf('leapMonth', CHINESE.leapMonth),
    year: textOf('year', CHINESE.year),
  };
}

export function getLocalizedLunarYearName(year: number, locale?: LunarPickerLocale | null): string {
  return completeOrChinese(locale).year.replace('{{year}}', String(year));
}

/** A month beyond the year takes the name of the nearest one. */
export function getLocalizedLunarMonthName(month: number, locale?: LunarPickerLocale | null): string {
  const { months, leapMonth } = completeOrChinese(locale);
  const name = nearest(months, Math.abs(month));
  return month < 0 ? leapMonth.replace('{{month}}', name) : name;
}

export function getLocalizedLunarDayName(day: number, locale?: LunarPickerLocale | null): string {
  return nearest(completeOrChinese(locale).days, day);
}

export const getMonthName = (month: number): string => getLocalizedLunarMonthName(month);
export const getDayName = (day: number): string => getLocalizedLunarDayName(day);

/** The number of a Chinese month name, negative for a leap month; 0 for any other text. */
export function getMonthNumber(name: string): number {
  const isLeap = name.startsWith(LEAP);
  const number = lunarMonthNames.indexOf(isLeap ? name.slice(LEAP.length) : name) + 1;
  return isLeap && number > 0 ? -number : number;
}

export const getDayNumber = (name: string): number => lunarDayNames.indexOf(name) + 1;

/** The months of a lunar year in their order; a leap month is the negative of the month that it follows. */
export function lunarMonthsOf(year: number): number[] {
  return withLeapMonth(LunarYear.fromYear(year).getLeapMonth());
}

export function withLeapMonth(leapMonth: number): number[] {
  return lunarMonthNames.flatMap((_, index) => {
    const month = index + 1;
    return month === leapMonth ? [month, -month] : [month];
  });
}

/** Half a set of names would mix two languages. */
function completeOrChinese(locale: LunarPickerLocale | null | undefined): LunarPickerLocale {
  return locale && locale.months.length >= 12 && locale.days.length >= 30 ? locale : CHINESE;
}

function nearest(names: readonly string[], number: number): string {
  return names[Math.min(Math.max(number, 1), names.length) - 1] ?? '';
}
