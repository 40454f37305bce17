// Signed tokens: access tokens and the identity tokens of the provider pages. Each kind has a key of its own.
import { randomBytes, randomUUID } from 'node:crypto';
import { sign, verify } from 'hono/jwt';
import type { Store } from './store';

type Kind = 'access' | 'identity';

export function signToken(store: Store, kind: Kind, claims: object, seconds: number): Promise<string> {
  const now = Math.floor(Date.now() / 1000);
  // The id keeps two tokens of the same second apart: the app must see that it got a new one.
  return sign({ ...claims, jti: randomUUID(), iat: now, exp: now + seconds }, keyOf(store, kind), 'HS256');
}

/** The claims, or none when the token is not one of ours or its time is over. */
export async function readToken(store: Store, kind: Kind, token: string) {
  return verify(token, keyOf(store, kind), 'HS256').catch(() => undefined);
}

/** Every token of this kind is refused from now on. */
export function expireTokens(store: Store, kind: Kind) {
  keys(store).delete(kind);
}

const keys = (store: Store) => store.table<{ key: string }>('tokenKeys');

/** Drawn when first needed, so that no key stands in the code. */
function keyOf(store: Store, kind: Kind): string {
  const held = keys(store).get(kind) ?? { key: randomBytes(32).toString('hex') };
  keys(store).set(kind, held);
  return held.key;
}
