/*
 * Runs `HttpClient` against a real HTTP server in the same process and checks what callers get
 * back and what arrives at the server. Tests put prepared answers into `answers` under a path,
 * send requests, then compare the outcome with the log in `server.received`. The server is shared
 * by the whole run, while the answers, that log and the client start fresh before a test.
 * `outcomeOf` turns success and failure alike into a plain value, so requests can be left open
 * while a test cancels, pauses or drops them.
 */
import { withConfiguration } from '@/testing/withConfiguration';
import { HttpClient } from './HttpClient';
import { startTestServer, type Answer, type TestServer } from '@/testing/testServer';
import type { ApiError, RequestOptions } from './types';

let server: TestServer;
let answers: Record<string, Answer[]>;
let client: HttpClient;
/**
 * Shortens the pause between attempts, so that rows with several 503 answers finish quickly.
 */
const quick = { retryDelay: 1 };

beforeAll(async () => {
  // Each path has a list of answers; the last one stays.
  server = await startTestServer(({ path }) => {
    // The query is cut off, so `/slow?n=1` and `/slow?n=2` share the entry `/slow`. A path without
    // an entry gets the empty answer.
    const list = answers[path.split('?')[0] ?? ''] ?? [{}];
    // `shift` uses up the list in place: with `[down, down, down, ok]` the fourth request gets
    // `ok`, and so would a fifth.
    return (list.length > 1 ? list.shift() : list[0]) ?? {};
  });
});
afterAll(() => server.close());
beforeEach(() => {
  answers = {};
  // Emptied in place, because the server object outlives the test and the attempt counts must
  // start from zero.
  server.received.length = 0;
  client = new HttpClient(server.url);
  // Besides keeping the output quiet, the spies record their calls; the test of a cancelled retry
  // waits for one on `console.log`.
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});

/**
 * Resolves in both cases: with three fields of the answer, or with the error itself. It posts, and
 * the response cache serves GET alone, so no outcome can come from there. The caller's options win
 * over `quick`.
 */
const outcomeOf = (path: string, options?: RequestOptions) =>
  client.post(path, { a: 1 }, { ...quick, ...options }).then(
    ({ data, status, code }) => ({ data, status, code }),
    (error: unknown) => error,
  );

describe('answers and failures', () => {
  const ok = { body: { code: 1, data: 'yes' } };
  const down = { status: 503 };
  const refused = { body: { code: 401, message: 'no' } };
  const gaps = { name: null, list: [null, 'a', { b: null }] };

  // The columns are the name, the server's answers, the options, the number of requests expected
  // and the fields the outcome must have. Rows without `retry` show the default of three repeats:
  // 503 for good makes 1 + 3 = 4 requests. A refusal comes with a 2xx status and a code in the
  // body, and is not repeated.
  test.each<[string, Answer[], RequestOptions, number, object]>([
    ['a lost answer', ['hang up', ok], {}, 2, { status: 200, code: 1 }],
    ['503 three times', [down, down, down, ok], {}, 4, { status: 200 }],
    ['503 for good', [down], {}, 4, { status: 503, message: '请求失败: 503 Service Unavailable' }],
    ['503 without retries', [down], { retry: 0 }, 1, { status: 503 }],
    ['no server', ['hang up'], { retry: 1 }, 2, { status: 0, code: 'NETWORK_ERROR' }],
    [
      'an accepted status',
      [{ status: 404, body: { why: 1 } }],
      { acceptStatus: [404] },
      1,
      { data: { why: 1 } },
    ],
    ['damaged JSON', [{ body: '{"code":' }, ok], {}, 2, { status: 200 }],
    [
      'a refusal',
      [refused],
      {},
      1,
      { status: 200, code: 401, data: refused.body, message: 'Business error: code 401' },
    ],
    ['a refusal in words', [{ body: { code: '500' } }], {}, 1, { status: 200, code: '500' }],
    ['an accepted refusal', [refused], { acceptCode: [401] }, 1, { data: refused.body }],
    ['a code outside 200', [{ status: 201, body: { code: 500 } }], {}, 1, { status: 201, code: 500 }],
    [
      'the page of a network that wants a sign-in',
      [
        { type: 'text/html', body: '\n<!DOCTYPE html><p>Welcome' },
        { type: 'text/html', body: '<HTML>' },
      ],
      { retry: 1 },
      2,
      { status: 0, code: 'NETWORK_ERROR' },
    ],
    ['text', [{ type: 'text/plain', body: 'hello' }], {}, 1, { data: 'hello', code: 200 }],
    ['text with tags', [{ type: 'text/html', body: '<p>OK</p>' }], {}, 1, { data: '<p>OK</p>', code: 200 }],
    ['nulls', [{ body: gaps }], {}, 1, { data: { name: undefined, list: ['a', { b: undefined }] } }],
    ['nulls that say something', [{ body: gaps }], { keepNulls: true }, 1, { data: gaps }],
  ])('%s', async (_, list, options, attempts, outcome) => {
    // The server takes answers off this array, so it gets a copy and the table stays whole.
    answers['/x'] = [...list];
    expect(await outcomeOf('/x', options)).toMatchObject(outcome);
    // The outcome alone can't tell a first success from a repeated one; the count can.
    expect(server.received).toHaveLength(attempts);
  });

  test('an HTTP failure carries neither code nor body, but what is needed to ask again', async () => {
    answers['/x'] = [{ status: 500, body: { code: 7 } }, ok];
    // Without retries the 500 ends the call at once and leaves `ok` for the request that is sent
    // again below.
    const error = await client.get('/x', { q: 'ü' }, { retry: 0 }).catch((failure) => failure);
    const message = '请求失败: 500 Internal Server Error';
    // The options may hold secrets, so they don't show when the error is printed.
    expect({ ...error }).toEqual({ message, status: 500, timestamp: expect.any(Number) });
    // Read directly, the options are there, although the spread above didn't copy them. They keep
    // the short address and the separate parameters, so `request` can build the full address anew.
    expect(error.config).toEqual({ method: 'GET', url: '/x', params: { q: 'ü' }, retry: 0 });
    await client.request(error.config.url, error.config);
    expect(server.pathsReceived()).toEqual(['/x?q=%C3%BC', '/x?q=%C3%BC']);
  });
});

