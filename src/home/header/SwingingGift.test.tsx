import { act, render } from '@testing-library/react-native';
import { getAnimatedStyle } from 'react-native-reanimated';
import { SwingingGift } from './SwingingGift';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('between two shakes nothing is drawn', () => {
  const gift = render(<SwingingGift />).root;
  const drawnAfter = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    return getAnimatedStyle(gift).transform;
  };
  const atRest = drawnAfter(850);
  expect(drawnAfter(1450)).toBe(atRest);
  expect(drawnAfter(150)).not.toEqual(atRest);
});
