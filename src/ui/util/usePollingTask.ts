interface PollingOptions {
  /** Handles its own failures: they neither stop the polling nor are they reported. */
  task: () => unknown;
  /** Milliseconds between two runs. A run doesn't wait for the one before it. */
  interval: number;
  /** Milliseconds after which the polling ends by itself. */
  timeout: number;
  /** Runs the task once at the start as well. */
  immediate?: boolean;
}

interface Poller {
  /** Begins anew: an earlier polling of this poller ends. */
  start(options: PollingOptions): void;
  stop(): void;
}

/**
 * Makes a poller with its own timers. It is no hook: keep the one you made for the owner's life,
 * for a second one can't stop the first.
 */
export function usePollingTask(): Poller {
  let end: ReturnType<typeof setTimeout> | undefined;
  let ticks: ReturnType<typeof setInterval> | undefined;

  const stop = () => {
    clearTimeout(end);
    clearInterval(ticks);
  };

  return {
    start({ task, interval, timeout, immediate = false }) {
      stop();
      end = setTimeout(() => clearInterval(ticks), timeout);
      ticks = setInterval(task, interval);
      // Last, so that a first run may already stop the polling.
      if (immediate) task();
    },
    stop,
  };
}
