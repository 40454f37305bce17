import { useImperativeHandle, useRef, type Ref } from 'react';
import {
  getLocalizedLunarDayOptionsForMonth,
  getLocalizedLunarMonthOptionsForYear,
  type LunarPickerLocale,
} from '@/bazi/DateUtils';
import {
  DateTimeWheels,
  type DatePickerProps,
  type DateWheelsHandle,
  type WheelCalendar,
} from './DateTimeWheels';

export interface LunarDatePickerHandle {
  confirmLunarTime(): void;
}

interface LunarDatePickerProps extends DatePickerProps {
  ref?: Ref<LunarDatePickerHandle>;
  lunarPickerLocale: LunarPickerLocale;
}

/** Wheels for a date of the Chinese calendar. A leap month stands after the month that it follows. */
export default function LunarDatePicker({ ref, lunarPickerLocale: locale, ...props }: LunarDatePickerProps) {
  const calendar: WheelCalendar = {
    kind: 'lunar',
    monthsOf: (year) => getLocalizedLunarMonthOptionsForYear(year, locale),
    daysOf: (year, month) => getLocalizedLunarDayOptionsForMonth(year, month, locale),
    longestMonth: locale.leapMonth.replace('{{month}}', locale.months[0] ?? ''),
    longestDay: locale.days[29] ?? '',
  };

  const wheels = useRef<DateWheelsHandle>(null);
  useImperativeHandle(ref, () => ({ confirmLunarTime: () => wheels.current?.confirm() }), []);
  return <DateTimeWheels {...props} ref={wheels} calendar={calendar} />;
}
