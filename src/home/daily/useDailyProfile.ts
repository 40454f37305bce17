import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import { router } from '@/platform/router';
import type { Profile } from '@/profiles/types';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import ToastManager from '@/ui/overlay/ToastManager';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { resolveDailyProfile } from './dailyDetailData';

/**
 * Whose days are shown. Without a main profile one is looked for, and after a failure again with each day that is turned
 * to; who has none at all is sent home to make one.
 */
export function useDailyProfile(dateKey: string): { profile: Profile | undefined; isFailed: boolean } {
  const { getTranslation: t } = useTranslation();
  const profile = useMainProfileStore(({ mainProfile }) => mainProfile) ?? undefined;
  const [attempt, setAttempt] = useState(1);
  const search = `${dateKey} ${attempt}`;
  const [failedSearch, setFailedSearch] = useState<string>();

  const take = useEffectEvent((found: Profile | undefined) => {
    if (found) return void useMainProfileStore.getState().setMainProfile(found);
    ToastManager.show(t('home:dailyGuidance.noProfile'));
    router.dismissTo('/(home)/(tabs)');
  });
  const isMissing = !profile?.id;
  // Under another screen it would move people away from there.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isMissing || !isFocused) return;
    let isCurrent = true;
    resolveDailyProfile(null)
      .then((found) => {
        if (isCurrent) take(found);
      })
      .catch((error: unknown) => {
        logFailure('Failed to find a profile for the daily guidance:', error);
        if (isCurrent) setFailedSearch(search);
      });
    return () => {
      isCurrent = false;
    };
  }, [isMissing, isFocused, search]);
  const isFailed = isMissing && failedSearch === search;
  useRetryOnReturn(isFailed, () => setAttempt(attempt + 1));
  return { profile, isFailed };
}
