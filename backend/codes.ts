// Verification codes: asking for one, and checking the one that a person typed.
import { randomInt } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { redeemCaptcha } from './captcha';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';
import { emailAddress, phoneNumber } from './lib/users';

const GOOD_FOR_MS = 5 * 60_000;
/** A little under the minute after which the app offers another code. */
const RESEND_PAUSE_MS = 55_000;
const WRONG_CODES = 10;

type Purpose = 'LOGIN' | 'RESET_PASSWORD' | 'BIND_PHONE' | 'BIND_EMAIL' | 'DEACTIVATION';

interface SentCode {
  /** Empty once it has been used, or guessed at too often. */
  code: string;
  sentAt: number;
  wrong: string[];
}

export const codes = new Hono<Env>()
  .post('/rest/users/send-sms-code', async (c) => {
    const purpose = z.enum(['LOGIN', 'RESET_PASSWORD', 'BIND_PHONE']);
    const body = await readBody(c, z.object({ phone: phoneNumber, purpose, captcha: z.string() }));
    return sendAfterCaptcha(c, body.purpose, body.phone, body.captcha);
  })
  .post('/rest/users/send-email-code', async (c) => {
    const purpose = z.enum(['LOGIN', 'RESET_PASSWORD', 'BIND_EMAIL']);
    const body = await readBody(c, z.object({ email: emailAddress, purpose, captcha: z.string() }));
    return sendAfterCaptcha(c, body.purpose, body.email, body.captcha);
  });

/** Whether an account has this address doesn't show in the answer. */
async function sendAfterCaptcha(c: Call, purpose: Purpose, to: string, captcha: string) {
  if (purpose.startsWith('BIND_')) await signedIn(c);
  if (!redeemCaptcha(c.var.store, captcha)) refuse(422, 'The captcha ticket is unknown, used or too old');
  sendCode(c, purpose, to);
  return ok(c);
}

export function sendCode(c: Call, purpose: Purpose, to: string) {
  const sent = sentCodes(c.var.store);
  const now = Date.now();
  if (now < (sent.get(`${purpose} ${to}`)?.sentAt ?? 0) + RESEND_PAUSE_MS) {
    refuse(429, 'VERIFICATION_CODE_TOO_FREQUENT');
  }
  for (const [key, { sentAt }] of sent) if (now > sentAt + GOOD_FOR_MS) sent.delete(key);
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  sent.set(`${purpose} ${to}`, { code, sentAt: now, wrong: [] });
  c.var.outbox.push({ to, purpose, code, sentAt: new Date(now).toISOString() });
  c.var.print(`code ${code} for ${to} (${purpose})`);
}

/** Whether this is the code that was sent. A right one works once. */
export function redeemCode(store: Store, purpose: Purpose, to: string, typed: string): boolean {
  const sent = sentCodes(store).get(`${purpose} ${to}`);
  if (!sent?.code || Date.now() > sent.sentAt + GOOD_FOR_MS) return false;
  const right = sent.code === typed;
  // People press the button once more: the same wrong code counts once.
  if (!right && !sent.wrong.includes(typed)) sent.wrong.push(typed);
  if (right || sent.wrong.length >= WRONG_CODES) sent.code = '';
  return right;
}

const sentCodes = (store: Store) => store.table<SentCode>('codes');
