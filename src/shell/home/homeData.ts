import type { LanguageEnum } from '@/i18n/languages';
import { useAuthStore } from '@/core/session/useAuthStore';
import { refreshDefaultHomeProfile } from '@/home/homeProfile';

/**
 * The place where the start of the app asks the home room for its data. So far that room knows the default profile
 * alone: agents, shortcuts and preferences are not loaded by anybody yet.
 */

interface HomeLoad {
  language: LanguageEnum;
  /** Empties the list first: what it holds is in another language. */
  resetBeforeCacheRead: boolean;
  /** Asked before each change of a store. */
  shouldApply: () => boolean;
}

export async function initHomePreferences(): Promise<void> {}

/** Loads ahead, behind the splash screen, what the home screen will show. */
export async function prewarmHomeData(
  _language: LanguageEnum,
  { includeDefaultProfile = true }: { includeDefaultProfile?: boolean } = {},
): Promise<void> {
  if (includeDefaultProfile && useAuthStore.getState().isAuthenticated) await refreshDefaultHomeProfile();
}

export async function bootstrapHomeAgents(_load: HomeLoad): Promise<void> {}

export async function bootstrapHomeShortcuts(_load: HomeLoad): Promise<void> {}
