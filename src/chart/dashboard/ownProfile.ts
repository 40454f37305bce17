// Which profile is the user's own. The home screen shows it, so what the dashboard changes about it has to arrive there.
import { applyDefaultHomeProfileFromProfiles } from '@/home/homeProfile';
import { isCancellation } from '@/core/http/cancelToken';
import { attempt, logFailure } from '@/core/logs/logFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { useUserStore } from '@/core/session/useUserStore';
import i18n from '@/i18n/i18n';
import { deleteProfiles } from '@/profiles/api/deleteProfiles';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import { setDefaultProfile } from '@/profiles/api/setDefaultProfile';
import { tellOfProfile, withoutDeleted } from '@/profiles/profileChanges';
import { getPinnedProfileSortFromRule } from '@/profiles/profileList';
import { changeProfileListInCache, saveProfileListToCache } from '@/profiles/profileListCache';
import { PROFILE_SEARCH_PAGE_SIZE } from '@/profiles/profileSearch';
import { SortOptionEnum, type Profile } from '@/profiles/types';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import ToastManager from '@/ui/overlay/ToastManager';

/** Nothing for a profile that is gone, of which the page tells itself. */
export type GetProfileInfo = (profileId: string) => Promise<Profile | undefined>;

/** Makes the profile of the page the user's own. Tells the user how it went. */
export async function setAsSelf(
  profileId: string | null,
  getProfileInfo: GetProfileInfo,
  onDetailsChange: (details: Profile) => void,
): Promise<void> {
  if (!profileId) return;
  try {
    const answer = await setDefaultProfile({ profileId });
    if (answer.code !== 1) return complain();
  } catch (error) {
    logFailure('Failed to set default profile:', error);
    // A cancelled request ends in silence; any other failure is told to the user.
    return isCancellation(error) ? undefined : complain();
  }
  // The server has accepted by now, so success is told before the slower loading below, and
  // whatever fails there doesn't take it back.
  ToastManager.show(i18n.t('dashboard:tool.setAsSelfSuccess'));
  // Where this fails, the home screen asks by itself.
  await attempt('Failed to show the default profile:', async () => {
    const details = await getProfileInfo(profileId);
    // Without details the page keeps what it has, but the list is still loaded anew.
    if (details) onDetailsChange(details);
    const profiles = await refreshProfileList();
    // The request for a refresh is cleared only after a list has been applied, so on this way out
    // it still stands.
    if (!profiles) return;
    await applyDefaultHomeProfileFromProfiles(profiles, { profileDetails: details });
    useMainProfileStore.getState().clearDefaultProfileRefreshRequest();
  });
}

/** Whether it is gone. Fails as the request fails. */
export async function deleteShownProfile(profileId: string, details: Profile | null): Promise<boolean> {
  const { profilesByUser } = useProfilesByUserStore.getState();
  // Read before the deletion, because the lists change after it. Any one of the three sources is
  // enough: the details may not be loaded, and the list may not hold this profile.
  const wasDefault =
    details?.isDefault === true ||
    profilesByUser.some(({ id, isDefault }) => id === profileId && isDefault) ||
    useMainProfileStore.getState().mainProfile?.id === profileId;
  const answer = await deleteProfiles({ id: profileId });
  if (answer.data?.result !== true) {
    complain();
    return false;
  }
  // `withoutDeleted` is handed no id, so the deletion has to be told before either branch filters
  // a list with it.
  tellOfProfile(profileId);
  // Only the loss of the own profile calls for a new one from the server. For any other, taking it
  // out of the local lists is enough.
  if (wasDefault) await replaceOwnProfile();
  else await forgetLocally();
  return true;
}

async function replaceOwnProfile(): Promise<void> {
  const { invalidateDefaultProfileRefresh, clearDefaultProfileRefreshRequest, clearMainProfile } =
    useMainProfileStore.getState();
  // Compared again after the wait. A change of session also makes `refreshProfileList` answer with
  // nothing, and without the comparison the last branch would then clear the main profile of
  // whoever has signed in since.
  const authVersion = currentAuthVersion();
  invalidateDefaultProfileRefresh();
  const profiles = await refreshProfileList();
  // Whoever has signed in meanwhile keeps their own.
  if (currentAuthVersion() !== authVersion) return;
  // An empty list is still a list and is applied; only one that couldn't be had leads to the other
  // branch, where the deleted profile must not stay on as the main one.
  if (profiles) {
    await applyDefaultHomeProfileFromProfiles(profiles);
    clearDefaultProfileRefreshRequest();
  } else {
    await forgetLocally();
    await clearMainProfile();
  }
}

async function forgetLocally(): Promise<void> {
  const { profilesByUser, profilesNums, updateProfilesByUser, updateProfilesNums } =
    useProfilesByUserStore.getState();
  updateProfilesByUser(withoutDeleted(profilesByUser));
  updateProfilesNums({ pagination: { ...profilesNums.pagination, offset: 0 } });
  // The cache is given the function and not the filtered list, so that its own content is what
  // gets filtered.
  await changeProfileListInCache(useUserStore.getState().userInfo?.id, withoutDeleted);
}

/** Loads the user's list anew, as long as it was. Nothing when it can't be had. */
async function refreshProfileList(): Promise<Profile[] | undefined> {
  const { profilesByUser, profilesNums, sortRule, updateProfilesByUser, updateProfilesNums } =
    useProfilesByUserStore.getState();
  // Asks for at least one page, but for no fewer than are loaded, so a list that was scrolled far
  // doesn't shrink. With a page of 20, 45 loaded profiles would ask for 45, and 3 for 20.
  const limit = Math.max(PROFILE_SEARCH_PAGE_SIZE, profilesByUser.length);
  const authVersion = currentAuthVersion();
  try {
    const { code, data } = await searchProfiles({
      sort: getPinnedProfileSortFromRule(sortRule),
      pagination: { offset: 0, limit },
    });
    // Stands before the first write to the store: an answer for a former session ends in the catch
    // below and changes nothing.
    assertCurrentAuthSession(authVersion);
    if (code !== 1) return undefined;
    const found = data?.results ?? [];
    // The server may not have noticed the deletion yet.
    const kept = withoutDeleted(found);
    updateProfilesByUser(kept);
    // The total loses as many as were filtered out, but never falls below what is kept. With a
    // total of 10, 8 found and 7 kept, it becomes 9.
    const pagination = data?.pagination
      ? {
          ...data.pagination,
          total: Math.max(data.pagination.total - (found.length - kept.length), kept.length),
        }
      : { ...profilesNums.pagination, limit, offset: 0, total: kept.length };
    updateProfilesNums({ pagination });
    // Lists in another order are not written to the cache from here.
    if (sortRule === SortOptionEnum.CreatedAtDesc) {
      await saveProfileListToCache(kept, useUserStore.getState().userInfo?.id);
    }
    return kept;
  } catch (error) {
    logFailure('Failed to refresh profile list:', error);
    return undefined;
  }
}

/**
 * `void` drops the result, so that `return complain()` fits functions that answer with nothing.
 */
const complain = () => void ToastManager.show(i18n.t('global:error.custom'));
