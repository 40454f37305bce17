import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { missingSignOutSteps } from '@/core/session/signOutRegistry';
import { useUserStore } from '@/core/session/useUserStore';
import { PRIVACY_AGREEMENT_KEY } from '@/core/storage/StorageKeys';
import { saveThreadsToCache } from '@/core/storage/threadCache';
import { keyValue } from '@/platform/keyValue';
import { saveProfileListToCache } from '@/profiles/profileListCache';
import type { Profile } from '@/profiles/types';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import { registerSignOut } from './signOut';

const SECRET = 'Ada of 1990';
const profile: Profile = {
  id: 'p',
  nickname: SECRET,
  gender: 0,
  solarTime: { year: 1990, month: 1, day: 1 },
};

test('a sign-out leaves nothing of the user on the device', async () => {
  jest.spyOn(console, 'log').mockImplementation();
  registerSignOut();
  expect(missingSignOutSteps()).toEqual([]);

  await keyValue.set(PRIVACY_AGREEMENT_KEY, 'true');
  await useUserStore.getState().setUserInfo({ id: 'u', email: SECRET });
  await useMainProfileStore.getState().setMainProfile(profile);
  await saveProfileListToCache([profile], 'u');
  await saveThreadsToCache({ threadsByAgentId: { a: [{ id: SECRET }] } }, 'u');
  useProfilesByUserStore.getState().updateProfilesByUser([profile]);
  useProfilesDashboard.getState().updateProfileUserId({ nickname: SECRET });
  useAgentsStore.getState().setThreadsForAgents({ a: [{ id: 't', agentId: 'a', title: SECRET }] });
  useAgentsStore.getState().setBaziFocusForAgent('a', { profileIdName: { id: 'p', name: SECRET }, birthDate: null }); // prettier-ignore

  await apiService.clearAuthState('manual_me_page_logout');

  const stores = [
    useUserStore,
    useMainProfileStore,
    useProfilesByUserStore,
    useProfilesDashboard,
    useAgentsStore,
  ];
  const stored = await Promise.all((await keyValue.keys()).map((key) => keyValue.get(key)));
  expect(JSON.stringify([stores.map((store) => store.getState()), stored])).not.toContain(SECRET);
  expect(await keyValue.get(PRIVACY_AGREEMENT_KEY)).toBe('true');
});
