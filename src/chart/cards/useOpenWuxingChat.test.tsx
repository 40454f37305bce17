/*
 * Runs the hook against a mocked router and agent list to check that a late answer neither shows a
 * message nor changes the screen. mockIsInFront links the two mocks: the request clears it and
 * isFocused reads it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { QUILMAR_WUXING_AGENT_ID } from '@/chat/engine/AgentIds';
import { agentsList } from '@/chat/engine/api/agents';
import type { Profile } from '@/profiles/types';
import ToastManager from '@/ui/overlay/ToastManager';
import { useOpenWuxingChat } from './useOpenWuxingChat';

/**
 * Jest hoists the mock factories above the declarations and lets them use outer variables whose
 * names begin with mock, so keep that prefix.
 */
let mockIsInFront = true;
const mockPush = jest.fn();
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true }) }));
jest.mock('@/chat/engine/api/agents');
jest.mock('expo-router', () => ({
  useRouter: () => ({ push: mockPush }),
  useNavigation: () => ({ isFocused: () => mockIsInFront }),
}));

test('an agent that comes late moves nobody off another screen', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const toast = jest.spyOn(ToastManager, 'show').mockImplementation();
  const { result } = renderHook(() => useOpenWuxingChat());
  const askAndLeave = async (results: object[]) => {
    jest.mocked(agentsList).mockImplementation(async () => {
      // Focus goes while the request is under way, before the hook asks isFocused.
      mockIsInFront = false;
      return { code: 1, data: { results } } as never; // as much of it as is read here
    });
    await act(() => result.current.openWuxingChat({ id: 'lan' } as Profile));
    expect(result.current.isOpening).toBe(false);
  };
  // An empty list leads to the error path, and the agent in the next call to the opening path;
  // both must stay silent.
  await askAndLeave([]);
  await askAndLeave([{ id: QUILMAR_WUXING_AGENT_ID }]);
  expect([toast.mock.calls, mockPush.mock.calls]).toEqual([[], []]);

  mockIsInFront = true;
  await act(() => result.current.openWuxingChat({ id: 'lan' } as Profile));
  expect(mockPush.mock.calls).toEqual([['/ai/reports/agentChat']]);
});
