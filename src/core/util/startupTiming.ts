/** When the app started, for whoever times the first screen by it. */
let startedAt = Date.now();
let isMarked = false;

/** The first call says that now is the start. */
export function markAppStartupStarted(): number {
  if (!isMarked) startedAt = Date.now();
  isMarked = true;
  return startedAt;
}

/** Before any mark, the time at which this module loaded. */
export const getAppStartupStartedAt = () => startedAt;
