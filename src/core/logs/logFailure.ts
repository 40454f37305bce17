import { recordOf } from '@/core/util/json';

/** Writes a failure to the console without its request, which holds the access token and what the user typed. */
export function logFailure(what: string, error: unknown, seriousness: 'error' | 'warn' = 'error'): void {
  const { message = String(error), status, code } = recordOf(error);
  console[seriousness === 'error' ? consoleLevelOf(error) : seriousness](what, { message, status, code });
}

/** Development lays every error over the screen, for programmers to mend. There is nothing to mend in an expected one. */
export const consoleLevelOf = (...errors: unknown[]): 'log' | 'error' =>
  errors.some((error) => {
    const { message = String(error), status, code } = recordOf(error);
    return [status, code, message].some(isExpected);
  })
    ? 'log'
    : 'error';

/** The back end has said no or is out of reach, people have changed their mind, or the device lacks something. */
const isExpected = (reason: unknown): boolean =>
  (Number(reason) >= 400 && Number(reason) < 500) ||
  /^(NETWORK_ERROR|TIMEOUT|AUTH_RECOVERY_PENDING)$|cancell?ed|not_available/i.test(String(reason));

/** Does a step that may fail: then that is written down, and what comes after it happens all the same. */
export async function attempt(complaint: string, step: () => void | Promise<void>): Promise<void> {
  try {
    await step();
  } catch (error) {
    logFailure(complaint, error);
  }
}
