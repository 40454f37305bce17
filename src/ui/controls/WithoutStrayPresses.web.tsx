import type { ReactNode } from 'react';
import { isStray, type Press } from './doublePress';

export const WithoutStrayPresses = ({ children }: { children: ReactNode }) => children;

const placeOf = (target: EventTarget | null) =>
  target instanceof Element ? target.closest('main, [aria-modal]') : null;

/** Where the pointer came down, until it has clicked. */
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
    const begun = down;
    // Keys, screen readers and scripts press without a pointer.
    if (!begun || event.detail === 0 || !event.isTrusted) return;
    down = undefined;
    // A menu may have opened under the finger that a long press still held down.
    const hasBegunElsewhere = begun.on !== placeOf(event.target);
    // A mouse tells by itself which presses belong together, a finger not in every browser.
    const isSecondHalf = begun.pointer === 'mouse' ? event.detail > 1 : undefined;
    if (hasBegunElsewhere || isStray(begun, isSecondHalf)) {
      event.preventDefault();
      event.stopPropagation();
    }
  },
  { capture: true },
);
