import { isValidSize, type Size } from './chatListGeometry';

const WIDTH_SETTLE_MS = 100;

/**
 * The height by which the list chooses the rows that it keeps drawn. It doesn't follow a keyboard: rows that were
 * dropped on its way up would have to be drawn again on its way down.
 */
export function createChatRenderWindow(onCommit: (height: number) => void, isKeyboardShown = false) {
  let viewport: Size = { width: 0, height: 0 };
  let committedHeight = 0;
  let isMoving = false;
  let isWidthPending = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function commit() {
    if (viewport.height <= 0) return;
    const before = committedHeight;
    committedHeight = viewport.height;
    if (Math.abs(committedHeight - before) >= 1) onCommit(committedHeight);
  }
  function commitWidth() {
    clearTimeout(timer);
    isWidthPending = false;
    commit();
  }

  return {
    updateViewport(width: number, height: number) {
      const next = { width, height };
      if (!isValidSize(next)) return;
      const isNewWidth = viewport.width > 0 && Math.abs(width - viewport.width) >= 1;
      viewport = next;
      const isHeldByKeyboard = isKeyboardShown || isMoving;
      if (isNewWidth && isHeldByKeyboard) isWidthPending = true;
      if (committedHeight === 0 || !isHeldByKeyboard || isNewWidth) commit();
      if (isWidthPending) {
        clearTimeout(timer);
        timer = setTimeout(commitWidth, WIDTH_SETTLE_MS);
      }
    },
    /** The keyboard is on its way up, or down. */
    begin(isGoingUp: boolean) {
      isKeyboardShown = isGoingUp;
      isMoving = true;
    },
    finish() {
      isMoving = false;
      if (!isKeyboardShown || isWidthPending) commitWidth();
    },
    read: () => committedHeight,
    dispose: () => clearTimeout(timer),
  };
}
