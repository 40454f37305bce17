/*
 * Runs skills through the whole chat engine against a test server and checks what the screen, the
 * callbacks and the analytics get to see. A shared helper starts a run on a thread that is at
 * work; each test then feeds stream events, changes the thread or stops the run, and moves the
 * fake clock on. Time is the main tool here: the expected counts and moments follow from a poll
 * every 10 seconds, a silence limit of 180 seconds and a settling wait of 100 milliseconds.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { canLocalStop } from '../Conversation';
import { openAgentChat, pass } from '../testing/openAgentChat';
import type { AgentStreamEvent } from './streamEvents';

/**
 * Message times are given relative to this moment, at which the fake clock starts.
 */
const NOW = Date.parse('2026-03-01T08:00:00Z');

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/**
 * Comes back with the request sent and no event heard yet, so each test decides what the first
 * sign is.
 */
async function openWithRun() {
  const chat = openAgentChat();
  const reads = jest.spyOn(chat.server.world.calls, 'searchAgentThreads');
  const setStatus = (status: 'IDLE' | 'PROCESSING') => {
    // The list is replaced as a whole, so the next poll sees the new status.
    chat.server.threads = [{ id: 't', agentId: 'a', status }];
  };
  setStatus('PROCESSING');
  const [onConfirm, onComplete] = [jest.fn(), jest.fn()];
  const request = { instructionId: 'i', message: ' Go ', data: { year: 2026 }, onConfirm, onComplete };
  const started = chat.engine.sendInstruction(request);
  await pass();
  return { ...chat, started, reads, setStatus, onConfirm, onComplete };
}

