// What all calls share: the context they run in, the envelope of their answers, and the reading of a body.
import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';
import { z } from 'zod';
import type { Arranged } from '../chat/arranged';
import type { Store } from './store';

export interface Env {
  /** Only there behind a real listener, not in tests that ask the app object. */
  Bindings: Partial<HttpBindings>;
  Variables: Tools & { envelopeCode?: number };
}
export type Call = Context<Env>;

/** What the server hands to every call, as `c.var.…`. */
export interface Tools {
  store: Store;
  /** Verification codes that a real back end would send, newest last. */
  outbox: { to: string; purpose: string; code: string; sentAt: string }[];
  /** A line on the terminal. */
  print: (line: string) => void;
  /** No access token lives longer than this. */
  accessTokenSeconds: number;
  /** The scheme of links that open the app. */
  appScheme: string;
  /** How long agents take for a reply: 1 is natural, 0 at once. */
  replyPace: number;
  /** Empty, unless tests have been at the doors. */
  arranged: Arranged;
}

/** Answers a call that went well. */
export function ok(c: Call, data: unknown = { result: true }) {
  return envelope(c, { code: 1, data, errorMessage: '', message: 'success' });
}

/** Ends a call with an error of its envelope, from wherever it stands. */
export function refuse(code: number, errorMessage: string, errorData?: object): never {
  throw new Refusal(code, errorMessage, errorData);
}

export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly errorData?: object,
  ) {
    super(message);
  }
}

/** Refusals travel with HTTP status 200: the app repeats calls that fail with any other, and never sees their body. */
export function refusal(c: Call, { code, message, errorData }: Refusal) {
  return envelope(c, { code, data: null, errorMessage: message, errorData, message });
}

/** For calls whose callers look at the HTTP status alone: it tells the code of a refusal too. */
export const withStatus = (answer: (c: Call) => Promise<Response>) => async (c: Call) => {
  try {
    return await answer(c);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return new Response(refusal(c, error).body, {
      status: error.code,
      headers: { 'Content-Type': 'application/json' },
    });
  }
};

function envelope(c: Call, body: { code: number } & Record<string, unknown>) {
  c.set('envelopeCode', body.code);
  return c.json(body);
}

/** The body of a call, checked; a missing one counts as `{}`. */
export async function readBody<T extends z.ZodType>(c: Call, schema: T): Promise<z.output<T>> {
  const result = schema.safeParse(parseJson((await c.req.text()) || '{}'));
  if (result.success) return result.data;
  const faults = result.error.issues.map(({ path, message }) => `${path.join('.') || 'body'}: ${message}`);
  return refuse(400, faults.join('; '));
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return refuse(400, 'The body is not JSON');
  }
}
