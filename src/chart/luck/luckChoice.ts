// What the user has chosen in the luck browser, and the lists that the choice opens. Lower levels only stand with those
// above them.
import {
  buildLiuRi,
  buildLiuShi,
  buildLiuYue,
  buildMe,
  type DaYunPeriod,
  type DaYunYearEntry,
  type FortuneOptions,
  type LiuRiPeriod,
  type LiuShiPeriod,
  type LiuYuePeriod,
  type StartYunTime,
} from '@/bazi/utils';
import type { Profile } from '@/profiles/types';
import { calendarDateOfDay, calendarYearOfMonth, type LuckSelection } from './luckSelection';
import { isMinorLuck } from './minorLuck';

export type LuckEntry =
  | [level: 'daYun', entry: DaYunPeriod]
  | [level: 'liuNian', entry: DaYunYearEntry]
  | [level: 'liuYue', entry: LiuYuePeriod]
  | [level: 'liuRi', entry: LiuRiPeriod]
  | [level: 'liuShi', entry: LiuShiPeriod];

/** The year of today with its decade, else the beginning. */
export function initialLuck(decades: readonly DaYunPeriod[], thisYear: number): LuckSelection {
  const [first] = decades;
  const selectedDaYun =
    decades.find(({ startYear, endYear }) => startYear <= thisYear && thisYear <= endYear) ?? first;
  const years = selectedDaYun?.fortunes ?? [];
  return {
    selectedDaYun,
    selectedLiuNian: years.find(({ liunian }) => liunian.year === thisYear) ?? years[0],
  };
}

/** Within the levels above them. Lists are built anew, so that their entries have no identity. */
export const isSameMonth = (one: LuckMonth, other?: LuckMonth | null) =>
  one.termStartMonth === other?.termStartMonth;
export const isSameDay = (one: LuckDay, other?: LuckDay | null) =>
  one.solarMonth === other?.solarMonth && one.solarDay === other.solarDay;
export const isSameSlot = (one: LuckSlot, other?: LuckSlot | null) => one.start === other?.start;

type LuckMonth = Pick<LiuYuePeriod, 'termStartMonth'>;
type LuckDay = Pick<LiuRiPeriod, 'solarMonth' | 'solarDay'>;
type LuckSlot = Pick<LiuShiPeriod, 'start'>;

/** The same record comes back when the entry is chosen already. */
export function chooseLuck(
  selection: LuckSelection,
  [level, entry]: LuckEntry,
  startYunTime?: StartYunTime,
): LuckSelection {
  const { selectedDaYun, selectedLiuNian, selectedLiuYue, selectedLiuRi } = selection;
  switch (level) {
    case 'daYun':
      if (entry === selectedDaYun) return selection;
      // Childhood has no luck of its own: only its years have.
      return {
        selectedDaYun: entry,
        selectedLiuNian: isMinorLuck(entry, startYunTime) ? entry.fortunes[0] : undefined,
      };
    case 'liuNian':
      return entry === selectedLiuNian ? selection : { selectedDaYun, selectedLiuNian: entry };
    case 'liuYue':
      return isSameMonth(entry, selectedLiuYue)
        ? selection
        : { selectedDaYun, selectedLiuNian, selectedLiuYue: entry };
    case 'liuRi':
      return isSameDay(entry, selectedLiuRi)
        ? selection
        : { selectedDaYun, selectedLiuNian, selectedLiuYue, selectedLiuRi: entry };
    case 'liuShi':
      return isSameSlot(entry, selection.selectedLiuShi)
        ? selection
        : { ...selection, selectedLiuShi: entry };
  }
}

/** The chart that the lists are read against. */
export interface LuckChart {
  bazi: string;
  dayStem: string;
  south: boolean;
}

export const luckChartOf = ({ basicInfo, autoSouth }: Profile): LuckChart => ({
  bazi: basicInfo?.八字 ?? '',
  dayStem: basicInfo?.八字各柱信息?.日?.天干 ?? '',
  south: Boolean(autoSouth),
});

/** Whatever the profile says of midnight: the back end counts the days of luck in this way. */
const getFortuneOptions = ({ south }: LuckChart): FortuneOptions => ({
  dayAtMidnight: true,
  south,
  webAnnualReference: true,
});