describe('time-outs and cancellations', () => {
  beforeEach(() => (answers['/slow'] = ['silence']));
  // Waits until the server has received `count` requests. `setImmediate` gives the event loop a
  // turn in each round; a loop without it would keep the server in this process from receiving
  // anything.
  const started = async (count = 1) => {
    while (server.received.length < count) await new Promise((resolve) => setImmediate(resolve));
  };

  test('a silent server ends in a time-out, without a second attempt', async () => {
    // The time passes only once the request has arrived.
    const timers = jest.spyOn(globalThis, 'setTimeout');
    // An odd delay, so that this timer can be told from others that are set in the meantime.
    const outcome = outcomeOf('/slow', { timeout: 54_321 });
    await started();
    const [giveUp] = timers.mock.calls.find(([, delay]) => delay === 54_321)!;
    timers.mockRestore();
    // Calls the timer's function by hand instead of waiting 54 seconds. It was taken from the
    // recorded calls before `mockRestore` discarded them.
    giveUp();
    expect(await outcome).toMatchObject({ message: '请求超时', code: 'TIMEOUT', status: 0 });
    expect(server.received).toHaveLength(1);
    expect(client.getActiveRequestsSnapshot()).toEqual([]);
  });

  // The columns are the reason given, then the message and the code expected. A blank reason
  // counts as none. The code follows from the wording: a reason that names a failure passes
  // through as the message and leaves the code undefined.
  test.each<[string, string | undefined, string, string | undefined]>([
    ['no reason', undefined, '请求已取消', 'CANCELLED'],
    ['a blank reason', ' ', '请求已取消', 'CANCELLED'],
    ['a reason that names a time-out', 'Timeout of the screen', 'Timeout of the screen', 'TIMEOUT'],
    ['a reason that names a failure', 'api_401_refresh_failed', 'api_401_refresh_failed', undefined],
  ])('cancelled with %s', async (_, reason, message, code) => {
    const { token, cancel } = client.createCancelToken();
    // Both requests share one token, so a single `cancel` has to end the two of them.
    const outcomes = [outcomeOf('/slow', { cancelToken: token }), outcomeOf('/slow', { cancelToken: token })];
    await started(2);
    cancel(reason);
    const failure = expect.objectContaining({ message, status: 0 });
    const failures = (await Promise.all(outcomes)) as ApiError[];
    expect(failures).toEqual([failure, failure]);
    expect(failures.map((error) => error.code)).toEqual([code, code]);
    // A token stays cancelled: a later request with it fails before it is sent, and the server's
    // count remains at two.
    expect(await outcomeOf('/slow', { cancelToken: token })).toBeInstanceOf(Error);
    expect(server.received).toHaveLength(2);
  });

  test('the registry reaches requests by id, address, tag or all at once', async () => {
    const outcomes = ['/slow?n=1', '/slow?n=2', '/slow?n=3', '/slow?n=4'].map((path, n) =>
      outcomeOf(path, { tags: [`t${n}`] }),
    );
    await started(4);
    const [first] = client.getActiveRequestsSnapshot();
    // The snapshot lists requests in the order they started and shows the address without its
    // query.
    expect(first).toMatchObject({
      method: 'POST',
      url: `${server.url}/slow`,
      tags: ['t0'],
      hasCancelToken: false,
    });
    expect(client.cancelRequest('nobody')).toBe(false);
    expect(client.cancelRequest(first?.id ?? '')).toBe(true);
    // The pattern is matched against the address with its query, which the snapshot leaves out.
    expect(client.cancelRequestsByUrl(/n=2$/g)).toBe(1);
    expect(client.cancelRequestsByTag('t2', 'bye')).toBe(1);
    // One of four is left, since the three cancelled by id, address and tag no longer count.
    expect(client.cancelAllRequests()).toBe(1);
    expect(await Promise.all(outcomes)).toMatchObject([
      { message: '用户取消', code: 'CANCELLED' },
      { message: '按URL模式取消: /n=2$/g' },
      { message: 'bye' },
      { message: '用户取消所有请求' },
    ]);
  });

  test('a cancellation ends the wait for the next attempt', async () => {
    answers['/x'] = [{ status: 500 }];
    const notes = jest.mocked(console.log).mockClear();
    // With a minute's pause, no second attempt can slip in before the cancellation.
    const outcome = outcomeOf('/x', { retryDelay: 60_000 });
    // The notes were cleared just before, so the first new one shows that the client has dealt
    // with the 500. Cancelling earlier would test a request under way, not the wait after it.
    while (!notes.mock.calls.length) await new Promise((resolve) => setImmediate(resolve));
    client.cancelAllRequests('bye');
    expect(await outcome).toMatchObject({ message: 'bye', code: 'CANCELLED' });
    expect(server.received).toHaveLength(1);
  });

  test('an answer that is still being read no longer reaches a cancelled caller', async () => {
    // Cancels while the answer passes through the interceptors, then returns that answer as if
    // nothing had happened. The caller must still get the cancellation.
    const reader = client.addResponseInterceptor({
      async onFulfilled(answer) {
        client.cancelAllRequests('sign_out');
        return answer;
      },
    });
    const outcome = await outcomeOf('/read');
    client.removeResponseInterceptor(reader);
    expect(outcome).toMatchObject({ message: 'sign_out', code: 'CANCELLED' });
    expect(client.getMetrics(0, '/read')).toHaveLength(1);
  });
});

