// Agents, their skills, and the conversations that people have with them.
import { setTimeout as wait } from 'node:timers/promises';
import { Hono } from 'hono';
import { z } from 'zod';
import type { ChatCall } from './chat/arranged';
import { withPresentAssets } from './chat/assets';
import { agentsIn, skills } from './chat/catalogue';
import { abandonReply, isBusy, live } from './chat/generation';
import { tellConversations } from './chat/seedConversations';
import { addThread, messages, messagesOf, ownThread, threads, threadsOf } from './chat/threads';
import { drawPortrait, portraitsOf } from './home/portraits';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { ids, search, searchQuery } from './lib/search';
import { signedIn } from './lib/sessions';

const title = z.string().trim().min(1).max(200);
const resource = z.discriminatedUnion('type', [
  z.object({ type: z.literal(['PROFILE', 'ASSET']), id: z.string() }),
  z.object({
    type: z.literal('DAILY_GUIDANCE'),
    id: z.string(),
    date: z.object({ year: z.int(), month: z.int(), day: z.int() }),
  }),
]);
const newThread = z.object({
  title,
  tags: z.array(z.string()).default([]),
  resources: z.array(resource).default([]),
});

export const agents = new Hono<Env>()
  // Also for people who haven't signed in.
  .post('/rest/agents/search', async (c) => {
    const { origin } = new URL(c.req.url);
    const all = agentsIn(c.req.header('x-locale')).map((agent) => ({
      ...agent,
      ...portraitsOf(agent.id, origin),
    }));
    return ok(c, search(all, await readBody(c, searchQuery)));
  })
  .get('/files/agents/:id/:kind{[a-z]+\\.webp}', async (c) => {
    const picture = await drawPortrait(c.req.param('id'), c.req.param('kind').slice(0, -'.webp'.length));
    if (!picture) return c.text('No such picture', 404);
    return c.body(new Uint8Array(picture), 200, {
      'Content-Type': 'image/webp',
      'Cache-Control': 'max-age=86400',
    });
  })
  .post('/rest/agents/quilmar-skills/search', async (c) =>
    ok(c, search(skills, await readBody(c, searchQuery))),
  )

  .post('/rest/agents/search-threads', async (c) => {
    const userId = await searcher(c, 'search-threads');
    const own = threadsOf(c.var.store, userId).map((thread) => live(c.var.store, thread));
    return ok(c, search(own, await readBody(c, searchQuery)));
  })
  .post('/rest/agents/:agentId/threads', async (c) => {
    const { user } = await signedIn(c);
    const agentId = c.req.param('agentId');
    if (!agentsIn('en').some(({ id }) => id === agentId)) refuse(404, 'No such agent');
    return ok(c, addThread(c.var.store, user.id, { agentId, ...(await readBody(c, newThread)) }));
  })
  .patch('/rest/agents/:agentId/threads/:threadId', async (c) => {
    const thread = await ownThread(c, c.req.param('threadId'));
    const changes = await readBody(c, z.object({ title }));
    if (isBusy(c.var.store, thread.id)) refuse(409, 'The agent is still replying');
    return ok(c, Object.assign(thread, changes));
  })
  // What is to be deleted may be gone already: the app repeats a call whose answer was lost.
  .post('/rest/agents/delete-threads', async (c) => {
    const { user } = await signedIn(c);
    const { id: wanted } = await readBody(c, z.object({ id: ids }));
    for (const { id } of threadsOf(c.var.store, user.id)) {
      if (!wanted.includes(id)) continue;
      abandonReply(c.var.store, id);
      threads(c.var.store).delete(id);
    }
    for (const { id, threadId } of messagesOf(c.var.store, user.id)) {
      if (wanted.includes(threadId)) messages(c.var.store).delete(id);
    }
    return ok(c);
  })

  .post('/rest/agents/:agentId/messages/search', async (c) => {
    const userId = await searcher(c, 'search-messages');
    const agentId = c.req.param('agentId');
    const found = c.var.arranged.asFound(messages(c.var.store).values());
    const own = found.filter((message) => message.userId === userId && message.agentId === agentId);
    return ok(c, search(withPresentAssets(c.var.store, userId, own), await readBody(c, searchQuery)));
  })
  .post('/rest/agents/delete-messages', async (c) => {
    const { user } = await signedIn(c);
    const { store } = c.var;
    const wanted = await readBody(c, z.object({ agentId: z.string(), threadId: ids, id: ids.optional() }));
    const isMeant = (agentId: string, threadId: string) =>
      agentId === wanted.agentId && wanted.threadId.includes(threadId);
    for (const thread of wanted.id ? [] : threadsOf(store, user.id)) {
      if (!isMeant(thread.agentId, thread.id)) continue;
      // Neither an answer nor a suggestion may follow from what is no longer there.
      abandonReply(store, thread.id);
      thread.questions = [];
    }
    for (const { id, agentId, threadId } of messagesOf(store, user.id)) {
      if (isMeant(agentId, threadId) && (wanted.id?.includes(id) ?? true)) messages(store).delete(id);
    }
    return ok(c);
  });

/** Who searches conversations; tests may have made that slow, or impossible. */
async function searcher(c: Call, call: ChatCall): Promise<string> {
  const { user } = await signedIn(c);
  tellConversations(c, user.id);
  const struck = c.var.arranged.strike('search', call);
  await wait(struck['search-slow']?.ms ?? 0);
  if (struck['search-fail']) refuse(500, 'The search failed');
  return user.id;
}
