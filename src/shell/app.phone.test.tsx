import {
  back,
  backend,
  complaints,
  device,
  fill,
  follow,
  has,
  isAndroid,
  launch,
  look,
  open,
  pass,
  path,
  press,
  quit,
  remember,
  screen,
  setOnline,
  strayTexts,
  until,
} from '@/testing/phone/phone';
import { routesOfScreens } from '@/testing/phone/routes';

let password: string;
beforeAll(async () => {
  ({ password } = (await backend.post('/test/seed')).data);
});
afterEach(() => {
  expect(complaints.splice(0)).toEqual([]);
  expect(strayTexts()).toEqual([]);
});

const asMei = async (...how: Parameters<typeof launch>) => {
  if (device.keychain.size === 0) await remember('mei@example.com', password);
  await launch(...how);
};

/** What a screen reader was given to say. */
const said = (): string[] =>
  require('react-native').AccessibilityInfo.announceForAccessibilityWithOptions.mock.calls.map(
    ([text]: [string]) => text,
  );

test('a guest answers, sees a chart, signs in with a password, and finds the chart again', async () => {
  await launch();
  await press('button', 'Start');
  for (const question of ['birth date', 'birth time', 'gender', 'birthplace', 'name']) {
    await until(() => has('heading', `Your ${question}?`));
    expect(said().at(-1)).toBe(`Your ${question}?`);
    await press('button', 'Next');
  }
  await press('button', 'Start Journey');
  await press('button', 'Sign in for full reading');
  await press('button', 'Email');
  await press('tab', 'Use a password');
  await fill('Email address', 'mei@example.com');
  await fill('Enter password', password);
  await press('button', 'Log In');
  await press('button', 'Agree');
  await until(() => has('button', 'Heavenly Stems (天干)'));
  await back();
  await until(() => has('button', 'Open menu'));
});

test('the second half of a double press leaves the screen alone that the first half has opened', async () => {
  await asMei();
  await press('button', /^Reading of Jun/, 200);
  const conversation = path();
  await press('button', 'Back', 300);
  expect(path()).toBe(conversation);
  await press('button', 'Back');
  expect(path()).toBe('/');
});

test('an agent answers, is stopped, and is asked anew', async () => {
  const says = (text: string, pause = 0) => ({
    events: [
      { after: 200, event: { t: text } },
      { after: pause, event: { t: ' in winter' } },
    ],
  });
  await asMei();
  await press('button', 'Quilmar');
  await backend.post('/test/replies', says('Let me begin', 3_600_000));
  await fill('Ask', 'Tell me everything');
  await press('button', 'Send');
  await until(() => has('log', /Let me begin/));
  await press('button', 'Stop the reply');
  await press('button', 'Edit');
  await backend.post('/test/replies', says('A river'));
  await fill('Message text to edit', 'Who am I?');
  await press('button', 'Send');
  await until(() => has('log', 'Who am I?A river in winter'));
  await until(() => said().includes('A river in winter'));

  await setOnline(false);
  await fill('Ask', 'And you?');
  await press('button', 'Send');
  await until(() => has('button', /^Not sent/), 3000);
  await setOnline(true);
  await backend.post('/test/replies', says('A lake'));
  await press('button', /^Not sent/);
  await until(() => has('log', /And you\?A lake in winter$/));
  await back();
  expect(path()).toBe('/');
});

test('a profile is made, with its date from a sheet, and a form is filled in for it', async () => {
  await asMei();
  await press('button', 'Bazi Chart');
  await press('button', 'Birth time');
  await press('button', 'Confirm');
  await press('button', 'Start Exploring');
  await until(() => has('button', 'Heavenly Stems (天干)'));
  await back();
  await back();
  await press('button', 'Name a Child');
  await fill('* Surname', 'Li');
  await press('button', 'Generate Now');
  await until(() => has('button', /^DocumentNames for/));
});

