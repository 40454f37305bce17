import { networkReturn } from './networkReturn.native';

const mockPhone = { now: {}, tell: (_: object) => {} };
jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => mockPhone.now,
  addNetworkStateListener: (listener: typeof mockPhone.tell) => {
    mockPhone.tell = listener;
    return { remove: () => {} };
  },
}));

const state = (isConnected: boolean, isInternetReachable: boolean) => ({ isConnected, isInternetReachable });
const [none, network, internet] = [state(false, false), state(true, false), state(true, true)];

test.each([
  ['the phone has been online all along', internet, [internet, internet], 0],
  ['the network is back', none, [internet, internet], 1],
  ['it went, and is back', internet, [none, internet], 1],
  ['the user has signed in to the network of a hotel', network, [internet], 1],
  ['the phone never finds out that its network leads anywhere', internet, [none, network, network], 1],
])('%s', async (_, now, events, returns) => {
  mockPhone.now = now;
  const onReturn = jest.fn();
  networkReturn.listen(onReturn);
  await Promise.resolve();
  events.forEach((event) => mockPhone.tell(event));
  expect(onReturn).toHaveBeenCalledTimes(returns);
});

test.each([
  ['in no network', none, true],
  ['in one that may lead nowhere', network, false],
])('a phone %s: the network is awaited: %s', async (_, now, isAwaited) => {
  mockPhone.now = now;
  expect(await networkReturn.isAwaited()).toBe(isAwaited);
});

test('an event that comes at once only tells how things are', async () => {
  mockPhone.now = none;
  const onReturn = jest.fn();
  networkReturn.listen(onReturn);
  mockPhone.tell(internet);
  await Promise.resolve();
  mockPhone.tell(internet);
  expect(onReturn).not.toHaveBeenCalled();
});
