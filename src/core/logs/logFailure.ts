import { recordOf } from '@/core/util/json';

/** Writes a failure to the console without its request, which holds the access token and what the user typed. */
export function logFailure(what: string, error: unknown): void {
  const { message = String(error), status, code } = recordOf(error);
  console.error(what, { message, status, code });
}

/** Does a step that may fail: then that is written down, and what comes after it happens all the same. */
export async function attempt(complaint: string, step: () => void | Promise<void>): Promise<void> {
  try {
    await step();
  } catch (error) {
    logFailure(complaint, error);
  }
}
