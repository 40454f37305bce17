import { useImperativeHandle, useRef, type Ref } from 'react';
import { englishSolarMonthNames, getSolarDays } from '@/bazi/DateUtils';
import { LanguageEnum } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import {
  DateTimeWheels,
  type DatePickerProps,
  type DateWheelsHandle,
  type WheelCalendar,
} from './DateTimeWheels';

export interface SolarDatePickerHandle {
  confirmSolarTime(): void;
}

/** Wheels for a Gregorian date and time. */
export default function SolarDatePicker({
  ref,
  ...props
}: DatePickerProps & { ref?: Ref<SolarDatePickerHandle> }) {
  const hasMonthNames = useTranslation().language === LanguageEnum.EN;
  const names = hasMonthNames
    ? englishSolarMonthNames
    : Array.from({ length: 12 }, (_, index) => `${index + 1}`);
  const months = names.map((label, index) => ({ label, value: index + 1 }));
  const calendar: WheelCalendar = {
    kind: 'solar',
    monthsOf: () => months,
    daysOf: (year, month) => getSolarDays(year, month).map((value) => ({ label: String(value), value })),
    longestMonth: hasMonthNames ? 'May' : '12',
    longestDay: '31',
  };

  const wheels = useRef<DateWheelsHandle>(null);
  useImperativeHandle(ref, () => ({ confirmSolarTime: () => wheels.current?.confirm() }), []);
  return <DateTimeWheels {...props} ref={wheels} calendar={calendar} />;
}
