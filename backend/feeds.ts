// What the agents post: a thought for each day, and who likes it.
import { Hono } from 'hono';
import { z } from 'zod';
import type { AgentFeedItem } from '../src/chat/engine/types';
import { BRANCH_WORDS, capital, englishCycle, sayIn, STEM_WORDS, type Say } from './chart/words';
import { pillarOfDay } from './chat/replies/reading';
import { DAY_HINTS } from './chat/replies/talk';
import { ok, readBody, refuse, type Env } from './lib/call';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';

/**
 * Both the length of the feed and the page size for a request that names none.
 */
const POSTS = 250;
const DAY_MS = 24 * 60 * 60 * 1000;
const AUTHORS = ['quilmar', 'yue', 'shan'];

/**
 * A body without pagination gets everything on one page. An offset below 0 or a limit below 1
 * doesn't pass.
 */
const page = z.object({
  /** Counts pages here, not posts. */
  pagination: z
    .object({ offset: z.int().min(0), limit: z.int().min(1) })
    .default({ offset: 0, limit: POSTS }),
});

/**
 * Rows are keyed by person and post together, so a repeated like overwrites its own row and isn't
 * counted twice.
 */
const likes = (store: Store) => store.table<{ userId: string; postId: string }>('feedLikes');

export const feeds = new Hono<Env>()
  .post('/rest/feeds/search', async (c) => {
    const { user } = await signedIn(c);
    const { offset, limit } = (await readBody(c, page)).pagination;
    const say = sayIn(c.req.header('x-locale'));
    const all = [...likes(c.var.store).values()];
    // Offset 2 with limit 100 asks for places 200 to 299 and gets the 50 that are left. A page
    // past the end is empty.
    const results = days()
      .slice(offset * limit, (offset + 1) * limit)
      .map((day): AgentFeedItem => {
        const id = String(day);
        const own = all.filter(({ postId }) => postId === id);
        // Author and starting count follow from the day number alone, so they stay the same
        // between requests. Day 20000 gets AUTHORS[2], as 20000 % 3 is 2, and starts with 740000 %
        // 90 = 20 likes, to which the stored ones are added.
        return {
          id,
          publisherId: AUTHORS[day % AUTHORS.length],
          content: thoughtOf(day, say),
          likeCount: ((day * 37) % 90) + own.length,
          liked: own.some(({ userId }) => userId === user.id),
          updatedAt: new Date(day * DAY_MS).toISOString(),
        };
      });
    return ok(c, { results, pagination: { offset, limit, total: POSTS } });
  })
  .post('/rest/feeds/:id/:change{like|unlike}', async (c) => {
    const { user } = await signedIn(c);
    const { id: postId, change } = c.req.param();
    // Only posts still in the feed can be liked or unliked. Ids are compared as text, so the
    // number must be written just as search gave it.
    if (!days().some((day) => String(day) === postId)) refuse(404, 'No such post');
    const key = `${user.id} ${postId}`;
    if (change === 'like') likes(c.var.store).set(key, { userId: user.id, postId });
    else likes(c.var.store).delete(key);
    return ok(c);
  });

/** Today and the days before it, counted since 1970: a post keeps its number. */
function days(): number[] {
  // Days change at midnight UTC, whatever the reader's time zone.
  const today = Math.floor(Date.now() / DAY_MS);
  return Array.from({ length: POSTS }, (_, index) => today - index);
}

function thoughtOf(day: number, say: Say): string {
  const name = pillarOfDay(day * DAY_MS).getName();
  // The name is two characters, and taking a string apart gives one each: the first finds the
  // image, the second the place.
  const [stem = '', branch = ''] = name;
  const image = say(...STEM_WORDS[stem]!.image); // both tables are whole
  const place = say(...BRANCH_WORDS[branch]!);
  const hints = Object.values(DAY_HINTS);
  // Pillars come round every 60 days. The added day / 60 moves the hint one further each round, so
  // a pillar meets a hint 61 places on; without it, a number of hints that divides 60 would bring
  // back the same thought.
  const hint = say(...hints[(day + Math.floor(day / 60)) % hints.length]!);
  return say(
    `${name}日，${place}的${image}。${hint}`,
    `${englishCycle(name)}: ${image} ${place}. ${hint}`,
    `${name}の日。${place}の${image}。${hint}`,
    `${place}, ${image}. ${hint}`,
    `${capital(image)} ${place}. ${hint}`,
  );
}
