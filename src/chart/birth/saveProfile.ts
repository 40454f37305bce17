import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { useUserStore } from '@/core/session/useUserStore';
import { getProfileDetails } from '@/profiles/api/getProfileDetails';
import { updateProfile } from '@/profiles/api/updateProfile';
import { tellOfProfile } from '@/profiles/profileChanges';
import { changeProfileListInCache } from '@/profiles/profileListCache';
import type { Profile } from '@/profiles/types';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { changesOf, type ProfileEdit } from './profileEdit';

/** What a list of profiles shows, or another form may ask. */
const LISTED = [
  ...(['bazi', 'country', 'gender', 'isDst', 'forceStandardTime', 'useTrueSolarTerm', 'autoSouth'] as const),
  ...(['latitude', 'location', 'longitude', 'nickname', 'sect', 'solarTime', 'timezone'] as const),
  ...(['trueSolarTime', 'utcOffset', 'updatedAt', 'zodiac'] as const),
];

/** Saves an edit and answers with the profile as it is now. Fails when the server doesn't take it. */
export async function saveProfile(profile: Profile, edit: ProfileEdit): Promise<Profile> {
  const authVersion = currentAuthVersion();
  const changes = changesOf(profile, edit);
  const answer = await updateProfile({ profileId: profile.id, data: changes });
  if (answer.code !== 1) throw answer;

  // The chart follows from the birth data: only the server can tell it. Without it the old one stays for now.
  const fresh = await getProfileDetails({ profileId: profile.id }).catch(() => undefined);
  assertCurrentAuthSession(authVersion);
  const saved: Profile = fresh?.data?.id === profile.id ? fresh.data : { ...profile, ...changes };

  const { profileUserId, updateProfileUserId } = useProfilesDashboard.getState();
  // Whoever has gone on to another profile meanwhile isn't called back from it.
  if (profileUserId.id === saved.id) updateProfileUserId({ nickname: saved.nickname });
  const { profilesByUser, updateProfilesByUser } = useProfilesByUserStore.getState();
  const listed = Object.fromEntries(LISTED.map((field) => [field, saved[field]]));
  const withEdit = (profiles: readonly Profile[]) =>
    profiles.map((one) => (one.id === saved.id ? { ...one, ...listed } : one));
  updateProfilesByUser(withEdit(profilesByUser));
  const { mainProfile, setMainProfile } = useMainProfileStore.getState();
  if (mainProfile?.id === saved.id) void setMainProfile({ ...mainProfile, ...listed });
  tellOfProfile(saved.id, saved);
  await changeProfileListInCache(useUserStore.getState().userInfo?.id, withEdit);
  return saved;
}
