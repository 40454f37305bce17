import type { WechatSdk } from '@/platform/wechatSdk';
import { withConfiguration } from '@/testing/withConfiguration';

const { WechatSocialPlugin } = withConfiguration(
  {
    APP_ENV: 'test',
    WECHAT_APP_ID: 'wx12ab',
    WECHAT_UNIVERSAL_LINK: 'https://app.test/wx/',
    WEB_DOMAIN: 'app.test',
  },
  () => jest.requireActual<typeof import('./WechatSocialPlugin')>('./WechatSocialPlugin'),
);
const LOGIN = 'wx12ab://oauth?code=c1&state=s';
const SHARE = 'wx12ab://platformId=wechat';
const installHook = (hook?: unknown) => Object.assign(globalThis, { wechatAuthCallback: hook });

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  installHook();
  jest.restoreAllMocks();
});

test('without the SDK, or with half of it, there is no WeChat and nothing fails', async () => {
  const loads = [
    async () => null,
    async () => ({ isWXAppInstalled: async () => true }),
    () => Promise.reject(new Error('broken')),
  ];
  for (const load of loads) {
    const plugin = new WechatSocialPlugin(load);
    expect(await plugin.isAvailable()).toBe(false);
    expect([SHARE, LOGIN].map((url) => plugin.handleCallback(url))).toEqual([false, true]);
  }
});

test('a registration that failed is repeated; links of WeChat are taken, others left', async () => {
  const sdk = {
    registerApp: jest.fn<Promise<unknown>, [string, string?]>().mockRejectedValueOnce(new Error('busy')),
    isWXAppInstalled: async () => true,
    sendAuthRequest: async () => {},
    shareWebpage: async () => {},
    handleOpenURL: jest.fn(),
  } satisfies WechatSdk;
  const plugin = new WechatSocialPlugin(async () => sdk);
  await new Promise(setImmediate);
  expect(plugin.initialized).toBe(false);
  expect(await plugin.isAvailable()).toBe(true);
  expect(sdk.registerApp.mock.calls).toEqual(Array(2).fill(['wx12ab', 'https://app.test/wx/']));

  const hook = Object.assign(jest.fn(), { state: 's' });
  installHook(hook);
  const taken = [
    LOGIN,
    'https://app.test/wx/wx12ab?x=1&code=c2&state=s',
    'https://app.test/wx12ab?code=&state=s',
    // Somebody else's, handed in by a link.
    'wx12ab://oauth?code=c5&state=other',
    'https://app.test/wx/wx12ab?code=c6',
    SHARE,
  ];
  const left = ['wx99ff://oauth?code=c3', 'https://other.test/wx12ab?code=c4', 'https://app.test/home'];
  expect([...taken, ...left].map((url) => plugin.handleCallback(url))).toEqual([
    ...taken.map(() => true),
    ...left.map(() => false),
  ]);
  expect(hook.mock.calls).toEqual([['c1'], ['c2']]);
  // A sign-in that sent no state can't tell whose code it gets.
  hook.state = '';
  plugin.handleCallback('wx12ab://oauth?code=c7&state=');
  expect(hook).toHaveBeenCalledTimes(2);
  expect(sdk.handleOpenURL.mock.calls).toEqual([[SHARE]]);
});
