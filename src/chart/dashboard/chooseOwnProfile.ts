import { recordOf, textOf } from '@/core/util/json';
import { recallAfterReload } from '@/platform/stepHistory';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';

/**
 * Where nobody has been chosen for the dashboard, or somebody who is deleted by now, it shows the user's own profile.
 * Whether there is one to show.
 */
export function chooseOwnProfile(): boolean {
  const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
  const { deletedIds } = useProfilesByUserStore.getState();
  // A page that was loaded anew knows by itself whom it showed.
  const chosenId = profileUserId.id || textOf(recordOf(recallAfterReload()).profileId);
  if (chosenId && !deletedIds.includes(chosenId)) return true;
  const { mainProfile } = useMainProfileStore.getState();
  if (!mainProfile) return false;
  updateProfileUserId({ id: mainProfile.id, nickname: mainProfile.nickname ?? '' });
  return true;
}
