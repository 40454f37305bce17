// The history against the local back end: what the lists hold after each step.
import type { AgentThread } from '@/chat/engine/types';
import { CHAT_LIST_CACHE_KEY, THREADS_CACHE_KEY } from '@/core/storage/StorageKeys';
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';

/**
 * One back end serves the whole file; the reset before each test is what keeps their threads and
 * call counts apart.
 */
const backend = localBackend();

/**
 * Gathers the class, the stores and the calls within the configuration, where both base URLs lead
 * to the local back end. Take them from here: an import at the top would be evaluated before that
 * configuration is set.
 */
function loadApp() {
  return withConfiguration({ API_BASE_URL_DEFAULT: backend.url, API_BASE_URL_BACKUP: backend.url }, () => ({
    ...jest.requireActual<typeof import('./ChatHistory')>('./ChatHistory'),
    ...jest.requireActual<typeof import('@/chat/engine/api/agents')>('@/chat/engine/api/agents'),
    ...jest.requireActual<typeof import('@/chat/engine/useAgentsStore')>('@/chat/engine/useAgentsStore'),
    ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
    ...jest.requireActual<typeof import('@/core/session/useUserStore')>('@/core/session/useUserStore'),
    ...jest.requireActual<typeof import('@/platform/keyValue')>('@/platform/keyValue'),
    ...jest.requireActual<typeof import('@/platform/transport')>('@/platform/transport'),
  }));
}

let app: ReturnType<typeof loadApp>;
let history: InstanceType<typeof app.ChatHistory>;
const agent = { id: 'quilmar', name: 'Quilmar' };
/**
 * Reads the store anew at each call, so a check after a step never looks at the list from before
 * it.
 */
const shown = (): readonly AgentThread[] => app.useAgentsStore.getState().threadsByAgentId.quilmar ?? [];
const asked = async () => (await backend.get('/test/calls')).data['/rest/agents/search-threads'] ?? 0;
const row = (thread: AgentThread) => ({ agent, threadId: thread.id });

// The agent has to be in the store before a history opens: without a known agent, refresh reports
// an error and asks for nothing.
beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.post('/test/reset');
  app = loadApp();
  const { accessToken, refreshToken } = await backend.signInByCode('a@example.com');
  await app.useAuthStore.getState().setTokens(accessToken, refreshToken, '{}');
  app.useUserStore.setState({ userInfo: { id: 'u' } as never });
  app.useAgentsStore.getState().updateListData([agent]);
  // Made one after another, so that a higher title is a newer thread. 70 threads make pages of 30,
  // 30 and 10.
  for (let number = 0; number < 70; number++) await app.createAgentThread('quilmar', { title: `${number}` });
  // A new history has no last refresh and no drag, so its first open always asks, and loadMore
  // does nothing yet.
  history = new app.ChatHistory();
});
afterEach(() => jest.restoreAllMocks());

test('pages follow one another without a gap, also after a deletion', async () => {
  await history.open();
  expect(shown()).toHaveLength(30);
  // Shortly after, nothing can have changed much.
  const now = Date.now;
  // One second is well inside the gap of 20,000 ms, so the second open returns early. The real
  // clock is kept in a variable first, or the mock would call itself.
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 1000);
  await history.open();
  // A list that nobody has scrolled is at its end by chance.
  await history.loadMore();
  expect([await asked(), shown().length]).toEqual([1, 30]);

  // Takes the five newest, 65 to 69. The next offset falls from 30 to 25 and the total from 70 to
  // 65.
  expect(await history.remove(shown().slice(0, 5).map(row))).toBe(true);
  expect(shown()).toHaveLength(25);
  history.noteDrag();
  // The two pages start at 25 and 55 and bring 30 and 10 threads. Had the offset stayed at 30,
  // five threads would be missing below.
  await history.loadMore();
  await history.loadMore();
  const titles = shown().map(({ title }) => Number(title));
  expect(titles.toSorted((a, b) => a - b)).toEqual(Array.from({ length: 65 }, (_, index) => index));
  await history.loadMore();
  // The opening and two pages make three searches; the last loadMore sent none, as 65 of 65 were
  // loaded.
  expect(await asked()).toBe(3);

  // A pull asks for as many as are there, and notices a title that was changed elsewhere.
  const last = shown().at(-1)!;
  // Goes past the history, so the store still holds the old title until the pull.
  await app.updateAgentThread({ agentId: 'quilmar', threadId: last.id }, { title: 'new' });
  await history.pull();
  expect(shown()).toHaveLength(65);
  expect(shown().find(({ id }) => id === last.id)?.title).toBe('new');
});

