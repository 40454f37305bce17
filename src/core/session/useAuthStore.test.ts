import { secureStore } from '@/platform/secureStore';
import { clearToken, getToken, saveToken } from './TokenStorage';
import { useAuthStore } from './useAuthStore';

const state = () => useAuthStore.getState();
const stored = { accessToken: 'a', refreshToken: 'r', tokenClaims: '{}' };

beforeEach(async () => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  useAuthStore.setState(useAuthStore.getInitialState(), true);
  await saveToken('a', 'r', '{}');
});
afterEach(() => jest.restoreAllMocks());

test('a stored session is taken up again, a half one is not', async () => {
  await state().initAuthState();
  expect(state()).toMatchObject({ ...stored, isAuthenticated: true, isInitialized: true, authVersion: 0 });

  useAuthStore.setState(useAuthStore.getInitialState(), true);
  await saveToken('a', 'r', '');
  await state().initAuthState();
  expect(state()).toMatchObject({ accessToken: null, isAuthenticated: false, isInitialized: true });
});

test('a keychain that can’t be read for a moment costs nobody the session', async () => {
  jest.spyOn(secureStore, 'get').mockRejectedValueOnce(new Error('locked'));
  await state().initAuthState();
  expect(state()).toMatchObject({ ...stored, isAuthenticated: true });
});

test.each([0, 1, 2, 3])(
  'an app that ends after %d writes of a new pair comes back with a session that can be renewed',
  async (writes) => {
    const { set } = secureStore;
    let left = writes;
    const setting = jest
      .spyOn(secureStore, 'set')
      .mockImplementation(async (...args) => (left-- > 0 ? set(...args) : undefined));
    await state().setTokens('b', 'r2', '{}');
    setting.mockRestore();
    useAuthStore.setState(useAuthStore.getInitialState(), true);
    await state().initAuthState();
    // The old one has been spent.
    const refreshToken = writes === 0 ? 'r' : 'r2';
    expect(state()).toMatchObject({ refreshToken, isAuthenticated: true });
  },
);

test('who signs out or in while the stored session is read has overtaken it', async () => {
  let restoring = state().initAuthState();
  await Promise.all([state().clearAuthState(), restoring]);
  expect(state()).toMatchObject({
    accessToken: null,
    isAuthenticated: false,
    authVersion: 1,
    isInitialized: true,
  });

  await saveToken('a', 'r', '{}');
  restoring = state().initAuthState();
  await Promise.all([state().setTokens('b', 'r2', '{}'), restoring]);
  expect(state()).toMatchObject({ accessToken: 'b', refreshToken: 'r2' });
});

test('writes and deletions keep their order, and a failed one stops none behind it', async () => {
  const remove = secureStore.remove;
  jest.spyOn(secureStore, 'remove').mockImplementation(async (key, service) => {
    if (key === 'refresh_token') throw new Error('locked');
    await remove(key, service);
  });
  const clearing = state().clearAuthState();
  expect(state()).toMatchObject({ authVersion: 1, accessToken: null });
  const afterClearing = getToken();
  const saving = state().setTokens('b', null, '{}');
  await expect(clearing).rejects.toThrow('locked');
  expect(await afterClearing).toEqual({ accessToken: null, refreshToken: 'r', tokenClaims: null });
  await saving;
  expect(await getToken()).toEqual({ accessToken: 'b', refreshToken: '', tokenClaims: '{}' });
  await expect(clearToken()).rejects.toThrow('locked');

  jest.spyOn(secureStore, 'set').mockRejectedValueOnce(new Error('full'));
  await state().setTokens('c', 'r', '{}');
  expect(state()).toMatchObject({ accessToken: 'c', isAuthenticated: true });
});
