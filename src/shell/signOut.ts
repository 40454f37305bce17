import singularService from '@/analytics/attribution/SingularService';
import { forgetUnsentQuestions } from '@/chat/engine/unsent/unsentQuestions';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { registerSignOutSteps } from '@/core/session/signOutRegistry';
import { useAssetsStore } from '@/creations/useAssetsStore';
import { clearProfileListCache } from '@/profiles/profileListCache';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { closeScreensOfUser } from './closeScreensOfUser';

/**
 * The whole sign-out, in order. First `core` drops what it holds itself: the tokens, the running requests, the user
 * record and the cached conversations. What is listed here goes with them, so that the next user of this device finds
 * nothing of the last one.
 */
export const registerSignOut = () =>
  registerSignOutSteps({
    attributionUser: () => singularService.clearUserScopedMetadata(),
    profileListCache: clearProfileListCache,
    unsentQuestions: forgetUnsentQuestions,
    agents: () => useAgentsStore.getState().clearAllData(),
    profilesByUser: () => useProfilesByUserStore.getState().clearUserProfiles(),
    mainProfile: () => useMainProfileStore.getState().clearMainProfile(),
    assets: () => useAssetsStore.getState().clearAssets(),
    profilesDashboard: () => useProfilesDashboard.getState().clearAllData(),
    screens: closeScreensOfUser,
  });
