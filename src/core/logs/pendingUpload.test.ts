import { startTestServer, type Answer, type TestServer } from '@/testing/testServer';
import { withConfiguration } from '@/testing/withConfiguration';
import type { PendingAuthDiagnosticsUpload } from './diagnosticsUpload';

const KEY = 'pending_auth_diagnostics_upload_v1';

let server: TestServer;
let answer: () => Answer | Promise<Answer>;

beforeAll(async () => {
  server = await startTestServer(() => answer());
});
afterAll(() => server.close());

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  answer = () => ({});
  server.received.length = 0;
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const startApp = () =>
  withConfiguration({ API_BASE_URL_DEFAULT: server.url }, () => ({
    ...jest.requireActual<typeof import('./AuthDiagnostics')>('./AuthDiagnostics'),
    ...jest.requireActual<typeof import('./TaggedLogger')>('./TaggedLogger'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
    ...jest.requireActual<typeof import('@/platform/transport')>('@/platform/transport'),
    ...jest.requireActual<typeof import('@/platform/crashHooks')>('@/platform/crashHooks'),
  }));
type App = ReturnType<typeof startApp>;

const pendingIn = async ({ keyValue }: App): Promise<PendingAuthDiagnosticsUpload | null> =>
  JSON.parse((await keyValue.get(KEY)) ?? 'null');
const eventsIn = ({ getTaggedLogs }: App) =>
  getTaggedLogs(['AuthDiagnostics']).map(({ message }) => JSON.parse(message).event as string);
const bodies = () => server.received.map(({ text }) => JSON.parse(text));

test('a crash is saved with its log and uploaded once by the next start', async () => {
  const app = startApp();
  app.taggedLog('splash', 'not for the back end');
  await app.markPendingCrashDiagnosticsUpload('global_script_error', new Error('boom'), { isFatal: true });
  const pending = await pendingIn(app);
  expect(pending?.logs.map(({ tag }) => tag)).toEqual(['CrashDiagnostics', 'AuthDiagnostics']);

  const flushes = [app.flushPendingAuthDiagnosticsUpload('a'), app.flushPendingAuthDiagnosticsUpload('b')];
  expect(await Promise.all(flushes)).toEqual([true, true]);
  expect(bodies()).toHaveLength(1);
  expect(server.received[0]).toMatchObject({ method: 'POST', path: '/rest/contents/log', token: undefined });
  expect(bodies()[0]).toMatchObject({
    tags: app.AUTH_DIAGNOSTICS_UPLOAD_TAGS,
    logs: pending?.logs,
    reason: 'app_crash:global_script_error',
    diagnostics: {
      trigger: 'a',
      attemptCount: 1,
      crash: { errorMessage: 'boom', details: { isFatal: true } },
    },
  });
  expect(await pendingIn(app)).toBeNull();
  expect(await app.flushPendingAuthDiagnosticsUpload('c')).toBe(false);
  expect(server.received).toHaveLength(1);
});

test('with a deleted account everything goes that was recorded before', async () => {
  const app = startApp();
  app.taggedLog('splash', 'before');
  await app.markPendingAuthDiagnosticsUpload('api_401_refresh_failed');
  await app.forgetDiagnostics();
  expect([app.getTaggedLogs(), await app.keyValue.keys()]).toEqual([[], []]);
  expect(await app.flushPendingAuthDiagnosticsUpload('start')).toBe(false);
});

test('a refused full body is followed by the short one; when that fails too, the record waits', async () => {
  const app = startApp();
  await app.markPendingAuthDiagnosticsUpload('api_401_refresh_failed', { crash: 'no crash' });
  const answers: Answer[] = [
    { body: { code: 500 } },
    { status: 503 },
    { status: 400 },
    { type: 'text/plain', body: 'ok' },
  ];
  answer = () => answers.shift()!;

  expect(await app.flushPendingAuthDiagnosticsUpload('first')).toBe(false);
  expect(await pendingIn(app)).toMatchObject({ attemptCount: 1, lastAttemptAt: expect.any(Number) });
  expect(bodies().map((body) => 'diagnostics' in body)).toEqual([true, false]);
  expect(bodies()[0].diagnostics).not.toHaveProperty('crash');

  expect(await app.flushPendingAuthDiagnosticsUpload('second')).toBe(true);
  expect(bodies()[2].diagnostics.attemptCount).toBe(2);
  expect(eventsIn(app).slice(-6)).toEqual([
    'auth_diagnostics_pending_upload_start',
    'auth_diagnostics_pending_upload_full_body_failed',
    'auth_diagnostics_pending_upload_failed',
    'auth_diagnostics_pending_upload_start',
    'auth_diagnostics_pending_upload_full_body_failed',
    'auth_diagnostics_pending_upload_success',
  ]);
});

test('details beyond the budget cost only themselves', async () => {
  const app = startApp();
  await app.markPendingAuthDiagnosticsUpload('api_401_refresh_failed', { dump: 'x'.repeat(92_160) });
  expect(await app.flushPendingAuthDiagnosticsUpload('start')).toBe(true);
  expect(bodies()).toHaveLength(1);
  expect(Object.keys(bodies()[0])).toEqual(['tags', 'logs', 'timestamp', 'uploadMeta']);
  expect(
    app.getTaggedLogs().some(({ message }) => /upload_body_over_budget_\d+_of_92160/.test(message)),
  ).toBe(true);
});

test('a failure saved during an upload is not lost with it', async () => {
  const app = startApp();
  await app.markPendingAuthDiagnosticsUpload('api_401_refresh_failed');
  answer = async () => {
    await app.markPendingAuthDiagnosticsUpload('splash_preprocessing_timeout');
    return {};
  };
  expect(await app.flushPendingAuthDiagnosticsUpload('start')).toBe(true);
  expect(await pendingIn(app)).toMatchObject({ reason: 'splash_preprocessing_timeout', attemptCount: 0 });
});

test('both sends share one deadline', async () => {
  jest.useFakeTimers();
  const app = startApp();
  await app.markPendingAuthDiagnosticsUpload('api_401_refresh_failed');
  const send = jest.spyOn(app.transport, 'send').mockImplementation(
    ({ signal }) =>
      new Promise((_, reject) => {
        if (signal?.aborted) reject(new Error('aborted'));
        signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );
  const flush = app.flushPendingAuthDiagnosticsUpload('start');
  await jest.advanceTimersByTimeAsync(7999);
  expect(send).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(1);
  expect(await flush).toBe(false);
  expect(send).toHaveBeenCalledTimes(2);
});

test('damaged records and a full device are reported in the log, not to the caller', async () => {
  const app = startApp();
  await app.keyValue.set(KEY, '{"id":"x"}');
  expect(await app.flushPendingAuthDiagnosticsUpload('start')).toBe(false);
  expect(eventsIn(app)).toEqual([]);
  await app.keyValue.set(KEY, '{');
  expect(await app.flushPendingAuthDiagnosticsUpload('start')).toBe(false);
  jest.spyOn(app.keyValue, 'set').mockRejectedValue(new Error('full'));
  await app.markPendingAuthDiagnosticsUpload('api_401_refresh_failed');
  expect(eventsIn(app)).toEqual([
    'auth_diagnostics_pending_upload_read_failed',
    'auth_diagnostics_pending_upload_marked',
    'auth_diagnostics_pending_upload_mark_failed',
  ]);
});

test('the crash hooks are installed once and save what nothing caught', async () => {
  const app = startApp();
  const onScriptError = jest.spyOn(app.crashHooks, 'onScriptError');
  const onRejection = jest.spyOn(app.crashHooks, 'onUnhandledRejection');
  app.installGlobalCrashDiagnostics();
  app.installGlobalCrashDiagnostics();
  expect(onScriptError).toHaveBeenCalledTimes(1);
  expect(eventsIn(app)).toEqual(['crash_global_error_handler_unavailable']);

  onScriptError.mock.calls[0]?.[0](new Error('first'), true);
  onRejection.mock.calls[0]?.[0]('second');
  await new Promise((resolve) => setTimeout(resolve));
  expect(await pendingIn(app)).toMatchObject({
    reason: 'app_crash:global_unhandled_promise_rejection',
    details: { crash: { errorMessage: 'second' } },
  });
  expect(app.getTaggedLogs(['CrashDiagnostics'])).toHaveLength(2);
});
