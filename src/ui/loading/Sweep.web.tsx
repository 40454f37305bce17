import type { SweepProps } from './Sweep';
import { useLongWait } from './useLongWait';

// One rule for all of them: a rule of its own for each would cost more than all else in a waiting page.
const style = document.createElement('style');
style.textContent = '@keyframes sweep { from { translate: -100% } to { translate: 100% } }';
document.head.append(style);

export function Sweep({ shade, light }: SweepProps) {
  if (!useLongWait()) return null;
  return (
    <div
      style={{
        position: 'absolute',
        inset: 0,
        background: `linear-gradient(90deg, ${shade}, ${light}, ${shade})`,
        animation: 'sweep 2s linear infinite',
      }}
    />
  );
}
