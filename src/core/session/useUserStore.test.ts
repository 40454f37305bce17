import { keyValue } from '@/platform/keyValue';
import { loadChatListFromCache, saveChatListToCache } from '@/core/storage/chatListCache';
import { loadThreadsFromCache, saveThreadsToCache } from '@/core/storage/threadCache';
import { registerSignOutSteps } from './signOutRegistry';
import { useUserStore } from './useUserStore';

const KEY = 'user_info';
const { setUserInfo, updateUserInfo, clearUserInfo, initUserInfo } = useUserStore.getState();
const held = () => useUserStore.getState().userInfo;
const stored = async () => JSON.parse((await keyValue.get(KEY)) ?? 'null');
const clearAssets = jest.fn();

const fillCaches = async (userId: string) => {
  await saveChatListToCache([], userId);
  await saveThreadsToCache({}, userId);
};
const cachedKeys = async () => (await keyValue.keys()).filter((key) => key !== KEY);

beforeEach(async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  registerSignOutSteps({ assets: clearAssets });
  useUserStore.setState({ userInfo: null, isInitialized: false });
  await keyValue.removeMany(await keyValue.keys());
  clearAssets.mockReset();
});
afterEach(() => jest.restoreAllMocks());

test('another user shows only once the caches of the one before are empty', async () => {
  await fillCaches('A');
  await setUserInfo({ id: 'A' });
  expect(await cachedKeys()).toHaveLength(2);

  const seen: unknown[] = [];
  clearAssets.mockImplementation(async () => seen.push(held()?.id, await cachedKeys()));
  await setUserInfo({ id: 'B' });
  expect(seen).toEqual(['A', []]);
  expect([held(), await stored()]).toEqual([{ id: 'B' }, { id: 'B' }]);
});

test('the same user keeps the caches, but none of somebody else', async () => {
  await setUserInfo({ id: 'A' });
  await saveChatListToCache([], 'A');
  await saveThreadsToCache({}, 'B');
  await setUserInfo({ id: 'A', phone: '1' });
  expect(await cachedKeys()).toEqual(['chat_list_cache']);
  expect(clearAssets).not.toHaveBeenCalled();
});

test('a sign-out wins over a user who was still on the way in', async () => {
  await setUserInfo({ id: 'A' });
  const late = setUserInfo({ id: 'B' });
  await Promise.all([clearUserInfo(), late]);
  expect([held(), await stored()]).toEqual([null, null]);

  await keyValue.set(KEY, '{"id":"A"}');
  await Promise.all([initUserInfo(), clearUserInfo()]);
  expect([held(), await stored()]).toEqual([null, null]);
});

test('changes are merged and survive a restart; a damaged record does no harm', async () => {
  await updateUserInfo({ phone: '1' });
  expect(await stored()).toBeNull();
  await setUserInfo({ id: 'A', email: 'a@b.test' });
  await updateUserInfo({ phone: '1' });
  useUserStore.setState({ userInfo: null });
  await initUserInfo();
  expect(held()).toEqual({ id: 'A', email: 'a@b.test', phone: '1' });

  useUserStore.setState({ userInfo: null, isInitialized: false });
  await keyValue.set(KEY, '{');
  await initUserInfo();
  expect(useUserStore.getState()).toMatchObject({ userInfo: null, isInitialized: true });
  expect(console.error).toHaveBeenCalledWith('初始化用户信息失败:', expect.any(Error));
  expect(await loadChatListFromCache('A')).toEqual([]);
  expect(await loadThreadsFromCache('A')).toBeNull();
});
