import { Children, startTransition, useEffect, useState, type ReactNode } from 'react';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';

const AT_ONCE = 2;

/** The parts of a long page. They come a few at a time, so that the first are there at once and no tap has to wait. */
export function Gradually({ children }: { children: ReactNode }) {
  const parts = Children.toArray(children);
  const [revealed, setRevealed] = useState(AT_ONCE);
  const isDone = revealed >= parts.length;
  useEffect(() => {
    if (isDone) return undefined;
    const revealMore = () => startTransition(() => setRevealed((count) => count + AT_ONCE));
    return scheduleAfterInteractions(revealMore, { delayMs: 50 });
  }, [isDone, revealed]);
  return parts.slice(0, revealed);
}