describe('queues', () => {
  test('start by priority, then by arrival, and never more than the limit', async () => {
    // With one place in the queue, the order of arrival at the server is the order of starting.
    client.setQueueConcurrency('q', 1);
    expect(client.setQueueConcurrency('q', 0)).toBe(false);
    const place = (priority: number) => ['q', priority, quick] as const;
    // `/running` finds the place free and starts despite its 9. The others wait and go by the
    // lowest number, so 1 comes before both 5s, and `/5a` before `/5b` because it came first.
    await Promise.all([
      client.getQueued('/running', {}, ...place(9)),
      client.getQueued('/5a', {}, ...place(5)),
      client.getQueued('/1', {}, ...place(1)),
      client.getQueued('/5b', {}, ...place(5)),
    ]);
    expect(server.pathsReceived()).toEqual(['/running', '/1', '/5a', '/5b']);
    expect(client.getQueueStatus('q')).toEqual({ q: { pending: 0, running: 0, paused: false } });
  });

  test('a paused queue holds only its own requests, and settles those it drops', async () => {
    client.setQueueConcurrency('default', 2);
    client.pauseQueue('default');
    const { token, cancel } = client.createCancelToken();
    const waiting = outcomeOf('/waiting', { queueId: '' });
    // A `queueId` of `null` means the default queue, while leaving it out passes by the queues.
    // That is why `/at-once` gets through during the pause.
    const cancelled = outcomeOf('/cancelled', { queueId: null, cancelToken: token });
    await outcomeOf('/at-once');
    expect(client.getQueueStatus()).toMatchObject({ default: { pending: 2, running: 0, paused: true } });
    // Cancelled while still waiting, the request is settled after the queue resumes, without
    // reaching the server.
    cancel();
    client.resumeQueue();
    expect(await cancelled).toEqual(new Error('请求已取消'));
    expect(await waiting).toMatchObject({ status: 200 });
    expect(server.pathsReceived()).toEqual(['/at-once', '/waiting']);

    client.pauseQueue();
    const dropped = [outcomeOf('/a', { queueId: 'default' })];
    // The request passes the interceptors asynchronously before it joins the queue. Without this
    // turn `clearQueue` would find nothing to drop.
    await new Promise((resolve) => setTimeout(resolve));
    expect(client.clearQueue('default')).toBe(1);
    dropped.push(outcomeOf('/b', { queueId: 'default' }));
    await new Promise((resolve) => setTimeout(resolve));
    expect(client.clearQueue(undefined, false)).toBe(1);
    // Dropped requests must be rejected; if they were merely forgotten, this wait would not end.
    expect(await Promise.all(dropped)).toMatchObject([{ message: '队列已清空' }, { code: 'CANCELLED' }]);
  });
});

