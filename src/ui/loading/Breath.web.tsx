import type { ReactNode } from 'react';
import type { BreathProps } from './Breath';

// One rule for all of them: a rule of its own for each would cost more than all else in a waiting page.
const style = document.createElement('style');
style.textContent = '@keyframes breath { 0%, 100% { opacity: 0 } 50% { opacity: var(--depth) } }';
document.head.append(style);

export const Breath = ({ color, depth, children }: Partial<BreathProps> & { children?: ReactNode }) => (
  <div
    style={{
      position: 'absolute',
      inset: 0,
      backgroundColor: color,
      // What is there at once isn't worth a breath.
      opacity: 0,
      animation: 'breath 2s 200ms infinite',
      ['--depth' as string]: depth,
    }}
  >
    {children}
  </div>
);
