import { act, renderHook } from '@testing-library/react-native';
import { useEffect as mockUseEffect } from 'react';
import { useAuthStore } from '@/core/session/useAuthStore';
import { playAppStateChange } from '@/platform/appState';
import { useUserInfoRefresh } from './useUserInfoRefresh';

const mockGetUserInfo = jest.fn(async () => null);
jest.mock('@/auth/session/userRecord', () => ({ getUserInfo: () => mockGetUserInfo() }));
let mockIsFocused: boolean;
jest.mock('expo-router', () => ({
  useFocusEffect: (effect: () => () => void) =>
    mockUseEffect(() => (mockIsFocused ? effect() : undefined), [effect, mockIsFocused]),
}));

const after = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const loads = () => mockGetUserInfo.mock.calls.length;
beforeEach(async () => {
  jest.spyOn(console, 'log').mockImplementation();
  mockGetUserInfo.mockClear();
  mockIsFocused = true;
  await useAuthStore.getState().setIsAuthenticated(true);
});
afterEach(() => jest.restoreAllMocks());

test('the user record is loaded soon after each return, but not twice within seconds', async () => {
  const { rerender, unmount } = renderHook(useUserInfoRefresh);
  const visit = async (isFocused: boolean) => {
    mockIsFocused = isFocused;
    rerender(undefined);
    await after(0);
  };
  await after(200);
  expect(loads()).toBe(0);
  await after(100);
  expect(loads()).toBe(1);

  await visit(false);
  await visit(true);
  await after(1000);
  expect(loads()).toBe(1);
  await after(5000);
  act(playAppStateChange);
  await after(1000);
  expect(loads()).toBe(2);

  await after(5000);
  await visit(false);
  await visit(true);
  await visit(false);
  await after(1000);
  act(playAppStateChange);
  unmount();
  await after(1000);
  expect(loads()).toBe(2);
});

test('nothing is loaded for guests', async () => {
  await useAuthStore.getState().setIsAuthenticated(false);
  renderHook(useUserInfoRefresh);
  await after(6000);
  act(playAppStateChange);
  await after(6000);
  expect(loads()).toBe(0);
});
