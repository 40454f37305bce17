import { act, render } from '@testing-library/react-native';
import { SwingingGift } from './SwingingGift';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('between two shakes nothing is drawn', () => {
  render(<SwingingGift />);
  const frames = jest.spyOn(global, 'requestAnimationFrame');
  const framesWithin = (ms: number) => {
    frames.mockClear();
    act(() => jest.advanceTimersByTime(ms));
    return frames.mock.calls.length;
  };
  expect(framesWithin(850)).toBeGreaterThan(0);
  expect(framesWithin(1450)).toBe(0);
  expect(framesWithin(100)).toBeGreaterThan(0);
});
