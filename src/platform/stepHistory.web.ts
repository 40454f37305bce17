import type { StepHistory } from './stepHistory';

declare global {
  interface Window {
    /** Missing in older browsers. There the back button leaves the screen. */
    navigation?: {
      currentEntry: { index: number } | null;
      entries(): { url: string | null; sameDocument: boolean }[];
    };
  }
}

/** Place of the shown entry in the browser's history. */
const currentIndex = () => window.navigation?.currentEntry?.index;

/** The router gives every screen an `id`, and keeps it over a reload. */
const currentScreen = () => (history.state as { id?: string } | null)?.id;

let walker: ((event: PopStateEvent) => void) | undefined;
// From the start, so that the router, which would draw the whole screen anew, is asked after this.
window.addEventListener('popstate', (event) => walker?.(event));

/**
 * Every step gets an entry of its own when the user goes on to it: browsers pass over entries that a page makes unasked.
 * To the router they are all one screen.
 */
export function createStepHistory(step: number): StepHistory {
  let screen = step > 0 ? currentScreen() : undefined;
  let firstIndex = (currentIndex() ?? 0) - step;
  let isTravelling = false;

  function travel(steps: number) {
    isTravelling = true;
    history.go(steps);
  }

  return {
    listen(onWalk) {
      const onPopState = (event: PopStateEvent) => {
        const index = currentIndex();
        const isOwnTravel = isTravelling;
        isTravelling = false;
        if (index === undefined || screen === undefined || screen !== currentScreen()) return;
        event.stopImmediatePropagation();
        const way = index - firstIndex - step;
        step += way;
        if (way !== 0 && !isOwnTravel && !onWalk(way > 0 ? 1 : -1)) travel(-way);
      };
      walker = onPopState;
      return () => {
        if (walker === onPopState) walker = undefined;
      };
    },

    restAt(newStep) {
      const index = currentIndex();
      if (index === undefined || newStep === step) return;
      if (newStep < step) {
        travel(newStep - step);
        return;
      }
      screen = currentScreen();
      firstIndex = index - step;
      history.pushState(history.state, '');
      step = newStep;
    },

    rewind(then) {
      const entries = window.navigation?.entries() ?? [];
      const here = currentIndex() ?? 0;
      let first = here;
      while (first > 0 && entries[first - 1]?.url === location.href) first -= 1;
      if (first === here) {
        // The router hears of a new screen only after that screen's effects, and goes nowhere where it thinks it is.
        setTimeout(then);
        return;
      }
      walker = (event) => {
        // What has led here may still be on its way to all who listen.
        if (currentIndex() !== first) return;
        walker = undefined;
        event.stopImmediatePropagation();
        then();
      };
      history.go(first - here);
    },
  };
}

const KEY = 'keptOverReload';

// Gone with the tab. Private windows may refuse it.
export function keepOverReload(record?: unknown): void {
  try {
    if (record === undefined) sessionStorage.removeItem(KEY);
    else sessionStorage.setItem(KEY, JSON.stringify({ screen: currentScreen(), record }));
  } catch {}
}

export function recallAfterReload(): unknown {
  try {
    const kept = JSON.parse(sessionStorage.getItem(KEY) ?? '{}') as { screen?: string; record?: unknown };
    return kept.screen !== undefined && kept.screen === currentScreen() ? kept.record : undefined;
  } catch {
    return undefined;
  }
}