test('whoever deletes all that was loaded waits for the next ones, and doesn’t read that there are none', async () => {
  const { getState, subscribe } = app.useAgentsStore;
  await history.open();
  await history.remove(shown().map(row));
  // The removal doesn't wait for the refresh it starts. With 40 threads left it sets this status
  // itself, since a list that was once ready ignores later attempts.
  expect(getState().threadsLoadStatus).toBe('loading');
  // Nothing is awaited between the check above and this subscription, so the change can't slip
  // through. An error would end the wait too; the length below tells the two apart.
  await new Promise<void>((resolve) =>
    subscribe(({ threadsLoadStatus }) => {
      if (threadsLoadStatus !== 'loading') resolve();
    }),
  );
  expect(shown()).toHaveLength(30);
});

test('nothing changes here that the back end has not done', async () => {
  await history.open();
  const [first] = shown();
  await history.rename(row(first!), 'Tea');
  expect(shown()[0]).toMatchObject({ id: first!.id, title: 'Tea' });

  // Strikes once only, so the calls after it are answered as usual. The rename throws the answer
  // before it touches any list.
  await backend.post('/test/faults', { path: '/rest/agents/*', code: 409, times: 1 });
  await expect(history.rename(row(first!), 'Coffee')).rejects.toMatchObject({ code: 409 });
  await backend.post('/test/faults', {
    path: '/rest/agents/delete-threads',
    data: { result: false },
    times: 1,
  });
  expect(await history.remove([row(first!)])).toBe(false);
  expect(await history.remove([])).toBe(false);
  expect(shown()[0]?.title).toBe('Tea');

  // An answer that comes after a sign-out brings nobody's threads back.
  const refresh = history.pull();
  // The pull noted the older version when it began, so its answer no longer fits the session and
  // is dropped before it reaches the store.
  app.useAuthStore.setState(({ authVersion }) => ({ isAuthenticated: false, authVersion: authVersion + 1 }));
  app.useAgentsStore.getState().clearAllData();
  // Resolves even so, because refresh catches what goes wrong inside it.
  await refresh;
  expect(shown()).toEqual([]);
});

test('a list that was on its way during a deletion brings nothing back', async () => {
  await history.open();
  const [first] = shown();
  const { transport } = app;
  const send = transport.send.bind(transport);
  // Holds back one answer that still contains the thread, and deletes the thread meanwhile. Later
  // sends, that of the deletion included, take the real way. The pull then sees that the count of
  // changes has moved, and searches again.
  jest.spyOn(transport, 'send').mockImplementationOnce(async (request) => {
    const answer = await send(request);
    await history.remove([row(first!)]);
    return answer;
  });
  await history.pull();
  expect(shown().map(({ id }) => id)).not.toContain(first!.id);
});

test.each([CHAT_LIST_CACHE_KEY, THREADS_CACHE_KEY])(
  'a list that has come takes no new title back while the device writes %s',
  async (key) => {
    // A second agent, so that the renamed thread is alone in its list.
    const other = { id: 'quilmar-time', name: 'Time' };
    app.useAgentsStore.getState().updateListData([agent, other]);
    const { data: thread } = await app.createAgentThread(other.id, { title: 'Tea' });
    const { keyValue, useAgentsStore } = app;
    const write = keyValue.set.bind(keyValue);
    let renaming: Promise<void> | undefined;
    jest.spyOn(keyValue, 'set').mockImplementation(async (name, text) => {
      // The rename writes to the device as well: without the second condition its own writes would
      // start further renames.
      if (name === key && !renaming) {
        // Subscribed before the rename starts, so its change to the store can't be missed. The
        // write goes on only after that.
        const isShown = new Promise((resolve) => useAgentsStore.subscribe(resolve));
        renaming = history.rename({ agent: other, threadId: thread!.id }, 'Coffee');
        await isShown;
      }
      return write(name, text);
    });
    await history.open();
    // The rename still has its own writes to finish after open has returned.
    await renaming;
    expect(useAgentsStore.getState().threadsByAgentId[other.id]).toMatchObject([{ title: 'Coffee' }]);
  },
);
