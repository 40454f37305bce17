/** How a row follows the finger that pulls it to the left, off the action under its right end. */
export const PROFILE_SWIPE_ACTION_WIDTH = 80;

/** The finger goes so many times further than the row. */
const FRICTION = 1.65;
/** A row that was pulled less far goes back to where it was. */
const LEAST_WAY = 32;
/** Of the speed at the release, in seconds: whoever lets go in full swing wants to go further. */
const TOSS = 0.05;

interface Pull {
  /** Where the row was when it was grabbed: 0 in its place, the negative width of the action when open. */
  from: number;
  /** What the finger has covered since, to the right. */
  translationX: number;
  velocityX: number;
}

export function placeDuringPull({ from, translationX }: Pick<Pull, 'from' | 'translationX'>): number {
  'worklet';
  return Math.min(0, Math.max(-PROFILE_SWIPE_ACTION_WIDTH, from + translationX / FRICTION));
}

export function placeAfterPull({ from, translationX, velocityX }: Pull): number {
  'worklet';
  const way = (translationX + TOSS * velocityX) / FRICTION;
  const wasOpen = from < -PROFILE_SWIPE_ACTION_WIDTH / 2;
  return way < (wasOpen ? LEAST_WAY : -LEAST_WAY) ? -PROFILE_SWIPE_ACTION_WIDTH : 0;
}
