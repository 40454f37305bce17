// What signed-in people do with their account: see it, change password and addresses, take an invitation, delete it.
import { Hono } from 'hono';
import { z } from 'zod';
import { redeemCode, sendCode } from './codes';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { acceptInvitation } from './lib/invitations';
import { hashPassword, newPassword } from './lib/passwords';
import { endSessionsOf, signedIn } from './lib/sessions';
import {
  emailAddress,
  findUser,
  identifier,
  phoneNumber,
  unlock,
  updateUser,
  userInfo,
  users,
  type User,
} from './lib/users';

export const account = new Hono<Env>()
  .post('/rest/users/me', async (c) => ok(c, userInfo((await signedIn(c)).user)))

  .post('/rest/users/set-password', async (c) => {
    const { user } = await signedIn(c);
    const { password } = await readBody(c, z.object({ password: newPassword }));
    const hash = await hashPassword(password);
    // Whoever holds somebody's phone for a minute must not lock them out: a change takes a code.
    if (user.password) refuse(409, 'This account has a password');
    user.password = hash;
    return ok(c);
  })
  .post('/rest/users/reset-password', async (c) => {
    // Who does this from the account settings stays signed in; all their other sessions end.
    const kept = c.req.header('authorization') ? await signedIn(c) : undefined;
    const body = await readBody(c, z.object({ identifier, code: z.string(), newPassword }));
    if (!redeemCode(c.var.store, 'RESET_PASSWORD', body.identifier, body.code)) {
      refuse(401, 'The code is wrong or too old');
    }
    const user = findUser(c.var.store, body.identifier) ?? refuse(422, 'No such account');
    user.password = await hashPassword(body.newPassword);
    unlock(user);
    endSessionsOf(c.var.store, user.id, kept?.sessionId);
    return ok(c);
  })

  .post('/rest/users/bind-phone', async (c) => {
    const { phone, code } = await readBody(c, z.object({ phone: phoneNumber, code: z.string() }));
    return bind(c, 'BIND_PHONE', phone, code, { phone });
  })
  .post('/rest/users/bind-email', async (c) => {
    const { email, code } = await readBody(c, z.object({ email: emailAddress, code: z.string() }));
    return bind(c, 'BIND_EMAIL', email, code, { email });
  })

  .post('/rest/users/accept-invite', async (c) => {
    const { user } = await signedIn(c);
    const { inviteCode } = await readBody(c, z.object({ inviteCode: z.string() }));
    const outcome = acceptInvitation(c.var.store, user, inviteCode);
    if (outcome === 'unknown') refuse(400, 'No such invite code');
    if (outcome === 'has another') refuse(409, 'This account has already taken an invitation');
    return ok(c);
  })

  .post('/rest/users/account-deactivation-request', async (c) => {
    const { user } = await signedIn(c);
    const { usePhone } = await readBody(c, z.object({ usePhone: z.boolean() }));
    const to = usePhone ? user.phone : user.email;
    if (!to) refuse(422, `This account has no ${usePhone ? 'phone number' : 'e-mail address'}`);
    sendCode(c, 'DEACTIVATION', to);
    return ok(c);
  })
  .post('/rest/users/account-deactivation-confirm', async (c) => {
    const { user } = await signedIn(c);
    const body = await readBody(
      c,
      z.object({ usePhone: z.boolean().default(false), code: z.string().default('') }),
    );
    const to = body.usePhone ? user.phone : user.email;
    // Without any address there is nowhere to send a code to.
    const reachable = user.phone || user.email;
    if (reachable && !redeemCode(c.var.store, 'DEACTIVATION', to, body.code))
      refuse(422, 'The code is wrong or too old');
    users(c.var.store).delete(user.id);
    c.var.store.removeRecordsOf(user.id);
    return ok(c);
  });

async function bind(
  c: Call,
  purpose: 'BIND_PHONE' | 'BIND_EMAIL',
  address: string,
  code: string,
  changes: Partial<User>,
) {
  const { user } = await signedIn(c);
  if (!redeemCode(c.var.store, purpose, address, code)) refuse(422, 'The code is wrong or too old');
  if ((findUser(c.var.store, address) ?? user) !== user)
    refuse(409, 'This address belongs to another account');
  updateUser(user, changes);
  return ok(c, userInfo(user));
}