test('a skill runs to its end, and can’t be stopped', async () => {
  const run = await openWithRun();
  const { engine, server, conversation, reply, heard, tracked, onConfirm, onComplete } = run;
  expect(await run.started).toBe(true);
  expect(server.stream.body).toEqual({
    threadId: 't',
    instruction: 'i',
    message: 'Go',
    data: { year: 2026 },
  });
  server.stream.say({ accepted: true, traceId: 'tr', stoppable: true }, { t: 'Done' });
  void engine.interrupt();
  await pass(25_000);
  // The first poll goes out with the confirmation, the others after 10 and 20 seconds, which makes
  // three within 25.
  expect(run.reads).toHaveBeenCalledTimes(3);
  expect(reply()).toMatchObject({ thinking: 'output', disableBottomInput: true, showStop: false });
  expect(canLocalStop(conversation.getState())).toBe(false);

  server.stream.say({ done: true });
  server.stream.end();
  // The last event doesn't complete the run at once: the settling wait is 100 ms, so 99 are still
  // too few and one more is enough.
  await pass(99);
  expect(onComplete).not.toHaveBeenCalled();
  await pass(1);
  expect(heard()).toEqual(['reload "t"']);
  expect(reply()).toMatchObject({ thinking: 'end', disableBottomInput: false, streamKind: null });
  expect([onConfirm, onComplete].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(tracked()).toEqual(['skill_generate_start', 'skill_generate_complete 实时回复']);
  // A poll timer left behind would show up here.
  expect(jest.getTimerCount()).toBe(0);
});

const ERROR = { code: 400, errorCode: 'ANNUAL_REPORT_YEAR_BEFORE_BIRTH' };
/**
 * The names shift on the way: `code` 400 of the event is told as `errorCode`, and its `errorCode`
 * as `businessErrorCode`.
 */
const TOLD = '{"hasError":true,"errorCode":400,"businessErrorCode":"ANNUAL_REPORT_YEAR_BEFORE_BIRTH"}';

// Neither event confirms the run, so the end of the stream finishes it as failed. Without an error
// event there is no code to go by, hence the reason 'unknown'.
test.each<[string, AgentStreamEvent[], string, string]>([
  ['no sign', [{ process: 'Looking' }], '{"hasError":true}', 'unknown'],
  ['an error', [{ error: ERROR }], TOLD, 'request_rejected'],
])('a run whose stream ends after %s has failed', async (_what, events, error, reason) => {
  const { server, heard, tracked, onConfirm, onComplete } = await openWithRun();
  server.stream.say(...events);
  server.stream.end();
  await pass(100);
  // The failure is told at once and the reload follows after the settling wait, so the order
  // matters.
  expect(heard()).toEqual([`instruction failed ${error}`, 'reload "t"']);
  expect(tracked().at(-1)).toBe(`skill_generate_fail ${reason}`);
  expect(onConfirm).not.toHaveBeenCalled();
  expect(onComplete).toHaveBeenCalledTimes(1);
});

// The run is confirmed before the stream breaks, so the polls go on alone. Only a message made
// since the start counts: one second after `NOW` is a result, one second before is not.
test.each([
  ['with a result', 1, 'skill_generate_complete 断线恢复'],
  ['with an older result only', -1, 'skill_result_unconfirmed 结果未确认'],
])('a run whose stream broke ends with the thread, %s', async (_what, secondsLater, outcome) => {
  const { server, setStatus, heard, tracked, onComplete } = await openWithRun();
  server.stream.say({ accepted: true });
  server.stream.fail();
  await pass(15_000);
  expect(heard()).toEqual([]);
  const createdAt = new Date(NOW + secondsLater * 1000).toISOString();
  server.messages = [{ id: 'm', threadId: 't', from: 'AI', text: 'Done', createdAt }];
  setStatus('IDLE');
  // The polls at 0 and 10 seconds saw the thread at work; this passes the one at 20, which finds
  // it idle.
  await pass(6000);
  expect(heard()).toEqual(['reload "t"']);
  expect(tracked().at(-1)).toBe(outcome);
  expect(onComplete).toHaveBeenCalledTimes(1);
});

// Without a sign the run ends at 180 seconds, with no poll made. Once accepted it polls at 0, 10
// and so on to 190 seconds, 20 times, and the turn at 200 seconds ends it instead.
test('nobody waits for ever: neither for a first sign, nor for a thread that stays at work', async () => {
  for (const [events, ms] of [
    [[], 180_000],
    [[{ accepted: true }], 200_000],
  ] as const) {
    const { server, reads, reply, onComplete } = await openWithRun();
    server.stream.say(...events);
    await pass(ms - 1);
    expect(onComplete).not.toHaveBeenCalled();
    // One millisecond reaches the limit, the other 100 are the settling wait.
    await pass(101);
    expect(onComplete).toHaveBeenCalledTimes(1);
    expect(reads).toHaveBeenCalledTimes(events.length * 20);
    expect(reply().disableBottomInput).toBe(false);
    expect(jest.getTimerCount()).toBe(0);
  }
});

// The last case stops 50 ms into the settling wait, when the run is finished but its `onComplete`
// is still to come.
test.each<[string, AgentStreamEvent[], number]>([
  ['before a sign', [], 0],
  ['while it runs', [{ accepted: true }, { t: 'So' }, { questions: [] }], 10],
  ['while it ends', [{ accepted: true, done: true }], 50],
])('a stop %s ends the run for those who wait for it, once', async (_when, events, ms) => {
  const { engine, server, reply, heard, reads, onComplete } = await openWithRun();
  server.stream.say(...events);
  await pass(ms);
  engine.stop();
  expect(reply()).toMatchObject({ thinking: 'end', disableBottomInput: false });
  // The next run may begin at once, so the stop has to be through.
  expect(onComplete).not.toHaveBeenCalled();
  await pass();
  expect(onComplete).toHaveBeenCalledTimes(1);
  const asked = reads.mock.calls.length;
  // Long enough for several polls and for the rest of the settling wait, either of which could
  // call `onComplete` a second time.
  await pass(60_000);
  expect(onComplete).toHaveBeenCalledTimes(1);
  expect(reads).toHaveBeenCalledTimes(asked);
  expect(heard()).toEqual([]);
  expect(server.stream.isClosed).toBe(true);
});

// A blank message is refused before a run exists, so nobody is called. A failed request belongs to
// a run, which tells of the error and completes before `sendInstruction` answers.
test('a run that can’t begin says so', async () => {
  const { engine, server, heard, reply } = openAgentChat();
  jest.spyOn(server.world.calls, 'agentStreamInstruction').mockRejectedValue({ code: 'NETWORK_ERROR' });
  const onComplete = jest.fn();
  expect(await engine.sendInstruction({ instructionId: 'i', message: ' ', onComplete })).toBe(false);
  expect(onComplete).not.toHaveBeenCalled();
  expect(await engine.sendInstruction({ instructionId: 'i', message: 'Go', onComplete })).toBe(false);
  expect(heard()).toEqual(['instruction failed {"hasError":true}']);
  expect(onComplete).toHaveBeenCalledTimes(1);
  expect(reply()).toMatchObject({ thinking: 'end', disableBottomInput: false });
});

test('a skill that delivers an asset has its outcome with the asset', async () => {
  const { server, tracked } = await openWithRun();
  const remembered = jest.spyOn(firebaseAnalytics, 'rememberSkillAsset');
  const closed = jest.spyOn(firebaseAnalytics, 'closeSkillAssetRequest');
  server.stream.say({ resource: { type: 'ASSET', id: 'as', status: 'PROCESSING' } }, { done: true });
  await pass(1000);
  expect(remembered).toHaveBeenCalledWith(
    expect.stringMatching(`^skill_${NOW}_`),
    { id: 'as', status: 'PROCESSING' },
    { feature: 'skill', agent_id: 'a', skill_id: 'i' },
    NOW,
  );
  expect(closed.mock.calls).toEqual([[remembered.mock.calls[0]?.[0]]]);
  // No completion is tracked when the run ends, as the request is remembered with the asset and
  // closed under the same key.
  expect(tracked()).toEqual(['skill_generate_start']);
});
