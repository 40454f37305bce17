/*
 * Reads the animated style at chosen moments of the shake to see when it changes.
 */
import { act, render } from '@testing-library/react-native';
import { getAnimatedStyle } from 'react-native-reanimated';
import { SwingingGift } from './SwingingGift';

/**
 * Jest lets a mock factory use outer variables only if their names begin with `mock`.
 */
let mockIsFocused = true;
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));

test('between two shakes nothing is drawn, and a shake that is broken off leaves nothing behind', () => {
  const { root: gift, rerender } = render(<SwingingGift />);
  const drawnAfter = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    return getAnimatedStyle(gift).transform;
  };
  // A shake ends at 770 ms and a round at 2370. So 850 and 2300 both fall into the rest, and 2450
  // is 80 ms into the next shake.
  const atRest = drawnAfter(850);
  // The very same object, not just an equal one: no new style was made.
  expect(drawnAfter(1450)).toBe(atRest);
  expect(drawnAfter(150)).not.toEqual(atRest);
  mockIsFocused = false;
  rerender(<SwingingGift />);
  expect(drawnAfter(100)).toEqual(atRest);
});
