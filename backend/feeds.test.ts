/*
 * Reads the feed in pages through the test client, then likes and unlikes its first post as one of
 * two people. The posts read at the start are what later answers are compared with.
 */
import type { AgentFeedItem } from '../src/chat/engine/types';
import { testClient } from './lib/testClient';

it('turns whole pages, and keeps the likes of each person', async () => {
  const { post, signInByCode } = testClient();
  const [a, b] = [await signInByCode('a@example.com'), await signInByCode('b@example.com')];
  const page = async (offset: number, limit = 100, { accessToken } = a) => {
    const { data } = await post('/rest/feeds/search', { pagination: { offset, limit } }, accessToken);
    expect(data.pagination).toEqual({ offset, limit, total: 250 });
    return data.results as AgentFeedItem[];
  };
  // Pages 0 and 1 hold 100 posts each and page 2 the last 50, since offset counts pages.
  const posts = [...(await page(0)), ...(await page(1)), ...(await page(2))];
  expect(new Set(posts.map(({ id }) => id)).size).toBe(250);
  expect(new Set(posts.map(({ content }) => content)).size).toBe(250);
  expect(await page(0, 300)).toEqual(posts);

  const [{ id, likeCount = 0 }] = posts as [AgentFeedItem];
  // The app may say it twice.
  for (const path of ['like', 'like']) await post(`/rest/feeds/${id}/${path}`, {}, a.accessToken);
  // Two likes by one person add one to the count.
  expect((await page(0))[0]).toMatchObject({ liked: true, likeCount: likeCount + 1 });
  // The other person sees the higher count, but not as a like of their own.
  expect((await page(0, 1, b))[0]).toMatchObject({ liked: false, likeCount: likeCount + 1 });
  await post(`/rest/feeds/${id}/unlike`, {}, a.accessToken);
  // Taking the like back restores the post exactly, count included.
  expect(await page(0, 1)).toEqual([posts[0]]);
  expect(await post('/rest/feeds/none/like', {}, a.accessToken)).toMatchObject({ code: 404 });
});
