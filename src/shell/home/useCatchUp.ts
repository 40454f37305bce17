import { useEffect, useState } from 'react';
import { getUserInfo } from '@/auth/session/userRecord';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useUserStore } from '@/core/session/useUserStore';
import { refreshDefaultHomeProfile } from '@/home/homeProfile';

const LOOK_AGAIN_MS = 10_000;

/**
 * After a sign-in, or a start without the back end, a user still lacks some of their data. It is asked for until it is
 * there; each new number that this answers is a reason to try the lists again, too.
 */
export function useCatchUp(isHome: boolean): number {
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    if (!isHome) return;
    let hasLeft = false;
    let timer: ReturnType<typeof setTimeout>;
    const look = async () => {
      const isComplete = await loadWhatIsMissing();
      if (isComplete || hasLeft) return;
      timer = setTimeout(look, LOOK_AGAIN_MS);
      // Lists that are still on their way would only begin anew.
      if (threadsStatus() === 'error') setAttempt((count) => count + 1);
    };
    void look();
    return () => {
      hasLeft = true;
      clearTimeout(timer);
    };
  }, [isHome]);
  return attempt;
}

const threadsStatus = () => useAgentsStore.getState().threadsLoadStatus;

async function loadWhatIsMissing(): Promise<boolean> {
  const userInfo = useUserStore.getState().userInfo ?? (await getUserInfo());
  const profile = await refreshDefaultHomeProfile();
  return userInfo !== null && profile !== 'error' && threadsStatus() === 'ready';
}
