// Doors for tests, and for trying by hand how the app takes a bad day of its back end.
import { setTimeout as wait } from 'node:timers/promises';
import { Hono } from 'hono';
import { z } from 'zod';
import { seedManyAssets } from '../assets/seedAssets';
import { chatFault, scriptedReply } from '../chat/arranged';
import { setHomeConfigVariant } from '../home';
import { VARIANTS } from '../home/featureConfig';
import { seed } from '../seed';
import { ok, readBody, type Call, type Env } from './call';
import { signedIn } from './sessions';
import { expireTokens } from './tokens';
import { userInfo } from './users';

const fault = z.strictObject({
  /** The path that it strikes; with a `*` at the end every path that begins so. */
  path: z.string(),
  /** How many calls it strikes; all until it is taken back, if left out. */
  times: z.int().min(1).default(Infinity),
  /** Milliseconds before anything else happens. */
  delay: z.int().min(0).default(0),
  /** Answers in place of the real call, which then does nothing. */
  status: z.int().min(400).max(599).optional(),
  code: z.int().optional(),
  errorMessage: z.string().default(''),
  data: z.unknown().optional(),
  /** Does nothing and never answers. */
  silent: z.boolean().default(false),
  /** Does its work, but the connection breaks before the answer. */
  lost: z.boolean().default(false),
  /** Breaks the connection after so many bytes of the answer. */
  cutAfter: z.int().min(1).optional(),
});
type Fault = z.output<typeof fault>;

export function testDoors() {
  const calls = new Map<string, number>();
  let faults: Fault[] = [];

  const forgetEverything = ({ var: tools }: Call) => {
    tools.store.clear();
    tools.outbox.length = 0;
    tools.arranged.forget();
    calls.clear();
    faults = [];
  };

  return (
    new Hono<Env>()
      .post('/test/reset', (c) => {
        forgetEverything(c);
        return ok(c);
      })
      .post('/test/seed', async (c) => {
        forgetEverything(c);
        const { password, ...people } = await seed(c.var.store);
        return ok(c, { password, people: mapValues(people, userInfo) });
      })
      .post('/test/assets', async (c) => {
        // So many more for whoever is signed in, to see a long list.
        const { count } = await readBody(c, z.object({ count: z.int().min(1).max(5000) }));
        seedManyAssets(c.var.store, (await signedIn(c)).user.id, count);
        return ok(c);
      })
      .get('/test/outbox', (c) => {
        // Newest first.
        const to = c.req.query('to');
        return ok(c, c.var.outbox.filter((sent) => !to || sent.to === to).reverse());
      })
      .get('/test/stored/:table', (c) => ok(c, [...c.var.store.table(c.req.param('table')).values()]))
      .get('/test/calls', (c) => ok(c, Object.fromEntries(calls)))
      .post('/test/expire-access-tokens', (c) => {
        expireTokens(c.var.store, 'access');
        return ok(c);
      })
      .post('/test/faults', async (c) => {
        faults.push(await readBody(c, fault));
        return ok(c);
      })
      .delete('/test/faults', (c) => {
        faults = [];
        return ok(c);
      })

      .post('/test/home-config', async (c) => {
        const { variant } = await readBody(c, z.object({ variant: z.enum(VARIANTS) }));
        setHomeConfigVariant(c.var.store, variant);
        return ok(c);
      })

      // Conversations have faults of their own, and replies that a test writes itself.
      .post('/test/stream-faults', async (c) => {
        c.var.arranged.addFault(await readBody(c, chatFault));
        return ok(c);
      })
      .post('/test/replies', async (c) => {
        c.var.arranged.addReply(await readBody(c, scriptedReply));
        return ok(c);
      })
      .delete('/test/stream-faults', (c) => {
        c.var.arranged.forget();
        return ok(c);
      })

      .use(async (c, next) => {
        const { path } = c.req;
        calls.set(path, (calls.get(path) ?? 0) + 1);
        const striking = faults.find((one) => one.times > 0 && strikes(one, path));
        if (!striking) return next();
        striking.times -= 1;
        return strike(c, next, striking);
      })
  );
}

function strikes(fault: Fault, path: string) {
  return fault.path.endsWith('*') ? path.startsWith(fault.path.slice(0, -1)) : path === fault.path;
}

async function strike(c: Call, next: () => Promise<void>, fault: Fault) {
  await wait(fault.delay);
  if (fault.silent) {
    const { signal } = c.req.raw;
    await new Promise((gone) => signal.addEventListener('abort', gone));
    return c.body(null);
  }
  if (fault.status || fault.code || fault.data !== undefined) {
    const { status = 200, code = fault.status ?? 1, data = null, errorMessage } = fault;
    return Response.json({ code, data, errorMessage, message: errorMessage }, { status });
  }
  await next();
  const breakOff = () => c.env.outgoing?.destroy();
  if (fault.lost) breakOff();
  if (fault.cutAfter) {
    c.res = new Response(c.res.body?.pipeThrough(cutAfter(fault.cutAfter, breakOff)), c.res);
  }
}

function cutAfter(bytes: number, breakOff: () => void) {
  let left = bytes;
  return new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, answer) {
      if (left <= 0) return;
      answer.enqueue(chunk.subarray(0, left));
      left -= chunk.length;
      // What was let through has a moment to leave.
      if (left <= 0) setTimeout(breakOff, 50);
    },
    // An answer that was cut never ends properly.
    flush: () => (left > 0 ? undefined : new Promise(() => {})),
  });
}

function mapValues<T, R>(record: Record<string, T>, change: (value: T) => R): Record<string, R> {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)]));
}
