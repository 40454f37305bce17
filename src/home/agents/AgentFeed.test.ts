// Against the local back end, which has 250 posts.
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';

/**
 * Shared by all tests, so its state has to be reset before each one.
 */
const backend = localBackend();

/**
 * Loads the modules inside the callback, so that they start under a configuration whose two
 * addresses both lead to the local back end. The feed and the test then share the same stores and
 * client. The spy only records and lets requests through.
 */
async function visit() {
  const app = withConfiguration(
    { API_BASE_URL_DEFAULT: backend.url, API_BASE_URL_BACKUP: backend.url },
    () => ({
      ...jest.requireActual<typeof import('./AgentFeed')>('./AgentFeed'),
      ...jest.requireActual<typeof import('@/core/http/ApiService')>('@/core/http/ApiService'),
      ...jest.requireActual<typeof import('@/core/session/useAuthStore')>('@/core/session/useAuthStore'),
      ...jest.requireActual<typeof import('@/chat/engine/useAgentsStore')>('@/chat/engine/useAgentsStore'),
    }),
  );
  const { accessToken, refreshToken } = await backend.signInByCode('a@example.com');
  await app.useAuthStore.getState().setTokens(accessToken, refreshToken, '{}');
  const client = app.apiService.getHttpClient();
  const post = jest.spyOn(client, 'post');
  const posts = () => app.useAgentsStore.getState().feedList;
  // Likes go unmentioned here only if a test sends none: each recorded post gives one entry,
  // undefined where the body has no pagination.
  const asked = () => post.mock.calls.map(([, body]) => (body as { pagination?: object }).pagination);
  return { feed: new app.AgentFeed(), posts, asked, client, post };
}

beforeEach(async () => {
  // Failures that the tests provoke are logged by the code, and would clutter the output.
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.post('/test/reset');
});
afterEach(() => jest.restoreAllMocks());

test('pages follow each other to the end, also after a refresh', async () => {
  const { feed, posts, asked } = await visit();
  await feed.open(true);
  // The second call finds the first one under way and returns, so 100 and 100 make 200 posts.
  await Promise.all([feed.loadMore(), feed.loadMore()]);
  expect(posts()).toHaveLength(200);
  await feed.refresh();
  // The second page is here already: the third one comes with the same pull.
  await feed.loadMore();
  // The refresh fetched 200 posts as one page, so counting goes on at page 1, which brings nothing
  // new, and then at page 2, which brings the last 50.
  expect(posts()).toHaveLength(250);
  expect(new Set(posts().map(({ id }) => id)).size).toBe(250);
  await feed.loadMore();
  // Five requests: the last pull adds none, because 250 of 250 are here.
  expect(asked()).toEqual([
    { offset: 0, limit: 100 },
    { offset: 1, limit: 100 },
    { offset: 0, limit: 200 },
    { offset: 1, limit: 100 },
    { offset: 2, limit: 100 },
  ]);
});

test('a like counts once the server has taken it, and once', async () => {
  const { feed, posts } = await visit();
  await feed.open(true);
  const { id, likeCount = 0 } = posts()[0]!;
  // Two taps at once: the second is dropped while the first is on its way, so the single fault
  // below is enough to fail the pair.
  const like = () => Promise.all([feed.toggleLike(id), feed.toggleLike(id)]);
  await backend.post('/test/faults', { path: '/rest/feeds*', code: 500, times: 1 });
  await like();
  expect(posts()[0]).toMatchObject({ liked: false, likeCount });
  await like();
  expect(posts()[0]).toMatchObject({ liked: true, likeCount: likeCount + 1 });
  await like();
  expect(posts()[0]).toMatchObject({ liked: false, likeCount });
});

test('a like stays, whatever was on its way meanwhile', async () => {
  const { feed, posts, client, post } = await visit();
  await feed.open(true);
  const { id, likeCount = 0 } = posts()[0]!;
  let deliver = () => {};
  const delivery = new Promise<void>((resolve) => (deliver = resolve));
  // Holds back an answer that was fetched before the like. The inner call goes to the same spy,
  // whose one-time behaviour is used up by then, and so reaches the real client.
  post.mockImplementationOnce(async (...request) => {
    const answer = await client.post(...request);
    await delivery;
    return answer;
  });
  // Not awaited, so that the like can overtake it.
  const refreshing = feed.refresh();
  await feed.toggleLike(id);
  deliver();
  await refreshing;
  expect(posts()[0]).toMatchObject({ id, liked: true, likeCount: likeCount + 1 });
});

test('what a signed-out user asked for comes too late', async () => {
  const { feed, posts, asked } = await visit();
  await feed.open(true);
  const late = feed.loadMore();
  await feed.open(false);
  await late;
  await feed.loadMore();
  // Two requests: the first page and the late one. The pull after signing out sends nothing.
  expect([posts(), asked().length, feed.state.getState().isLoading]).toEqual([[], 2, false]);
});
