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
  path,
  press,
  quit,
  remember,
  until,
} from '@/testing/phone/phone';
import { routesOfScreens } from '@/testing/phone/routes';

const ANOTHER = 'another@example.com';
const DRAFT = 'Why does he never call?';
const OPINION = 'The almanac is lovely, but';
let password: string;
let mei: { id: string; phone: string; email: string };

beforeAll(async () => {
  const { people, ...seed } = (await backend.post('/test/seed')).data;
  ({ password } = seed);
  ({ mei } = people);
  const { accessToken } = await backend.signInByCode(ANOTHER);
  await backend.post('/rest/users/set-password', { password }, accessToken);
});
beforeEach(async () => {
  await quit();
  device.keychain.clear();
  device.storage.clear();
  await remember(mei.email, password);
  await launch();
});
afterEach(() => expect(complaints.splice(0)).toEqual([]));

/** Whether it stands in a field of any screen, also of one below the others. */
function isTyped(text: string): boolean {
  // Each launch has modules of its own.
  const { screen } = jest.requireActual<typeof import('@testing-library/react-native')>(
    '@testing-library/react-native',
  );
  return screen.queryByDisplayValue(text, { includeHiddenElements: true }) !== null;
}

/** On the same phone, while the app runs on. */
async function signInAs(email: string) {
  await press('button', 'Email');
  await press('tab', 'Use a password');
  await fill('Email address', email);
  await fill('Enter password', password);
  await press('button', 'Log In');
  await press('button', 'Agree');
  // Passwords are checked in real time: once a second one is through, so is this one.
  await backend.post('/rest/users/login-password', { identifier: email, password });
  await until(() => !/login/i.test(path()));
}

/** The server does, while the user is in another screen. */
async function endSession() {
  await open('/home/ai');
  await backend.post('/test/faults', { path: '/rest/users/exchange-token', status: 401, times: 1 });
  await backend.post('/test/expire-access-tokens');
  await open('/me/invite');
  await until(() => path() === '/login');
}

test('a session that the server ends takes its screens along; what was typed there waits for its writer alone', async () => {
  await press('button', 'Quilmar');
  await fill('Ask', DRAFT);
  await open('/me/settings/feedback');
  await fill(/feedback or suggestions/, OPINION);
  expect([DRAFT, OPINION].map(isTyped)).toEqual([true, true]);
  for (const [email, isWriter] of [
    [mei.email, true],
    [ANOTHER, false],
  ] as const) {
    await endSession();
    expect([DRAFT, OPINION].map(isTyped)).toEqual([false, false]);
    await signInAs(email);
    await press('button', 'Quilmar');
    await until(() => has('field', 'Ask'));
    expect(isTyped(DRAFT)).toBe(isWriter);
    await open('/me/settings/feedback');
    expect(isTyped(OPINION)).toBe(isWriter);
  }
  await endSession();
  await back();
  expect([path(), device.timesLeft]).toEqual(['/', 0]);
});

/** Whatever the back end has of Mei, and what she wrote: none of it may stay where she has left. */
async function tracesOfMei(): Promise<string[]> {
  const traces = [DRAFT, mei.id, mei.phone, mei.email];
  for (const table of ['profiles', 'threads', 'messages', 'assets', 'reports']) {
    const rows: { id: string; userId: string }[] = (await backend.get(`/test/stored/${table}`)).data;
    traces.push(...rows.filter(({ userId }) => userId === mei.id).map(({ id }) => id));
  }
  return traces;
}

type Folder = import('expo-file-system').Directory;
const filesIn = (folder: Folder): string[] =>
  folder.list().flatMap((item) => ('list' in item ? filesIn(item) : item.uri));

test('a deleted account leaves no way back to its screens, and nothing on the device', async () => {
  await press('button', 'Quilmar');
  await fill('Ask', DRAFT);
  await press('button', 'Send', 5000);
  await back();
  // Any screen may keep something.
  for (const route of routesOfScreens().filter((name) => !name.endsWith('Success'))) {
    await open(route);
    await back();
  }
  const { Directory, File, Paths } =
    jest.requireActual<typeof import('expo-file-system')>('expo-file-system');
  new Directory(Paths.cache, 'diagrams').create();
  for (const name of ['diagrams/1.html', 'agent-upload-1.jpg']) new File(Paths.cache, name).write(DRAFT);
  device.storage.set('account_visibility:somebody-else', 'true');

  const traces = await tracesOfMei();
  const kept = () =>
    [...device.storage, ...device.keychain]
      .filter((entry) => traces.some((trace) => entry.join().includes(trace)))
      .map(([key]) => key);
  await until(() => kept().length > 8);

  await open('/me/settings/deleteAccount');
  await press('button', 'Delete');
  await press('button', 'Delete');
  await until(() => has('field', 'Verification code'));
  await fill('Verification code', (await backend.get('/test/outbox')).data[0].code);
  await until(() => path() === '/me/settings/deleteAccountSuccess');
  if (isAndroid) {
    await back();
    expect(path()).toBe('/');
    await back();
    expect(device.timesLeft).toBe(1);
  } else await press('button', 'Return to Home');

  await follow('quilmarapp://me/settings/verifyCode');
  expect(look()).not.toContain(mei.phone);
  // What was forgotten on disk alone would now be written again.
  await signInAs(ANOTHER);
  expect(kept()).toEqual([]);
  expect(filesIn(Paths.cache)).toEqual([]);
  expect(device.storage.has('account_visibility:somebody-else')).toBe(true);
});
