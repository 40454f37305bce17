// How a row follows the finger that pulls it to the left, off the actions under its right end.

/** What lies under the end of a row. */
export interface RowActions {
  width: number;
  /** A row that was pulled less far goes back to where it was. */
  leastWay: number;
}

export const PROFILE_SWIPE_ACTION_WIDTH = 80;
const PROFILE_ACTION: RowActions = { width: PROFILE_SWIPE_ACTION_WIDTH, leastWay: 32 };

/** The finger goes so many times further than the row. */
const FRICTION = 1.65;
/** Of the speed at the release, in seconds: whoever lets go in full swing wants to go further. */
const TOSS = 0.05;

interface Pull {
  /** Where the row was when it was grabbed: 0 in its place, the negative width of the action when open. */
  from: number;
  /** What the finger has covered since, to the right. */
  translationX: number;
  velocityX: number;
}

export function placeDuringPull(
  { from, translationX }: Pick<Pull, 'from' | 'translationX'>,
  { width }: RowActions = PROFILE_ACTION,
): number {
  'worklet';
  return Math.min(0, Math.max(-width, from + translationX / FRICTION));
}

export function placeAfterPull(
  { from, translationX, velocityX }: Pull,
  { width, leastWay }: RowActions = PROFILE_ACTION,
): number {
  'worklet';
  const way = (translationX + TOSS * velocityX) / FRICTION;
  const wasOpen = from < -width / 2;
  return way < (wasOpen ? leastWay : -leastWay) ? -width : 0;
}
