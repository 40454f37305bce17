import { keyValue } from '@/platform/keyValue';
import { escapeRegExp } from '@/core/http/search';
import { useAuthStore } from '@/core/session/useAuthStore';
import { PROFILE_LIST_CACHE_KEY, PROFILE_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { getPinnedProfileSortFromRule } from './profileList';
import { loadProfileListFromCache, saveProfileListToCache } from './profileListCache';
import { buildProfilesPayload } from './profileSearch';
import type { OnboardingProfileDraft, Profile } from './types';
import { useMainProfileStore } from './useMainProfileStore';
import { useOnboardingProfileDraftStore } from './useOnboardingProfileDraftStore';
import { useProfilesByUserStore } from './useProfilesByUserStore';

const solarTime = { year: 1990, month: 1, day: 1 };
const profile = (id: string, fields: Partial<Profile> = {}): Profile => ({
  id,
  nickname: id,
  gender: 1,
  solarTime,
  ...fields,
});
let complaints: jest.SpyInstance;
beforeEach(() => {
  complaints = jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test('lists are asked for with the default profile first, and searched for the text itself', () => {
  const pinned = { field: 'isDefault', order: -1 };
  expect(getPinnedProfileSortFromRule('nickname_asc')).toEqual([pinned, { field: 'nickname', order: 1 }]);
  const page = { offset: 20, limit: 20 };
  expect(buildProfilesPayload({ searchText: '  ', ...page })).toEqual({
    pagination: page,
    sort: [pinned, { field: 'createdAt', order: -1 }],
  });
  expect(buildProfilesPayload({ searchText: ' L. (2) ', sortRule: '', ...page })).toEqual({
    pagination: page,
    filter: { nickname: { $regex: 'L\\. \\(2\\)' } },
    sort: [pinned],
  });
  const signs = '\\^$.*+?()[]{}|-/';
  expect(signs).toMatch(new RegExp(`^${escapeRegExp(signs)}$`));

  useProfilesByUserStore
    .getState()
    .updateProfilesByUser([
      ...[profile('a'), profile('b')],
      ...[profile('c', { isDefault: true }), profile('d')],
    ]);
  expect(
    useProfilesByUserStore
      .getState()
      .profilesByUser.map(({ id }) => id)
      .join(''),
  ).toBe('cabd');
});

test('a cached list is for its own user', async () => {
  const ids = async (userId?: string) => (await loadProfileListFromCache(userId)).map(({ id }) => id);
  await saveProfileListToCache([profile('a'), profile('')], 'A');
  expect([await ids('A'), await ids('B'), await ids()]).toEqual([['a'], [], []]);
  await saveProfileListToCache([profile('b')], undefined);
  expect(await ids('A')).toEqual(['a']);
  await keyValue.set(PROFILE_LIST_CACHE_KEY, JSON.stringify({ items: [profile('old')] }));
  expect(await ids('B')).toEqual(['old']);
  await keyValue.set(PROFILE_LIST_CACHE_KEY, '{');
  expect(await ids('A')).toEqual([]);
  expect(complaints).toHaveBeenCalledTimes(1);
});

test('of a long list the device keeps the beginning, as much as it can read again', async () => {
  const list = Array.from({ length: 600 }, (_, index) => profile(`p${index}`));
  await saveProfileListToCache(list, 'A');
  expect(await loadProfileListFromCache('A')).toEqual(list.slice(0, 500));

  await saveProfileListToCache(
    list.map((one) => ({ ...one, nickname: '長'.repeat(2000) })),
    'A',
  );
  expect(Buffer.byteLength((await keyValue.get(PROFILE_LIST_CACHE_KEY)) ?? '')).toBeLessThan(2_000_000);
  expect((await loadProfileListFromCache('A'))[0]?.id).toBe('p0');
});

test('the main profile survives a restart, but not a sign-out that overtakes its reading', async () => {
  const { setMainProfile, clearMainProfile, initMainProfile } = useMainProfileStore.getState();
  const shown = () => useMainProfileStore.getState().mainProfile?.id;
  await setMainProfile(profile('a'));
  useMainProfileStore.setState({ mainProfile: null });
  await initMainProfile();
  expect(shown()).toBe('a');

  useMainProfileStore.setState({ mainProfile: null });
  await Promise.all([initMainProfile(), clearMainProfile()]);
  expect([shown(), await keyValue.get(PROFILE_STORAGE_KEY)]).toEqual([undefined, null]);

  await keyValue.set(PROFILE_STORAGE_KEY, '{');
  useMainProfileStore.setState({ isInitialized: false });
  await initMainProfile();
  expect(useMainProfileStore.getState()).toMatchObject({ mainProfile: null, isInitialized: true });
  expect(complaints).toHaveBeenCalledWith('初始化档案失败:', expect.anything());
});

test('a draft with which one account tried to make a profile is never seen by another', async () => {
  const drafts = useOnboardingProfileDraftStore.getState();
  const held = () => useOnboardingProfileDraftStore.getState().draft;
  const signIn = (user: string) =>
    useAuthStore.getState().setTokens(`token of ${user}`, '', JSON.stringify({ sub: user }));
  const signOut = () => useAuthStore.getState().clearAuthState();
  const draft: OnboardingProfileDraft = {
    ...{ dateKind: 'solar', ...solarTime },
    ...{ location: '', nickname: 'Luna', gender: '女' },
  };

  drafts.setDraft(draft);
  await signIn('A');
  await signOut();
  await signIn('B');
  expect(drafts.claimDraft()).toBe(draft);
  await signOut();
  expect(held()).toBe(draft);
  await signIn('B');
  expect(held()).toBe(draft);
  await signOut();
  const signingIn = signIn('A');
  expect(held()).toBeNull();
  await signingIn;
});
