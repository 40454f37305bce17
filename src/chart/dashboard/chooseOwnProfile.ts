import { recordOf, textOf } from '@/core/util/json';
import { recallAfterReload } from '@/platform/stepHistory';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';

/** Where nobody has been chosen for the dashboard, it shows the user's own profile. Whether there is one to show. */
export function chooseOwnProfile(): boolean {
  const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
  // A page that was loaded anew knows by itself whom it showed.
  if (profileUserId.id || textOf(recordOf(recallAfterReload()).profileId)) return true;
  const { mainProfile } = useMainProfileStore.getState();
  if (!mainProfile) return false;
  updateProfileUserId({ id: mainProfile.id, nickname: mainProfile.nickname ?? '' });
  return true;
}
