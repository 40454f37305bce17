import { useEffect, useRef } from 'react';

/**
 * For work that outlasts the dialog in which it began. Called as the work begins, it answers how to ask later whether
 * that dialog is still open: after a closing, people may be busy in the next one.
 */
export function useOpening(isOpen: boolean): () => () => boolean {
  const closings = useRef(0);
  useEffect(() => (isOpen ? () => void closings.current++ : undefined), [isOpen]);
  return () => {
    const before = closings.current;
    return () => closings.current === before;
  };
}
