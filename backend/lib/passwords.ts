// Passwords are kept as salted hashes only.
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { z } from 'zod';

export const newPassword = z.string().min(8, 'expected at least 8 characters');

const derive = promisify<string, string, number, Buffer>(scrypt);

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${(await derive(password, salt, 32)).toString('hex')}`;
}

export async function isPassword(password: string, hash: string): Promise<boolean> {
  const [salt, key] = hash.split(':');
  return !!salt && !!key && timingSafeEqual(await derive(password, salt, 32), Buffer.from(key, 'hex'));
}
