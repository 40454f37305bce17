import { currentAuthVersion } from '@/core/session/authSession';
import { applyDefaultHomeProfileFromProfiles } from '@/home/homeProfile';
import { withoutDeleted } from '../profileChanges';
import { buildProfilesPayload, PROFILE_SEARCH_PAGE_SIZE } from '../profileSearch';
import { useMainProfileStore } from '../useMainProfileStore';
import { useProfilesByUserStore } from '../useProfilesByUserStore';
import { askForProfilesHistory } from './askForProfiles';
import type { ProfilePager } from './ProfilePager';

/** Lets profiles go from the list screen that were just deleted, and from the home screen if the user's own was among them. */
export async function followUpDeletion(pager: ProfilePager, ids: readonly string[]): Promise<void> {
  if (ids.length === 0) return;
  const { profilesByUser, checkDeleteData, updateCheckDeleteData } = useProfilesByUserStore.getState();
  const { mainProfile, invalidateDefaultProfileRefresh } = useMainProfileStore.getState();
  const isGone = ({ id }: { id: string }) => ids.includes(id);
  // A ticked profile may have been hidden by a search since.
  const lostDefault =
    [...profilesByUser, ...checkDeleteData].some((profile) => profile.isDefault && isGone(profile)) ||
    (mainProfile !== null && isGone(mainProfile));

  if (lostDefault) invalidateDefaultProfileRefresh();
  const forgotten = pager.forget(ids);
  updateCheckDeleteData(checkDeleteData.filter((profile) => !isGone(profile)));
  await forgotten;
  if (lostDefault) await Promise.all([pager.reload('delete-default-refresh', false), replaceMainProfile()]);
}

/** Asks without the search text of the screen: the new main profile need not match it. */
async function replaceMainProfile(): Promise<void> {
  const authVersion = currentAuthVersion();
  const firstPage = buildProfilesPayload({ offset: 0, limit: PROFILE_SEARCH_PAGE_SIZE });
  const page = await askForProfilesHistory(firstPage, 'delete-default-refresh');
  if (currentAuthVersion() !== authVersion) return;

  const { clearMainProfile, clearDefaultProfileRefreshRequest } = useMainProfileStore.getState();
  if (!page) return clearMainProfile();
  await applyDefaultHomeProfileFromProfiles(withoutDeleted(page.results ?? []));
  clearDefaultProfileRefreshRequest();
}
