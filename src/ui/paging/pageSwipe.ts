/** Width at the left edge of the screen that belongs to the system's own back swipe. */
export const EDGE_GUARD = 28;

/** Share of the page width that a swipe must cover to turn the page. */
const TURNING_SHARE = 0.2;

interface Swipe {
  /** Offset of the page row when the swipe began, and where it was let go. Page 0 lies at 0, page 1 at -pageWidth. */
  startOffset: number;
  offset: number;
  /** Way of the finger, positive to the right. */
  translation: number;
  pageWidth: number;
  pageCount: number;
  /** The swipe began in the edge guard, and never moved the pages. */
  isGuarded: boolean;
}

/** The page on which a swipe ends. */
export function pageAfterSwipe(swipe: Swipe): number {
  'worklet';
  const { startOffset, offset, translation, pageWidth, pageCount, isGuarded } = swipe;
  const lastPage = pageCount - 1;
  const nearestPage = Math.round(-(isGuarded ? startOffset : offset) / pageWidth);
  const page = Math.min(lastPage, Math.max(0, nearestPage));
  const threshold = TURNING_SHARE * pageWidth;

  if (isGuarded) return page;
  if (translation > threshold && page > 0) return page - 1;
  if (translation < -threshold && page < lastPage) return page + 1;
  return page;
}
