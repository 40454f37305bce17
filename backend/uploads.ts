// Pictures and files that people give to the agents: first an address is asked for, then the bytes go there. They are
// kept in memory only.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { ok, readBody, refuse, withStatus, type Env } from './lib/call';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';

const MOST_BYTES = 20 * 1024 * 1024;

interface Upload {
  contentType: string;
  /** Only who asked for the address may send the bytes; whoever has it may read them. */
  key: string;
  bytes?: Uint8Array<ArrayBuffer>;
}
const uploadsOf = new WeakMap<Store, Map<string, Upload>>();

function uploadsIn(store: Store): Map<string, Upload> {
  const known = uploadsOf.get(store) ?? new Map<string, Upload>();
  uploadsOf.set(store, known);
  return known;
}

export const uploads = new Hono<Env>()
  .post('/rest/files/generate-upload-sas-url', async (c) => {
    await signedIn(c);
    const { fileName, contentType } = await readBody(
      c,
      z.object({ fileName: z.string().min(1), contentType: z.string().regex(/^[\w.+-]+\/[\w.+-]+$/) }),
    );
    const id = randomUUID();
    const key = randomUUID();
    uploadsIn(c.var.store).set(id, { contentType, key });
    const accessUrl = new URL(`/files/uploads/${id}/${encodeURIComponent(fileName)}`, c.req.url).href;
    return ok(c, { uploadUrl: `${accessUrl}?key=${key}`, accessUrl });
  })
  .put(
    '/files/uploads/:id/:name',
    withStatus(async (c) => {
      const upload = uploadsIn(c.var.store).get(c.req.param('id') ?? '');
      if (!upload || upload.key !== c.req.query('key')) return refuse(403, 'Ask for an address first');
      if (Number(c.req.header('content-length')) > MOST_BYTES) return refuse(413, 'The file is too large');
      const bytes = new Uint8Array(await c.req.arrayBuffer());
      if (bytes.length > MOST_BYTES) return refuse(413, 'The file is too large');
      upload.bytes = bytes;
      return c.body(null, 201);
    }),
  )
  .get(
    '/files/uploads/:id/:name',
    withStatus(async (c) => {
      const { bytes, contentType = '' } = uploadsIn(c.var.store).get(c.req.param('id') ?? '') ?? {};
      if (!bytes) return refuse(404, 'No such file');
      return c.body(bytes, 200, {
        'Content-Type': contentType,
        // Whatever people send, it runs nothing here.
        'Content-Security-Policy': 'sandbox',
        'X-Content-Type-Options': 'nosniff',
      });
    }),
  );
