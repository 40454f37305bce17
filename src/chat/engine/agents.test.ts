// The app's calls about agents and threads, against the local back end.
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';

const backend = localBackend();

const loadApp = () =>
  withConfiguration({ API_BASE_URL_DEFAULT: backend.url, API_BASE_URL_BACKUP: backend.url }, () => ({
    ...jest.requireActual<typeof import('./api/agents')>('./api/agents'),
    ...jest.requireActual<typeof import('./newestMessages')>('./newestMessages'),
    ...jest.requireActual<typeof import('./resolveChatAgent')>('./resolveChatAgent'),
    ...jest.requireActual<typeof import('./useAgentsStore')>('./useAgentsStore'),
    ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
  }));
let app: ReturnType<typeof loadApp>;

beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.post('/test/seed');
  app = loadApp();
  const { accessToken, refreshToken } = await backend.signInByCode('mei@example.com');
  await app.useAuthStore.getState().setTokens(accessToken, refreshToken, '{}');
});
afterEach(() => jest.restoreAllMocks());

const SEARCH = '/rest/agents/search';
const searches = async (): Promise<number> => (await backend.get('/test/calls')).data[SEARCH] ?? 0;
const listed = () => app.useAgentsStore.getState().listData.map(({ id, name }) => `${id}: ${name}`);

test('an agent that the app lacks is asked for once, and then known', async () => {
  app.useAgentsStore.getState().updateListData([{ id: 'shan', name: 'old' }]);
  const [one, two] = await Promise.all([app.resolveChatAgent('yue'), app.resolveChatAgent('yue')]);
  expect(one).toMatchObject({ id: 'yue', name: 'Yue' });
  expect(two).toBe(one);
  expect(await app.resolveChatAgent('yue')).toBe(one);
  expect(await searches()).toBe(1);

  await app.refreshChatAgent('shan');
  expect(listed()).toEqual(['shan: Shan', 'yue: Yue']);
  expect(await app.refreshChatAgent(' ')).toBeUndefined();
  expect(await searches()).toBe(2);
});

test('an agent that could not be had is asked for again', async () => {
  expect(await app.resolveChatAgent('nobody')).toBeUndefined();
  await backend.post('/test/faults', { path: SEARCH, code: 422, times: 1 });
  await expect(app.resolveChatAgent('nobody')).rejects.toMatchObject({ code: 422 });
  expect(await app.resolveChatAgent('nobody')).toBeUndefined();
  expect(await searches()).toBe(3);
  expect(listed()).toEqual([]);
});

test('the newest messages of a thread come oldest first', async () => {
  const sort = [{ field: 'updatedAt', order: -1 as const }];
  const { data } = await app.searchAgentThreads({ sort, pagination: { offset: 0, limit: 1 } });
  const { id: threadId, agentId, updatedAt } = data!.results[0]!;
  const messages = await app.loadNewestMessages({ agentId, threadId }, 30);
  expect(messages).toHaveLength(30);
  expect(messages.at(-1)!.updatedAt).toBe(updatedAt);
  expect(messages.map(({ createdAt }) => createdAt)).toEqual(
    messages.map(({ createdAt }) => createdAt).sort(),
  );
});

test('a thread from its creation to its end', async () => {
  const resources = [{ type: 'DAILY_GUIDANCE', id: 'p', date: { year: 2025, month: 3, day: 7 } } as const];
  const body = { title: 'My day', tags: ['daily_guidance_p_2025-03-07', 'daily_guidance_p'], resources };
  const { id } = (await app.createAgentThread('quilmar', body)).data!;
  const found = async () =>
    (await app.searchAgentThreads({ filter: { agentId: 'quilmar', tags: 'daily_guidance_p' } })).data!
      .results;
  expect(await found()).toMatchObject([{ id, agentId: 'quilmar', status: 'IDLE', ...body }]);
  await app.updateAgentThread({ agentId: 'quilmar', threadId: id }, { title: 'A good day' });
  expect(await found()).toMatchObject([{ id, title: 'A good day' }]);
  const cleared = await app.clearAgentMessages({ agentId: 'quilmar', threadId: { $in: [id] } });
  expect(cleared).toMatchObject({ code: 1, data: { result: true } });
  expect(await app.clearThreads({ id: { $in: [id] } })).toMatchObject({ data: { result: true } });
  expect(await found()).toEqual([]);
});
