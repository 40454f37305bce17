// The holidays of Japan by law: fixed dates, Mondays, the two equinoxes, and the days off that follow from them.
import { SolarDay } from 'tyme4ts';
import { addAlmanacDays, formatAlmanacDateKey, getAlmanacWeekday } from './date';
import type { AlmanacDate } from './types';

const FIRST_YEAR = 1955;
/** The last year of the published list; `scripts/japanHolidays.ts` writes it up to here. */
export const LAST_PUBLISHED_YEAR = 2027;

/** What the published list calls each holiday. It has one word for substitute and citizens' holidays. */
export const HOLIDAY_OF_PUBLISHED_NAME = {
  元日: 'jp-new-years-day',
  成人の日: 'jp-coming-of-age-day',
  建国記念の日: 'jp-national-foundation-day',
  天皇誕生日: 'jp-emperors-birthday',
  春分の日: 'jp-vernal-equinox-day',
  昭和の日: 'jp-showa-day',
  憲法記念日: 'jp-constitution-memorial-day',
  みどりの日: 'jp-greenery-day',
  こどもの日: 'jp-childrens-day',
  海の日: 'jp-marine-day',
  山の日: 'jp-mountain-day',
  敬老の日: 'jp-respect-for-the-aged-day',
  秋分の日: 'jp-autumnal-equinox-day',
  体育の日: 'jp-health-and-sports-day',
  スポーツの日: 'jp-sports-day',
  '体育の日（スポーツの日）': 'jp-sports-day',
  文化の日: 'jp-culture-day',
  勤労感謝の日: 'jp-labor-thanksgiving-day',
  結婚の儀: 'jp-imperial-wedding-day',
  大喪の礼: 'jp-state-funeral-day',
  即位礼正殿の儀: 'jp-enthronement-ceremony-day',
  休日: 'jp-holiday',
  '休日（祝日扱い）': 'jp-citizens-holiday',
} as const;

export type JapanHolidayId =
  | (typeof HOLIDAY_OF_PUBLISHED_NAME)[keyof typeof HOLIDAY_OF_PUBLISHED_NAME]
  | 'jp-enthronement-day'
  | 'jp-substitute-holiday';

type DayOfYear = (year: number) => AlmanacDate | undefined;

const on =
  (month: number, day: number): DayOfYear =>
  (year) => ({ year, month, day });

const onMonday =
  (ordinal: number, month: number): DayOfYear =>
  (year) => {
    const daysToMonday = (8 - getAlmanacWeekday({ year, month, day: 1 })) % 7;
    return { year, month, day: 1 + daysToMonday + 7 * (ordinal - 1) };
  };

const onEquinox =
  (month: number, term: string): DayOfYear =>
  (year) => {
    const day = findSolarTermDay(year, month, term);
    return day === undefined ? undefined : { year, month, day };
  };

/** Each with its first and last year. Substitute holidays are given out in this order. */
const RULES: readonly (readonly [JapanHolidayId, DayOfYear, from: number, to?: number])[] = [
  ['jp-new-years-day', on(1, 1), FIRST_YEAR],
  ['jp-coming-of-age-day', on(1, 15), FIRST_YEAR, 1999],
  ['jp-coming-of-age-day', onMonday(2, 1), 2000],
  ['jp-national-foundation-day', on(2, 11), 1967],
  ['jp-emperors-birthday', on(2, 23), 2020],
  ['jp-vernal-equinox-day', onEquinox(3, '春分'), FIRST_YEAR],
  ['jp-emperors-birthday', on(4, 29), FIRST_YEAR, 1988],
  ['jp-greenery-day', on(4, 29), 1989, 2006],
  ['jp-showa-day', on(4, 29), 2007],
  ['jp-constitution-memorial-day', on(5, 3), FIRST_YEAR],
  ['jp-greenery-day', on(5, 4), 2007],
  ['jp-childrens-day', on(5, 5), FIRST_YEAR],
  // In 2020 and 2021 three holidays moved to the opening and the end of the Olympic Games.
  ['jp-marine-day', on(7, 20), 1996, 2002],
  ['jp-marine-day', onMonday(3, 7), 2003, 2019],
  ['jp-marine-day', on(7, 23), 2020, 2020],
  ['jp-marine-day', on(7, 22), 2021, 2021],
  ['jp-marine-day', onMonday(3, 7), 2022],
  ['jp-mountain-day', on(8, 11), 2016, 2019],
  ['jp-mountain-day', on(8, 10), 2020, 2020],
  ['jp-mountain-day', on(8, 8), 2021, 2021],
  ['jp-mountain-day', on(8, 11), 2022],
  ['jp-respect-for-the-aged-day', on(9, 15), 1966, 2002],
  ['jp-respect-for-the-aged-day', onMonday(3, 9), 2003],
  ['jp-autumnal-equinox-day', onEquinox(9, '秋分'), FIRST_YEAR],
  ['jp-health-and-sports-day', on(10, 10), 1966, 1999],
  ['jp-sports-day', onMonday(2, 10), 2000, 2019],
  ['jp-sports-day', on(7, 24), 2020, 2020],
  ['jp-sports-day', on(7, 23), 2021, 2021],
  ['jp-sports-day', onMonday(2, 10), 2022],
  ['jp-culture-day', on(11, 3), FIRST_YEAR],
  ['jp-labor-thanksgiving-day', on(11, 23), FIRST_YEAR],
  ['jp-emperors-birthday', on(12, 23), 1989, 2018],
  ['jp-imperial-wedding-day', on(4, 10), 1959, 1959],
  ['jp-imperial-wedding-day', on(6, 9), 1993, 1993],
  ['jp-state-funeral-day', on(2, 24), 1989, 1989],
  ['jp-enthronement-ceremony-day', on(11, 12), 1990, 1990],
  ['jp-enthronement-ceremony-day', on(10, 22), 2019, 2019],
  ['jp-enthronement-day', on(5, 1), 2019, 2019],
];

