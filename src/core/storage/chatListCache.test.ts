import { keyValue } from '@/platform/keyValue';
import {
  batchUpdateThreadCache,
  clearChatListCache,
  loadBaziFocusFromCache,
  loadChatListFromCache,
  removeThreadFromChatListCache,
  removeThreadsFromChatListCache,
  saveBaziFocusToCache,
  saveChatListToCache,
  updateThreadCache,
  updateThreadTitleInChatListCache,
  upsertThreadsToChatListCache,
} from './chatListCache';

const KEY = 'chat_list_cache';
const day = (n: number) => new Date(Date.UTC(2025, 0, n)).toISOString();
const message = (n: number, text = '') => ({ updatedAt: day(n), text });
const write = (threadId: string, n: number, userId = 'A') =>
  updateThreadCache('agent', threadId, `title ${threadId}`, false, [message(n)], userId);
const stored = async () => JSON.parse((await keyValue.get(KEY)) ?? 'null');
const threads = async (userId = 'A') => (await loadChatListFromCache(userId)).map(({ threadId }) => threadId);

beforeEach(async () => {
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await keyValue.remove(KEY);
});
afterEach(() => jest.restoreAllMocks());

test('overlapping writes all arrive, and the newest conversation comes first', async () => {
  await Promise.all([1, 4, 2, 3].map((n) => write(`t${n}`, n)));
  expect(await threads()).toEqual(['t4', 't3', 't2', 't1']);
  await Promise.all([
    write('t1', 9),
    removeThreadFromChatListCache('agent', 't3', 'A'),
    updateThreadTitleInChatListCache('agent', 't2', 'new', 'A'),
    updateThreadTitleInChatListCache('agent', 't4', '', 'A'),
  ]);
  const items = await loadChatListFromCache('A');
  expect(items.map(({ threadId, threadTitle }) => [threadId, threadTitle])).toEqual([
    ['t1', 'title t1'],
    ['t4', 'title t4'],
    ['t2', 'new'],
  ]);
  expect(items[0]).toMatchObject({ latestMessage: message(9), updatedAt: day(9), messages: [message(9)] });

  await updateThreadCache('agent', 't2', 'emptied', true, [], 'A');
  expect((await loadChatListFromCache('A'))[0]).toMatchObject({ threadId: 't2', latestMessage: null });
});

test('a record belongs to its user', async () => {
  await write('t1', 1, 'A');
  await saveBaziFocusToCache({ agent: 1 }, { t1: 2 });
  expect(await stored()).toMatchObject({ userId: 'A', items: [{ threadId: 't1' }] });
  expect(await loadBaziFocusFromCache('B')).toEqual({ baziFocusByAgentId: {}, baziFocusByThreadId: {} });
  expect(await loadBaziFocusFromCache('A')).toEqual({
    baziFocusByAgentId: { agent: 1 },
    baziFocusByThreadId: { t1: 2 },
  });
  expect(await loadChatListFromCache()).toHaveLength(1);

  await write('t2', 2, 'B');
  expect(await threads('B')).toEqual(['t2']);
  expect(await loadBaziFocusFromCache('B')).toMatchObject({ baziFocusByAgentId: {} });
  expect(await threads('A')).toEqual([]);
  expect(await stored()).toBeNull();
});

test("what removes another user's record spares what the new user wrote meanwhile", async () => {
  await write('t1', 1, 'A');
  const load = loadChatListFromCache('B');
  const save = write('t2', 2, 'B');
  await Promise.all([load, save]);
  expect(await threads('B')).toEqual(['t2']);
});

test('a list write keeps the chart focus unless it brings one', async () => {
  await saveBaziFocusToCache({ a: 1 }, { t: 1 }, 'A');
  await saveChatListToCache([], 'A', undefined, { t: 2 });
  await write('t1', 1);
  expect(await loadBaziFocusFromCache('A')).toEqual({
    baziFocusByAgentId: { a: 1 },
    baziFocusByThreadId: { t: 2 },
  });
});