export const getLiuYueListFromLiuNian = (chart: LuckChart, { liunian }: DaYunYearEntry): LiuYuePeriod[] =>
  orNone(() => buildLiuYue(chart.bazi, buildMe(chart.dayStem), liunian.year, getFortuneOptions(chart)));

export const getLiuRiListFromLiuYue = (
  chart: LuckChart,
  { liunian }: DaYunYearEntry,
  { termStartMonth, termStartDay }: LiuYuePeriod,
): LiuRiPeriod[] =>
  orNone(() =>
    buildLiuRi(
      chart.bazi,
      buildMe(chart.dayStem),
      liunian.year,
      termStartMonth,
      termStartDay,
      getFortuneOptions(chart),
    ),
  );

export const getLiuShiListFromLiuRi = (
  chart: LuckChart,
  { liunian }: DaYunYearEntry,
  month: LiuYuePeriod,
  day: LiuRiPeriod,
): LiuShiPeriod[] =>
  orNone(() =>
    buildLiuShi({
      bazi: chart.bazi,
      me: buildMe(chart.dayStem),
      ...calendarDateOfDay(liunian.year, month, day, chart.south),
      options: getFortuneOptions(chart),
    }),
  );

/** A chart that can't be read has no such list, and the page no such strip. */
function orNone<Entry>(build: () => Entry[]): Entry[] {
  try {
    return build();
  } catch {
    return [];
  }
}

/** When luck begins in the very first year, that year is childhood's only one and has no months. */
export const hasMonths = (decade: DaYunPeriod | null | undefined, startYunTime?: StartYunTime): boolean =>
  !(decade?.startAge === 1 && decade.endAge === 1 && startYunTime?.year === 0);

/** Everything down to the present two hours; nothing when the lists don't reach this day. */
export function luckOfNow(
  decades: readonly DaYunPeriod[],
  chart: LuckChart,
  now: Date,
): Required<LuckSelection> | undefined {
  const today = { year: now.getFullYear(), month: now.getMonth() + 1, day: now.getDate() };
  for (const selectedDaYun of decades) {
    for (const selectedLiuNian of selectedDaYun.fortunes) {
      const luckYear = selectedLiuNian.liunian.year;
      if (luckYear !== today.year && luckYear !== today.year - 1) continue;
      const found = findDay(chart, selectedLiuNian, today);
      if (!found) continue;
      const hours = getLiuShiListFromLiuRi(chart, selectedLiuNian, found.selectedLiuYue, found.selectedLiuRi);
      const selectedLiuShi = hours.find((slot) => holdsTime(slot, now)) ?? hours[0] ?? null;
      return { selectedDaYun, selectedLiuNian, ...found, selectedLiuShi };
    }
  }
  return undefined;
}

/** Days are dear to build, so only those of the month that has begun last are. */
function findDay(chart: LuckChart, year: DaYunYearEntry, today: CalendarDate) {
  const now = asNumber(today);
  const begun = getLiuYueListFromLiuNian(chart, year)
    .map((month) => ({ month, start: asNumber(startOf(chart, year, month)) }))
    .filter(({ start }) => start <= now);
  // The day of a solar term ends one month and opens the next. It is found in the first of them.
  const candidates = begun.slice(begun.at(-1)?.start === now ? -2 : -1);
  for (const { month: selectedLiuYue } of candidates) {
    const selectedLiuRi = getLiuRiListFromLiuYue(chart, year, selectedLiuYue).find(
      (day) => asNumber(calendarDateOfDay(year.liunian.year, selectedLiuYue, day, chart.south)) === now,
    );
    if (selectedLiuRi) return { selectedLiuYue, selectedLiuRi };
  }
  return undefined;
}

interface CalendarDate {
  year: number;
  month: number;
  day: number;
}

const startOf = (chart: LuckChart, { liunian }: DaYunYearEntry, month: LiuYuePeriod): CalendarDate => ({
  year: calendarYearOfMonth(liunian.year, month, chart.south),
  month: month.termStartMonth,
  day: month.termStartDay,
});

const asNumber = ({ year, month, day }: CalendarDate) => (year * 100 + month) * 100 + day;

/** To the minute. The first slot begins at 23:00 and ends after midnight. */
function holdsTime({ start, end }: LiuShiPeriod, now: Date): boolean {
  const time = `${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`;
  return start <= end ? start <= time && time <= end : start <= time || time <= end;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');
