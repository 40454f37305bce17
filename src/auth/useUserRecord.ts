import { useEffect, useState } from 'react';
import { useRetryOnReturn } from '@/ui/util/useRetryOnReturn';
import { useAuth } from './useAuth';

/**
 * Whether it is known who is signed in, for screens that show nothing before. After a first start without the back end it
 * isn't: then it is asked for, and again whenever that may work. Of guests there is nothing to know.
 */
export function useUserRecord(): 'known' | 'loading' | 'failed' {
  const { isAuthenticated, isLoading, userInfo, getUserInfo } = useAuth();
  const [attempt, setAttempt] = useState(1);
  const [failedAttempt, setFailedAttempt] = useState(0);
  const isMissing = isAuthenticated && !userInfo;
  const hasFailed = isMissing && failedAttempt === attempt;

  useEffect(() => {
    if (!isMissing || isLoading) return;
    void getUserInfo().then((found) => {
      if (!found) setFailedAttempt(attempt);
    });
  }, [isMissing, isLoading, getUserInfo, attempt]);
  useRetryOnReturn(hasFailed, () => setAttempt(attempt + 1));

  if (!isMissing) return 'known';
  return hasFailed ? 'failed' : 'loading';
}
