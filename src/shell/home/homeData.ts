import { useAuthStore } from '@/core/session/useAuthStore';
import { bootstrapHomeAgents, type HomeLoad } from '@/home/homeAgents';
import { refreshDefaultHomeProfile } from '@/home/homeProfile';
import type { LanguageEnum } from '@/i18n/languages';

/**
 * The place where the start of the app asks the home room for its data. So far that room knows the agents and the
 * default profile: shortcuts and preferences are not loaded by anybody yet.
 */

export async function initHomePreferences(): Promise<void> {}

/** Loads ahead, behind the splash screen, what the home screen will show. */
export async function prewarmHomeData(
  language: LanguageEnum,
  { includeDefaultProfile = true }: { includeDefaultProfile?: boolean } = {},
): Promise<void> {
  if (!useAuthStore.getState().isAuthenticated) return;
  await Promise.all([
    bootstrapHomeAgents({ language }),
    includeDefaultProfile && refreshDefaultHomeProfile(),
  ]);
}

export async function bootstrapHomeShortcuts(_load: HomeLoad): Promise<void> {}
