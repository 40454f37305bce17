/*
 * Checks what happens when the user stops a reply: what the screen shows at once, what the server
 * is asked, and when the thread is reloaded. A test brings a stream to some point, calls interrupt
 * without waiting for it, and lets fake time run. heard() empties its list when read, so each
 * reading tells what is new since the one before. The middle group holds back the server's answer
 * to the stop and looks at what is sent meanwhile.
 */
import { answerByHand } from '@/testing/answerByHand';
import { canLocalStop } from '../Conversation';
import type { ChatEngine } from '../ports';
import { openAgentChat, pass } from '../testing/openAgentChat';
import { useAgentsStore } from '../useAgentsStore';

beforeEach(() => {
  jest.useFakeTimers();
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
  // The store is shared by the tests, and one of them puts a thread into it.
  useAgentsStore.getState().clearAllData();
});

const ACCEPTED = { accepted: true, traceId: 'tr', stoppable: true };
const IDLE = {
  thinking: 'end',
  disableBottomInput: false,
  showStop: false,
  hasStreamingText: false,
  streamKind: null,
};

async function openWithReply(options = {}) {
  const chat = openAgentChat();
  const stops = jest.spyOn(chat.server.world.calls, 'stopStreamChat');
  const sent = chat.engine.send('Why?', 't', options);
  await pass();
  return { ...chat, sent, stops };
}

test('what was said so far stays, and the server stops too', async () => {
  const { engine, server, stops, heard, reply, tracked } = await openWithReply();
  server.stream.say(ACCEPTED, { t: 'Because' });
  await pass();
  void engine.interrupt();
  // No time passes before this: the screen is free at once, whatever the server answers later.
  expect(reply()).toMatchObject(IDLE);
  expect(heard()).toEqual(['accepted', 'interrupted "t"', 'keep "Because"']);
  expect(server.stream.isClosed).toBe(true);
  expect(stops.mock.calls).toEqual([[{ agentId: 'a', threadId: 't' }, { traceId: 'tr' }]]);
  // Pressed again, it has nothing to do.
  void engine.interrupt();
  // The reload comes 300 ms after the stop, so 299 bring nothing and one more brings it. It names
  // the text that was kept, so that this message outlasts the new list.
  await pass(299);
  expect(heard()).toEqual([]);
  await pass(1);
  expect(heard()).toEqual(['reload "t" {"preservedMessages":[{"clientId":"local_1","text":"Because"}]}']);
  expect(stops).toHaveBeenCalledTimes(1);
  expect(tracked()).toEqual(['chat_message_send', 'generation_stop']);
});

test('a question that the server hasn’t taken is taken back, without asking the server', async () => {
  const { engine, sent, stops, heard, server } = await openWithReply();
  void engine.interrupt();
  expect(await sent).toBe(false);
  await pass(60_000);
  expect(heard()).toEqual(['taken back', 'interrupted "t"']);
  expect(server.stream.isClosed).toBe(true);
  // Without an acceptance there is no stop request, even after a minute.
  expect(stops).not.toHaveBeenCalled();
});

test.each([
  ['refuses', async () => ({ code: 1, data: { result: false } })],
  ['fails', () => Promise.reject({ status: 500 })],
  ['doesn’t answer', () => new Promise<never>(() => {})],
])('a server that %s changes nothing', async (_fault, answer) => {
  const { engine, server, stops, heard, reply } = await openWithReply();
  stops.mockImplementation(answer);
  server.stream.say(ACCEPTED);
  void engine.interrupt();
  // Long enough for the silent server to be given up, which the count of timers then shows. In
  // none of the three cases does a reload follow.
  await pass(12_000);
  expect(heard()).toEqual(['accepted', 'interrupted "t"']);
  expect(reply()).toMatchObject(IDLE);
  expect(jest.getTimerCount()).toBe(0);
});

