// A few people to try the app with. Groups of calls add here what these people own.
import { randomBytes } from 'node:crypto';
import { hashPassword } from './lib/passwords';
import type { Store } from './lib/store';
import { createUser } from './lib/users';

/** Their password is drawn each time, so that none stands in the code; the caller shows it. */
export async function seed(store: Store) {
  const password = randomBytes(6).toString('base64url');
  const mei = createUser(store, {
    phone: '+8613800000001',
    email: 'mei@example.com',
    password: await hashPassword(password),
  });
  const jun = createUser(store, { email: 'jun@example.com', invitedBy: mei.id });
  mei.invitedUserIds.push(jun.id);
  // Has neither phone number nor address, and signs in through Naver.
  const minjun = createUser(store, { providerIds: ['NAVER:naver-minjun'] });
  return { password, mei, jun, minjun };
}
