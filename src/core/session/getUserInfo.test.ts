import { startTestServer, type Answer, type TestServer } from '@/testing/testServer';
import { withConfiguration } from '@/testing/withConfiguration';

let server: TestServer;
let answer: Answer;
beforeAll(async () => {
  server = await startTestServer(() => answer);
});
afterAll(() => server.close());

test('account calls go to their base, and those that may not be repeated go out once', async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const settings = { API_BASE_URL_DEFAULT: server.url, API_BASE_URL_BACKUP: `${server.url}/backup` };
  const calls = withConfiguration(settings, () => ({
    ...jest.requireActual<typeof import('./getUserInfo')>('./getUserInfo'),
    ...jest.requireActual<typeof import('@/core/logs/uploadLogs')>('@/core/logs/uploadLogs'),
  }));

  answer = { body: { code: 1, data: { id: 'A' } } };
  expect(await calls.getUserInfo({ lang: 'en' })).toEqual({ code: 1, data: { id: 'A' } });
  await calls.accountDeactivationRequest({ usePhone: true });
  expect((await calls.bindInvitedCode({ inviteCode: 'X' })).code).toBe(1);

  answer = { status: 503 };
  const tooLarge = { tags: ['x'.repeat(92_160)], logs: [], timestamp: 1 };
  for (const call of [
    () => calls.getUserInfo(),
    () => calls.accountDeactivationConfirm({}),
    () => calls.uploadTaggedLogs(tooLarge),
  ]) {
    await expect(call()).rejects.toMatchObject({ status: 503 });
  }
  expect(server.pathsReceived()).toEqual([
    '/backup/rest/users/me',
    '/backup/rest/users/account-deactivation-request',
    '/rest/users/accept-invite',
    '/backup/rest/users/me',
    '/rest/users/account-deactivation-confirm',
    '/rest/contents/log',
  ]);
  expect(JSON.parse(server.received.at(-1)?.text ?? '').uploadMeta.overBudget).toBe(true);
});
