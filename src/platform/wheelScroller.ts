// Wheels that turn under the finger. Phones have all it takes in their scroll views; browsers get the rest from
// `wheelScroller.web.ts`: rows that catch, a mouse that drags and flings, and one row for a notch of its wheel.

/** Moves the scroll view of a wheel. */
export interface WheelScroller {
  jumpTo(offset: number): void;
  /** `onEnd` comes with the last movement, or at once where the platform glides by itself. */
  glideTo(offset: number, onEnd: () => void): void;
  detach(): void;
}

export interface WheelHands {
  rowHeight: number;
  /** The mouse holds the wheel, or lets it go. Fingers are heard of through the scroll view itself. */
  onGrab(): void;
  onLetGo(): void;
  /** So many rows further down; up when negative. */
  onStep(rows: number): void;
}

interface ScrollTarget {
  scrollTo(to: { y: number; animated: boolean }): void;
}

export function createWheelScroller(view: ScrollTarget, _hands: WheelHands): WheelScroller {
  return {
    jumpTo: (y) => view.scrollTo({ y, animated: false }),
    glideTo(y, onEnd) {
      view.scrollTo({ y, animated: true });
      onEnd();
    },
    detach: () => {},
  };
}
