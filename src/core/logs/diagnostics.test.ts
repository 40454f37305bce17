import {
  buildCrashDiagnosticsPayload,
  fingerprintStringForDiagnostics,
  getKnownDiagnosticReasonMeta,
  logAuthDiagnostics,
  sanitizeUrlForDiagnostics,
  serializeErrorForDiagnostics,
  shouldAutoUploadAuthDiagnostics,
  shouldRecordFailureDiagnosticsForReason,
  summarizeTokenForDiagnostics,
} from './AuthDiagnostics';
import { getTaggedLogs } from './TaggedLogger';

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

function logged(...entry: Parameters<typeof logAuthDiagnostics>): Record<string, unknown> {
  logAuthDiagnostics(...entry);
  return JSON.parse(getTaggedLogs(['AuthDiagnostics']).at(-1)?.message ?? '');
}

test('an entry shows the texts of its reason, else those of its event, and lets the details have the last word', () => {
  const event = 'api_clear_auth_state_start';
  const known = logged(event, { reason: 'sign_out:manual_me_page_logout', at: 'now' }, 'warn');
  expect(known).toMatchObject({
    displayTitle: '用户主动退出',
    eventTitle: '开始清理登录态',
    eventSeverity: 'warn',
  });
  expect(known).not.toHaveProperty('reasonSeverity');
  expect(Object.keys(known).slice(-2)).toEqual(['at', 'reason']);
  expect(known.at).toBe('now');

  expect(logged(event, { reason: 'new_reason' })).toMatchObject({
    displayTitle: '开始清理登录态',
    reasonTitle: '退出原因: new_reason',
  });
  expect(logged('new_event')).toMatchObject({
    eventTitle: '诊断事件: new_event',
    eventSeverity: 'info',
    reasonCode: null,
  });
});

test('a crash reads as one that waits for its upload', () => {
  expect(getKnownDiagnosticReasonMeta('app_crash:root_layout_initialization_timeout')).toMatchObject({
    title: 'App 崩溃待补传: 崩溃来源: root_layout_initialization_timeout',
    severity: 'error',
  });
});

test.each<[string | undefined, boolean, boolean]>([
  ['api_401_refresh_failed', true, true],
  ['app_crash:any', true, true],
  ['auth_context_refresh_failure', true, true],
  ['sign_out:splash_auth_gate_failed', true, true],
  ['sign_out:auth_context_refresh_failure', false, true],
  ['Unknown', false, true],
  ['Upload TimeOut', false, true],
  ['请求超时', false, true],
  ['manual_me_page_logout', false, false],
  ['unknown_button', false, false],
  ['', false, false],
  [undefined, false, false],
])('reason %p', (reason, isUploaded, isFailure) => {
  expect(shouldAutoUploadAuthDiagnostics(reason)).toBe(isUploaded);
  expect(shouldRecordFailureDiagnosticsForReason(reason)).toBe(isFailure);
});

test('fingerprints', () => {
  const texts = ['', 'a', 'abc', 'polygenelubricants'];
  expect(texts.map(fingerprintStringForDiagnostics)).toEqual([null, '2p', '22ci', 'zik0zk']);
});

test('a token is described, never shown', () => {
  jest.spyOn(Date, 'now').mockReturnValue(1_700_000_000_000);
  const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  const token = `${part({})}.${part({ exp: 1_700_000_060, sub: 'user-7' })}.signature`;
  const summary = summarizeTokenForDiagnostics(token);
  expect(summary).toEqual({
    present: true,
    length: token.length,
    fingerprint: fingerprintStringForDiagnostics(token),
    exp: 1_700_000_060,
    iat: null,
    expIso: '2023-11-14T22:14:20.000Z',
    iatIso: null,
    remainingMs: 60_000,
    subHash: fingerprintStringForDiagnostics('user-7'),
  });
  expect(JSON.stringify(summary)).not.toContain('user-7');
  expect(summarizeTokenForDiagnostics('')).toEqual({ present: false });
  expect(summarizeTokenForDiagnostics('abc')).toMatchObject({
    length: 3,
    fingerprint: '22ci',
    decodeError: { message: expect.any(String) },
  });
});

test.each([
  ['https://user:pass@api.test:443/a/b?token=1#x', 'https://api.test/a/b'],
  ['quilmarapp://oauth/google?code=1', 'quilmarapp://oauth/google'],
  ['/rest/users/me?token=1', '/rest/users/me'],
  ['/page#part?x', '/page#part'],
  ['', null],
])('address %p', (url, sanitized) => {
  expect(sanitizeUrlForDiagnostics(url)).toBe(sanitized);
});

test('an error keeps what explains it, and neither headers, body nor query of its request', () => {
  const error = {
    message: 'Business error: code 403',
    status: 200,
    code: 403,
    data: { code: 403, msg: 'no', user: 'secret' },
    config: { url: '/a?secret', method: 'POST', retry: 0, headers: { Authorization: 'secret' }, _retried: 1 },
  };
  const summary = serializeErrorForDiagnostics(error);
  expect(summary).toMatchObject({
    code: 403,
    data: { code: 403, message: 'no' },
    config: { url: '/a', method: 'POST', retry: 0, retried: false },
  });
  expect(JSON.stringify(summary)).not.toContain('secret');
  expect(serializeErrorForDiagnostics(undefined)).toBeNull();
  expect(serializeErrorForDiagnostics(new RangeError(''))).toMatchObject({
    name: 'RangeError',
    message: 'RangeError',
  });
});

test('a crash record leads with a readable line and keeps the upper frames', () => {
  const error = new Error('x'.repeat(241));
  error.stack = Array.from({ length: 30 }, (_, n) => `  frame ${n}\n`).join('\n');
  const componentStack = Array.from({ length: 40 }, (_, n) => ` in C${n}`).join('\n');
  const crash = buildCrashDiagnosticsPayload('ui_error_boundary', error, { componentStack });
  expect(crash).toMatchObject({ stackTopFrame: 'frame 0', componentTopFrame: 'in C0' });
  expect([crash.stackFrames.length, crash.componentStackFrames.length]).toEqual([24, 30]);
  expect(crash.primaryMessage).toBe(
    `界面渲染崩溃：组件渲染或生命周期抛错，被 ErrorBoundary 捕获。 错误信息：${'x'.repeat(240)}...`,
  );
  expect(buildCrashDiagnosticsPayload('other', undefined)).toMatchObject({
    error: null,
    stackTopFrame: null,
  });
});
