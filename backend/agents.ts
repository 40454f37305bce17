// Agents, their skills, and the conversations that people have with them.
import { Hono } from 'hono';
import { z } from 'zod';
import { agentsIn, skills } from './chat/catalogue';
import { addThread, messages, messagesOf, threads, threadsOf } from './chat/threads';
import { ok, readBody, refuse, type Env } from './lib/call';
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
  .post('/rest/agents/search', async (c) =>
    ok(c, search(agentsIn(c.req.header('x-locale')), await readBody(c, searchQuery))),
  )
  .post('/rest/agents/quilmar-skills/search', async (c) =>
    ok(c, search(skills, await readBody(c, searchQuery))),
  )

  .post('/rest/agents/search-threads', async (c) => {
    const { user } = await signedIn(c);
    return ok(c, search(threadsOf(c.var.store, user.id), await readBody(c, searchQuery)));
  })
  .post('/rest/agents/:agentId/threads', async (c) => {
    const { user } = await signedIn(c);
    const agentId = c.req.param('agentId');
    if (!agentsIn('en').some(({ id }) => id === agentId)) refuse(404, 'No such agent');
    return ok(c, addThread(c.var.store, user.id, { agentId, ...(await readBody(c, newThread)) }));
  })
  .patch('/rest/agents/:agentId/threads/:threadId', async (c) => {
    const { user } = await signedIn(c);
    const { agentId, threadId } = c.req.param();
    const thread = threads(c.var.store).get(threadId);
    if (thread?.userId !== user.id || thread.agentId !== agentId) return refuse(404, 'No such thread');
    Object.assign(thread, await readBody(c, z.object({ title })));
    return ok(c, thread);
  })
  // What is to be deleted may be gone already: the app repeats a call whose answer was lost.
  .post('/rest/agents/delete-threads', async (c) => {
    const { user } = await signedIn(c);
    const { id: wanted } = await readBody(c, z.object({ id: ids }));
    for (const { id } of threadsOf(c.var.store, user.id)) {
      if (wanted.includes(id)) threads(c.var.store).delete(id);
    }
    for (const { id, threadId } of messagesOf(c.var.store, user.id)) {
      if (wanted.includes(threadId)) messages(c.var.store).delete(id);
    }
    return ok(c);
  })

  .post('/rest/agents/:agentId/messages/search', async (c) => {
    const { user } = await signedIn(c);
    const agentId = c.req.param('agentId');
    const withAgent = messagesOf(c.var.store, user.id).filter((message) => message.agentId === agentId);
    return ok(c, search(withAgent, await readBody(c, searchQuery)));
  })
  .post('/rest/agents/delete-messages', async (c) => {
    const { user } = await signedIn(c);
    const wanted = await readBody(c, z.object({ agentId: z.string(), threadId: ids, id: ids.optional() }));
    for (const { id, agentId, threadId } of messagesOf(c.var.store, user.id)) {
      const isOfThread = agentId === wanted.agentId && wanted.threadId.includes(threadId);
      if (isOfThread && (wanted.id?.includes(id) ?? true)) messages(c.var.store).delete(id);
    }
    return ok(c);
  });
