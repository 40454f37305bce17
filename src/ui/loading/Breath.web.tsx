import { useEffect, useState, type ReactNode } from 'react';
import type { BreathProps } from './Breath';

// One rule for all of them: a rule of its own for each would cost more than all else in a waiting page.
const style = document.createElement('style');
style.textContent = '@keyframes breath { 0%, 100% { opacity: 0 } 50% { opacity: var(--depth) } }';
document.head.append(style);

/** What is there at once isn't worth a breath. */
const SHORT_WAIT_MS = 200;

export function Breath({ color, depth, children }: Partial<BreathProps> & { children?: ReactNode }) {
  const [isLongWait, setIsLongWait] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLongWait(true), SHORT_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isLongWait) return null;
  return (
    <div
      style={{
        position: 'absolute',
        inset: 0,
        backgroundColor: color,
        animation: 'breath 2s infinite',
        ['--depth' as string]: depth,
      }}
    >
      {children}
    </div>
  );
}
