// The people who have an account.
import { randomInt, randomUUID } from 'node:crypto';
import { parsePhoneNumberFromString } from 'libphonenumber-js/max';
import { z } from 'zod';
import type { Store } from './store';

export interface User {
  id: string;
  /** In international form (+86…); empty when there is none. */
  phone: string;
  /** In lower case; empty when there is none. */
  email: string;
  avatar: string;
  inviteCode: string;
  invitedBy: string;
  invitedUserIds: string[];
  createdAt: string;
  updatedAt: string;
  // From here on nothing leaves the server.
  /** Salted hash; empty until a password is set. */
  password: string;
  wrongPasswords: number;
  lockedUntil: number;
  /** Accounts of other providers that sign in here, such as "GOOGLE:1234". */
  providerIds: string[];
  /** Where the app says that this person came from, as it was last told. */
  metadata: object;
}

export const users = (store: Store) => store.table<User>('users');

/** In one way of writing only: "+86 0138…" would be a second account with the same phone, and get codes of its own. */
export const phoneNumber = z
  .string()
  .refine(
    (text) => parsePhoneNumberFromString(text)?.number === text,
    'expected a phone number like +8613800000001',
  );
export const emailAddress = z
  .string()
  .toLowerCase()
  .refine((text) => /^[^\s@]+@[^\s@]+$/.test(text) && /@.+\../.test(text), 'expected an e-mail address');
export const identifier = z.union(
  [phoneNumber, emailAddress],
  'expected a phone number or an e-mail address',
);

export function findUser(store: Store, phoneOrEmail: string): User | undefined {
  return [...users(store).values()].find(({ phone, email }) => [phone, email].includes(phoneOrEmail));
}

export function createUser(store: Store, given: Partial<User>): User {
  const now = new Date().toISOString();
  const user: User = {
    id: randomUUID(),
    phone: '',
    email: '',
    avatar: '',
    inviteCode: newInviteCode(store),
    invitedBy: '',
    invitedUserIds: [],
    createdAt: now,
    updatedAt: now,
    password: '',
    wrongPasswords: 0,
    lockedUntil: 0,
    providerIds: [],
    metadata: {},
    ...given,
  };
  users(store).set(user.id, user);
  return user;
}

/** Changes what the app shows of a person, and says when. */
export function updateUser(user: User, changes: Partial<User>) {
  Object.assign(user, changes, { updatedAt: new Date().toISOString() });
}

/** Forgets the wrong passwords of the past, and the lock that they led to. */
export function unlock(user: User) {
  user.wrongPasswords = 0;
  user.lockedUntil = 0;
}

/** The record as the app gets it. */
export function userInfo(user: User) {
  const { id, phone, email, avatar, inviteCode, invitedBy, invitedUserIds, createdAt, updatedAt } = user;
  return { id, phone, email, avatar, inviteCode, invitedBy, invitedUserIds, createdAt, updatedAt };
}

function newInviteCode(store: Store): string {
  // Without signs that look alike: people read these codes to each other.
  const signs = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
  const code = Array.from({ length: 6 }, () => signs[randomInt(signs.length)]).join('');
  return [...users(store).values()].some((user) => user.inviteCode === code) ? newInviteCode(store) : code;
}
