import { useEffect, useMemo } from 'react';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import type { LanguageEnum } from '@/i18n/languages';
import {
  addAlmanacMonths,
  getAlmanacDayModel,
  getAlmanacMonthCells,
  getMonthGridDates,
  isValidAlmanacDate,
  resolveHolidayRegions,
  type AlmanacCalculationOptions,
  type AlmanacDate,
  type AlmanacMonthCell,
  type HolidayProvider,
  type HolidayRegion,
} from '../engine';
import { getDeviceLocalDate } from '../engine/deviceLocalDate';
import type { AlmanacMode } from '../calendar/useCalendarState';
import { MonthCells } from './MonthCells';
import { useChineseRegion, type ChineseRegionProps } from './useChineseRegion';
import { useOfficialCalendars } from './useOfficialCalendars';

export interface AlmanacDataProps extends ChineseRegionProps {
  /** In every language but traditional Chinese; without it those where the language is spoken. */
  holidayRegions?: readonly HolidayRegion[];
  /** In place of the almanac's own holidays. */
  holidayProvider?: HolidayProvider;
}

interface ShownPart {
  language: LanguageEnum;
  date: AlmanacDate;
  mode: AlmanacMode;
  /** False while the calendar is a closed window. */
  isOnScreen: boolean;
}

/** All that the views of the almanac draw. What one lookup has computed stays as long as nothing behind it changes. */
export function useAlmanacData({ language, date, mode, isOnScreen }: ShownPart, props: AlmanacDataProps) {
  const { holidayRegions, holidayProvider } = props;
  const { region, isReady, changeRegion } = useChineseRegion(language, props);
  const options = CALCULATION[language] ?? CHINESE_CALCULATION;
  const weekStartsOn = language === 'ja' || language === 'ko' ? 0 : 1;

  // These are made by hand, as their identity decides on loading holidays and on computing months anew.
  const regions = useMemo(
    () => (language === 'zh_tw' ? [region] : resolveHolidayRegions(language, holidayRegions)),
    [holidayRegions, language, region],
  );
  const years = yearsOnScreen({ date, mode, isOnScreen }, weekStartsOn);
  const officialProvider = useOfficialCalendars(regions, years, isReady);
  const months = useMemo(
    () =>
      new MonthCells((year, month) =>
        getAlmanacMonthCells(year, month, regions, holidayProvider, weekStartsOn, options, officialProvider),
      ),
    [holidayProvider, officialProvider, options, regions, weekStartsOn],
  );

  const isMonthShown = isOnScreen && mode === 'month';
  const { year, month } = date;
  useEffect(
    () => (isMonthShown ? computeNeighbours(months, year, month) : undefined),
    [isMonthShown, month, months, year],
  );

  const model = getAlmanacDayModel(date, regions, holidayProvider, options, officialProvider);
  const cells = mode === 'month' ? months.of(date) : NO_CELLS;
  return { model, cells, region, changeRegion };
}

const CHINESE_CALCULATION: AlmanacCalculationOptions = {};
const CALCULATION: Partial<Record<LanguageEnum, AlmanacCalculationOptions>> = {
  ko: { calendarSystem: 'korean' },
  vi: { calendarSystem: 'vietnamese' },
};
const NO_CELLS: AlmanacMonthCell[] = [];

function yearsOnScreen(
  { date, mode, isOnScreen }: Omit<ShownPart, 'language'>,
  weekStartsOn: number,
): number[] {
  if (!isOnScreen) return [getDeviceLocalDate().year];
  if (mode === 'day') return [date.year];
  return [...new Set(getMonthGridDates(date.year, date.month, weekStartsOn).map(({ year }) => year))];
}

/** The next swipe then finds its month ready. One after the other, so that neither holds up a frame for long. */
function computeNeighbours(months: MonthCells, year: number, month: number): () => void {
  const cancels = [-1, 1].map((step, index) =>
    scheduleAfterInteractions(
      () => {
        const first = addAlmanacMonths({ year, month, day: 1 }, step);
        if (isValidAlmanacDate(first)) months.of(first);
      },
      { delayMs: index * FRAME_MS },
    ),
  );
  return () => cancels.forEach((cancel) => cancel());
}

const FRAME_MS = 16;
