import { scheduler, type CancelTask } from '@/platform/scheduler';

/** Defers work that the current frame doesn't need. Each answers a function that calls the work off. */

export function scheduleAfterInteractions(task: () => void, { delayMs = 0 } = {}): CancelTask {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = scheduler.afterInteractions(() => {
    if (delayMs > 0) timer = setTimeout(task, delayMs);
    else task();
  });
  return () => {
    cancel();
    clearTimeout(timer);
  };
}

export function scheduleIdleTask(task: () => void, { delayMs = 0, idleTimeoutMs = 240 } = {}): CancelTask {
  const startWaiting = () =>
    scheduler.idle ? scheduler.idle(task, idleTimeoutMs) : scheduleAfterInteractions(task);
  if (delayMs <= 0) return startWaiting();

  const timer = setTimeout(() => {
    cancel = startWaiting();
  }, delayMs);
  let cancel = () => clearTimeout(timer);
  return () => cancel();
}

/** Calls `fn` for all items in order, a few at a time. If it throws, the run ends there. */
export function runChunked<T>(
  items: readonly T[],
  fn: (item: T, index: number) => void,
  { chunkSize = 8, yieldMs = 16 } = {},
): CancelTask {
  const size = Math.max(1, chunkSize);
  let next = 0;
  let isCancelled = false;
  const runChunk = () => {
    items.slice(next, next + size).forEach((item, offset) => fn(item, next + offset));
    next += size;
    if (next < items.length && !isCancelled) timer = setTimeout(runChunk, Math.max(0, yieldMs));
  };
  let timer = setTimeout(runChunk, 0);
  return () => {
    // `fn` itself may call the run off, before the next timer is there.
    isCancelled = true;
    clearTimeout(timer);
  };
}
