import { getDeviceLocalDate } from '@/almanac/engine/deviceLocalDate';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import { attempt } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import type { LanguageEnum } from '@/i18n/languages';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useShortcutsStore } from './carousel/useShortcutsStore';
import { isDayBeforeBirth } from './daily/dailyGuidanceAvailability';
import { prefetchDailyData } from './daily/dailyGuidanceData';
import { getFeatureCarousel, type HomeShortcut } from './featureConfig/homeFeatureConfig';
import { loadHomeFeatureConfig } from './featureConfig/homeFeatureConfigCache';
import { loadNotices } from './header/notices';
import { bootstrapHomeAgents, type HomeLoad } from './homeAgents';
import { refreshDefaultHomeProfile } from './homeProfile';
import { restoreHomeThreadCaches } from './homeThreads';
import {
  refreshHomeRecommendationBundle,
  restoreHomeRecommendationBundle,
} from './recommended/homeRecommendationBundle';

/**
 * Loads behind the splash screen what the home screen will show, so that it stands complete as it opens: first what the
 * device remembers, then what is new. Settles when all of that has; a failure leaves its section to load by itself.
 */
export async function prewarmHomeData(
  language: LanguageEnum,
  { includeDefaultProfile = true }: { includeDefaultProfile?: boolean } = {},
): Promise<void> {
  // From then on the home screens load their lists themselves, perhaps in another language.
  const shouldApply = () => !useBootstrapStore.getState().preprocessingComplete;
  const shortcuts = bootstrapHomeShortcuts({ language, shouldApply });
  if (!useAuthStore.getState().isAuthenticated) return void (await shortcuts);

  void loadNotices();
  void warmRecommendations(language);
  const dailyGuidance = attempt('首页预热失败:', async () => {
    if (includeDefaultProfile) await refreshDefaultHomeProfile();
    await prefetchTodayDailyGuidance(language);
  });
  // Threads are shown only under agents that are known.
  const threads = attempt('首页预热失败:', async () => {
    await bootstrapHomeAgents({ language, shouldApply });
    await restoreHomeThreadCaches();
  });
  await Promise.all([shortcuts, dailyGuidance, threads]);
}

/**
 * Fills the carousel. Its texts come in all languages, but what stands there may name agents of the last one: so it is
 * emptied with their list. Answers what it ended with, and never fails.
 */
export async function bootstrapHomeShortcuts({
  resetBeforeCacheRead = false,
  shouldApply = () => true,
}: HomeLoad): Promise<readonly HomeShortcut[]> {
  const { setShortcuts, setShortcutsLoading } = useShortcutsStore.getState();
  const shown = () => useShortcutsStore.getState().shortcuts;
  if (resetBeforeCacheRead && shouldApply()) setShortcuts([]);
  if (shown().length === 0 && shouldApply()) setShortcutsLoading(true);

  const config = await loadHomeFeatureConfig();
  const shortcuts = config ? getFeatureCarousel(config) : shown();
  if (config && shouldApply()) setShortcuts(shortcuts);
  if (shouldApply()) setShortcutsLoading(false);
  return shortcuts;
}

export async function prefetchTodayDailyGuidance(language: LanguageEnum): Promise<void> {
  const { id: profileId, userId, solarTime } = useMainProfileStore.getState().mainProfile ?? {};
  if (!useAuthStore.getState().isAuthenticated || !profileId || !userId) return;
  const date = getDeviceLocalDate();
  if (isDayBeforeBirth({ solarTime }, date)) return;
  await prefetchDailyData({ userId, profileId, date, language });
}

/** The section asks again when it shows, so a failure is nobody's concern yet. */
async function warmRecommendations(language: LanguageEnum): Promise<void> {
  await restoreHomeRecommendationBundle(language).catch(() => null);
  await refreshHomeRecommendationBundle(language).catch(() => null);
}
