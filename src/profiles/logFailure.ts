import { isRecord } from '@/core/util/json';

/** Writes a failure to the console without its request, which holds the access token and what the user typed. */
export function logFailure(what: string, error: unknown): void {
  const { message = String(error), status, code } = isRecord(error) ? error : {};
  console.error(what, { message, status, code });
}
