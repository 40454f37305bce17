import { useEffect, useEffectEvent } from 'react';
import { listenForReturn } from '@/core/util/listenForReturn';

/** What couldn't be loaded is tried again by itself, as soon as the network or the user is back. */
export function useRetryOnReturn(hasFailed: boolean, retry: () => unknown): void {
  const tryAgain = useEffectEvent(() => void retry());
  useEffect(() => (hasFailed ? listenForReturn(() => tryAgain()) : undefined), [hasFailed]);
}
