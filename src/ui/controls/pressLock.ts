/** Shortest time between two accepted presses of one control. */
export const PRESS_LOCK_MS = 700;

export interface PressLock {
  /** Runs the action, unless an earlier one still runs or was accepted less than `intervalMs` ago. */
  press(action: () => unknown, intervalMs?: number): void;
}

/** Keeps double taps from running an action twice. Make one for each control and keep it for the control's life. */
export function createPressLock(): PressLock {
  let lastAccepted = 0;
  let running = false;
  const release = () => {
    running = false;
  };

  return {
    press(action, intervalMs = PRESS_LOCK_MS) {
      const now = Date.now();
      const elapsed = now - lastAccepted;
      // A clock that was set back makes the last press lie in the future: it no longer counts.
      if (running || (elapsed >= 0 && elapsed < intervalMs)) return;

      lastAccepted = now;
      running = true;
      let result: unknown;
      try {
        result = action();
      } finally {
        if (!isPending(result)) release();
      }
      // A failure stays unhandled here on purpose, so that it reaches the app's hook for forgotten failures.
      if (isPending(result)) void Promise.resolve(result).finally(release);
    },
  };
}

function isPending(result: unknown): result is PromiseLike<unknown> {
  return typeof (result as PromiseLike<unknown> | undefined)?.then === 'function';
}
