/*
 * Checks how threads, cached conversations and loaded messages are merged into rows, and how a
 * row's preview reads. One call covers it all, with times chosen so that the order shows which
 * source gave each row its date.
 */
import type { AgentMessage, AgentThread } from '@/chat/engine/types';
import { buildChatHistoryRows, messagePreview } from './chatHistoryRows';

/**
 * Takes a single digit, since the zero before it is fixed.
 */
const at = (day: number) => `2026-03-0${day}T08:00:00.000Z`;
const thread = (agentId: string, id: string, day: number, more = {}): AgentThread => ({
  ...{ id, agentId, updatedAt: at(day) },
  ...more,
});
const message = (text: string, day: number): AgentMessage => ({ text, updatedAt: at(day) });

test('rows say what was written last, newest first', () => {
  // The last message wins, so this thread counts as day 9 although its own date is day 1.
  const cached = {
    ...{ agentId: 'a', threadId: 'old', threadTitle: '', isTopicThread: false, updatedAt: at(1) },
    ...{
      messages: [message('Hello', 8), message('**Wood** is\n<b>good</b>.<br>3 < 5 Water', 9)],
      latestMessage: null,
    },
  };
  const rows = buildChatHistoryRows({
    agents: [{ id: 'a', name: 'Ada' }, { id: 'b' }],
    threadsByAgentId: {
      b: [thread('b', 'same', 5)],
      a: [
        thread('a', 'loaded', 2),
        thread('a', 'old', 1, { title: 'Tea', tags: ['x'] }),
        thread('a', 'equal', 5),
      ],
      unknown: [thread('unknown', 'hidden', 9)],
    },
    cached: [cached as never],
    loaded: [
      { id: 'a', threadId: 'equal', results: [] },
      {
        id: 'a',
        threadId: 'loaded',
        results: [message(`<answer>Dear <name>,<br>hi${' '.repeat(300)}</answer>`, 7)],
      },
    ],
  });
  // The days are 9, 7, 5 and 5. The tie keeps the order of the agents, so the row of Ada comes
  // before that of b, who has no name to lend as a title. The thread of the unknown agent is
  // missing despite its day 9.
  expect(rows.map((row) => [row.threadId, row.threadTitle, row.isTopicThread, messagePreview(row)])).toEqual([
    ['old', 'Tea', true, 'Wood is good. 3 < 5 Water'],
    ['loaded', 'Ada', false, 'Dear <name>, hi'],
    ['equal', 'Ada', false, ''],
    ['same', '', false, ''],
  ]);
});
