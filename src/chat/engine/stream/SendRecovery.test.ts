/*
 * Plays a chat against a pretend server whose stream breaks, stays silent or speaks late, and
 * checks what becomes of the question. A test sends, sets what the server would tell of the thread
 * and its messages, and lets fake time run with pass(), so that the polls of the recovery fall on
 * known seconds. heard() then gives what the screen was told, tracked() what statistics got. The
 * last test needs no chat: it hands lists of messages straight to the function that looks for
 * signs of the question.
 */
import { noteServerTime } from '@/core/http/serverClock';
import { openAgentChat, pass } from '../testing/openAgentChat';
import type { AgentMessage, AgentThread } from '../types';
import { inspectRecoveredChatMessages } from './recoveredMessages';
import { isChatSendRecoveryActive } from './SendRecovery';

const NOW = Date.parse('2026-03-01T08:00:00Z');

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  noteServerTime(new Date().toISOString());
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const ACCEPTED = { accepted: true, traceId: 'tr', stoppable: true };
/**
 * Seconds count from NOW, about when the tests send. 0 is a time like any other; left out, the row
 * has none. The id is built from the arguments, so equal calls give the same message.
 */
const row = (from: 'USER' | 'AI', text: string, secondsLater?: number): AgentMessage => ({
  id: `${from}${text}${secondsLater}`,
  threadId: 't',
  from,
  text,
  createdAt: secondsLater === undefined ? undefined : new Date(NOW + secondsLater * 1000).toISOString(),
});

async function openWithQuestion() {
  const chat = openAgentChat();
  const reads = jest.spyOn(chat.server.world.calls, 'searchAgentThreads');
  const sent = chat.engine.send('Why?');
  await pass();
  const setThread = (thread: Partial<AgentThread>) => {
    chat.server.threads = [{ id: 't', agentId: 'a', ...thread }];
  };
  // sent is still open here. It goes out inside an object, because an async function that returned
  // the promise itself would wait for it.
  return { ...chat, sent, reads, setThread };
}

test('a reply whose stream broke is waited for, and fetched', async () => {
  const { server, setThread, reply, heard, tracked, engine } = await openWithQuestion();
  server.stream.say(ACCEPTED, { t: 'Because' });
  await pass();
  // Set before the stream ends, since the first poll goes out at once.
  setThread({ status: 'PROCESSING', traceId: 'tr', stoppable: true });
  server.stream.end();
  expect(isChatSendRecoveryActive('a', 't')).toBe(true);
  await pass(10_000);
  expect(reply()).toMatchObject({ thinking: 'output', disableBottomInput: true, showStop: true });
  expect(await engine.send('Again?')).toBe(false);

  setThread({ status: 'IDLE' });
  server.messages = [row('USER', 'Why?', 0), row('AI', 'Because of it', 5)];
  // Polls at 0, 3, 6 and 9 seconds found the thread busy. The one at 12 finds it idle, reads the
  // messages, and the reply among them makes this a recovered one.
  await pass(4000);
  expect(heard()).toEqual(['accepted', 'reload "t"']);
  expect(tracked().at(-1)).toBe('chat_response_complete 断线恢复');
  expect(reply()).toMatchObject({ thinking: 'end', disableBottomInput: false });
  expect(isChatSendRecoveryActive('a', 't')).toBe(false);
  expect(server.streams).toHaveLength(1);
});

test.each([
  ['', 0],
  [', though the phone’s clock is ahead of the server’s', -600],
])('a question counts as sent as soon as the thread shows it%s', async (_case, lead) => {
  noteServerTime(new Date(NOW + lead * 1000).toISOString());
  const { server, sent, heard, reads } = await openWithQuestion();
  // With a lead of -600 the question stands 599 seconds before the phone's time, beyond the 300
  // that an echo may be old. It is found because the sending time is first turned into server
  // time.
  server.messages = [row('USER', 'Why?', lead + 1), row('AI', 'Because', lead + 2)];
  server.stream.fail();
  await pass(1000);
  expect(heard()).toEqual(['accepted', 'reload "t"']);
  expect(reads).toHaveBeenCalledTimes(1);
  expect(await sent).toBe(true);
});

