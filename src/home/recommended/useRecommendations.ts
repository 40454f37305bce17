import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { listenForReturn } from '@/core/util/listenForReturn';
import type { LanguageEnum } from '@/i18n/languages';
import {
  getHomeRecommendationSnapshot,
  refreshHomeRecommendationBundle,
  restoreHomeRecommendationBundle,
  type HomeRecommendationBundle,
} from './homeRecommendationBundle';

interface Held {
  bundle: HomeRecommendationBundle | null;
  isLoading: boolean;
}

/** What the home screen recommends in this language: at once as far as known, and fresh whenever people come back. */
export function useRecommendations(language: LanguageEnum) {
  // Each language has its own place, so an answer that a change of the language has overtaken does no harm.
  const [held, setHeld] = useState<Partial<Record<LanguageEnum, Held>>>(() => ({
    [language]: knownIn(language),
  }));

  useEffect(() => {
    const restore = async () => {
      const restored = await restoreHomeRecommendationBundle(language).catch(() => null);
      if (!restored) return;
      setHeld((all) => {
        const { bundle } = all[language] ?? knownIn(language);
        const isOlder = bundle !== null && bundle.fetchedAt >= restored.fetchedAt;
        return { ...all, [language]: { bundle: isOlder ? bundle : restored, isLoading: false } };
      });
    };
    void restore();
  }, [language]);

  // An effect depends on it, so it has to stay the same function.
  const refresh = useCallback(
    async (options?: { force: boolean }) => {
      const fresh = await refreshHomeRecommendationBundle(language, options).catch(() => null);
      setHeld((all) => {
        const { bundle } = all[language] ?? knownIn(language);
        return { ...all, [language]: { bundle: fresh ?? bundle, isLoading: false } };
      });
    },
    [language],
  );
  useFocusEffect(
    useCallback(() => {
      void refresh();
      return listenForReturn(() => void refresh());
    }, [refresh]),
  );

  const { bundle, isLoading } = held[language] ?? knownIn(language);
  return { bundle, isLoading, refresh };
}

function knownIn(language: LanguageEnum): Held {
  const bundle = getHomeRecommendationSnapshot(language);
  return { bundle, isLoading: bundle === null };
}
