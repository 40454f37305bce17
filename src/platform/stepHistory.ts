// What the buttons of a browser do to a screen whose steps share one address: back and forward walk the steps, and a
// reload keeps them. Phones have no such buttons.

export interface StepHistory {
  /** `onWalk` is asked for one step on (1) or back (-1) and answers whether it is taken. */
  listen(onWalk: (direction: 1 | -1) => boolean): () => void;
  /** The screen has come to rest at a step, counted from 0. A step forward must be the user's own doing. */
  restAt(step: number): void;
  /** The steps are over: goes back to where they began, and calls `then` there. */
  rewind(then: () => void): void;
}

/** `step` is where the screen starts: not at 0 when it takes up what it kept. */
export const createStepHistory = (_step: number): StepHistory => ({
  listen: () => () => {},
  restAt: () => {},
  rewind: (then) => void setTimeout(then),
});

/** Keeps a record in case the page is loaded anew at this screen; nothing forgets it. */
export const keepOverReload = (_record?: unknown): void => {};

export const recallAfterReload = (): unknown => undefined;
