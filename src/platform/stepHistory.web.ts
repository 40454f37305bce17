import type { StepHistory } from './stepHistory';

/** An entry of the browser's history. The router gives all entries of one screen the same `id`. */
interface HistoryEntry {
  id?: string;
  /** Which walk through the steps made the entry: a reload starts another one. */
  walk?: string;
  step?: number;
}

const currentEntry = (): HistoryEntry => (history.state as HistoryEntry | null) ?? {};

/**
 * Every step has an entry of its own, made when the user goes on to it: browsers pass over entries that a page makes
 * unasked. The router never hears of moves between them.
 */
export function createStepHistory(): StepHistory {
  const walk = Math.random().toString(36).slice(2);
  let screenId: string | undefined;
  let at = 0;
  let isTravelling = false;

  function travel(steps: number) {
    isTravelling = true;
    history.go(steps);
  }

  return {
    listen(onWalk) {
      const onPopState = (event: PopStateEvent) => {
        const entry = currentEntry();
        const isOwnTravel = isTravelling;
        isTravelling = false;
        if (screenId === undefined || entry.id !== screenId) return;
        event.stopImmediatePropagation();
        if (entry.walk !== walk || entry.step === undefined) {
          history.back();
          return;
        }
        const way = entry.step - at;
        at = entry.step;
        if (way !== 0 && !isOwnTravel && !onWalk(way > 0 ? 1 : -1)) travel(-way);
      };
      window.addEventListener('popstate', onPopState, { capture: true });
      return () => window.removeEventListener('popstate', onPopState, { capture: true });
    },

    restAt(step) {
      if (step < at) {
        travel(step - at);
      } else if (step > at) {
        // The router may have written this entry anew.
        history.replaceState({ ...currentEntry(), walk, step: at }, '');
        history.pushState({ ...currentEntry(), step }, '');
        screenId = currentEntry().id;
        at = step;
      }
    },

    passOver() {
      const { step = 0 } = currentEntry();
      if (step > 0) history.go(-step - 1);
    },
  };
}
