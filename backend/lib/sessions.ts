// Who is signed in: a session for each sign-in, with short-lived access tokens and a refresh token that changes at
// every use.
import { createHash, randomBytes, randomUUID } from 'node:crypto';
import { refuse, type Call } from './call';
import type { Store } from './store';
import { readToken, signToken } from './tokens';
import { users, type User } from './users';

const DAY_MS = 24 * 60 * 60 * 1000;
const REFRESH_TOKEN_MS = 90 * DAY_MS;
const ACCESS_TOKEN_SECONDS = { least: 300, most: 30 * 24 * 60 * 60 };

interface RefreshToken {
  userId: string;
  sessionId: string;
  goodUntil: number;
  /** The hash of the one that was exchanged for it. */
  replaces?: string;
}

const sessions = (store: Store) => store.table<{ userId: string }>('sessions');
/** By the hash of the token: the token itself is only in the hands of the app. */
const refreshTokens = (store: Store) => store.table<RefreshToken>('refreshTokens');
const hash = (token: string) => createHash('sha256').update(token).digest('hex');

/** Signs a person in and gives the two tokens. */
export function openSession(c: Call, user: User) {
  const sessionId = randomUUID();
  sessions(c.var.store).set(sessionId, { userId: user.id });
  return newTokens(c, user.id, sessionId, ACCESS_TOKEN_SECONDS.most);
}

/**
 * A new pair of tokens for a refresh token. That one works until its successor is used: the answer with the successor may
 * have been lost on its way, or the app may have ended before it was stored.
 */
export function renewSession(c: Call, refreshToken: string, accessTokenSeconds: number) {
  const tokens = refreshTokens(c.var.store);
  const key = hash(refreshToken);
  const held = tokens.get(key);
  if (!held || held.goodUntil < Date.now() || !sessions(c.var.store).has(held.sessionId)) {
    return refuse(401, 'The refresh token is unknown or no longer good');
  }
  if (held.replaces) tokens.delete(held.replaces);
  return newTokens(c, held.userId, held.sessionId, accessTokenSeconds, key);
}

async function newTokens(
  { var: tools }: Call,
  userId: string,
  sessionId: string,
  accessTokenSeconds: number,
  replaces?: string,
) {
  const { least, most } = ACCESS_TOKEN_SECONDS;
  const seconds = Math.min(Math.max(accessTokenSeconds, least), most, tools.accessTokenSeconds);
  const refreshToken = randomBytes(32).toString('base64url');
  const tokens = refreshTokens(tools.store);
  for (const [key, { goodUntil }] of tokens) if (goodUntil < Date.now()) tokens.delete(key);
  const goodUntil = Date.now() + REFRESH_TOKEN_MS;
  tokens.set(hash(refreshToken), { userId, sessionId, goodUntil, replaces });
  return {
    accessToken: await signToken(tools.store, 'access', { sub: userId, sid: sessionId }, seconds),
    refreshToken,
  };
}

/** The person whose access token came with a call; without a good one the call ends here. */
export async function signedIn(c: Call): Promise<{ user: User; sessionId: string }> {
  const token = c.req.header('authorization')?.replace(/^Bearer /i, '') ?? '';
  const sessionId = String((await readToken(c.var.store, 'access', token))?.sid);
  const user = users(c.var.store).get(sessions(c.var.store).get(sessionId)?.userId ?? '');
  return user ? { user, sessionId } : refuse(401, 'Sign in first');
}

export function endSession(store: Store, refreshToken: string) {
  sessions(store).delete(refreshTokens(store).get(hash(refreshToken))?.sessionId ?? '');
}

export function endSessionsOf(store: Store, userId: string, exceptSessionId?: string) {
  for (const [id, session] of sessions(store)) {
    if (session.userId === userId && id !== exceptSessionId) sessions(store).delete(id);
  }
}
