/*
 * Plays a scripted reply into an empty store, with a listener that reads the thread and its
 * messages back on each event. What it notes shows that the store was already up to date when the
 * event was told.
 */
import { Store } from '../lib/store';
import { live, startReply } from './generation';
import { addThread, messagesIn } from './threads';

it('stores what it tells before it tells it', async () => {
  const store = new Store();
  const thread = addThread(store, 'mei', { agentId: 'quilmar', title: 'Talk' });
  const seen: unknown[] = [];
  const look = (what: string) => {
    const { status, questions } = live(store, thread);
    const rows = messagesIn(store, thread).map(({ text, resource }) => text ?? resource?.status);
    seen.push([what, status, rows.join(), questions?.join()]);
  };
  const asset = (status: 'PROCESSING' | 'SUCCESS') => ({ type: 'ASSET', id: 'a', status }) as const;
  // 'Well' replaces ' So' and is stored once the resource comes. Both resources share an id, so
  // the second changes the first row in place. After `done` the loop ends, and 'Too late' is never
  // told.
  const reply = [
    { event: { t: ' So' } },
    { event: { message: 'Well' } },
    { event: { resource: asset('PROCESSING') } },
    { event: { t: 'Look', resource: asset('SUCCESS') } },
    { event: { t: 'Bye', questions: ['Why?'], done: true } },
    { event: { t: 'Too late' } },
  ];
  await new Promise<void>((end) =>
    startReply(store, thread, reply, { listener: { tell: (event) => look(Object.keys(event)[0]!), end } }),
  );
  expect(seen).toEqual([
    ['accepted', 'PROCESSING', '', ''],
    ['t', 'PROCESSING', '', ''],
    ['message', 'PROCESSING', '', ''],
    ['resource', 'PROCESSING', 'Well,PROCESSING', ''],
    ['t', 'PROCESSING', 'Well,SUCCESS,Look', ''],
    ['t', 'IDLE', 'Well,SUCCESS,Look,Bye', 'Why?'],
  ]);
});
