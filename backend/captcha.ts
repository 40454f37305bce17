// The captcha before each code: a script with the vendor's interface, and the tickets that it hands out.
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { Hono } from 'hono';
import { ok, type Env } from './lib/call';
import type { Store } from './lib/store';

const GOOD_FOR_MS = 2 * 60_000;

export const captcha = new Hono<Env>()
  .get('/captcha.js', (c) =>
    c.body(readFileSync(require.resolve('./captcha.client.js'), 'utf8'), 200, {
      'Content-Type': 'text/javascript; charset=utf-8',
    }),
  )
  .post('/captcha/tickets', (c) => {
    const ticket = randomUUID();
    tickets(c.var.store).set(ticket, { goodUntil: Date.now() + GOOD_FOR_MS });
    return ok(c, { ticket });
  });

/** Whether this ticket was handed out for a captcha just passed. It works once. */
export function redeemCaptcha(store: Store, ticket: string): boolean {
  const held = tickets(store).get(ticket);
  tickets(store).delete(ticket);
  return !!held && Date.now() < held.goodUntil;
}

const tickets = (store: Store) => store.table<{ goodUntil: number }>('captchaTickets');
