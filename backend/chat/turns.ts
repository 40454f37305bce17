// What people send: the resources that they attach, and then their question.
import { z } from 'zod';
import { refuse } from '../lib/call';
import type { Store } from '../lib/store';
import { matchDataOf } from './assets';
import { addMessage, messages, messagesIn, type Message, type Thread } from './threads';

const part = z.discriminatedUnion('type', [
  z.object({
    type: z.literal('RESOURCE'),
    resource: z.object({ type: z.enum(['PROFILE', 'ASSET', 'INSTRUCTION']), id: z.string().min(1) }),
  }),
  z.object({ type: z.literal('TEXT'), text: z.string().refine((text) => text.trim(), 'An empty question') }),
]);
export const turn = z
  .array(part)
  .min(1)
  .refine(
    (parts) => parts.slice(0, -1).every(({ type }) => type === 'RESOURCE'),
    'Only the last part may be a text',
  );
type Turn = z.output<typeof turn>;

export function addTurn(store: Store, thread: Thread, parts: Turn): void {
  for (const content of parts) addMessage(store, thread, rowOf(store, thread, content));
}

function rowOf(store: Store, { userId }: Thread, content: Turn[number]) {
  const row = { from: 'USER' as const, ...content };
  if (row.type !== 'RESOURCE' || row.resource.type !== 'ASSET') return row;
  const data = matchDataOf(store, userId, row.resource.id);
  return data ? { ...row, resource: { ...row.resource, data } } : row;
}

/** The question that an edit names, with the resources that were sent with it. */
export function findTurn(store: Store, thread: Thread, questionId: string): Message[] {
  const rows = messagesIn(store, thread);
  const end = rows.findIndex(({ id, from, type }) => id === questionId && from === 'USER' && type === 'TEXT');
  if (end < 0) return refuse(404, 'No such question');
  const before = rows.slice(0, end).findLastIndex(({ from, type }) => from !== 'USER' || type !== 'RESOURCE');
  return rows.slice(before + 1, end + 1);
}

/**
 * Puts new parts in the place of a turn. All that followed it is gone. The question stays the same message with another
 * text, unless it is to become a new one.
 */
export function replaceTurn(
  store: Store,
  thread: Thread,
  old: Message[],
  parts: Turn,
  { asNew = false } = {},
): void {
  const question = old.at(-1);
  const start = old[0]?.createdAt ?? '';
  for (const { id, createdAt } of messagesIn(store, thread)) {
    if (createdAt >= start) messages(store).delete(id);
  }
  if (asNew || !question) return addTurn(store, thread, parts);
  // The places in time of the old turn, the question's last.
  const places = old.slice(-parts.length).map(({ createdAt }) => Date.parse(createdAt));
  parts.forEach((content, index) => {
    const id = index === parts.length - 1 ? { id: question.id } : {};
    const row = addMessage(store, thread, { ...rowOf(store, thread, content), ...id }, places[index]);
    row.updatedAt = new Date().toISOString();
  });
}