const CITIZENS_HOLIDAYS_FROM = 1986;
const SUBSTITUTES_FROM = '1973-04-12';
/** Since then a substitute holiday passes over other holidays to the next free day. */
const SUBSTITUTES_MOVE_ON_FROM = 2007;

/** The holidays of a year by their dates, "2026-03-20". */
export function computeJapanHolidays(year: number): ReadonlyMap<string, JapanHolidayId> {
  const holidays = new Map<string, JapanHolidayId>();
  const named = new Map<string, AlmanacDate>();
  for (const [id, dayOf, from, to = Infinity] of RULES) {
    const date = year >= from && year <= to ? dayOf(year) : undefined;
    if (!date) continue;
    holidays.set(formatAlmanacDateKey(date), id);
    named.set(formatAlmanacDateKey(date), date);
  }
  if (year >= CITIZENS_HOLIDAYS_FROM) addCitizensHolidays(holidays, named);
  addSubstituteHolidays(holidays, named);
  return holidays;
}

type Holidays = Map<string, JapanHolidayId>;
type NamedDays = ReadonlyMap<string, AlmanacDate>;

/** A working day between two named holidays is one too. */
function addCitizensHolidays(holidays: Holidays, named: NamedDays) {
  for (const date of named.values()) {
    const between = addAlmanacDays(date, 1);
    const key = formatAlmanacDateKey(between);
    const isEnclosed = named.has(formatAlmanacDateKey(addAlmanacDays(date, 2)));
    if (isEnclosed && !holidays.has(key) && getAlmanacWeekday(between) !== 0) {
      holidays.set(key, 'jp-citizens-holiday');
    }
  }
}

/** A named holiday on a Sunday is made up for. */
function addSubstituteHolidays(holidays: Holidays, named: NamedDays) {
  for (const [key, date] of named) {
    if (getAlmanacWeekday(date) !== 0 || key < SUBSTITUTES_FROM) continue;
    let substitute = addAlmanacDays(date, 1);
    while (date.year >= SUBSTITUTES_MOVE_ON_FROM && holidays.has(formatAlmanacDateKey(substitute))) {
      substitute = addAlmanacDays(substitute, 1);
    }
    const substituteKey = formatAlmanacDateKey(substitute);
    if (!holidays.has(substituteKey)) holidays.set(substituteKey, 'jp-substitute-holiday');
  }
}

/** Where the sun crosses the equator in a year near 1980, as a fraction of the month, by the clock of Japan. */
const EQUINOX_DAYS: Readonly<Record<string, readonly [before1980: number, from1980: number]>> = {
  春分: [20.8357, 20.8431],
  秋分: [23.2588, 23.2488],
};
/** The formula drifts too far after it. */
const LAST_YEAR_OF_FORMULA = 2099;

function findSolarTermDay(year: number, month: number, termName: string): number | undefined {
  const equinox = EQUINOX_DAYS[termName];
  if (equinox && year <= LAST_YEAR_OF_FORMULA) {
    const [day, leapYear] = year < 1980 ? [equinox[0], 1983] : [equinox[1], 1980];
    return Math.trunc(day + 0.242194 * (year - 1980) - Math.trunc((year - leapYear) / 4));
  }
  return [19, 20, 21, 22, 23, 24].find((day) => {
    const termDay = SolarDay.fromYmd(year, month, day).getTermDay();
    return termDay.getDayIndex() === 0 && termDay.getSolarTerm().getName() === termName;
  });
}
