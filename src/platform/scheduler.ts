/** When to run work that must not compete with what the user sees. */
export interface Scheduler {
  /** Once running touches and transitions leave the script time. */
  afterInteractions(task: () => void): CancelTask;
  /** At the next idle period, or after `timeoutMs`. Missing where the platform knows no idle periods. */
  idle?(task: () => void, timeoutMs: number): CancelTask;
}

export type CancelTask = () => void;

// A screen that never rests still gets its deferred work done.
const LONGEST_INTERACTION_MS = 1000;

const idle: Scheduler['idle'] =
  typeof requestIdleCallback === 'function'
    ? (task, timeout) => {
        const handle = requestIdleCallback(() => task(), { timeout });
        return () => cancelIdleCallback(handle);
      }
    : undefined;

// React Native's own interaction queue no longer waits for anything, so idle time stands for the end of interactions.
export const scheduler: Scheduler = {
  idle,
  afterInteractions: (task) => {
    if (idle) return idle(task, LONGEST_INTERACTION_MS);
    const timer = setTimeout(task);
    return () => clearTimeout(timer);
  },
};
