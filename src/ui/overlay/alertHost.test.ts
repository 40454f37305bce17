import { ALERT_CLEAR_MS, AlertHost, showAppModalAlert } from './alertHost';

const request = (title: string, onDismiss?: () => void) => ({
  title,
  message: '',
  buttons: [],
  options: { cancelable: true, onDismiss },
});
const shown = (host: AlertHost) => (host.state.phase === 'idle' ? null : host.state.request.title);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the latest alert asked for before any host exists is shown by the first one', () => {
  const dropped = jest.fn();
  showAppModalAlert('first', '', [], { onDismiss: dropped });
  showAppModalAlert('second', '');
  const host = new AlertHost();
  const unmount = host.mount();
  expect(shown(host)).toBe('second');
  unmount();
  expect(dropped).not.toHaveBeenCalled();

  const next = new AlertHost();
  next.mount()();
  expect(shown(next)).toBeNull();
});

test('the host mounted last takes the alerts, also when an older one goes after it', () => {
  const [older, newer] = [new AlertHost(), new AlertHost()];
  const unmountOlder = older.mount();
  const unmountNewer = newer.mount();
  unmountOlder();
  showAppModalAlert('hello', '');
  expect([shown(older), shown(newer)]).toEqual([null, 'hello']);
  unmountNewer();
});

test('a closed alert keeps its texts until it has faded, and dismisses once', () => {
  const onDismiss = jest.fn();
  const host = new AlertHost();
  host.show(request('bye', onDismiss));
  host.close(true);
  host.close(true);
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(shown(host)).toBe('bye');
  jest.advanceTimersByTime(ALERT_CLEAR_MS);
  expect(host.state.phase).toBe('idle');
});

test('an alert that comes while another closes stays until it is closed itself', () => {
  const onDismiss = jest.fn();
  const host = new AlertHost();
  host.show(request('old', onDismiss));
  host.close(false);
  jest.advanceTimersByTime(200);
  host.show(request('new'));
  host.finish(1);
  jest.advanceTimersByTime(ALERT_CLEAR_MS);
  expect(host.state).toMatchObject({ phase: 'showing', request: { title: 'new' } });
  expect(onDismiss).not.toHaveBeenCalled();

  host.close(false);
  host.finish(2);
  expect(host.state.phase).toBe('idle');
});
