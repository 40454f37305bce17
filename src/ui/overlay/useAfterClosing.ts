import { useRef } from 'react';

/** For a sheet that leads to another one, or to a question: nothing can open over a sheet that is still leaving. */
export function useAfterClosing() {
  const waiting = useRef<() => void>(undefined);
  return {
    /** Keeps what is to be done once the sheet has gone. */
    doAfterClosing: (action: () => void) => {
      waiting.current = action;
    },
    /** The sheet has gone. */
    finishClosing: () => {
      const action = waiting.current;
      waiting.current = undefined;
      action?.();
    },
  };
}
