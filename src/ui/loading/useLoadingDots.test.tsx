import { act, renderHook } from '@testing-library/react-native';
import { useLoadingDots } from './useLoadingDots';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('one, two, three dots, over and over, until it is switched off', () => {
  const onUpdate = jest.fn();
  const { result, rerender, unmount } = renderHook(useLoadingDots, {
    initialProps: { baseText: '思考中', enabled: true, onUpdate },
  });
  const texts = [result.current.text];
  for (let step = 0; step < 4; step++) {
    act(() => jest.advanceTimersByTime(300));
    texts.push(result.current.text);
  }
  const [one, two, three] = ['.\u200B', '.\u200B.\u200B', '.\u200B.\u200B.\u200B'];
  expect(texts).toEqual(['思考中.', `思考中${two}`, `思考中${three}`, `思考中${one}`, `思考中${two}`]);
  expect(onUpdate.mock.calls.flat()).toEqual(texts);

  rerender({ baseText: '思考中', enabled: false, onUpdate });
  act(() => jest.advanceTimersByTime(3000));
  expect(result.current.text).toBe('思考中.');
  expect(onUpdate).toHaveBeenCalledTimes(texts.length + 1);
  unmount();
  expect(jest.getTimerCount()).toBe(0);
});
