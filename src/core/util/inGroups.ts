const GROUP_SIZE = 4;
const PAUSE_MS = 16;

/** Does the task for all items in order, a few in each frame: a long list must not hold up a screen that just opens. */
export async function inGroups<T>(items: readonly T[], task: (item: T) => void): Promise<void> {
  for (let next = 0; next < items.length; next += GROUP_SIZE) {
    if (next > 0) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    items.slice(next, next + GROUP_SIZE).forEach(task);
  }
}
