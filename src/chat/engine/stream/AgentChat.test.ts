import { setThreadMessageReplacementLease, clearThreadMessageReplacementLease } from '../messageSyncFence';
import type { ChatSendOptions } from '../sending';
import { openAgentChat, pass } from '../testing/openAgentChat';
import { scriptedTypewriter, type ScriptedStream } from '../testing/scriptedChat';
import type { AgentStreamEvent } from './streamEvents';

beforeEach(() => {
  jest.useFakeTimers();
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const ACCEPTED = { accepted: true, traceId: 'tr', stoppable: true };
const IDLE = {
  thinking: 'end',
  disableBottomInput: false,
  showStop: false,
  hasStreamingText: false,
  streamKind: null,
};
const EDIT = { replaceMessageId: 'm1', replacementTransactionId: 'edit' };

test('a question is sent, answered and reloaded', async () => {
  const { engine, server, reply, heard, tracked } = openAgentChat();
  const sent = engine.send(' Why? ');
  expect(reply()).toMatchObject({ thinking: 'init', disableBottomInput: true, hasSentMessage: true });
  await pass();
  expect(server.stream.body).toEqual({ threadId: 't', messages: [{ type: 'TEXT', text: 'Why?' }] });

  server.stream.say(ACCEPTED);
  expect(await sent).toBe(true);
  expect(reply()).toMatchObject({ thinking: 'init', showStop: true });
  server.stream.say({ process: 'Looking' });
  await pass();
  expect(reply()).toMatchObject({ thinking: 'loading', loadingProcessText: 'Looking' });
  server.stream.say({ t: '\n' }, { t: 'Because ' }, { t: 'of ' }, { t: 'it.' });
  await pass();
  expect(reply()).toMatchObject({ thinking: 'output', hasStreamingText: true, loadingProcessText: '' });

  server.stream.say({ done: true });
  // The typewriter needs its time, and so long nothing else can be sent.
  await pass(300);
  expect(reply().disableBottomInput).toBe(true);
  expect(heard()).toEqual(['accepted']);
  await pass(1000);
  expect(heard()).toEqual(['reload "t"']);
  expect(reply()).toMatchObject({ ...IDLE, loadingProcessText: '' });
  expect(server.stream.isClosed).toBe(true);
  expect(tracked()).toEqual(['chat_message_send', 'chat_response_complete 实时回复']);
  expect(jest.getTimerCount()).toBe(0);
});

test.each<[string, number, AgentStreamEvent[]]>([
  ['text', 1, [{ t: 'Because' }, { done: true }]],
  ['nothing', 0, [{ done: true }]],
  ['text and an error', 0, [{ t: 'Because' }, { error: { code: 500 } }, { done: true }]],
])('a turn that brings %s counts as %i whole replies', async (_what, replies, events) => {
  const onAiResponseDone = jest.fn();
  const { engine, server } = openAgentChat({ onAiResponseDone });
  for (const begin of [
    () => engine.send('Why?'),
    () => engine.sendInstruction({ instructionId: 'i', message: 'Go' }),
  ]) {
    onAiResponseDone.mockClear();
    void begin();
    await pass();
    server.stream.say(ACCEPTED, ...events);
    await pass(2000);
    expect(onAiResponseDone).toHaveBeenCalledTimes(replies);
  }
});

test('everything stands in the order in which the agent said it', async () => {
  const { engine, server, heard } = openAgentChat();
  void engine.send('?');
  await pass();
  server.stream.say(
    ACCEPTED,
    { t: 'First' },
    { resource: { type: 'PROFILE', id: 'p' } },
    { t: 'then' },
    { message: 'Then' },
    { questions: ['And?'], done: true },
  );
  await pass(2000);
  expect(heard()).toEqual([
    'accepted',
    'save "First"',
    'resource "PROFILE"',
    'save "Then"',
    'questions ["And?"]',
    'reload "t"',
  ]);
});

test.each<[string, ChatSendOptions, object[]]>([
  [
    'Why?',
    {},
    [
      { type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p1' } },
      { type: 'TEXT', text: 'Why?' },
    ],
  ],
  ['', {}, [{ type: 'RESOURCE', resource: { type: 'PROFILE', id: 'p1' } }]],
  [
    'Why?',
    {
      messages: [
        { type: 'RESOURCE', resource: { type: 'ASSET', id: 'as' } },
        { type: 'TEXT', text: ' ' },
      ],
    },
    [{ type: 'RESOURCE', resource: { type: 'ASSET', id: 'as' } }],
  ],
])('%j with %j goes out with what belongs to it', async (text, options, messages) => {
  // The composer is emptied while the question is prepared.
  const chat = openAgentChat({
    onBeforeSend: () => chat.conversation.setState({ selectedProfiles: [] }),
  });
  const profile = { id: 'p1', nickname: 'Mei', gender: 0, solarTime: { year: 1990, month: 5, day: 17 } };
  chat.conversation.setState({ selectedProfiles: [profile] });
  void chat.engine.send(text, undefined, options);
  await pass();
  expect(chat.server.stream.body).toMatchObject({ messages });
});

test('what can’t be sent changes nothing', async () => {
  const { engine, server, conversation, reply, heard } = openAgentChat();
  const before = reply();
  expect(await engine.send('  ')).toBe(false);
  expect(await engine.send('', 't', { ...EDIT, messages: [{ type: 'TEXT', text: ' ' }] })).toBe(false);
  server.userId = '';
  expect(await engine.send('Why?')).toBe(false);
  server.userId = 'user';
  conversation.setState({ threadStatus: 'PROCESSING' });
  expect(await engine.send('Why?')).toBe(false);
  conversation.setState({ threadStatus: 'IDLE' });
  setThreadMessageReplacementLease('a', 't', 'edit', 'screen');
  expect(await engine.send('Why?')).toBe(false);
  expect(await engine.sendInstruction({ instructionId: 'i', message: 'Go' })).toBe(false);
  clearThreadMessageReplacementLease('a', 't', 'edit', 'screen');
  expect(reply()).toEqual(before);

  void engine.send('Why?');
  expect(await engine.send('Why?')).toBe(false);
  expect(heard()).toEqual([]);
  await pass();
  expect(server.streams).toHaveLength(1);
});

interface Fault {
  fault: string;
  options?: ChatSendOptions;
  says?: AgentStreamEvent[];
  play: (stream: ScriptedStream) => unknown;
  isSent: boolean;
  heard: string[];
  outcome: string;
}
const UNCONFIRMED = 'chat_result_unconfirmed 结果未确认';

test.each<Fault>([
  {
    fault: 'refuses the question',
    play: (stream) => stream.fail(409),
    isSent: false,
    heard: ['taken back', 'failed {"accepted":false,"definitive":true,"errorCode":409}'],
    outcome: 'chat_generate_fail request_rejected',
  },
  {
    fault: 'fails at once',
    play: (stream) => stream.say({ t: 'text', error: { code: 500, errorMessage: 'x' } }),
    isSent: false,
    heard: ['taken back', 'failed {"accepted":false,"definitive":true,"errorCode":500}'],
    outcome: 'chat_generate_fail server_error',
  },
  {
    fault: 'fails in the middle of the reply',
    says: [ACCEPTED, { t: 'Because' }],
    play: (stream) => stream.say({ error: {} }),
    isSent: true,
    heard: ['accepted', 'failed {"accepted":true,"definitive":true}'],
    outcome: 'chat_generate_fail unknown',
  },
  {
    fault: 'falls silent',
    says: [ACCEPTED, { t: 'Because' }],
    play: async (stream) => {
      await pass(179_000);
      stream.say('{oops');
      await pass(179_000);
      expect(stream.isClosed).toBe(false);
      await pass(2000);
    },
    isSent: true,
    heard: ['accepted', 'reload "t"'],
    outcome: UNCONFIRMED,
  },
  {
    fault: 'says nothing to an edit',
    options: EDIT,
    play: () => pass(30_000),
    isSent: true,
    heard: ['uncertain', 'taken back'],
    outcome: UNCONFIRMED,
  },
  {
    fault: 'is lost before it takes an edit',
    options: EDIT,
    play: (stream) => stream.fail(),
    isSent: true,
    heard: ['uncertain', 'taken back'],
    outcome: UNCONFIRMED,
  },
  {
    fault: 'is lost after it took an edit',
    options: EDIT,
    says: [ACCEPTED],
    play: (stream) => stream.end(),
    isSent: true,
    heard: ['accepted'],
    outcome: UNCONFIRMED,
  },
])('when the server $fault, the conversation is free again', async (fault) => {
  const { engine, server, reply, heard, tracked } = openAgentChat();
  const sent = engine.send('Why?', 't', fault.options);
  await pass();
  server.stream.say(...(fault.says ?? []));
  await fault.play(server.stream);
  await pass(1000);
  expect(await sent).toBe(fault.isSent);
  expect(heard()).toEqual(fault.heard);
  expect(tracked().at(-1)).toBe(fault.outcome);
  expect(reply()).toMatchObject(IDLE);
  expect(server.stream.isClosed).toBe(true);
  expect(server.streams).toHaveLength(1);
  expect(jest.getTimerCount()).toBe(0);
});

describe('before the request', () => {
  const unsent = 'failed {"accepted":false,"definitive":true,"requestStarted":false}';

  test('a failed preparation sends nothing', async () => {
    const prepare = () => Promise.reject(new Error('full'));
    const { engine, server, reply, heard } = openAgentChat({ onBeforeSend: prepare });
    expect(await engine.send('Why?')).toBe(false);
    expect(heard()).toEqual([unsent]);
    expect(reply()).toMatchObject(IDLE);
    expect(server.streams).toEqual([]);
  });

  test('a stop during the preparation takes the question back', async () => {
    const takeBack = jest.fn();
    const prepare = () => new Promise<() => void>((ready) => setTimeout(() => ready(takeBack), 50));
    const { engine, server, reply, heard } = openAgentChat({ onBeforeSend: prepare });
    const sent = engine.send('Why?');
    engine.stop();
    await pass(50);
    expect(await sent).toBe(false);
    expect(takeBack).toHaveBeenCalledTimes(1);
    expect(heard()).toEqual([unsent]);
    expect(reply()).toMatchObject(IDLE);
    expect(server.streams).toEqual([]);
  });

  test('a connection that can’t be opened is a failure, and one that comes too late is closed', async () => {
    const { engine, server, reply, heard } = openAgentChat();
    const { calls } = server.world;
    const { agentChatStream } = calls;
    const opening = jest.spyOn(calls, 'agentChatStream').mockRejectedValueOnce({ code: 'NETWORK_ERROR' });
    expect(await engine.send('Why?')).toBe(false);
    expect(heard()).toEqual(['taken back', 'failed {"accepted":false,"definitive":true}']);
    expect(reply()).toMatchObject(IDLE);

    opening.mockImplementation(async (...asked) => {
      await new Promise((resolve) => setTimeout(resolve, 50));
      return agentChatStream(...asked);
    });
    const sent = engine.send('Why?');
    await pass();
    engine.dispose();
    expect(await sent).toBe(false);
    await pass(50);
    expect(server.stream.isClosed).toBe(true);
    expect(await engine.send('Why?')).toBe(false);
  });
});

test('an edit ends with a reload of the whole thread, which may have to wait for it', async () => {
  const onStreamDone = jest.fn().mockRejectedValue({ code: 'REPLACEMENT_SNAPSHOT_PENDING' });
  const { engine, server, reply } = openAgentChat({ onStreamDone });
  void engine.send('Why?', 't', EDIT);
  expect(reply()).toMatchObject({ thinking: 'end', disableBottomInput: true });
  await pass();
  expect(server.stream.body).toMatchObject({ replaceMessageId: 'm1' });
  server.stream.say(ACCEPTED);
  expect(reply().thinking).toBe('init');
  server.stream.say({ t: 'So', done: true });
  await pass(1000);
  expect(onStreamDone.mock.calls).toEqual([
    [
      't',
      {
        ...EDIT,
        authoritative: true,
        expectedReplacementText: 'Why?',
        activateThread: false,
        replacementStreamCompleted: true,
      },
    ],
  ]);
  expect(console.error).not.toHaveBeenCalled();
  expect(reply()).toMatchObject(IDLE);
});

describe('the typewriter', () => {
  const long = 'Because of it. '.repeat(100);

  test('gets all that there is when the list makes one, or another', async () => {
    const { engine, server, screen } = openAgentChat();
    screen.typewriter = null;
    void engine.send('Why?');
    await pass();
    server.stream.say(ACCEPTED, { t: 'Be' }, { t: 'cau' });
    await pass();
    const [first, second] = [scriptedTypewriter(), scriptedTypewriter()];
    const given = [first, second].map((typewriter) => jest.spyOn(typewriter, 'append').mock.calls);
    screen.typewriter = first;
    server.stream.say({ t: 'se' });
    await pass();
    screen.typewriter = second;
    server.stream.say({ t: ' of' }, { t: ' it' });
    await pass();
    expect(given).toEqual([[['Because']], [['Because of'], [' it']]]);
  });

  test('locks nothing when its view goes away', async () => {
    const { engine, server, screen, reply, heard } = openAgentChat();
    const typewriter = scriptedTypewriter();
    screen.typewriter = typewriter;
    void engine.send('Why?');
    await pass();
    server.stream.say(ACCEPTED, { t: long }, { done: true });
    await pass(1000);
    expect(reply().disableBottomInput).toBe(true);
    screen.typewriter = null;
    typewriter.leave();
    await pass();
    expect(heard()).toEqual(['accepted', 'reload "t"']);
    expect(reply()).toMatchObject(IDLE);
  });

  test('holds up a card for 12 seconds at most', async () => {
    const { engine, server, screen, heard } = openAgentChat();
    screen.typewriter = { ...scriptedTypewriter(), end: () => new Promise(() => {}) };
    void engine.send('Why?');
    await pass();
    server.stream.say(ACCEPTED, { t: 'So' }, { resource: { type: 'PROFILE', id: 'p' } });
    await pass(11_900);
    expect(heard()).toEqual(['accepted']);
    await pass(200);
    expect(heard()).toEqual(['save "So"', 'resource "PROFILE"']);
  });
});

test('what is left of a turn never reaches the next one', async () => {
  const { engine, server, reply, heard } = openAgentChat();
  void engine.send('One?');
  await pass();
  const first = server.stream;
  first.say(ACCEPTED, { t: 'First' }, { questions: ['And?'] }, { t: 'more' }, { done: true });
  await pass(10);
  engine.stop();
  void engine.send('Two?');
  await pass();
  server.stream.say(ACCEPTED, { t: 'Second' });
  first.say({ t: 'late' });
  await pass(20_000);
  expect(heard()).toEqual(['accepted', 'accepted']);
  expect(reply()).toMatchObject({ thinking: 'output', disableBottomInput: true, showStop: true });
  expect(server.stream.isClosed).toBe(false);
  server.stream.say({ questions: [] });
  await pass(1000);
  expect(heard()).toEqual(['save "Second"', 'questions []']);
});
