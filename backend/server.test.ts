import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { testClient } from './lib/testClient';
import { createBackend } from './server';

it('answers a bad request with an envelope that says what is wrong', async () => {
  const { app, post } = testClient();
  const broken = await app.request('/rest/users/login-password', { method: 'POST', body: '{' });
  expect(broken.status).toBe(200);
  expect(await broken.json()).toMatchObject({ code: 400, data: null, errorMessage: 'The body is not JSON' });
  const { errorMessage } = await post('/rest/users/login-password', { identifier: 'mei' });
  expect(errorMessage).toContain('identifier: expected a phone number or an e-mail address');
  expect(errorMessage).toContain('password: ');
  expect(await post('/rest/nothing')).toMatchObject({ code: 404 });
});

it('lets a browser app in with all its headers, also to errors', async () => {
  const { app, post } = testClient();
  const origin = 'http://localhost:8081';
  const asked = 'authorization,content-type,accept,x-source,x-device,x-locale,x-time,x-timezone';
  const preflight = await app.request('/rest/users/me', {
    method: 'OPTIONS',
    headers: { origin, 'Access-Control-Request-Method': 'POST', 'Access-Control-Request-Headers': asked },
  });
  expect(preflight.status).toBe(204);
  expect(preflight.headers.get('access-control-allow-headers')).toBe(asked);
  await post('/test/faults', { path: '/rest/users/me', status: 503 });
  const failed = await app.request('/rest/users/me', { method: 'POST', headers: { origin } });
  expect(failed.status).toBe(503);
  expect(failed.headers.get('access-control-allow-origin')).toBe(origin);
});

it('writes no code, password or token into its request log', async () => {
  const { printed, post, signInByCode } = testClient();
  const session = await signInByCode('a@example.com');
  await post('/rest/users/set-password', { password: 'my password' }, session.accessToken);
  await post('/rest/users/exchange-token', session);
  const log = printed.filter((line) => !line.startsWith('code ')).join('\n');
  expect(log).toMatch(/^POST \/rest\/users\/set-password 1 \(\d+ ms\)$/m);
  expect(log).not.toMatch(/my password|a@example|\b\d{6}\b/);
  expect(log).not.toContain(session.refreshToken);
  expect(log).not.toContain(session.accessToken);
});

it('keeps its test doors shut unless it is started for tests', async () => {
  const { app } = createBackend({ print: () => {} });
  expect(await (await app.request('/test/outbox')).json()).toMatchObject({ code: 404 });
});

describe('faults', () => {
  const { app, get, post } = testClient();
  const server = serve({ fetch: app.fetch, port: 0, hostname: '127.0.0.1' });
  afterAll(() => new Promise((closed) => server.close(closed)));
  beforeEach(() => post('/test/reset'));

  const path = '/rest/contents/log';
  const call = (init?: RequestInit) =>
    fetch(`http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`, { method: 'POST', ...init });
  const stored = async () => (await get('/test/stored/uploadedLogs')).data.length;

  it('strikes as often as asked, in place of the call', async () => {
    await post('/test/faults', { path: '/rest/*', times: 2, code: 401 });
    const codes = [];
    for (let i = 0; i < 3; i++) codes.push((await (await call()).json()).code);
    expect(codes).toEqual([401, 401, 1]);
    expect(await stored()).toBe(1);
    expect((await get('/test/calls')).data).toEqual({ [path]: 3 });
  });

  it('loses an answer after the work is done', async () => {
    await post('/test/faults', { path, times: 1, lost: true });
    await expect(call()).rejects.toThrow('fetch failed');
    expect(await stored()).toBe(1);
  });

  it('cuts an answer off', async () => {
    await post('/test/faults', { path, times: 1, cutAfter: 10 });
    const answer = (await call()).body!.getReader();
    expect(Buffer.from((await answer.read()).value!).toString()).toBe('{"code":1,');
    await expect(answer.read()).rejects.toThrow('terminated');
  });

  it('keeps silent until the app gives up', async () => {
    await post('/test/faults', { path, times: 1, silent: true });
    await expect(call({ signal: AbortSignal.timeout(100) })).rejects.toThrow(/aborted/);
    expect(await stored()).toBe(0);
  });
});
