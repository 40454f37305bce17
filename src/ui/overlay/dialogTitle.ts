import { createContext } from 'react';

/** The id by which a dialog finds its name in the browser. Its title text carries it as `nativeID`. */
export const DialogTitle = createContext<string | undefined>(undefined);
