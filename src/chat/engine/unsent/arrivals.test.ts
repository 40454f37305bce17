/*
 * Checks how `findArrivals` pairs rows of the device with messages of the server by identity: the
 * map has to lead from the very row that was passed in to the very message found.
 */
import type { AgentMessage } from '../types';
import { findArrivals } from './arrivals';

const say = (from: 'USER' | 'AI', text: string): AgentMessage => ({ from, type: 'TEXT', text });
const store = (row: AgentMessage): AgentMessage => ({ ...row, id: `id of ${row.text}` });

test('a reply is found below its own question, wherever the server has put the other ones', () => {
  const [first, second, reply] = [say('USER', 'First?'), say('USER', 'Second?'), say('AI', 'Because')];
  const messages = [
    store(say('AI', 'Because it was so')),
    store(second),
    store(say('AI', 'Because it is')),
    store(first),
    store(say('AI', 'No')),
  ];
  // "Second?" is found at index 1, so its reply is looked for from index 2 on. That skips "Because
  // it was so" at index 0, which would fit "Because" too.
  const copies = findArrivals([first, second, reply], messages);
  expect([first, second, reply].map((row) => copies.get(row))).toEqual(
    [3, 1, 2].map((index) => messages[index]),
  );
});

test('a person who was to go along has arrived only with their own question', () => {
  const ask = (text: string): AgentMessage[] => [
    { from: 'USER', type: 'RESOURCE', text, resource: { type: 'PROFILE', id: 'jun' } },
    say('USER', text),
  ];
  const [unsent, sent] = [ask('First?'), ask('Second?')];
  const messages = sent.map((row) => ({ ...row, id: `id of ${row.type}` }));
  const copies = findArrivals([...unsent, ...sent], messages);
  expect(new Map(copies)).toEqual(new Map(sent.map((row, index) => [row, messages[index]])));
});