test.each([
  ['without a network a question is given back at once', true, 'end'],
  ['where the network has returned meanwhile, the question may have left', false, 'loading'],
])('%s', async (_case, isStillOffline, thinking) => {
  const { server, engine, heard, reply } = openAgentChat();
  server.world.isOffline = async () => true;
  void engine.send('Why?');
  await pass();
  // Changed before the stream fails: the outcome hangs on the network at that moment, not at the
  // sending.
  server.world.isOffline = async () => isStillOffline;
  server.stream.fail();
  await pass();
  const givenBack = ['taken back', 'failed {"accepted":false,"definitive":false}'];
  expect(heard()).toEqual(isStillOffline ? givenBack : []);
  expect([reply().thinking, isChatSendRecoveryActive('a', 't')]).toEqual([thinking, !isStillOffline]);
  engine.dispose();
});

test.each([
  ['fails at once without a network', true, ['taken back', 'failed {"accepted":false,"definitive":true}']],
  ['may have left where the network has returned meanwhile', false, ['uncertain', 'taken back']],
])('an edit %s', async (_case, isStillOffline, expected) => {
  const { server, engine, heard } = openAgentChat();
  server.world.isOffline = async () => true;
  const sent = engine.send('Why?', 't', { replaceMessageId: 'm1' });
  await pass();
  server.world.isOffline = async () => isStillOffline;
  server.stream.fail();
  // True although nothing was confirmed. An edit that may have left is told as uncertain, and its
  // promise settles without any time passing.
  expect(await sent).toBe(!isStillOffline);
  expect(heard()).toEqual(expected);
});

test.each([
  ['nothing', [], false, ['taken back', 'failed {"accepted":false,"definitive":false}']],
  [
    'only the question',
    [row('USER', 'Why?', 1)],
    true,
    ['accepted', 'failed {"accepted":true,"definitive":false}'],
  ],
])('where %s is found, the search ends after 60 tries', async (_found, messages, isSent, expected) => {
  const { server, sent, heard, reads, reply, tracked } = await openWithQuestion();
  server.messages = messages;
  // The stream says nothing, so the search begins by itself, with poll 1 by the 30 second mark.
  // The next 58 pauses bring polls 2 to 59, and one more pause the sixtieth.
  await pass(30_000);
  expect(reads).toHaveBeenCalledTimes(1);
  await pass(58 * 3000);
  expect(reply().disableBottomInput).toBe(true);
  await pass(3000);
  expect(reads).toHaveBeenCalledTimes(60);
  expect(await sent).toBe(isSent);
  // An echo makes the question accepted, yet with no reply and no work seen on it the search still
  // ends in a failure.
  expect(heard()).toEqual(expected);
  expect(tracked().at(-1)).toBe('chat_result_unconfirmed 结果未确认');
  expect(reply()).toMatchObject({ thinking: 'end', disableBottomInput: false });
  expect(server.stream.isClosed).toBe(true);
  expect(jest.getTimerCount()).toBe(0);
});

test('an answer from before says nothing of the same question asked again', async () => {
  const chat = openAgentChat();
  const earlier = [row('USER', 'Why?', -60), row('AI', 'Because', -1)];
  chat.server.messages = earlier;
  // By their times both rows would pass: 60 seconds is young enough for an echo, and a reply from
  // 1 second before still counts as new. They are left out because the conversation holds their
  // ids before the question is sent.
  chat.conversation.setState({ messages: earlier });
  void chat.engine.send('Why?');
  await pass();
  chat.server.stream.fail();
  await pass(10_000);
  expect(chat.heard()).toEqual([]);
  chat.engine.dispose();
});

test('neither an answer to an earlier question nor the work on it proves that this one arrived', async () => {
  const { server, setThread, heard, sent } = await openWithQuestion();
  setThread({ status: 'PROCESSING' });
  server.stream.fail();
  await pass(10_000);
  setThread({ status: 'IDLE' });
  // The reply is newer than the sending, but without an echo of 'Why?' neither it nor the busy
  // thread is put down to this question.
  server.messages = [row('USER', 'Earlier?', -5), row('AI', 'That is why', 5)];
  await pass(60 * 3000);
  expect(await sent).toBe(false);
  expect(heard()).toEqual(['taken back', 'failed {"accepted":false,"definitive":false}']);
});

