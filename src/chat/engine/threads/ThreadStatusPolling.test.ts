/*
 * Checks how the status of a thread is followed when its reply doesn't stream to this device, with
 * fake timers and with a thread search and a message reload that are answered by hand. `open`
 * starts the polling on thread `t`, which sends the first search at once. A test then answers with
 * `say`, moves the clock or the app state, and reads the outcome from the one line that `shown`
 * makes. The counts of calls matter as much as the state, as they prove that polling or reloading
 * has stopped.
 */
import { answerByHand } from '@/testing/answerByHand';
import { chatWorld, type ChatWorld } from '../ChatWorld';
import { changeMessages, createConversation, setReply } from '../Conversation';
import type { AgentThread } from '../types';
import { ThreadStatusPolling } from './ThreadStatusPolling';

beforeEach(() => {
  // Installed before `open` starts the polling, so that its timers run on the test's clock.
  jest.useFakeTimers();
  for (const level of ['log', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => jest.useRealTimers());

function open({ appState = 'active' } = {}) {
  const server = answerByHand<unknown[], unknown>();
  const reload = answerByHand<[string], void>();
  // `hear` does nothing until the polling subscribes, and is its listener from then on.
  const app = { state: appState, hear: () => {} };
  const world: ChatWorld = {
    ...chatWorld,
    calls: {
      ...chatWorld.calls,
      searchAgentThreads: server.call as ChatWorld['calls']['searchAgentThreads'],
    },
    appState: () => app.state,
    onAppStateChange: (listener) => {
      app.hear = listener;
      return () => {};
    },
  };
  const conversation = createConversation('a', 't');
  changeMessages(conversation, () => [{ id: '1', from: 'USER', text: 'Well?' }]);
  // Threads whose reply the user has stopped. The polling reads the set and, through the callback
  // below, takes ids out of it.
  const stopped = new Set<string>();
  const stored: AgentThread[] = [];
  const isChatSendRecoveryActive = jest.fn(() => false);
  const polling = new ThreadStatusPolling({
    conversation,
    world,
    sync: {
      updateMessagesFromServer: reload.call,
      upsertThreadInStore: (thread) => void stored.push(thread),
    },
    isChatSendRecoveryActive,
    isThreadLocallyInterrupted: (id) => stopped.has(id),
    onThreadStatusIdleAfterLocalInterrupt: (id) => void stopped.delete(id),
  });
  polling.start();
  const say = async (status?: AgentThread['status'], more: Partial<AgentThread> = {}) => {
    const { threadId } = conversation.getState();
    // Without a status the result list is empty, as for a thread that the server doesn't have.
    server.answer({
      code: 1,
      data: { results: status ? [{ id: threadId, agentId: 'a', status, ...more }] : [] },
    });
    // Moves no time, but lets the promises behind the answer run.
    await jest.advanceTimersByTimeAsync(0);
  };
  const turnTo = (state: string) => {
    // The state is set before the listener is called, which gets no argument and has to read it
    // from the world.
    app.state = state;
    app.hear();
  };
  // "IDLE? end: row ..." reads as status, a question mark while the status isn't known, how far
  // the reply is, and the rows, with dots for a loading one.
  const shown = () => {
    const { messages, threadStatus, isThreadStatusKnown, reply } = conversation.getState();
    const rows = messages.map(({ loading }) => (loading ? '...' : 'row')).join(' ');
    return `${threadStatus}${isThreadStatusKnown ? '' : '?'} ${reply.thinking}: ${rows}`;
  };
  return {
    server,
    reload,
    conversation,
    polling,
    stopped,
    stored,
    isChatSendRecoveryActive,
    say,
    turnTo,
    shown,
  };
}

test('a reply that comes without a stream is shown to come, and is fetched twice once it is there', async () => {
  const { server, reload, conversation, say, shown } = open();
  expect(shown()).toBe('IDLE? end: row');
  await say('PROCESSING');
  expect(shown()).toBe('PROCESSING loading: row ...');
  await jest.advanceTimersByTimeAsync(3000);
  await say('PROCESSING');
  await jest.advanceTimersByTimeAsync(3000);
  await say('IDLE', { questions: ['And then?'] });
  expect(shown()).toBe('IDLE end: row');
  expect(conversation.getState().questions).toEqual(['And then?']);
  expect(reload.asked).toEqual([['t']]);

  // The second reload waits for the end of the first, however long that takes.
  await jest.advanceTimersByTimeAsync(5000);
  expect(reload.asked).toHaveLength(1);
  reload.fail(new Error('offline'));
  // The second one follows 1200 ms after the first has ended, even when that one failed: nothing
  // at 1199, and one more call after that.
  await jest.advanceTimersByTimeAsync(1199);
  expect(reload.asked).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(reload.asked).toHaveLength(2);
  // Three searches, at 0, 3000 and 6000 ms; the minute that has passed since added none.
  expect(server.asked).toHaveLength(3);
});

test('an idle thread, and one that the server lacks, stay as they are', async () => {
  const { reload, conversation, stored, say, turnTo, shown } = open();
  const { messages } = conversation.getState();
  await say('IDLE');
  turnTo('background');
  turnTo('active');
  await say();
  expect(shown()).toBe('IDLE end: row');
  // Compared by identity: an idle answer must not even replace the list with an equal one.
  expect(conversation.getState().messages).toBe(messages);
  expect(stored).toHaveLength(1);
  expect(reload.asked).toEqual([]);
});

test('a reply that the user has stopped stays ended while the server still works on it', async () => {
  const { server, reload, stopped, stored, say, turnTo, shown } = open();
  stopped.add('t');
  await say('PROCESSING');
  expect(shown()).toBe('IDLE end: row');
  await jest.advanceTimersByTimeAsync(10_000);
  // Ten seconds bring no second search, so a stopped reply isn't followed any further.
  expect(server.asked).toHaveLength(1);
  expect([...stopped]).toEqual(['t']);
  expect(stored).toEqual([]);
  turnTo('inactive');
  turnTo('active');
  await say('IDLE');
  // The mark goes only when the server itself reports the thread idle. No reload follows, as no
  // reply was being awaited here.
  expect([...stopped]).toEqual([]);
  expect(reload.asked).toEqual([]);
});

test('an answer that comes after another thread was opened changes nothing', async () => {
  const { server, conversation, stored, polling, say, shown } = open();
  conversation.setState({ threadId: 'next' });
  // Answers the search that was made for `t`, though with the id of `next`, so the id in the
  // answer can't be what gives it away as outdated.
  await say('PROCESSING');
  expect([shown(), stored]).toEqual(['IDLE? end: row', []]);
  await say('PROCESSING');
  expect(shown()).toBe('PROCESSING loading: row ...');
  conversation.setState({ threadId: '' });
  // Without a thread the status is unknown again and the following ends, but the rows are left as
  // they were.
  expect(shown()).toBe('IDLE? end: row ...');
  await jest.advanceTimersByTimeAsync(10_000);
  expect(server.asked).toHaveLength(2);
  polling.dispose();
});

test('back in front the thread is asked for, unless somebody else does', async () => {
  const { server, isChatSendRecoveryActive, turnTo } = open();
  turnTo('background');
  isChatSendRecoveryActive.mockReturnValue(true);
  turnTo('active');
  // The one search is that of the start; while the recovery of a sending is active, coming back
  // adds none.
  expect(server.asked).toHaveLength(1);
  turnTo('background');
  isChatSendRecoveryActive.mockReturnValue(false);
  turnTo('active');
  expect(server.asked).toHaveLength(2);
});

test('a failure ends the following, but not a reply that streams to this device', async () => {
  const followed = open();
  await followed.say('PROCESSING');
  await jest.advanceTimersByTimeAsync(3000);
  followed.server.fail(new Error('offline'));
  await jest.advanceTimersByTimeAsync(10_000);
  // The reply counts as ended, while its loading row stays. The two calls show that a failed
  // search isn't tried again.
  expect(followed.shown()).toBe('IDLE end: row ...');
  expect(followed.server.asked).toHaveLength(2);

  const streaming = open();
  setReply(streaming.conversation, { thinking: 'output' });
  await streaming.say('PROCESSING');
  await jest.advanceTimersByTimeAsync(3000);
  streaming.server.fail(new Error('offline'));
  await jest.advanceTimersByTimeAsync(0);
  // The status falls back to idle here too, but the reply keeps its `output` state, because its
  // stream decides when it ends.
  expect(streaming.shown()).toBe('IDLE output: row');
});

test('what might have been asked next doesn’t come back once the user has asked something else', async () => {
  const { conversation, say } = open();
  // A new question is already on its way, so suggestions that belong to the turn before must not
  // appear.
  setReply(conversation, { streamKind: 'chat', thinking: 'init' });
  await say('IDLE', { questions: ['And then?'] });
  expect(conversation.getState().questions).toEqual([]);
});
