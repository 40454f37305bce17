import type { ReactNode } from 'react';
import { isStray, type Press } from './doublePress';

export const WithoutStrayPresses = ({ children }: { children: ReactNode }) => children;

const placeOf = (target: EventTarget | null) =>
  target instanceof Element ? target.closest('main, [aria-modal]') : null;

/** Where the pointer came down. */
let down: (Press & { pointer: string }) | undefined;
window.addEventListener(
  'pointerdown',
  ({ target, timeStamp, clientX, clientY, pointerType }) => {
    down = { on: placeOf(target), at: timeStamp, x: clientX, y: clientY, pointer: pointerType };
  },
  { capture: true },
);
window.addEventListener(
  'click',
  (event) => {
    // Keys, screen readers and scripts press without a pointer.
    if (!down || event.detail === 0 || !event.isTrusted) return;
    // A menu may have opened under the finger that a long press still held down.
    const hasBegunElsewhere = down.on !== placeOf(event.target);
    // A mouse tells by itself which presses belong together, a finger not in every browser.
    const canBeSecondHalf = event.detail > 1 || down.pointer !== 'mouse';
    if (hasBegunElsewhere || isStray(down, canBeSecondHalf)) {
      event.preventDefault();
      event.stopPropagation();
    }
  },
  { capture: true },
);
