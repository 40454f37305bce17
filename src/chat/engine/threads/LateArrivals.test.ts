/*
 * Runs LateArrivals against a scripted server on fake time and counts two outcomes: reloads of the
 * messages and calls of onBusy. open() builds a conversation with its LateArrivals, say() sets
 * what the server tells of the thread, and pass() moves the clock so that due looks take place.
 * Chats opened with the result of an earlier open() share its server and agent, and so the key of
 * thread 't'. By that key a closed chat reaches the others, through the module's leftInDoubt and
 * followers.
 */
import { createConversation } from '../Conversation';
import { ScriptedChat } from '../testing/scriptedChat';
import { LateArrivals } from './LateArrivals';

const APP_START = Date.now();

// An hour after the module was loaded: a chat opened within ARRIVAL_MS of that starts a watch by
// itself, which would add to the counts.
beforeEach(() => void jest.useFakeTimers({ now: APP_START + 3_600_000 }));
afterEach(() => void jest.useRealTimers());

const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

let agents = 0;

/** Nobody ends the chats of other tests: each test talks with an agent of its own. */
function open({ server, agentId } = { server: new ScriptedChat(), agentId: `a${++agents}` }) {
  const conversation = createConversation(agentId, 't');
  const updateMessagesFromServer = jest.fn(async () => {});
  const onBusy = jest.fn();
  const stopped = new Set<string>();
  const late = new LateArrivals({
    conversation,
    world: server.world,
    sync: { updateMessagesFromServer },
    isThreadLocallyInterrupted: (threadId) => stopped.has(threadId),
    onBusy,
  });
  const say = (status: 'IDLE' | 'PROCESSING', updatedAt: string) => {
    server.threads = [{ id: 't', agentId, status, updatedAt }];
  };
  return { server, agentId, conversation, late, stopped, say, onBusy, reloads: updateMessagesFromServer };
}

test('what the server does after a stop is shown once it is done', async () => {
  const { late, stopped, say, onBusy, reloads } = open();
  say('PROCESSING', '1');
  stopped.add('t');
  late.watch();
  // Looks come at 1 s and then, as the server is at work, at 11, 21, 31, 41 and 51 s. The stop
  // keeps them from calling onBusy.
  await pass(60);
  expect([reloads, onBusy].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  say('IDLE', '2');
  // The look at 61 s finds '2' and reloads. Those at 64, 70 and 82 s find the same updatedAt and
  // leave it at that.
  await pass(40);
  expect(reloads).toHaveBeenCalledTimes(1);
  // The search may have lagged behind.
  await pass(160);
  expect(reloads).toHaveBeenCalledTimes(2);
  expect(jest.getTimerCount()).toBe(0);
});

test('a question that the server takes late is noticed, also in a chat that was left and opened again', async () => {
  const first = open();
  first.conversation.setState({ isSending: true });
  // Left while sending, so the thread goes to leftInDoubt, and the next chat to open it starts a
  // watch.
  first.late.dispose();
  const { say, onBusy, reloads, conversation } = open(first);
  say('IDLE', '1');
  await pass(20);
  expect(reloads).toHaveBeenCalledTimes(1);
  say('PROCESSING', '2');
  await pass(30);
  expect(onBusy).toHaveBeenCalled();
  conversation.setState({ threadId: 'other' });
  // The look planned for 52 s finds another thread on show, asks nothing and plans no more.
  await pass(200);
  expect(jest.getTimerCount()).toBe(0);
});

test('so it is in a chat that was opened before the one with the question had come to its end', async () => {
  const first = open();
  const { say, reloads } = open(first);
  say('IDLE', '1');
  first.conversation.setState({ isSending: true });
  first.late.dispose();
  await pass(1);
  expect(reloads).toHaveBeenCalledTimes(1);
});

test('what came in a chat is looked for once in those below it that show the same thread', async () => {
  const below = open();
  below.say('IDLE', '1');
  const elsewhere = open(below);
  elsewhere.conversation.setState({ threadId: 'other' });
  // Closed with nothing in doubt, so the chat below gets a single look, watch([0]), in place of
  // the whole series.
  open(below).late.dispose();
  await pass(1);
  expect([below, elsewhere].map(({ reloads }) => reloads.mock.calls.length)).toEqual([1, 0]);
  // A skill may still be at work.
  expect([below, elsewhere].map(({ onBusy }) => onBusy.mock.calls.length)).toEqual([1, 0]);
  expect(jest.getTimerCount()).toBe(0);
});

test('who goes back to a chat below on the same thread finds there what was said above', async () => {
  const below = open();
  const above = open(below);
  below.say('IDLE', '1');
  below.server.threads[0]!.questions = ['And then?'];
  above.late.dispose();
  await pass(0);
  expect(below.reloads).toHaveBeenCalledTimes(1);
  expect(below.conversation.getState().questions).toEqual(['And then?']);
});

test('a chat that is left during a look is looked at no more', async () => {
  const { server, late, say } = open();
  say('PROCESSING', '1');
  late.watch();
  const { searchAgentThreads } = server.world.calls;
  jest.spyOn(server.world.calls, 'searchAgentThreads').mockImplementationOnce((query) => {
    // The timer of this look has already fired, so calling it off comes too late: the ended run
    // keeps the look from planning another.
    late.dispose();
    return searchAgentThreads(query);
  });
  await pass(1);
  expect(jest.getTimerCount()).toBe(0);
});

test('back in front, or in a network, the conversation is brought up to date', async () => {
  const { server, say, reloads, late } = open();
  say('IDLE', '1');
  server.setAppState('background');
  server.setAppState('active');
  server.bringNetworkBack();
  await pass(5);
  expect(reloads).toHaveBeenCalledTimes(1);
  // A new watch forgets the updatedAt it has seen, so '1' is reloaded though nothing has changed.
  server.bringNetworkBack();
  await pass(1);
  expect(reloads).toHaveBeenCalledTimes(2);

  // Nobody waits for the next look, which may be far away.
  late.watch();
  await pass(40);
  reloads.mockClear();
  // The next look was due at 46 s of this watch. The return puts a pause of 1 s before those still
  // left.
  server.bringNetworkBack();
  await pass(1);
  expect(reloads).toHaveBeenCalledTimes(1);
});

test('what was sent before the app ended is noticed by the next run', async () => {
  // Back to the time in which opening a chat is enough to start a watch: nobody calls watch()
  // here.
  jest.setSystemTime(APP_START);
  const { say, onBusy, reloads } = open();
  say('IDLE', '1');
  await pass(20);
  say('PROCESSING', '2');
  await pass(30);
  expect([reloads, onBusy].map(({ mock }) => mock.calls.length > 0)).toEqual([true, true]);
});
