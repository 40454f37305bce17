// What the Vietnamese calculation adds to a day: its lunar date, the solar terms by the clock of Vietnam, and the year and
// month as Vietnam counts them.
import { SixtyCycleYear } from 'tyme4ts';
import { getSolarTermContext } from './solarTerms';
import type { AlmanacDate, VietnameseCalendarContext } from './types';
import { getVietnameseLunarDate } from './vietnameseLunar';

export { getVietnameseCalendarResult } from './vietnameseAdvice';
export {
  getSolarDateFromVietnameseLunarDate,
  getVietnameseLunarDate,
  getVietnameseLunarMonthOptions,
} from './vietnameseLunar';

export const VIETNAMESE_ALMANAC_TIME_ZONE = 'Asia/Ho_Chi_Minh';

/** The zone moves solar terms only: lunar months are reckoned at UTC+7 for ever. */
export function getVietnameseCalendarContext(
  date: AlmanacDate,
  timeZone = VIETNAMESE_ALMANAC_TIME_ZONE,
): VietnameseCalendarContext {
  const lunar = getVietnameseLunarDate(date);
  const year = SixtyCycleYear.fromYear(lunar.year);
  const month = year.getFirstMonth().next(lunar.month - 1);
  return {
    lunar,
    solarTerm: getSolarTermContext(date, timeZone),
    displaySixtyCycles: { year: year.getSixtyCycle().getName(), month: month.getSixtyCycle().getName() },
    zodiac: year.getSixtyCycle().getEarthBranch().getZodiac().getName(),
  };
}
