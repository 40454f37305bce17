import { API_REQUEST_CONFIG } from '@/core/config/ApiConfig';
import { currentAuthVersion } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/useAuthStore';
import { recordOf } from '@/core/util/json';
import { serverNow } from './serverClock';

/**
 * For calls that spend a code or create something that people own. When the answer to such a call is lost, it may have
 * done its work all the same: sent again it would be refused, or do it twice.
 */
export const SENT_ONCE = { retry: 0 } as const;

/** For what looks whether such a call has done its work: the network that lost the answer may take a while to return. */
export const LOOKING = { retry: API_REQUEST_CONFIG.RETRY_COUNT } as const;

interface UnsettledCall {
  firstSentAt: number;
  looksLeft: number;
  /** The last look was in vain, and another one before the next sending isn't worth its harm. */
  isLookedFor: boolean;
}

/** Calls of which nobody knows whether they have done their work, or still will. */
const unsettled = new Map<string, UnsettledCall>();
useAuthStore.subscribe((now, before) => {
  if (now.authVersion !== before.authVersion) unsettled.clear();
});

/**
 * Sends such a call, and after a failure without an answer looks whether it has done its work. `look` answers in place
 * of the call, or nothing; it is told the server's time before which nothing was done. `what` names the call and what
 * it is about: as long as its outcome is unknown, the next try looks before it sends. `mostLooks` is for a look that
 * does harm when it finds nothing.
 */
export async function settleSentOnce<T>(
  what: string,
  send: () => Promise<T>,
  look: (since: number) => Promise<T | undefined>,
  mostLooks = Infinity,
): Promise<T> {
  const authVersion = currentAuthVersion();
  const isRepeated = unsettled.has(what);
  const call = unsettled.get(what) ?? {
    firstSentAt: serverNow(),
    looksLeft: mostLooks,
    isLookedFor: false,
  };
  const lookForIt = async () => {
    if (call.looksLeft === 0) return undefined;
    call.isLookedFor = false;
    const found = await look(call.firstSentAt);
    // One that failed has found out nothing.
    call.looksLeft -= 1;
    call.isLookedFor = mostLooks < Infinity;
    return found;
  };
  let answer = isRepeated && !call.isLookedFor ? await lookForIt() : undefined;
  try {
    answer ||= await send();
  } catch (error) {
    // A refusal may come from what the earlier try has done since.
    const isOpen = isRepeated || isUnanswered(error);
    if (!isOpen || currentAuthVersion() !== authVersion) throw error;
    unsettled.set(what, call);
    answer = await lookForIt().catch(() => undefined);
    if (!answer) throw error;
  }
  unsettled.delete(what);
  return answer;
}

/** Nobody has judged the request: no answer came, or the server itself has failed. */
export function isUnanswered(error: unknown): boolean {
  const { status, code } = recordOf(error);
  return code !== 'CANCELLED' && (status === 0 || [status, code].some((number) => Number(number) >= 500));
}
