// The conversations of people with agents, as they are stored: records of the app, each with its owner and its times.
import { randomUUID } from 'node:crypto';
import type { AgentMessage, AgentThread } from '../../src/chat/engine/types';
import { refuse, type Call } from '../lib/call';
import { signedIn } from '../lib/sessions';
import type { Store } from '../lib/store';

interface Owned {
  id: string;
  userId: string;
  createdAt: string;
  updatedAt: string;
}
export type Thread = AgentThread & Owned;
export type Message = AgentMessage & Owned & { threadId: string; agentId: string };

export const threads = (store: Store) => store.table<Thread>('threads');
export const messages = (store: Store) => store.table<Message>('messages');

export const threadsOf = (store: Store, userId: string) =>
  [...threads(store).values()].filter((thread) => thread.userId === userId);
export const messagesOf = (store: Store, userId: string) =>
  [...messages(store).values()].filter((message) => message.userId === userId);

/** The thread that a call names together with its agent. */
export async function ownThread(c: Call, threadId: string): Promise<Thread> {
  const { user } = await signedIn(c);
  const thread = threads(c.var.store).get(threadId);
  const isMeant = thread?.userId === user.id && thread.agentId === c.req.param('agentId');
  return isMeant ? thread : refuse(404, 'No such thread');
}

/** Oldest first. */
export const messagesIn = (store: Store, { id, userId }: Thread) =>
  messagesOf(store, userId)
    .filter(({ threadId }) => threadId === id)
    .sort((a, b) => (a.createdAt < b.createdAt ? -1 : 1));

export function addThread(
  store: Store,
  userId: string,
  given: Pick<AgentThread, 'agentId' | 'title' | 'tags' | 'resources'>,
  at = Date.now(),
): Thread {
  const time = new Date(at).toISOString();
  const thread: Thread = {
    id: randomUUID(),
    userId,
    tags: [],
    resources: [],
    ...given,
    status: 'IDLE',
    questions: [],
    createdAt: time,
    updatedAt: time,
  };
  threads(store).set(thread.id, thread);
  return thread;
}

/** The thread counts as new again. */
export function addMessage(
  store: Store,
  thread: Thread,
  content: Pick<AgentMessage, 'from' | 'type' | 'text' | 'resource' | 'locale'> & { id?: string },
  at = Date.now(),
): Message {
  // Older messages are asked for by the time of the oldest known one: two at the same time would lose one.
  const newest = Date.parse(messagesIn(store, thread).at(-1)?.createdAt ?? '') || 0;
  const time = new Date(Math.max(at, newest + 1)).toISOString();
  const { id: threadId, agentId, userId } = thread;
  const message = {
    id: randomUUID(),
    threadId,
    agentId,
    userId,
    ...content,
    createdAt: time,
    updatedAt: time,
  };
  messages(store).set(message.id, message);
  thread.updatedAt = time;
  return message;
}
