/*
 * Turns a profile and a date into what a card shows. While rendering, a result held under the
 * current key comes first, then whatever peekDailyData finds, else loading. Meanwhile the effect
 * hands tryUntilDone a step that loads the day through findCard, stores the card under its key and
 * reports false only for a failure.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { AlmanacDate } from '@/almanac/engine/types';
import { useAuth } from '@/auth/useAuth';
import { tryUntilDone } from '@/core/util/tryUntilDone';
import { useTranslation } from '@/i18n/useTranslation';
import type { MainProfile } from '@/profiles/types';
import { isDayBeforeBirth } from './dailyGuidanceAvailability';
import { getDailyDataCacheKey, loadDailyData, peekDailyData } from './dailyGuidanceData';
import type { PersonalDay } from './dailyRecords';

export type DailyCard = { state: 'loading' | 'unavailable' | 'failed' } | { state: 'ready'; wisdom: string };

/** What the card says of the day: from the device if it is there, else from the back end. What has failed is asked for again. */
export function useDailyCard(profile: MainProfile, date: AlmanacDate): DailyCard {
  const { id: profileId, solarTime, updatedAt } = profile;
  const { language } = useTranslation();
  const signedIn = useAuth().userInfo?.id;
  const userId = profile.userId || signedIn;
  const day = userId && profileId ? { userId, profileId, date, language } : undefined;
  const isTooEarly = isDayBeforeBirth(profile, date);
  // With other birth data the same day is another one.
  const key = day ? `${getDailyDataCacheKey(day)} ${JSON.stringify(solarTime)} ${updatedAt}` : '';
  const [found, setFound] = useState<{ key: string; card: DailyCard }>();
  // An effect event lets the effect read the newest day without depending on it: that object is
  // new at each render and would restart the load every time.
  const find = useEffectEvent(async () => day && findCard(day));

  useEffect(() => {
    if (!key || isTooEarly) return;
    // Cleared on cleanup, so that a late answer for an earlier key is dropped.
    let isCurrent = true;
    const stopTrying = tryUntilDone(async () => {
      const card = await find();
      if (isCurrent && card) setFound({ key, card });
      return card?.state !== 'failed';
    });
    return () => {
      isCurrent = false;
      stopTrying();
    };
  }, [key, isTooEarly]);

  if (isTooEarly) return { state: 'unavailable' };
  // What was found outlives a change of day or language, hence the comparison of keys.
  if (found && found.key === key) return found.card;
  const known = day && peekDailyData(day);
  return known ? { state: 'ready', wisdom: known.wisdom } : { state: 'loading' };
}

async function findCard(day: PersonalDay): Promise<DailyCard> {
  const result = await loadDailyData(day);
  return result.status === 'success'
    ? { state: 'ready', wisdom: result.data.wisdom }
    : { state: result.status };
}
