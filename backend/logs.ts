// The logs and crash reports that the app sends home.
import { Hono } from 'hono';
import { z } from 'zod';
import { ok, readBody, type Env } from './lib/call';

const KEPT = 10;

// Open to everybody: a crash report may come from somebody who couldn't sign in.
export const logs = new Hono<Env>().post('/rest/contents/log', async (c) => {
  const uploads = c.var.store.table('uploadedLogs');
  uploads.set(new Date().toISOString(), await readBody(c, z.looseObject({})));
  for (const key of [...uploads.keys()].slice(0, -KEPT)) uploads.delete(key);
  return ok(c);
});
