import { act, renderHook } from '@testing-library/react-native';
import { HomeProfileProvider, useHomeProfile } from './HomeProfileContext';
import type { MainProfile } from './types';

const luna: MainProfile = {
  id: 'a',
  nickname: 'Luna',
  gender: 0,
  solarTime: { year: 1990, month: 1, day: 1 },
};

test('the home tree sees the default profile and can replace it', async () => {
  const { result } = renderHook(useHomeProfile, { wrapper: HomeProfileProvider });
  const updater = jest.fn(() => luna);
  await act(async () => result.current.setProfile(updater));
  expect(updater).toHaveBeenCalledWith(undefined);
  expect(result.current.profile).toBe(luna);
  await act(async () => result.current.setProfile(undefined));
  expect(result.current.profile).toBeUndefined();
});

test('outside its provider it says what is missing', () => {
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => renderHook(useHomeProfile)).toThrow('useHomeProfile must be used within HomeProfileProvider');
});
