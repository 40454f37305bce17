// Questions to begin a conversation with, and what people want to tell the makers.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { sayIn } from './chart/words';
import { TOPICS } from './chat/replies/topics';
import { ok, readBody, type Env } from './lib/call';
import { signedIn } from './lib/sessions';

const feedback = z.object({
  text: z.string().trim().min(1).max(5000),
  contact: z.string().trim().max(200).optional(),
});

export const questions = new Hono<Env>()
  // The app spells it so.
  .post('/rest/profiles/get-sentenses', (c) => {
    const say = sayIn(c.req.header('x-locale'));
    return ok(c, { results: TOPICS.map(({ question }) => say(...question)) });
  })
  .post('/rest/misc/feedbacks/create', async (c) => {
    const { user } = await signedIn(c);
    const given = await readBody(c, feedback);
    const createdAt = new Date().toISOString();
    c.var.store.table('feedbacks').set(randomUUID(), { userId: user.id, ...given, createdAt });
    return ok(c);
  });
