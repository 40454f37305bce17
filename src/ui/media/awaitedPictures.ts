import { createContext, useContext, useEffect } from 'react';

/**
 * Every picture below it calls this when it begins to load, and the answer when it is there or lost. For whoever
 * photographs them.
 */
export const PictureWatch = createContext<(() => () => void) | undefined>(undefined);

/** Tells whoever waits for it whether a picture is still on its way. Answers whether anybody does. */
export function useAwaitedPicture(isAwaited: boolean): boolean {
  const watch = useContext(PictureWatch);
  useEffect(() => (isAwaited ? watch?.() : undefined), [isAwaited, watch]);
  return watch !== undefined;
}
