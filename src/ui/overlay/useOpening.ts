import { useEffect, useState } from 'react';
import { LatestRun } from '@/core/util/LatestRun';

/**
 * For work that outlasts the dialog in which it began. Called as the work begins, it answers how to ask later whether
 * that dialog is still open: after a closing, people may be busy in the next one.
 */
export function useOpening(isOpen: boolean): () => () => boolean {
  const [runs] = useState(() => new LatestRun());
  useEffect(() => (isOpen ? () => runs.end() : undefined), [isOpen, runs]);
  return () => runs.begin();
}