describe('what is sent before the server has answered the stop', () => {
  async function stopOnSlowNetwork() {
    const chat = await openWithReply();
    const stop = answerByHand<unknown[], { code: number; data: { result: boolean } }>();
    // The stop stays unanswered until a test calls stop.answer.
    chat.stops.mockImplementation(stop.call);
    chat.server.stream.say(ACCEPTED);
    void chat.engine.interrupt();
    chat.heard();
    return { ...chat, stop };
  }

  test.each<[string, (engine: ChatEngine) => unknown]>([
    ['a question', (engine) => engine.send('And then?')],
    ['an edit', (engine) => engine.send('Why not?', 't', { replaceMessageId: 'm1' })],
    ['a skill', (engine) => engine.sendInstruction({ instructionId: 'child-name', message: 'Go' })],
  ])('%s waits for the answer', async (_, send) => {
    const { engine, server, reply, stop } = await stopOnSlowNetwork();
    void send(engine);
    // Within the time that a sending waits for the stop: the first stream is still the only one,
    // though the input is already closed.
    await pass(5000);
    expect(server.streams).toHaveLength(1);
    expect(reply().disableBottomInput).toBe(true);
    stop.answer({ code: 1, data: { result: true } });
    await pass();
    expect(server.streams).toHaveLength(2);
  });

  test('nobody waits in another conversation, or for ever', async () => {
    const { engine, server } = await stopOnSlowNetwork();
    void engine.send('And here?', 'other');
    await pass();
    expect(server.streams).toHaveLength(2);
    void engine.interrupt();
    void engine.send('And then?', 't');
    // The stop in 't' is never answered here. The new question waits for it at most 10 seconds and
    // then opens the third stream.
    await pass(10_000);
    expect(server.streams).toHaveLength(3);
  });

  test('an edit that is called off meanwhile frees its thread', async () => {
    const { engine, server, heard, stop } = await stopOnSlowNetwork();
    const sent = engine.send('Why not?', 't', { replaceMessageId: 'm1' });
    await pass();
    engine.stop();
    expect(await sent).toBe(false);
    // requestStarted is false because the edit was still waiting and had no stream. The late
    // answer to the stop must not send it after all.
    expect(heard()).toEqual([
      'failed {"accepted":false,"definitive":true,"requestStarted":false}',
      'taken back',
    ]);
    stop.answer({ code: 1, data: { result: true } });
    await pass(1000);
    expect(server.streams).toHaveLength(1);
  });
});

test('nobody who has gone on is called back', async () => {
  const { engine, server, heard } = await openWithReply();
  server.stream.say(ACCEPTED);
  void engine.interrupt();
  // As a change of the thread does.
  engine.stop();
  // Past the 300 ms after which the reload would have come; stop() has called it off.
  await pass(1000);
  expect(heard()).toEqual(['accepted', 'interrupted "t"']);
});

test('an edit is reloaded as a whole', async () => {
  const { engine, server, heard } = await openWithReply({ replaceMessageId: 'm1' });
  server.stream.say(ACCEPTED);
  void engine.interrupt();
  await pass(300);
  // The pattern ends after the message id and leaves the other options open.
  expect(heard().at(-1)).toMatch(/^reload "t" {"authoritative":true,"replaceMessageId":"m1"/);
});

test('the stop button waits until the server says that it can stop', async () => {
  const { server, reply } = await openWithReply();
  server.stream.say({ accepted: true });
  // The acceptance names no trace, so the thread is asked for at once and again after 1000 ms. It
  // can be stopped only from 500 ms on, so the second reading brings the button.
  await pass(500);
  expect(reply().showStop).toBe(false);
  server.threads = [{ id: 't', agentId: 'a', status: 'PROCESSING', traceId: 'tr', stoppable: true }];
  await pass(500);
  expect(reply().showStop).toBe(true);
});

test('nothing is left to stop when the thread is shown only with the end of the reply', async () => {
  // The conversation has no thread id while the reply runs and gets it from this callback. The
  // stop button must not come back with it.
  const chat = openAgentChat({ onStreamDone: (threadId) => chat.conversation.setState({ threadId }) });
  chat.conversation.setState({ threadId: '' });
  void chat.engine.send('Why?', 't');
  await pass();
  chat.server.stream.say(ACCEPTED, { t: 'So' }, { done: true });
  await pass(2000);
  expect(chat.conversation.getState().threadId).toBe('t');
  expect(chat.reply()).toMatchObject(IDLE);
});

test('a reply that another device began can be stopped', async () => {
  const { engine, conversation, server, heard, reply, tracked } = openAgentChat();
  const stops = jest.spyOn(server.world.calls, 'stopStreamChat');
  const thread = { id: 't', agentId: 'a', traceId: 'tr', stoppable: true };
  useAgentsStore.getState().setThreadsForAgent('a', [thread]);
  // A thread in the store that can be stopped isn't enough; the conversation must also be at work.
  expect(reply().showStop).toBe(false);
  conversation.setState({ threadStatus: 'PROCESSING' });
  expect(reply().showStop).toBe(true);
  expect(canLocalStop(conversation.getState())).toBe(true);
  void engine.interrupt();
  await pass(300);
  expect(stops).toHaveBeenCalledTimes(1);
  expect(heard()).toEqual(['interrupted "t"', 'reload "t" {}']);
  // This device sent nothing, so there is no chat_message_send.
  expect(tracked()).toEqual(['generation_stop']);

  engine.dispose();
  conversation.setState({ threadStatus: 'IDLE', threadId: 'other' });
  expect(reply()).toMatchObject(IDLE);
});