test('a chart that is reached from the conversation about another one gets a conversation of its own', async () => {
  await asMei('quilmarapp://ai/reports/dashboard');
  await press('button', /\?$/);
  await press('button', 'Add to your message');
  await press('button', 'Bazi Archive');
  await press('checkbox', /^Jun/);
  await press('button', /^Confirm Selection/);
  await fill('Ask', 'Do we fit');
  await press('button', 'Send');
  await until(() => has('button', "Mei's Bazi Chart"));
  await press('button', 'Jun');
  await until(() => has('header', "Jun's Report"));
  await press('button', /\?$/);
  await until(() => has('main', /Hi Jun/));
});

test('a document that may be deleted is one button, not a button and a box', async () => {
  await asMei('quilmarapp://home/asset');
  await press('button', 'Delete');
  await press('button', 'Names for a tea house');
  expect(has('checkbox', 'Names for a tea house')).toBe(false);
  await press('button', 'Delete');
  await until(() => has('button', 'Confirm'));
});

test('every screen opens, and the way back leads home', async () => {
  await asMei();
  for (const route of routesOfScreens()) {
    await open(route);
    const screen = look();
    expect(screen.split('\n').length).toBeGreaterThan(2);
    await back();
    expect([route, path()]).toEqual([route, '/']);
  }
});

test.each(['home/almanac', 'me/settings/general', 'relationship', 'ai/reports/dashboard'])(
  'a link to %s starts the app there, and another one leads on',
  async (place) => {
    await asMei(`quilmarapp://${place}`);
    expect(path()).toBe(`/${place}`);
    await follow('quilmarapp://me/invite');
    expect(path()).toBe('/me/invite');
    await back();
    expect(path()).toBe(`/${place}`);
  },
);

test('a link that comes while the app still starts is followed, too', async () => {
  // Whatever the first one leads to, the start goes on.
  await asMei('quilmarapp://splash/nowhere', 1000);
  expect(path()).toBe('/splash');
  await follow('quilmarapp://me/invite');
  await until(() => has('button', 'Copy'));
  expect(path()).toBe('/me/invite');
});

test('a link that covers the splash screen stays, and the way back leads through it', async () => {
  await asMei();
  require('expo-router').router.push('/splash');
  await open('/me/invite');
  expect(path()).toBe('/me/invite');
  await back();
  await until(() => path() === '/');
});

test('a link shows its screen, whatever lay over the last one', async () => {
  await asMei();
  for (const [route, opener] of [
    ['/me/settings/memory', 'Add'],
    ['/me', 'Logout'],
    ['/home/asset', 'Delete'],
  ] as const) {
    await open(route);
    await press('button', opener);
    await follow('quilmarapp://me/invite');
    await until(() => has('button', 'Copy') && !has('checkbox', 'Select all'));
    await back();
    await back();
  }
});

test('a start counts the splash screen and the home screen, each once', async () => {
  const seen: unknown[] = [];
  const analytics = {
    setAnalyticsCollectionEnabled: async () => {},
    setUserId: async () => {},
    logEvent: async (event: string, { screen_name }: Record<string, unknown>) =>
      void (event === 'screen_view' && seen.push(screen_name)),
  };
  jest.doMock('@/platform/firebaseAnalytics', () => ({ loadFirebaseAnalytics: async () => analytics }));
  await asMei();
  jest.dontMock('@/platform/firebaseAnalytics');
  expect(seen).toEqual(['启动页', '首页']);
});

test('no text of the chart and its reports follows the text size of the phone', async () => {
  await asMei('quilmarapp://ai/reports/dashboard');
  await until(() => screen().queryByText('Cold & Damp'));
  await press('tab', /Annual Report$/);
  await until(() => screen().queryByText(/^Such a year rewards/));
  const texts = screen().UNSAFE_root.findAll(({ type }) => String(type) === 'Text');
  const following = texts.filter(({ props }) => props.allowFontScaling !== false);
  expect(following.map(({ props }) => props.children)).toEqual([]);
});

test('after a start without a network, the home screen loads as soon as there is one', async () => {
  // What still runs would write down again what it hears.
  await quit();
  device.storage.clear();
  device.isOnline = false;
  await asMei();
  await pass(10_000);
  expect(has('heading', 'Recent Conversations')).toBe(false);
  await setOnline(true);
  await until(() => has('heading', 'Recent Conversations'), 3000);
});

