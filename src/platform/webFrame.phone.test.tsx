import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking, NativeModules } from 'react-native';
import { WebFrame } from './webFrame';

const answer = (NativeModules.RNCWebViewModule.shouldStartLoadWithLockIdentifier = jest.fn());
const page = () => screen.UNSAFE_getByProps({ messagingEnabled: true });

beforeEach(() => render(<WebFrame source={{ uri: 'https://example.com' }} title="Terms" />));

test('an address of the mail app goes there, and the page stays', () => {
  const openURL = jest.spyOn(Linking, 'openURL');
  const follow = (url: string) =>
    fireEvent(page(), 'shouldStartLoadWithRequest', { nativeEvent: { url, lockIdentifier: 1 } });
  follow('https://example.com/more');
  expect(answer).toHaveBeenLastCalledWith(true, 1);
  follow('mailto:help@example.com');
  expect(answer).toHaveBeenLastCalledWith(false, 1);
  expect(openURL.mock.calls).toEqual([['mailto:help@example.com']]);
});

test("the package's own words tell that a web page doesn't come, and never cover a page of the app", () => {
  const fail = () => {
    let isPrevented = false;
    fireEvent(page(), 'loadingError', {
      nativeEvent: { domain: 'NSURLErrorDomain', code: -1009, description: 'offline' },
      persist() {},
      preventDefault: () => (isPrevented = true),
      isDefaultPrevented: () => isPrevented,
    });
  };
  fail();
  expect(screen.getByText(/offline/)).toBeOnTheScreen();
  render(<WebFrame source={{ html: 'A document' }} title="Document" />);
  fail();
  expect(screen.queryByText(/offline/)).toBeNull();
});
