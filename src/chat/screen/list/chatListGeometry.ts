export interface Size {
  width: number;
  height: number;
}

/** How things stood before the first change since they last settled. */
export interface ChatListAnchor {
  scrollable?: boolean;
  nearBottom: boolean;
  viewportWidth: number;
}

export interface ChatListGeometry {
  viewport: Size;
  content: Size;
  /** Missing while it can't be told. */
  scrollable?: boolean;
  /** Sizes have changed and not settled yet. */
  pending: boolean;
}

export interface ChatListGeometryReport extends ChatListGeometry {
  /** Only there when the viewport has changed. */
  anchor?: ChatListAnchor;
  /** The user or a send has scrolled meanwhile: the old place is no longer wanted. */
  interrupted: boolean;
}

interface GeometryListener {
  isNearBottom(): boolean;
  onSettled(report: ChatListGeometryReport): void;
}

const SETTLE_MS = 80;

/** Tells the sizes of the list once a moving keyboard, a turned phone or a dragged window has come to rest. */
export function createChatListGeometryObserver({ isNearBottom, onSettled }: GeometryListener) {
  let viewport: Size = { width: 0, height: 0 };
  let content: Size = { width: 0, height: 0 };
  let scrollable: boolean | undefined;
  let pending = true;
  let isInTransition = false;
  let anchor: ChatListAnchor | undefined;
  let hasViewportChanged = false;
  let interrupted = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const read = (): ChatListGeometry => ({
    viewport,
    content,
    scrollable: getChatListScrollability(viewport, content, scrollable),
    pending,
  });
  function takeAnchor() {
    if (!anchor && isValidSize(viewport)) {
      anchor = { scrollable, nearBottom: isNearBottom(), viewportWidth: viewport.width };
    }
  }
  function cancelTimer() {
    clearTimeout(timer);
    timer = undefined;
  }
  function startTimer() {
    cancelTimer();
    if (!isInTransition) timer = setTimeout(settle, SETTLE_MS);
  }
  function settle() {
    cancelTimer();
    const now = read();
    if (now.scrollable === undefined) return;
    scrollable = now.scrollable;
    pending = false;
    const report = { ...now, pending, anchor: hasViewportChanged ? anchor : undefined, interrupted };
    anchor = undefined;
    hasViewportChanged = false;
    interrupted = false;
    onSettled(report);
  }

  return {
    read,
    updateViewport(width: number, height: number) {
      const next = { width, height };
      const isSame = Math.abs(width - viewport.width) < 1 && Math.abs(height - viewport.height) < 1;
      if (!isValidSize(next) || isSame) return;
      takeAnchor();
      pending = true;
      hasViewportChanged = true;
      viewport = next;
      startTimer();
    },
    updateContent(width: number, height: number) {
      const next = { width, height };
      if (!isValidSize(next)) return;
      content = next;
      // Not yet laid out for the new width. A growing answer, though, mustn't hold back the scrolling that follows it.
      if (Math.abs(width - viewport.width) > 1) {
        takeAnchor();
        pending = true;
      }
      if (!timer) startTimer();
    },
    beginTransition() {
      takeAnchor();
      pending = true;
      isInTransition = true;
      cancelTimer();
    },
    endTransition() {
      isInTransition = false;
      settle();
    },
    interrupt() {
      if (pending || timer || isInTransition) interrupted = true;
    },
    dispose: cancelTimer,
  };
}

/** Undecided until both sizes belong to the same width. At the border it stays what it was. */
export function getChatListScrollability(
  viewport: Size,
  content: Size,
  before?: boolean,
): boolean | undefined {
  if (!isValidSize(viewport) || !isValidSize(content)) return undefined;
  if (Math.abs(viewport.width - content.width) > 1) return undefined;
  return content.height - viewport.height > (before ? 1 : 2);
}

/** Where to jump so that people find their place again after a change of width; nothing when they have it. */
export function getChatListSettledOffset(report: ChatListGeometryReport, offset: number): number | undefined {
  const { viewport, content, scrollable, anchor, interrupted } = report;
  if (interrupted || scrollable === undefined || !anchor) return undefined;
  if (Math.abs(viewport.width - anchor.viewportWidth) <= 1) return undefined;
  const target = findTarget();
  return target !== undefined && Math.abs(target - offset) > 1 ? target : undefined;

  function findTarget() {
    if (!scrollable) return 0;
    // What fitted on the screen keeps its beginning in view.
    if (anchor?.scrollable === false) return Math.max(0, content.height - viewport.height);
    return anchor?.nearBottom ? 0 : undefined;
  }
}

export const isValidSize = ({ width, height }: Size) =>
  Number.isFinite(width) && Number.isFinite(height) && width > 0 && height > 0;
