import { act, renderHook } from '@testing-library/react-native';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { playAppStateChange } from '@/platform/appState';
import { useSentencesRefresh } from './useSentencesRefresh';

const mockAsk = jest.fn();
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
jest.mock('@/chat/engine/api/questions', () => ({ getSentenses: () => mockAsk() }));

test('a question stays until there is another, and none is asked for too often', async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  mockAsk.mockResolvedValueOnce({ data: { results: ['How are you?'] } });
  const { result } = renderHook(useSentencesRefresh, { wrapper: PhoneScreen });
  await act(async () => {});
  expect(result.current).toMatchObject({ quickQuestion: 'How are you?', isLoading: false });

  const comeBack = () =>
    act(async () => {
      playAppStateChange();
      await jest.advanceTimersByTimeAsync(1000);
    });
  await comeBack();
  expect(mockAsk).toHaveBeenCalledTimes(1);
  await act(() => jest.advanceTimersByTimeAsync(3000));
  mockAsk.mockRejectedValueOnce(new Error('offline'));
  await comeBack();
  expect(mockAsk).toHaveBeenCalledTimes(2);
  expect(result.current).toMatchObject({ quickQuestion: 'How are you?', isLoading: false });
});
