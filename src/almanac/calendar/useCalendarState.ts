import { useState } from 'react';
import {
  addAlmanacDays,
  addAlmanacMonths,
  isSameAlmanacDate,
  isValidAlmanacDate,
  normalizeAlmanacDate,
  type AlmanacDate,
} from '../engine';
import { getDeviceLocalDate } from '../engine/deviceLocalDate';

export type AlmanacMode = 'day' | 'month';

/** Each value is kept by the caller, who gives it and hears of changes, or here, beginning with the default. */
export interface CalendarStateProps {
  open?: boolean;
  defaultOpen?: boolean;
  onOpenChange?: (isOpen: boolean) => void;
  value?: AlmanacDate;
  defaultValue?: AlmanacDate;
  onDateChange?: (date: AlmanacDate) => void;
  mode?: AlmanacMode;
  initialMode?: AlmanacMode;
  onModeChange?: (mode: AlmanacMode) => void;
}

/** Which day or month the almanac shows, and whether it is open. */
export function useCalendarState(props: CalendarStateProps) {
  const { onOpenChange, onDateChange, onModeChange } = props;
  const [isOpen, keepOpen] = useKept(props.open, () => props.defaultOpen ?? false);
  const [mode, keepMode] = useKept(props.mode, () => props.initialMode ?? 'month');
  const [wanted, keepDate] = useKept(props.value, () =>
    props.defaultValue
      ? normalizeAlmanacDate(props.defaultValue, getDeviceLocalDate())
      : getDeviceLocalDate(),
  );
  // A caller may give a date that doesn't exist. Then the last good one stays, also as the same object.
  const [date, setDate] = useState(() => normalizeAlmanacDate(wanted, getDeviceLocalDate()));
  if (isValidAlmanacDate(wanted) && !isSameAlmanacDate(wanted, date)) setDate(wanted);

  const selectDate = (next: AlmanacDate) => {
    if (!isValidAlmanacDate(next)) return;
    keepDate(next);
    if (!isSameAlmanacDate(next, date)) onDateChange?.(next);
  };
  return {
    isOpen,
    requestOpen(next: boolean) {
      keepOpen(next);
      onOpenChange?.(next);
    },
    date,
    selectDate,
    mode,
    selectMode(next: AlmanacMode) {
      keepMode(next);
      if (next !== mode) onModeChange?.(next);
    },
    /** One day or month on, or back with -1. At the ends of the almanac nothing happens. */
    turn: (step: 1 | -1) =>
      selectDate(mode === 'day' ? addAlmanacDays(date, step) : addAlmanacMonths(date, step)),
  };
}

/** What is given holds. What was kept before that stays as it was, for the time when nothing is given any more. */
function useKept<Value>(given: Value | undefined, start: () => Value) {
  const [kept, setKept] = useState(start);
  const keep = (next: Value) => {
    if (given === undefined) setKept(next);
  };
  return [given ?? kept, keep] as const;
}