test('a conversation that was opened without a network is whole once there is one', async () => {
  await asMei();
  await open('/home/chat');
  await press('button', /^Reading of Jun/);
  await back();
  await setOnline(false);
  await press('button', /^Reading of Jun/);
  await pass(10_000);
  await setOnline(true);
  for (const thing of ['Jun', "Jun's Bazi Chart", 'Name a child']) await until(() => has('button', thing));
});

test('a conversation that is deleted while it lies open gives way to a new one, with what was being typed', async () => {
  await asMei('quilmarapp://home/chat');
  await press('button', /^Reading of Jun/);
  await fill('Ask', 'And my luck?');
  await open('/home/chat');
  await press('button', 'More');
  await press('menuitem', 'Batch delete');
  await press('checkbox', /^Reading of Jun/);
  await press('button', 'Delete');
  await press('button', 'Confirm');
  await until(() => !has('button', /^Reading of Jun/) && has('button', 'More'));
  await back();
  await backend.post('/test/replies', { events: [{ after: 0, event: { t: 'It grows' } }] });
  await press('button', 'Send');
  await until(() => has('log', 'And my luck?It grows'));
});

test('what a screen lacks that was opened without a network comes with it', async () => {
  await asMei();
  for (const [route, role, name] of [
    ['/home/asset', 'radio', 'Pictures'],
    ['/me', 'button', /^Memory, Enabled/],
  ] as const) {
    await setOnline(false);
    await open(route);
    await pass(10_000);
    expect(has(role, name)).toBe(false);
    await setOnline(true);
    await until(() => has(role, name));
    await back();
  }
  complaints.length = 0;
});

test('who returns home after feedback or a wrong address finds no second home on top of the first', async () => {
  await asMei();
  await open('/me/settings/feedback');
  await fill(/^Please enter your feedback/, 'Thank you');
  await press('button', 'Submit');
  await press('button', 'Return to Home');
  await open('/nowhere');
  await press('link', /^Go back/);
  await until(() => has('button', 'Open menu'));
  expect(screen().getAllByLabelText('Open menu', { includeHiddenElements: true })).toHaveLength(1);
});

test('after a first start without a server every list says so, and one touch brings everything', async () => {
  await quit();
  device.storage.clear();
  device.keychain.clear();
  await remember('mei@example.com', password);
  await backend.post('/test/faults', { path: '/rest/*', status: 503 });
  await launch();
  const routes = ['/home/chat', '/home/asset', '/me'];
  for (const route of routes) {
    const heard = said().length;
    await open(route);
    await until(() => has('button', 'Retry'));
    expect(said().slice(heard)).toContain('Unable to load. Please try again.');
  }
  complaints.length = 0;
  await backend.app.request('/test/faults', { method: 'DELETE' });
  await press('button', 'Retry');
  for (const _ of routes) await back();
  for (const thing of [/^Daily Guide ./, 'Hide Recent Conversations', 'Lucky Elements', 'Yue']) {
    await until(() => has('button', thing));
  }
});

test('a sign-out leaves the introduction, and no way back', async () => {
  await asMei();
  await open('/me');
  await press('button', 'Logout');
  await press('button', 'Logout');
  await until(() => has('button', 'Start'));
  expect(device.keychain.size).toBe(0);
  if (!isAndroid) return;
  await back();
  expect(device.timesLeft).toBe(1);
});

const goBackInBrowser = async () => {
  require('expo-router').router.back();
  await pass(1000);
};

test.each([
  ['went back while it signed in', 'lan@example.com', back, () => press('link', 'Skip')],
  ['goes back from there', 'bo@example.com', () => pass(0), goBackInBrowser],
])('a new account is asked for a password, also when its owner %s', async (_, email, meanwhile, leave) => {
  await quit();
  device.keychain.clear();
  await launch();
  await open('/(auth)/login');
  await press('button', 'Email');
  await fill('Email address', email);
  await fill('Verification code', await backend.receiveCode(email, 'LOGIN'));
  await press('checkbox', /Agree/);
  await press('button', 'Log In / Sign Up', 0);
  await meanwhile();
  await until(() => has('field', 'Enter password'));
  await leave();
  expect(path()).toBe('/');
});
