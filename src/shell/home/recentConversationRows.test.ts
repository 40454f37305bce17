import type { AgentThread } from '@/chat/engine/types';
import { recentConversations } from './recentConversationRows';

const at = (minute: number) => new Date(Date.UTC(2027, 0, 1, 9, minute)).toISOString();
const thread = (agentId: string, id: string, minute?: number, title = id): AgentThread => ({
  agentId,
  id,
  title,
  updatedAt: minute === undefined ? undefined : at(minute),
});
const agents = [
  { id: 'a', name: 'Ada' },
  { id: 'b', name: 'Bo' },
];
const cachedThread = {
  agentId: 'a',
  threadTitle: '',
  isTopicThread: false,
  messages: [],
  latestMessage: null,
};

test('conversations stand by their last known message, the newest first', () => {
  const rows = recentConversations({
    agents,
    threadsByAgentId: {
      a: [thread('a', 'said', 1), thread('a', 'emptied', 2), thread('a', 'untitled', 40, '')],
      b: [thread('b', 'loaded', 3), thread('b', 'said', 4), thread('b', 'never')],
      gone: [thread('gone', 'of no agent', 59)],
    },
    cached: [
      {
        ...cachedThread,
        threadId: 'said',
        messages: [{ updatedAt: at(5) }, { updatedAt: at(50) }],
        updatedAt: at(0),
      },
      { ...cachedThread, threadId: 'emptied', latestMessage: { updatedAt: at(45) }, updatedAt: at(0) },
    ],
    loaded: [{ id: 'b', threadId: 'loaded', results: [{ updatedAt: at(6) }] }],
  });
  expect(rows.map(({ agent, threadId, title }) => [agent.id, threadId, title])).toEqual([
    ['a', 'said', 'said'],
    ['a', 'emptied', 'emptied'],
    ['a', 'untitled', 'Ada'],
    ['b', 'loaded', 'loaded'],
    ['b', 'said', 'said'],
    ['b', 'never', 'never'],
  ]);
});

test('ten are shown, and those of one time keep their order', () => {
  const threads = Array.from({ length: 12 }, (_, index) => thread('a', String(index), index === 11 ? 2 : 1));
  const rows = recentConversations({ agents, threadsByAgentId: { a: threads }, cached: [], loaded: [] });
  expect(rows.map(({ threadId }) => threadId)).toEqual(['11', '0', '1', '2', '3', '4', '5', '6', '7', '8']);
});
