// Signing in by code, by password or through a provider, staying signed in, and signing out.
import { Hono } from 'hono';
import { z } from 'zod';
import { redeemCode } from './codes';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { acceptInvitation, inviteCodeOf } from './lib/invitations';
import { isPassword } from './lib/passwords';
import { endSession, openSession, renewSession } from './lib/sessions';
import {
  createUser,
  emailAddress,
  findUser,
  identifier,
  phoneNumber,
  unlock,
  users,
  type User,
} from './lib/users';
import { readCredential } from './oauth';

/** Nobody may sign up with an address here, so that this refusal can be tried. */
const BLOCKED_DOMAIN = '@blocked.example';
const WRONG_PASSWORDS = 5;
const LOCK_MS = 15 * 60_000;

const metadata = z.record(z.string(), z.unknown()).default({});

export const signIn = new Hono<Env>()
  .post('/rest/users/login-sms-code', async (c) => {
    const body = await readBody(c, z.object({ phone: phoneNumber, code: z.string(), metadata }));
    if (!redeemCode(c.var.store, 'LOGIN', body.phone, body.code)) refuse(401, 'The code is wrong or too old');
    if (!body.phone.startsWith('+86')) refuse(400, 'Only numbers of mainland China can sign in');
    return welcome(c, findUser(c.var.store, body.phone), { phone: body.phone, metadata: body.metadata });
  })
  .post('/rest/users/login-email-code', async (c) => {
    const body = await readBody(c, z.object({ email: emailAddress, code: z.string(), metadata }));
    if (!redeemCode(c.var.store, 'LOGIN', body.email, body.code)) refuse(401, 'The code is wrong or too old');
    const user = findUser(c.var.store, body.email);
    if (!user && body.email.endsWith(BLOCKED_DOMAIN)) refuse(422, 'This domain may not sign up');
    return welcome(c, user, { email: body.email, metadata: body.metadata });
  })
  .post('/rest/users/login-password', async (c) => {
    const body = await readBody(c, z.object({ identifier, password: z.string(), metadata }));
    const user = findUser(c.var.store, body.identifier);
    if (!user?.password) return refuse(401, 'No such account, or a wrong password');
    await checkPassword(user, body.password);
    return welcome(c, user, { metadata: body.metadata });
  })
  .post('/rest/users/login-oauth', async (c) => {
    const target = z.enum(['GOOGLE', 'NAVER', 'APPLE']);
    const body = await readBody(c, z.object({ target, credential: z.string(), metadata }));
    const { providerId, email } = await readCredential(c.var.store, body.target, body.credential);
    const known = [...users(c.var.store).values()].find(({ providerIds }) =>
      providerIds.includes(providerId),
    );
    const user = known ?? (email ? findUser(c.var.store, email) : undefined);
    if (user && !known) user.providerIds.push(providerId);
    return welcome(c, user, { email, providerIds: [providerId], metadata: body.metadata });
  })
  .post('/rest/users/exchange-token', async (c) => {
    const expiresInSeconds = z.int().default(Infinity);
    const body = await readBody(c, z.object({ refreshToken: z.string(), expiresInSeconds }));
    return ok(c, await renewSession(c, body.refreshToken, body.expiresInSeconds));
  })
  // Also good when the session, or the whole account, has ended before.
  .post('/rest/users/logout', async (c) => {
    const { refreshToken } = await readBody(c, z.object({ refreshToken: z.string().default('') }));
    endSession(c.var.store, refreshToken);
    return ok(c);
  });

interface Origin {
  /** Where the app says that somebody came from. */
  metadata: Record<string, unknown>;
}

/** Signs in the person who was found, or else a new one. */
async function welcome(c: Call, found: User | undefined, { metadata, ...given }: Partial<User> & Origin) {
  const user = found ?? createUser(c.var.store, given);
  user.metadata = metadata;
  // Friends who come by an invitation link have nothing to type.
  if (!found) acceptInvitation(c.var.store, user, inviteCodeOf(metadata));
  // People who come through a provider do well without a password.
  const needSetPassword = !user.password && !given.providerIds;
  return ok(c, { ...(await openSession(c, user)), isNewUser: !found, needSetPassword });
}

async function checkPassword(user: User, password: string) {
  const locked = () =>
    refuse(403, 'ACCOUNT_LOCKED', { lockedUntil: new Date(user.lockedUntil).toISOString() });
  if (user.lockedUntil > Date.now()) locked();
  if (user.lockedUntil) unlock(user);
  // Counted before the slow comparison, so that guesses sent all at once don't slip past the lock.
  user.wrongPasswords += 1;
  if (user.wrongPasswords >= WRONG_PASSWORDS) user.lockedUntil = Date.now() + LOCK_MS;
  if (await isPassword(password, user.password)) return unlock(user);
  if (user.lockedUntil) locked();
  refuse(401, 'No such account, or a wrong password');
}
