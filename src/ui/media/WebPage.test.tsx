import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { WebFrame, type WebFrameProps } from '@/platform/webFrame';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { WebPage } from './WebPage';

const frame = () => screen.UNSAFE_queryByType(WebFrame)?.props as WebFrameProps | undefined;

test('a page that does not come can be asked for again', () => {
  render(<WebPage address="https://example.com/terms" title="Terms" />, { wrapper: PhoneScreen });
  act(() => {
    frame()?.onError?.({ reason: 'load', description: 'offline' });
    frame()?.onLoadEnd?.();
  });
  expect(frame()).toBeUndefined();

  fireEvent.press(screen.getByRole('button', { name: 'global:info.retry' }));
  expect(frame()).toMatchObject({ source: { uri: 'https://example.com/terms' } });
  expect(screen.getByRole('progressbar')).toBeOnTheScreen();
  act(() => frame()?.onLoadEnd?.());
  expect(screen.queryByRole('progressbar')).toBeNull();
});
