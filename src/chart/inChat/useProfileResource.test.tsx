/*
 * Checks that news of a profile wins over what useProfileResource already holds or has asked for.
 * Look-ups are mocked, while the changes go through the real tellOfProfile.
 */
import { act, renderHook } from '@testing-library/react-native';
import { tellOfProfile } from '@/profiles/profileChanges';
import { requestProfile } from './profileRequestCache';
import { useProfileResource } from './useProfileResource';

jest.mock('./profileRequestCache');

const jun = { id: 'jun', nickname: 'Jun', gender: 1, solarTime: { year: 1994, month: 2, day: 4 } };

test('a card in a conversation follows what becomes of its profile', () => {
  // The cache knows the profile, so the mocked look-up isn't needed here.
  const cacheRef = { current: new Map([['jun', jun]]) };
  const { result } = renderHook(() => useProfileResource('jun', cacheRef));
  act(() => tellOfProfile('jun', { ...jun, nickname: 'Junior' }));
  expect(result.current?.nickname).toBe('Junior');
  act(() => tellOfProfile('jun'));
  expect(result.current).toBeNull();
});

test('an answer that was on its way brings nobody back', async () => {
  let answer = (_: typeof jun) => {};
  // The promise runs its executor at once, so `answer` is the real resolver before the hook asks.
  jest.mocked(requestProfile).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const { result } = renderHook(() => useProfileResource('jun'));
  act(() => tellOfProfile('jun'));
  // Arrives after the removal, which has already marked the look-up as unwanted.
  await act(async () => answer(jun));
  expect(result.current).toBeNull();
});
