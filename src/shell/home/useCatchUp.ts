import { useEffect, useState } from 'react';
import { getUserInfo } from '@/auth/session/userRecord';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useUserStore } from '@/core/session/useUserStore';
import { tryEverythingAgain } from '@/core/util/listenForReturn';
import { tryUntilDone } from '@/core/util/tryUntilDone';
import { refreshDefaultHomeProfile } from '@/home/homeProfile';

/**
 * After a sign-in, or a start without the back end, a user still lacks some of their data. It is asked for until it is
 * there; each new number that this answers is a reason to try the lists again, too. The first answer after a failure
 * tells everybody who has failed meanwhile.
 */
export function useCatchUp(isHome: boolean): number {
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    if (!isHome) return;
    let hasLeft = false;
    let hasFailed = false;
    const stopTrying = tryUntilDone(async () => {
      const isAnswered = await loadWhatIsMissing();
      const isComplete = isAnswered && threadsStatus() === 'ready';
      // Lists that are still on their way would only begin anew.
      if (threadsStatus() === 'error' && !hasLeft) setAttempt((count) => count + 1);
      if (isAnswered && hasFailed && !hasLeft) tryEverythingAgain();
      hasFailed = !isAnswered;
      return isComplete;
    });
    return () => {
      hasLeft = true;
      stopTrying();
    };
  }, [isHome]);
  return attempt;
}

const threadsStatus = () => useAgentsStore.getState().threadsLoadStatus;

async function loadWhatIsMissing(): Promise<boolean> {
  const userInfo = useUserStore.getState().userInfo ?? (await getUserInfo());
  return (await refreshDefaultHomeProfile()) !== 'error' && userInfo !== null;
}