test('writes that went stale while they waited are left out', async () => {
  await write('t1', 1);
  const set = jest.spyOn(keyValue, 'set');
  const get = jest.spyOn(keyValue, 'get');
  const entry = (threadId: string) => ({
    agentId: 'agent',
    threadId,
    threadTitle: '',
    isTopicThread: true,
    messages: [message(5)],
  });
  await batchUpdateThreadCache([entry('t2')], 'A', () => false);
  expect(get).not.toHaveBeenCalled();

  let isBusy = false;
  get.mockImplementationOnce(async () => {
    isBusy = true;
    return null;
  });
  await updateThreadCache('agent', 't3', '', false, [], 'A', () => !isBusy);
  expect(set).not.toHaveBeenCalled();

  let asked = 0;
  await batchUpdateThreadCache(
    [entry('t4'), entry('t5')],
    'A',
    ({ threadId }) => threadId === 't5' || ++asked < 2,
  );
  expect(await threads()).toEqual(['t5', 't1']);
});

test("the server's thread list adds conversations and keeps known messages", async () => {
  await write('t1', 3);
  const summary = { agentId: 'agent', isTopicThread: true };
  await upsertThreadsToChatListCache(
    [
      { ...summary, threadId: 't1', threadTitle: '', updatedAt: day(8) },
      { ...summary, threadId: 't2', threadTitle: 'second', updatedAt: day(5) },
      { ...summary, threadId: '', threadTitle: 'no id' },
    ],
    'A',
  );
  expect(await loadChatListFromCache('A')).toMatchObject([
    { threadId: 't2', threadTitle: 'second', messages: [], updatedAt: day(5) },
    {
      threadId: 't1',
      threadTitle: 'title t1',
      messages: [message(3)],
      updatedAt: day(3),
      isTopicThread: true,
    },
  ]);
});

test('a large cache stays readable: the oldest conversations give up their messages, none is dropped', async () => {
  const long = '长'.repeat(1000);
  const items = Array.from({ length: 100 }, (_, index) => {
    const messages = Array.from({ length: 6 }, () => message(index + 1, long));
    return {
      agentId: 'agent',
      threadId: `t${index}`,
      threadTitle: `title ${index}`,
      isTopicThread: false,
      messages,
      latestMessage: messages[5]!,
      updatedAt: day(index + 1),
    };
  });
  await saveChatListToCache(items, 'A');
  expect(Buffer.byteLength((await keyValue.get(KEY)) ?? '')).toBeLessThan(1_250_000);
  const kept = await loadChatListFromCache('A');
  expect(kept.map(({ threadId }) => threadId)).toEqual(items.map(({ threadId }) => threadId));
  expect(kept[0]).toMatchObject({ messages: [], latestMessage: message(1, long) });
  const firstWhole = kept.findIndex(({ messages }) => messages.length > 0);
  expect(firstWhole).toBeGreaterThan(20);
  expect(kept.slice(firstWhole)).toEqual(items.slice(firstWhole));

  await write('new', 200);
  expect((await loadChatListFromCache('A')).at(1)).toEqual(items[99]);
});

test('failures are logged and end with an empty result; a damaged record waits for its removal', async () => {
  await keyValue.set(KEY, '{');
  expect(await loadChatListFromCache('A')).toEqual([]);
  expect(await loadBaziFocusFromCache('A')).toEqual({ baziFocusByAgentId: {}, baziFocusByThreadId: {} });
  await write('t1', 1);
  await removeThreadsFromChatListCache([{ agentId: '', threadId: 't1' }]);
  expect(jest.mocked(console.error).mock.calls.map(([text]) => text)).toEqual([
    '加载聊天列表缓存失败:',
    '加载聚焦状态失败:',
    '更新线程缓存失败:',
  ]);
  await clearChatListCache();
  await write('t1', 1);
  expect(await threads()).toEqual(['t1']);
});
