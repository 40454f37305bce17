import { createStore } from 'zustand/vanilla';

/** How many have been made since the app began. One may be finished after its maker has gone back to the list. */
export const madeMatches = createStore<number>()(() => 0);
