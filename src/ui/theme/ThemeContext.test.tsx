import { act, renderHook } from '@testing-library/react-native';
import { keyValue } from '@/platform/keyValue';
import { LIGHT_THEME } from './Colors';
import { ThemeProvider, useTheme } from './ThemeContext';

test('the app stays light, whatever is stored or chosen', async () => {
  await keyValue.set('theme', 'dark');
  const { result } = renderHook(useTheme, { wrapper: ThemeProvider });
  await act(async () => {});
  expect(await keyValue.get('theme')).toBe('light');

  await keyValue.remove('theme');
  await act(async () => result.current.setTheme('system'));
  expect(await keyValue.get('theme')).toBe('light');
  expect(result.current).toMatchObject({ theme: 'light', isDarkMode: false, isSystem: false });
  expect(result.current.colors).toBe(LIGHT_THEME);
});

test('colours outside the provider are a mistake', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useTheme)).toThrow('useTheme 必须在 ThemeProvider 内部使用');
});
