import { useEffect, useMemo, useState } from 'react';
import { listenForReturn } from '@/core/util/listenForReturn';
import {
  createOfficialCalendarProvider,
  type HolidayRegion,
  type OfficialCalendarProvider,
  type OfficialCalendarYear,
} from '../engine';
import {
  loadCachedOfficialCalendarData,
  loadOfficialCalendarData,
} from '../officialCalendars/loadOfficialCalendarData';

/**
 * The holidays that governments have announced for some years: first what the device holds, then what is new. While
 * nothing has changed the provider stays the same, and with it every month that was computed from it.
 */
export function useOfficialCalendars(
  regions: readonly HolidayRegion[],
  years: readonly number[],
  isReady: boolean,
): OfficialCalendarProvider {
  const [calendars, setCalendars] = useState<readonly OfficialCalendarYear[]>([]);
  const returns = useReturnCount();
  const wantedYears = years.join();

  useEffect(() => {
    if (!isReady) return;
    let isCurrent = true;
    const apply = (loaded: readonly OfficialCalendarYear[]) => {
      if (isCurrent) setCalendars((known) => (editionsOf(known) === editionsOf(loaded) ? known : loaded));
    };
    const load = async () => {
      if (regions.length === 0) return apply([]);
      const wanted = { regions, years: wantedYears.split(',').map(Number) };
      apply(await loadCachedOfficialCalendarData(wanted));
      if (isCurrent) apply(await loadOfficialCalendarData(wanted));
    };
    void load();
    return () => {
      isCurrent = false;
    };
  }, [isReady, regions, returns, wantedYears]);

  // By hand, for its identity.
  return useMemo(() => createOfficialCalendarProvider([...calendars]), [calendars]);
}

const editionsOf = (calendars: readonly OfficialCalendarYear[]): string =>
  calendars
    .map(({ region, year, revision, publishedAt }) => [region, year, revision, publishedAt].join(':'))
    .sort()
    .join('|');

/** How often the user has come back to the app, or the network to the device. */
function useReturnCount(): number {
  const [count, setCount] = useState(0);
  useEffect(() => listenForReturn(() => setCount((before) => before + 1)), []);
  return count;
}
