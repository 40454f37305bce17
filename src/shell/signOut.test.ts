import { checkAuthStatus } from '@/auth/session/lifecycle';
import { stopRefreshing } from '@/auth/session/tokens';
import type { MessageReplacementRecord } from '@/chat/engine/edits/replacementRecord';
import { loadReplacements, saveReplacements } from '@/chat/engine/edits/replacementStorage';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { missingSignOutSteps } from '@/core/session/signOutRegistry';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { ACCOUNT_VISIBILITY_STORAGE_KEY_PREFIX, PRIVACY_AGREEMENT_KEY } from '@/core/storage/StorageKeys';
import { saveThreadsToCache } from '@/core/storage/threadCache';
import { keyValue } from '@/platform/keyValue';
import { secureStore } from '@/platform/secureStore';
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

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  registerSignOut();
});
afterEach(() => {
  stopRefreshing();
  jest.restoreAllMocks();
});

const storedTexts = async () => JSON.stringify(await keyValue.getMany(await keyValue.keys()));

test('a sign-out leaves nothing of the user on the device', async () => {
  expect(missingSignOutSteps()).toEqual([]);

  await keyValue.set(PRIVACY_AGREEMENT_KEY, 'true');
  await useUserStore.getState().setUserInfo({ id: 'u', email: SECRET });
  await useMainProfileStore.getState().setMainProfile(profile);
  await saveProfileListToCache([profile], 'u');
  await saveThreadsToCache({ threadsByAgentId: { a: [{ id: SECRET }] } }, 'u');
  await saveReplacements('u', [{ expectedText: 'What now?' } as MessageReplacementRecord]);
  await keyValue.set(`${ACCOUNT_VISIBILITY_STORAGE_KEY_PREFIX}:u`, 'true');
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
  const held = JSON.stringify(stores.map((store) => store.getState()));
  expect(held + (await storedTexts())).not.toContain(SECRET);
  expect(await keyValue.get(PRIVACY_AGREEMENT_KEY)).toBe('true');
  // For their return.
  expect(await keyValue.get(`${ACCOUNT_VISIBILITY_STORAGE_KEY_PREFIX}:u`)).toBe('true');
  expect(await loadReplacements('u')).toContain('What now?');
});

/** The device takes so many more changes, as if the app had ended then. Answers whether it would have taken others. */
function endAfter(changes: number): () => boolean {
  let left = changes;
  const limit = <T extends object>(store: T, method: keyof T & string) => {
    const change = store[method] as unknown as (...args: unknown[]) => Promise<void>;
    jest
      .spyOn(store as Record<string, typeof change>, method)
      .mockImplementation(async (...args) => (left-- > 0 ? change(...args) : undefined));
  };
  for (const method of ['set', 'remove'] as const) {
    limit(keyValue, method);
    limit(secureStore, method);
  }
  return () => left < 0;
}

test('wherever the app ends during a sign-out, it comes back with its user or without a trace of them', async () => {
  const stores = [useAuthStore, useUserStore, useMainProfileStore];
  const claims = { sub: 'u', exp: Math.floor(Date.now() / 1000) + 86_400 };
  const token = ['e30', Buffer.from(JSON.stringify(claims)).toString('base64url'), ''].join('.');
  const outcomes: boolean[] = [];
  for (let changes = 0, hasEnded = true; hasEnded; changes++) {
    await useAuthStore.getState().setTokens(token, 'refresh', JSON.stringify(claims));
    await useUserStore.getState().setUserInfo({ id: 'u', email: SECRET });
    await useMainProfileStore.getState().setMainProfile(profile);
    const ended = endAfter(changes);
    await apiService.clearAuthState('manual_me_page_logout');
    hasEnded = ended();
    jest.restoreAllMocks();
    for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();

    // The next start.
    useAuthStore.setState(useAuthStore.getInitialState(), true);
    useUserStore.setState(useUserStore.getInitialState(), true);
    useMainProfileStore.setState(useMainProfileStore.getInitialState(), true);
    await useAuthStore.getState().initAuthState();
    await useMainProfileStore.getState().initMainProfile();
    await checkAuthStatus();
    const { isAuthenticated } = useAuthStore.getState();
    const everything = JSON.stringify(stores.map((store) => store.getState())) + (await storedTexts());
    expect([changes, everything.includes(SECRET)]).toEqual([changes, isAuthenticated]);
    outcomes.push(isAuthenticated);
  }
  expect([outcomes[0], outcomes.at(-1)]).toEqual([true, false]);
});