test('a stream that begins late is heard, whatever the search says', async () => {
  const { server, sent, heard, setThread, reply, reads, tracked } = await openWithQuestion();
  await pass(34_000);
  expect(reply()).toMatchObject({ thinking: 'loading', disableBottomInput: true });
  // The thread is asked for just before the server takes the question.
  const answer = await server.world.calls.searchAgentThreads({});
  reads.mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    return answer;
  });
  // This leads to 36.2 seconds. The third poll left at 36 and gets its old answer at 36.5, after
  // the acceptance below; it must not end a reply that is still being told.
  await pass(2200);
  setThread({ status: 'PROCESSING' });
  server.stream.say(ACCEPTED, { t: 'Because' });
  expect(await sent).toBe(true);
  await pass(10_000);
  server.stream.say({ t: ' of it' }, { done: true });
  await pass(2000);
  expect(heard()).toEqual(['accepted', 'reload "t"']);
  expect(tracked().at(-1)).toBe('chat_response_complete 实时回复');
  expect(jest.getTimerCount()).toBe(0);
});

test('nothing is asked in the background, and at once when the app is back', async () => {
  const { server, reads, engine } = await openWithQuestion();
  server.setAppState('background');
  server.stream.fail();
  // Rounds in the background aren't counted as tries, so they use up nothing of the 60.
  await pass(60_000);
  expect(reads).not.toHaveBeenCalled();
  server.setAppState('active');
  // No pass() in between: coming back asks the server within the same step.
  expect(reads).toHaveBeenCalledTimes(1);
  engine.dispose();
});

test('failing and silent searches are no sign of anything', async () => {
  const { server, reads, heard, engine } = await openWithQuestion();
  reads.mockRejectedValueOnce(new Error('no')).mockReturnValueOnce(new Promise(() => {}));
  server.stream.fail();
  // The first search fails at once, the second follows after 3 seconds and is silent up to its
  // limit of 10, and the third comes 3 seconds later.
  await pass(3000 + 10_000 + 3000);
  expect(reads).toHaveBeenCalledTimes(3);
  expect(heard()).toEqual([]);
  engine.stop();
  expect(heard()).toEqual(['taken back']);
  await pass(60_000);
  expect(reads).toHaveBeenCalledTimes(3);
  expect(isChatSendRecoveryActive('a', 't')).toBe(false);
});

// Lists run from newest to oldest, so without times the order alone tells that a reply follows its
// echo. An echo may be 300 seconds older than the sending: -299 passes, -301 doesn't. Differences
// in white space don't matter, and an empty question has no echo.
test.each<[string, AgentMessage[], string, string]>([
  [
    'an echo and its reply',
    [row('AI', 'Because', 2), row('USER', 'Why\n not?', 1)],
    'Why not?',
    'echo reply new',
  ],
  ['an echo alone', [row('USER', 'Why?', -299)], 'Why?', 'echo'],
  ['one that is too old', [row('USER', 'Why?', -301)], 'Why?', ''],
  ['rows without a time', [row('AI', 'Because'), row('USER', 'Why?')], 'Why?', 'echo reply'],
  ['a reply from shortly before', [row('AI', 'Because', -2)], 'Why?', 'new'],
  [
    'times in milliseconds',
    [{ ...row('AI', 'Because'), createdAt: NOW as unknown as string }],
    'Why?',
    'new',
  ],
  ['cards and blanks', [{ ...row('AI', 'x', 1), type: 'RESOURCE' }, row('AI', ' ', 1)], 'Why?', ''],
  ['nothing to compare with', [row('USER', '', 1), row('AI', 'Because', 1)], '', 'new'],
])('the newest messages tell: %s', (_what, messages, sentText, expected) => {
  const evidence = inspectRecoveredChatMessages(messages, sentText, NOW);
  const { hasUserEcho, hasAiAfterUserEcho, hasAiAfterSubmittedAt } = evidence;
  const signs = [hasUserEcho && 'echo', hasAiAfterUserEcho && 'reply', hasAiAfterSubmittedAt && 'new'];
  expect(signs.filter(Boolean).join(' ')).toBe(expected);
});
