// Browsers only: a scroll area whose place is counted from its end, for a conversation. The page keeps its natural order,
// so that wheels, keys, the search for a word and screen readers find everything where they expect it.

export interface BottomScroller {
  scrollToOffset(to: { offset: number; animated: boolean }): void;
  /** The rows have changed. */
  settle(): void;
  detach(): void;
}

export interface BottomScrollerHands {
  /** What is being read stays where it is, whatever is added below it. Otherwise the end stays in view. */
  keepsPlace(): boolean;
  onScroll(offset: number): void;
  onResize(width: number, height: number): void;
  /** The user scrolls, by whatever means, or has stopped. */
  onGrab(): void;
  onLetGo(): void;
  /** The rows in view, counted from the topmost, and how much lies above them in heights of the view. */
  onLook(first: number, last: number, heightsAbove: number): void;
}

const GLIDE_MS = 320;
/** Wheels and touchpads don't tell when they have come to rest. */
const REST_MS = 150;
const SCROLL_KEYS = ['PageUp', 'PageDown', 'Home', 'End', 'ArrowUp', 'ArrowDown'];

/**
 * `view` lays its only child out from the bottom (`column-reverse`): then nothing that happens above moves what is seen.
 * Rows are the elements whose id begins with `rowPrefix`; those that are children of a child of the content are counted.
 */
export function createBottomScroller(
  view: HTMLElement,
  rowPrefix: string,
  hands: BottomScrollerHands,
): BottomScroller {
  const content = view.firstElementChild ?? view;
  const listening = new AbortController();
  const { signal } = listening;
  const offset = () => Math.max(0, -view.scrollTop);

  /** The rows in view as the page was last drawn, from the topmost on. Any of them may be gone the next time. */
  let seen: SeenRow[] = [];
  let seenWidth = 0;
  let lastTop = view.scrollTop;
  let frame = 0;
  let rest: ReturnType<typeof setTimeout> | undefined;

  /** `shift`: how far everything is from where it belongs. */
  function look(shift = 0) {
    const rows = Array.from(view.querySelectorAll(`[id^="${rowPrefix}"]`));
    const { top, bottom, width, height } = view.getBoundingClientRect();
    lastTop = view.scrollTop;
    seenWidth = width;
    const topOf = (row: Element) => row.getBoundingClientRect().top;
    const first = findFirst(rows, (row) => row.getBoundingClientRect().bottom > top);
    const end = findFirst(rows, (row) => topOf(row) >= bottom);
    const inView = rows.slice(first, end);
    seen = inView.map((row) => {
      const place = row.getBoundingClientRect();
      return { id: row.id, top: place.top - top - shift, height: place.height };
    });
    const counted = inView.filter((row) => row.parentElement?.parentElement === content).length;
    const above = content.getBoundingClientRect().height - height - offset();
    hands.onLook(first, first + counted - 1, above / height);
  }

  /** Answers how far it has missed: scroll areas know no parts of pixels, and those would add up. */
  function keepPlace(): number {
    if (frame !== 0 || !hands.keepsPlace()) return 0;
    const { top, width } = view.getBoundingClientRect();
    const isNewWidth = Math.abs(width - seenWidth) >= 1;
    // What begins above the view may have grown there. With a new width everything has, and by about as much.
    const marks = isNewWidth ? seen : [...seen.filter((row) => row.top >= 0), ...seen];
    for (const mark of marks) {
      const row = document.getElementById(mark.id);
      if (!row || !view.contains(row)) continue;
      const growth = isNewWidth && mark.top < 0 ? row.getBoundingClientRect().height / mark.height : 1;
      const missedBy = () => row.getBoundingClientRect().top - top - mark.top * growth;
      view.scrollTop += missedBy();
      const remainder = missedBy();
      return Math.abs(remainder) < 1 ? remainder : 0;
    }
    return 0;
  }

  /** After anything but a scroll. */
  function settle() {
    look(keepPlace());
  }

  function stopGliding() {
    cancelAnimationFrame(frame);
    frame = 0;
  }

  function glide(target: number) {
    stopGliding();
    const from = offset();
    const start = performance.now();
    const draw = (now: number) => {
      const left = 1 - Math.min(Math.max((now - start) / GLIDE_MS, 0), 1);
      view.scrollTop = -(target + (from - target) * left ** 3);
      frame = left > 0 ? requestAnimationFrame(draw) : 0;
    };
    frame = requestAnimationFrame(draw);
  }

  function grab() {
    if (rest === undefined) {
      stopGliding();
      hands.onGrab();
    }
    clearTimeout(rest);
    rest = setTimeout(() => {
      rest = undefined;
      hands.onLetGo();
    }, REST_MS);
  }

  view.addEventListener(
    'scroll',
    () => {
      // A flung page rolls on without the finger.
      if (rest !== undefined) grab();
      hands.onScroll(offset());
      // By the time that a correction is told, the page may have grown again.
      if (view.scrollTop !== lastTop) look();
    },
    { passive: true, signal },
  );
  view.addEventListener('wheel', grab, { passive: true, signal });
  view.addEventListener('touchmove', grab, { passive: true, signal });
  view.addEventListener('keydown', ({ key }) => SCROLL_KEYS.includes(key) && grab(), { signal });

  // Hears of new sizes before they are drawn: nobody sees the page at the wrong place.
  const sizes = new ResizeObserver(() => {
    hands.onResize(content.clientWidth, content.clientHeight);
    settle();
  });
  sizes.observe(content);
  sizes.observe(view);

  return {
    scrollToOffset({ offset: target, animated }) {
      if (animated) {
        glide(target);
        return;
      }
      stopGliding();
      view.scrollTop = -target;
    },
    settle,
    detach() {
      listening.abort();
      sizes.disconnect();
      stopGliding();
      clearTimeout(rest);
    },
  };
}

interface SeenRow {
  id: string;
  /** Counted from the top of the view. */
  top: number;
  height: number;
}

/** Place of the first that passes; all after it pass, too. */
function findFirst<T>(items: readonly T[], passes: (item: T) => boolean): number {
  let low = 0;
  let high = items.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    const item = items[middle];
    if (item !== undefined && passes(item)) high = middle;
    else low = middle + 1;
  }
  return low;
}
