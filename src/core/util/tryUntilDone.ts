const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 120_000;

export interface Trying {
  /** Something has changed for the better: tries at once, and goes back to short pauses. */
  hurry(): void;
  stop(): void;
}

/** Tries until it is answered true. The pauses grow, so that whoever is out of reach isn't asked without end. */
export function tryUntilDone(task: () => Promise<boolean>): Trying {
  let pause = FIRST_PAUSE_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isRunning = false;
  let isOver = false;

  const run = async () => {
    clearTimeout(timer);
    isRunning = true;
    const isDone = await task();
    isRunning = false;
    isOver ||= isDone;
    if (isOver) return;
    timer = setTimeout(run, pause);
    pause = Math.min(pause * 3, LONGEST_PAUSE_MS);
  };
  void run();

  return {
    hurry() {
      pause = FIRST_PAUSE_MS;
      if (!isRunning && !isOver) void run();
    },
    stop() {
      isOver = true;
      clearTimeout(timer);
    },
  };
}
