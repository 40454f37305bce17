// Solar terms by the clock of a zone. The library knows their instants by the clock of China.
import { SixtyCycleYear, SolarTerm, type SolarTime } from 'tyme4ts';
import { toSolarDay } from './chineseLunar';
import { countAlmanacDays, getAlmanacDateInTimeZone } from './date';
import type { AlmanacDate, SolarTermContext } from './types';

const CHINA_OFFSET = 28_800_000;
const TERMS_PER_YEAR = 24;

interface DatedTerm {
  term: SolarTerm;
  date: AlmanacDate;
}

const years = new Map<string, DatedTerm[]>();

export function getSolarTermContext(date: AlmanacDate, timeZone: string): SolarTermContext {
  const terms = termsOf(date.year, timeZone);
  const next = terms.findIndex((term) => countAlmanacDays(term.date, date) < 0);
  const current = terms.at(next < 0 ? -1 : Math.max(next - 1, 0));
  if (!current) throw new Error(`No solar terms in ${date.year}`);
  return toContext(current.term, countAlmanacDays(current.date, date));
}

/** By the dates that the library gives the terms, those of the published Chinese calendar. */
export function getChineseSolarTermContext(date: AlmanacDate): SolarTermContext {
  const day = toSolarDay(date).getTermDay();
  return toContext(day.getSolarTerm(), day.getDayIndex());
}

/** The date that a zone writes at a moment of the Chinese clock. */
export function getDateOfChinaTime(time: SolarTime, timeZone: string): AlmanacDate {
  const clock = Date.UTC(
    time.getYear(),
    time.getMonth() - 1,
    time.getDay(),
    time.getHour(),
    time.getMinute(),
    time.getSecond(),
  );
  return getAlmanacDateInTimeZone(new Date(clock - CHINA_OFFSET), timeZone);
}

/** From the winter solstice before the year to the one at its end. */
function termsOf(year: number, timeZone: string): DatedTerm[] {
  const key = `${year}-${timeZone}`;
  let terms = years.get(key);
  if (!terms) {
    terms = Array.from({ length: TERMS_PER_YEAR + 1 }, (_, index) => {
      const term = SolarTerm.fromIndex(year, index);
      return { term, date: getDateOfChinaTime(term.getJulianDay().getSolarTime(), timeZone) };
    });
    years.set(key, terms);
  }
  return terms;
}

function toContext(term: SolarTerm, daysSince: number): SolarTermContext {
  const name = term.getName();
  // Months begin with every second term, 立春 (3) first; the winter solstice (0) lies amid the eleventh.
  const month = Math.floor((term.getIndex() - 3) / 2);
  return {
    currentName: name,
    day: daysSince + 1,
    eventName: daysSince === 0 ? name : null,
    sixtyCycleMonth: SixtyCycleYear.fromYear(term.getYear()).getFirstMonth().next(month),
  };
}
