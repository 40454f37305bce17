export interface Press {
  /** The screen or the window that it hit. */
  on: unknown;
  at: number;
  x: number;
  y: number;
}

/** Nobody has seen a new screen and aimed at something on it by then. */
const DOUBLE_PRESS_MS = 500;
const FINGER_WIDTH = 48;

let last: Press | null = null;

/**
 * A double press belongs where its first half was. When that one has opened or closed something, the second half would
 * hit what has come to lie under the finger.
 */
export function isStray(press: Press, isSecondHalf = followsLast(press)): boolean {
  if (isSecondHalf && last && last.on !== press.on) return true;
  last = press;
  return false;
}

const followsLast = ({ at, x, y }: Press) =>
  last !== null && at - last.at < DOUBLE_PRESS_MS && Math.hypot(x - last.x, y - last.y) < FINGER_WIDTH;
