/*
 * Pins down which conversations are offered, in which order and under which title, first for live
 * threads and then for what the device remembers. The small builders make threads and cache items
 * that differ only in what a case is about; most expectations compare titles alone.
 */
import type { AgentThread } from '@/chat/engine/types';
import { liveEntries, rememberedEntries } from './recentEntries';

const agents = [
  { id: 'a', name: 'Ada', updatedAt: '2026-01-01T08:00:00Z' },
  { id: 'b', name: 'Bo' },
];
const at = (hour: string) => `2026-01-02T${hour}:00:00Z`;
/**
 * The title defaults to the id, so that expected lists read as names. Without an hour the thread
 * has no time at all.
 */
const thread = (id: string, agentId: string, hour?: string, title = id): AgentThread => ({
  id,
  agentId,
  title,
  ...(hour && { updatedAt: at(hour) }),
});
const item = (threadId: string, more: object = {}) => ({
  agentId: 'a',
  threadId,
  threadTitle: '',
  isTopicThread: false,
  messages: [],
  latestMessage: null,
  updatedAt: '',
  ...more,
});
const shown = (entries: ReturnType<typeof liveEntries>) => entries.map(({ title }) => title);

test('the two newest threads of known agents show, newest first, and equally new ones in their order', () => {
  const threads = {
    a: [thread('ten', 'a', '10'), thread('eleven', 'a', '11'), thread('nine', 'a', '09')],
    gone: [thread('stranger', 'gone', '23')],
    b: [thread('also ten', 'b', '10'), thread('undated', 'b')],
  };
  // The stranger is newest but its agent is unknown. 'also ten' ties with 'ten', comes later, and
  // so falls off as the third.
  expect(shown(liveEntries(agents, threads))).toEqual(['eleven', 'ten']);
  // Neither 'undated' nor Bo has a time, so it counts as 0 and goes last.
  expect(shown(liveEntries(agents, { b: threads.b }))).toEqual(['also ten', 'undated']);
  expect(liveEntries(agents, { a: [thread('t', 'a', undefined, '')] })).toMatchObject([
    { title: 'Ada', updatedAt: agents[0]!.updatedAt },
  ]);
  expect(liveEntries([], threads)).toEqual([]);
});

// The item with the empty thread id is dropped, although at 23 it would be the newest.
test('what the device remembers twice shows once, by its conversation, also before its agent is known', () => {
  const items = [
    item('both', {
      threadTitle: 'As it was left',
      latestMessage: { updatedAt: at('12') },
      updatedAt: at('01'),
    }),
    item('only here', { agentId: 'later', threadTitle: 'Of a new agent', updatedAt: at('11') }),
    item('', { threadTitle: 'Without a thread', updatedAt: at('23') }),
  ];
  // 'both' is 09 here, but the latest message of its item says 12, which goes first. 'older' at 08
  // then loses its place to 'only here' at 11.
  const threadsByAgentId = { a: [thread('both', 'a', '09'), thread('older', 'a', '08')] };
  const entries = rememberedEntries(agents, { items, threadsByAgentId });
  expect(shown(entries)).toEqual(['As it was left', 'Of a new agent']);
  expect(entries[1]).toMatchObject({
    agent: { id: 'later', name: 'Of a new agent', updatedAt: at('11') },
    thread: { id: 'only here' },
  });
  expect(rememberedEntries(agents, { items: [], threadsByAgentId: {} })).toEqual([]);
});
