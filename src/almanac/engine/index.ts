// The almanac's rules. Whoever needs no more than today's date takes it from `deviceLocalDate`, which loads none of them.
export * from './calendarAdapter';
export {
  getAlmanacLunarDate,
  getAlmanacLunarDayName,
  getAlmanacLunarMonthOptions,
  getSolarDateFromAlmanacLunarDate,
} from './chineseLunar';
export * from './date';
export * from './festivalRules';
export * from './holidays';
export * from './japanese';
export * from './korean';
export * from './koreanHolidays';
export * from './officialCalendar';
export * from './types';
export * from './vietnamese';
