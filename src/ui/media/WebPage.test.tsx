import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { WebFrame, type WebFrameProps } from '@/platform/webFrame';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { WebPage } from './WebPage';

test('a page is seen once its loading has ended, also without success', () => {
  render(<WebPage address="https://example.com/terms" title="Terms" />, { wrapper: PhoneScreen });
  const frame = () => screen.UNSAFE_getByType(WebFrame).props as WebFrameProps;
  const isSeen = () => StyleSheet.flatten(frame().style)?.opacity !== 0;
  expect(isSeen()).toBe(false);
  act(() => {
    frame().onError?.({ reason: 'load', description: 'offline' });
    frame().onLoadEnd?.();
  });
  expect(isSeen()).toBe(true);
  expect(screen.queryByRole('progressbar')).toBeNull();
});
