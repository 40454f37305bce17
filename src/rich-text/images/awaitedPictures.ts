import { createContext } from 'react';

/**
 * Every picture of the texts below it calls this when it begins to load, and the answer when it is there or lost. For
 * whoever photographs them.
 */
export const PictureWatch = createContext<(() => () => void) | undefined>(undefined);
