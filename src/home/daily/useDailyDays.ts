import { useEffect, useEffectEvent, useState } from 'react';
import { formatAlmanacDateKey, isSameAlmanacDate } from '@/almanac/engine/date';
import type { AlmanacDate } from '@/almanac/engine/types';
import type { LanguageEnum } from '@/i18n/languages';
import type { Profile } from '@/profiles/types';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import {
  getDailyDetailCacheKey,
  loadDailyDetailData,
  peekDailyDetail,
  type DailyDetailData,
} from './dailyDetailData';
import { isDayBeforeBirth } from './dailyGuidanceAvailability';
import type { DailyResult, PersonalDay } from './dailyRecords';

export type DailyPageState = { status: 'loading' } | DailyResult<DailyDetailData>;

interface Wanted {
  profile: Profile | undefined;
  /** The owner of the profile. */
  userId: string | undefined;
  language: LanguageEnum;
  dates: readonly AlmanacDate[];
  selected: AlmanacDate;
}

/**
 * Loads the days around today at once, so that none keeps the user waiting. Only the selected one says what went wrong;
 * it is tried again when the user, or the network, comes back.
 */
export function useDailyDays({ profile, userId, language, dates, selected }: Wanted) {
  const [results, setResults] = useState<Readonly<Record<string, DailyResult<DailyDetailData>>>>({});
  const [attempt, setAttempt] = useState(1);
  const dayOf = (date: AlmanacDate): PersonalDay | undefined =>
    profile && userId ? { userId, profileId: profile.id, date, language } : undefined;
  const isTooEarly = (date: AlmanacDate) => isDayBeforeBirth({ solarTime: profile?.solarTime }, date);

  // With other birth data the same day is another one.
  const chart = JSON.stringify([profile?.solarTime, profile?.updatedAt]);
  const keyOf = (day: PersonalDay) => `${getDailyDetailCacheKey(day)} ${chart}`;

  const load = async (date: AlmanacDate, isWanted: (result: DailyResult<DailyDetailData>) => boolean) => {
    const day = dayOf(date);
    if (!day || isTooEarly(date)) return;
    const key = keyOf(day);
    const result = await loadDailyDetailData(day);
    if (!isWanted(result)) return;
    // What a page shows stays as it is.
    setResults((held) => (held[key]?.status === 'success' ? held : { ...held, [key]: result }));
  };
  const loadSelected = useEffectEvent((isCurrent: () => boolean) => {
    const day = dayOf(selected);
    const key = day && keyOf(day);
    if (key && results[key] && results[key].status !== 'success') {
      const { [key]: _, ...others } = results;
      setResults(others);
    }
    void load(selected, isCurrent);
  });
  const loadAll = useEffectEvent((isCurrent: () => boolean) => {
    for (const date of dates) void load(date, ({ status }) => isCurrent() && status === 'success');
  });

  const person = JSON.stringify([profile?.id, userId, language, chart]);
  const selectedKey = formatAlmanacDateKey(selected);
  const firstKey = dates[0] && formatAlmanacDateKey(dates[0]);
  useEffect(() => runOnce(loadSelected), [person, selectedKey, attempt]);
  useEffect(() => runOnce(loadAll), [person, firstKey]);

  function stateOf(date: AlmanacDate): DailyPageState {
    if (isTooEarly(date)) return { status: 'unavailable' };
    const day = dayOf(date);
    // A profile that belongs to nobody can't be asked about.
    if (!day) return { status: profile && isSameAlmanacDate(date, selected) ? 'failed' : 'loading' };
    const result = results[keyOf(day)];
    if (result?.status === 'failed' && !isSameAlmanacDate(date, selected)) return { status: 'loading' };
    if (result) return result;
    const known = peekDailyDetail(day);
    return known ? { status: 'success', data: known } : { status: 'loading' };
  }

  useRetryOnReturn(stateOf(selected).status === 'failed', () => setAttempt(attempt + 1));
  return stateOf;
}

/** Begins some work that may ask whether it still counts. Answers how to end it. */
function runOnce(start: (isCurrent: () => boolean) => void): () => void {
  let isCurrent = true;
  start(() => isCurrent);
  return () => {
    isCurrent = false;
  };
}
