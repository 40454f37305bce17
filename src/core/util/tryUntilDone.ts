import { listenForReturn } from './listenForReturn';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 120_000;

/**
 * Tries until it is answered true. The pauses grow, so that whoever is out of reach isn't asked without end; when the
 * user or the network returns, it tries at once, and goes back to short ones. Answers how to stop.
 */
export function tryUntilDone(task: () => Promise<boolean>): () => void {
  let pause = FIRST_PAUSE_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isRunning = false;
  let isOver = false;

  const run = async () => {
    clearTimeout(timer);
    isRunning = true;
    const isDone = await task();
    isRunning = false;
    if (isDone) stop();
    if (isOver) return;
    timer = setTimeout(run, pause);
    pause = Math.min(pause * 3, LONGEST_PAUSE_MS);
  };
  const stopListening = listenForReturn(() => {
    pause = FIRST_PAUSE_MS;
    if (!isRunning && !isOver) void run();
  });
  const stop = () => {
    isOver = true;
    clearTimeout(timer);
    stopListening();
  };
  void run();
  return stop;
}
