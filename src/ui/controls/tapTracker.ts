export interface TouchPoint {
  x: number;
  y: number;
}

/** Tells a tap from a drag: a finger that has once left the slop around its start no longer taps. */
export interface TapTracker {
  begin(at: TouchPoint): void;
  move(to: TouchPoint): void;
  /** Something else, such as a scroll, took the touch. */
  markMoved(): void;
  /** Ends the touch and keeps the answer of `hasMoved` until the next one begins. */
  end(): void;
  hasMoved(): boolean;
  isTouching(): boolean;
}

export const DEFAULT_SLOP = 12;

export function createTapTracker(slop = DEFAULT_SLOP): TapTracker {
  let start: TouchPoint | null = null;
  let moved = false;

  return {
    begin(at) {
      start = at;
      moved = false;
    },
    move(to) {
      if (start && (Math.abs(to.x - start.x) > slop || Math.abs(to.y - start.y) > slop)) moved = true;
    },
    markMoved() {
      moved = true;
    },
    end() {
      start = null;
    },
    hasMoved: () => moved,
    isTouching: () => start !== null,
  };
}
