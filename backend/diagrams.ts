// The public copy of the script that draws diagrams, for pages that can't use the app's own.
import { readFileSync } from 'node:fs';
import { Hono } from 'hono';
import type { Env } from './lib/call';

export const diagrams = new Hono<Env>().get('/public/mermaid.min.js', (c) =>
  c.body(readFileSync(require.resolve('mermaid/dist/mermaid.min.js'), 'utf8'), 200, {
    'Content-Type': 'text/javascript; charset=utf-8',
  }),
);
