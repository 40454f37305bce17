/** Less than this, in px, from its place counts as standing still. */
const STILL = 0.05;

/** Whether the carousel moves, given its position in entries and the way from one entry to the next in px. */
export const isBetweenEntries = (position: number, entryWidth: number) =>
  Math.abs(position - Math.round(position)) * entryWidth > STILL;

/** The entry in front. The position of a looping carousel keeps counting, in both directions. */
export function entryInFront(position: number, entryCount: number): number {
  return ((Math.round(position) % entryCount) + entryCount) % entryCount;
}

/** Cards behind the front one that can be seen, and how far each stands out from the one before it, in px. */
const VISIBLE_BEHIND = 3;
const SPACING = 18;

/**
 * Draws the cards as a deck. The front card leaves to the left as `progress` runs from 0 to -1, on top of all;
 * those behind stand at 1, 2 and so on, smaller and further to the right.
 */
export function deckOf(entryCount: number, pageWidth: number) {
  // In a short deck a card comes back from the left side to the end of the deck: there it has to be faint.
  const lastBehind = Math.min(VISIBLE_BEHIND, Math.round((entryCount - 1) / 2));

  return (progress: number) => {
    'worklet';
    const leaving = Math.min(Math.max(-progress, 0), 1);
    const depth = Math.min(Math.max(progress, 0), lastBehind + 1);
    return {
      transform: [
        // Far enough that no corner of the turned card stays on the screen.
        { translateX: depth * SPACING - leaving * pageWidth * 1.2 },
        { scale: 1 - depth * 0.04 },
        { rotateZ: `${-leaving * 12}deg` },
      ],
      opacity: depth === 0 ? 1 : Math.min(1, Math.max(0, lastBehind + 0.5 - depth)),
      zIndex: Math.round((entryCount - progress) * 10),
    };
  };
}