describe('what goes out', () => {
  test('JSON, texts and forms each with their own type', async () => {
    const form = new FormData();
    form.append('file', 'content');
    await client.post('/json', { name: '甲子' });
    await client.post('/form', form);
    await client.put('/text', 'a=1', { headers: { 'Content-Type': 'application/x-www-form-urlencoded' } });
    await client.patch('/empty', '');
    const [json, multipart, text, empty] = server.received;
    expect(json).toMatchObject({ text: '{"name":"甲子"}', headers: { 'content-type': 'application/json' } });
    expect(json?.headers['x-source']).toBe('android-1.0.0');
    // The form replaces the default JSON type with its own, whose boundary the server needs to
    // split the parts.
    expect(multipart?.headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
    expect(text).toMatchObject({
      text: 'a=1',
      headers: { 'content-type': 'application/x-www-form-urlencoded' },
    });
    expect(empty).toMatchObject({ method: 'PATCH', text: '' });
    // The sender holds this same object, so a type written into it for the form or the text would
    // leak into later requests.
    expect(client.defaultHeaders['Content-Type']).toBe('application/json');
  });

  test('a device name in any script', async () => {
    // The device header is worked out when a client is constructed, so the device must be replaced
    // before that.
    const phone = withConfiguration({ API_BASE_URL_DEFAULT: server.url }, () => {
      const { device } = jest.requireActual<typeof import('@/platform/device')>('@/platform/device');
      // The spy still calls through while its argument is evaluated, so the real facts are spread
      // and just the model name differs.
      jest.spyOn(device, 'facts').mockReturnValue({ ...device.facts(), modelName: '小米 14 Pro' });
      const http = jest.requireActual<typeof import('./HttpClient')>('./HttpClient');
      return new http.HttpClient(server.url);
    });
    await phone.get('/x');
    expect(JSON.parse(String(server.received[0]?.headers['x-device']))).toMatchObject({
      device: '小米 14 Pro',
    });
  });

  // Arrays repeat the key with `[]`, objects become JSON, and null, undefined and empty arrays
  // leave no trace, not even a `?`. The lone half of a surrogate pair, on which
  // `encodeURIComponent` would throw, goes out as U+FFFD.
  test.each([
    ['path', undefined, '/path'],
    ['/p?x=1', { a: [1, 2], b: null, c: { d: 1 } }, '/p?x=1&a%5B%5D=1&a%5B%5D=2&c=%7B%22d%22%3A1%7D'],
    ['/p', { none: undefined, empty: [] }, '/p'],
    ['/p', { cut: '甲\uD83D' }, '/p?cut=%E7%94%B2%EF%BF%BD'],
  ])('address of %p', (url, params, path) => {
    expect(client.buildUrl(url, params)).toBe(server.url + path);
    expect(client.buildUrl('https://elsewhere.test/a')).toBe('https://elsewhere.test/a');
  });

  test('interceptors run in order, mend failures and keep their places', async () => {
    // The value is the number of headers the interceptor found. So `0` and then `1` prove both the
    // order and that the second works on the first one's result.
    const header = (name: string) => async (options: RequestOptions) => ({
      ...options,
      headers: { ...options.headers, [name]: `${Object.keys(options.headers ?? {}).length}` },
    });
    client.addRequestInterceptor({ onFulfilled: header('x-first') });
    const removed = client.addRequestInterceptor({ onFulfilled: () => Promise.reject(new Error('broken')) });
    await expect(client.get('/x')).rejects.toThrow('broken');
    client.removeRequestInterceptor(removed);
    // Removal leaves the position empty instead of moving others up, so positions handed out
    // earlier stay valid.
    expect(client.addRequestInterceptor({ onFulfilled: header('x-second') })).toBe(removed + 1);
    await client.get('/x');
    expect(server.received).toHaveLength(1);
    expect(server.received[0]?.headers).toMatchObject({ 'x-first': '0', 'x-second': '1' });

    answers['/x'] = [{ body: { code: 500 } }];
    const repaired = { data: 'repaired', status: 200, statusText: '', headers: {}, config: {}, code: 1 };
    // The first interceptor fails itself, yet the next one still gets its turn, and the answer it
    // supplies reaches the caller as the very same object.
    client.addResponseInterceptor({ onRejected: () => Promise.reject(new Error('no idea')) });
    client.addResponseInterceptor({ onRejected: async () => repaired });
    expect(await client.get('/x')).toBe(repaired);
  });
});
