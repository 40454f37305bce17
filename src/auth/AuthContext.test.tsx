import { act, render, renderHook } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useAuthStore } from '@/core/session/useAuthStore';
import { AuthProvider } from './AuthContext';
import { useAuth } from './useAuth';

function Screen() {
  const { isLoading, isAuthenticated } = useAuth();
  return <Text>{isLoading ? 'loading' : isAuthenticated ? 'member' : 'guest'}</Text>;
}

test('screens see the session restored, begun and ended, and may not ask outside the provider', async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const { getByText, findByText, unmount } = render(<Screen />, { wrapper: AuthProvider });
  getByText('loading');
  await findByText('guest');
  await act(() => useAuthStore.getState().setTokens('a', '', '{}'));
  getByText('member');
  await act(() => useAuthStore.getState().clearAuthState());
  getByText('guest');
  unmount();
  expect(() => renderHook(useAuth)).toThrow('useAuth 必须在 AuthProvider 内部使用');
});
