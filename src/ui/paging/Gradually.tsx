import { Children, isValidElement, startTransition, useEffect, useState, type ReactNode } from 'react';
import { PartBoundary } from '../util/PartBoundary';

const AT_ONCE = 4;

interface GraduallyProps {
  /** So many parts fill a phone's screen. */
  first?: number;
  children: ReactNode;
}

/**
 * The parts of a long page. Those that people see first are painted at once, and the others right after that: before anybody
 * can have scrolled to them, but a few at a time, so that no tap has to wait. A broken one leaves itself out.
 */
export function Gradually({ first = 2, children }: GraduallyProps) {
  const parts = Children.toArray(children);
  const [drawn, setDrawn] = useState(first);
  const hasMore = drawn < parts.length;
  useEffect(() => {
    if (!hasMore) return undefined;
    const frame = requestAnimationFrame(() => startTransition(() => setDrawn(drawn + AT_ONCE)));
    return () => cancelAnimationFrame(frame);
  }, [hasMore, drawn]);
  return parts.slice(0, drawn).map((part, index) => (
    <PartBoundary key={isValidElement(part) ? part.key : index} resetKey={part}>
      {part}
    </PartBoundary>
  ));
}
