type Logger = typeof import('./TaggedLogger');
type Store = typeof import('@/platform/keyValue');

const KEY = 'tagged_logs_v1';

/** The logger as a new run of the app loads it, over what the last run left. */
function startApp(stored?: string) {
  let app: (Logger & Store) | undefined;
  jest.isolateModules(() => {
    const store = jest.requireActual<Store>('@/platform/keyValue');
    if (stored) void store.keyValue.set(KEY, stored);
    app = { ...store, ...jest.requireActual<Logger>('./TaggedLogger') };
  });
  return app!;
}

const entry = (message: string, timestamp: number, tag = 'splash') => ({
  tag,
  level: 'log' as const,
  message,
  args: [message],
  timestamp,
});

beforeEach(() => {
  jest.useFakeTimers({ now: 1000 });
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('values are kept as texts and shown as they are', () => {
  const { taggedWarn, taggedLog, getTaggedLogs } = startApp();
  const loop: Record<string, unknown> = {};
  loop.self = loop;
  const values = ['text', { a: [1, null] }, undefined, loop, new Error('bare')];
  taggedWarn('auth', ...values);
  taggedLog('splash');
  expect(getTaggedLogs()).toEqual([
    {
      tag: 'auth',
      level: 'warn',
      message: 'text {"a":[1,null]}  [object Object] {}',
      args: ['text', '{"a":[1,null]}', null, '[object Object]', '{}'],
      timestamp: 1000,
    },
    { tag: 'splash', level: 'log', message: '', args: [], timestamp: 1000 },
  ]);
  expect(getTaggedLogs(['splash'])).toHaveLength(1);
  expect(console.warn).toHaveBeenCalledWith('[auth]', ...values);
});

test('entries of earlier runs are merged in by time, and the newest 500 stay', async () => {
  const earlier = Array.from({ length: 499 }, (_, index) => entry(`old ${index}`, index));
  const app = startApp(
    JSON.stringify([{ tag: 'damaged' }, entry('from a clock set back', 5000), ...earlier]),
  );
  app.taggedError('auth', 'new');
  expect(app.getTaggedLogs()).toHaveLength(1);
  const merged = await app.getTaggedLogsForUpload();
  expect(merged).toHaveLength(500);
  expect([0, 498, 499].map((index) => merged[index]?.message)).toEqual([
    'old 1',
    'new',
    'from a clock set back',
  ]);
  app.taggedLog('splash', 'one more');
  expect(app.getTaggedLogs()).toHaveLength(500);
});

test('a burst is saved once, 250 ms after its last entry, and what stays small enough to be read again', async () => {
  const app = startApp();
  const set = jest.spyOn(app.keyValue, 'set');
  app.taggedLog('splash', 'a');
  await jest.advanceTimersByTimeAsync(200);
  app.taggedLog('splash', 'b');
  await jest.advanceTimersByTimeAsync(249);
  expect(set).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(set).toHaveBeenCalledTimes(1);
  const read = async () => JSON.parse((await app.keyValue.get(KEY)) ?? '') as { message: string }[];
  expect((await read()).map(({ message }) => message)).toEqual(['a', 'b']);

  for (let index = 0; index < 100; index++) app.taggedLog('crash', `${index} ${'栈'.repeat(4000)}`);
  await jest.advanceTimersByTimeAsync(250);
  const stored = await read();
  expect(Buffer.byteLength(JSON.stringify(stored))).toBeLessThanOrEqual(1_000_000);
  expect(stored.length).toBeGreaterThan(25);
  expect(stored.at(-1)?.message).toMatch(/^99 /);
  expect(app.getTaggedLogs()).toHaveLength(102);
});

test('a damaged record neither stops the log nor outlives the next save', async () => {
  const app = startApp('[{');
  expect(await app.getTaggedLogsForUpload()).toEqual([]);
  expect(console.error).toHaveBeenCalledWith('加载Tagged日志失败:', expect.any(Error));
  app.taggedLog('splash', 'a');
  await jest.advanceTimersByTimeAsync(250);
  expect(await app.keyValue.get(KEY)).toContain('"message":"a"');

  jest.spyOn(app.keyValue, 'set').mockRejectedValueOnce(new Error('full'));
  app.taggedLog('splash', 'b');
  await jest.advanceTimersByTimeAsync(250);
  expect(console.error).toHaveBeenCalledWith('持久化Tagged日志失败:', expect.any(Error));
});
