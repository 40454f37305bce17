import { HOME_RECENT_CONVERSATIONS_VISIBLE_KEY as KEY } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';
import { useHomePreferencesStore } from './useHomePreferencesStore';

const initial = useHomePreferencesStore.getState();
const state = () => useHomePreferencesStore.getState();
beforeEach(async () => {
  useHomePreferencesStore.setState(initial, true);
  await keyValue.remove(KEY);
  jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test.each([
  [null, true],
  ['false', false],
  ['FALSE', true],
])('stored as %s', async (stored, isShown) => {
  if (stored) await keyValue.set(KEY, stored);
  await state().initHomePreferences();
  expect(state()).toMatchObject({ showRecentConversations: isShown, isInitialized: true });

  await keyValue.set(KEY, String(!isShown));
  await state().initHomePreferences();
  expect(state().showRecentConversations).toBe(isShown);
});

test('a change shows at once, and is taken back when it can’t be stored', async () => {
  expect(await state().setShowRecentConversations(true)).toBe(false);
  const write = state().setShowRecentConversations(false);
  expect(state()).toMatchObject({ showRecentConversations: false, isSaving: true });
  expect(await state().setShowRecentConversations(true)).toBe(false);
  expect([await write, await keyValue.get(KEY), state().isSaving]).toEqual([true, 'false', false]);

  jest.spyOn(keyValue, 'set').mockRejectedValue(new Error('full'));
  expect(await state().setShowRecentConversations(true)).toBe(false);
  expect(state()).toMatchObject({ showRecentConversations: false, isSaving: false });
});

test('a store that can’t be read doesn’t keep the screen waiting', async () => {
  jest.spyOn(keyValue, 'get').mockRejectedValue(new Error('locked'));
  await state().initHomePreferences();
  expect(state()).toMatchObject({ showRecentConversations: true, isInitialized: true });
});
