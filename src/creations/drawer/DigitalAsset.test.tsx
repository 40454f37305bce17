/*
 * Renders the drawer's row of newest assets against a mocked `searchAssets`, with the real assets
 * store between them. `mockAuth` is one object that the mocked `useAuth` hands out, so a test
 * changes the user by writing to it and rendering again. Presses and routes end up in the shared
 * `mockSteps`, which makes their order visible.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { searchAssets } from '../api/assets';
import type { Asset } from '../types';
import { useAssetsStore } from '../useAssetsStore';
import { DigitalAsset } from './DigitalAsset';

/**
 * The prefix `mock` matters: Jest lifts `jest.mock` above the other code, and its factories may
 * only use outside variables named like this.
 */
const mockSteps: string[] = [];
const mockAuth = { isAuthenticated: true, userInfo: { id: 'mei' } };
jest.mock('@/auth/useAuth', () => ({ useAuth: () => mockAuth }));
jest.mock('expo-router', () => ({ useRouter: () => ({ push: (route: string) => mockSteps.push(route) }) }));
jest.mock('../api/assets', () => ({ ...jest.requireActual('../api/assets'), searchAssets: jest.fn() }));

const search = jest.mocked(searchAssets);
const found = (...results: Asset[]) => ({
  code: 1,
  data: { results, pagination: { offset: 0, limit: 3, total: results.length } },
});
const row = (isOpen: boolean) => <DigitalAsset isOpen={isOpen} onNavigate={() => mockSteps.push('closed')} />;
const wait = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const names = () => screen.queryAllByRole('button').map((tile) => tile.props.accessibilityLabel);
const isAwaited = () => screen.queryByRole('progressbar') !== null;

beforeEach(() => {
  search.mockReset();
  // The store outlives a test, so what one test has loaded would otherwise show up in the next.
  useAssetsStore.getState().clearAssets();
  mockAuth.userInfo = { id: 'mei' };
});

test('shows the newest when the drawer opens, and leads to all of them', async () => {
  search.mockResolvedValueOnce(found({ id: 'a', name: 'Year' }, { id: 'b', name: 'Move', status: 'FAILED' }));
  render(row(false), { wrapper: PhoneScreen });
  await wait();
  expect([search.mock.calls.length, names(), isAwaited()]).toEqual([0, [], false]);
  screen.rerender(row(true));
  await wait();
  expect(names()).toEqual(['home:myContent', 'Year', 'Move, assets:assets.status.FAILED']);
  fireEvent.press(screen.getByRole('button', { name: 'Year' }));
  expect(mockSteps).toEqual(['closed', '/home/asset']);

  // Nobody sees what the last user had, not even while the answer is on its way.
  mockAuth.userInfo = { id: 'jun' };
  // This promise never settles, which keeps the row in its loading state for the checks below.
  search.mockReturnValueOnce(new Promise(() => {}));
  screen.rerender(row(true));
  await wait();
  expect([names(), screen.getByRole('progressbar').props['aria-label']]).toEqual([
    [],
    'home:myContent global:loading',
  ]);
});

test('leaves a server in trouble in peace, longer each time', async () => {
  mockAuth.userInfo = { id: 'lu' };
  search.mockRejectedValue({ message: 'offline' });
  render(row(true), { wrapper: PhoneScreen });
  const asked: number[] = [];
  // The first step advances by 0 ms and only lets the opening request fail; each later one is a
  // second.
  for (let second = 0; second < 60; second++) {
    await wait(second === 0 ? 0 : 1000);
    while (asked.length < search.mock.calls.length) asked.push(second);
  }
  // After n failures the pause is 2000 * 2 ** n ms: 4, 8 and 16 seconds give 0, 4, 12 and 28. The
  // next would come at 60, just after the loop.
  expect(asked).toEqual([0, 4, 12, 28]);
  expect([names(), isAwaited()]).toEqual([[], false]);
});
