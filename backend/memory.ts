// What the agents remember of somebody, who can read it, change it and switch it off.
import { Hono } from 'hono';
import { z } from 'zod';
import { memoryOf } from './chat/memories';
import { tellConversations } from './chat/seedConversations';
import { ok, readBody, type Call, type Env } from './lib/call';
import { signedIn } from './lib/sessions';

const changes = z.object({
  disabled: z.boolean(),
  /** Takes the place of the whole list. */
  memory: z.array(z.string().trim().min(1).max(500)).max(200).optional(),
});

export const memory = new Hono<Env>()
  .post('/rest/agents/get-user-memory', async (c) => ok(c, answerOf(await ownMemory(c))))
  .post('/rest/agents/patch-user-memory', async (c) => {
    const known = await ownMemory(c);
    return ok(c, answerOf(Object.assign(known, await readBody(c, changes))));
  });

async function ownMemory(c: Call) {
  const { user } = await signedIn(c);
  tellConversations(c, user.id);
  return memoryOf(c.var.store, user.id);
}

const answerOf = ({ disabled, memory }: ReturnType<typeof memoryOf>) => ({ disabled, memory });
