/**
 * Lets the back and forward buttons of a browser walk the steps of a screen whose steps share one address. Phones have
 * no such buttons.
 */
export interface StepHistory {
  /** `onWalk` is asked for one step on (1) or back (-1) and answers whether it is taken. */
  listen(onWalk: (direction: 1 | -1) => boolean): () => void;
  /** The screen has come to rest at a step, counted from 0. A step forward must be the user's own doing. */
  restAt(step: number): void;
  /** The steps are behind the user, who has come upon them by going back: on to what was before them. */
  passOver(): void;
}

export const createStepHistory = (): StepHistory => ({
  listen: () => () => {},
  restAt: () => {},
  passOver: () => {},
});
