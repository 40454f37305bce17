import type { Insets, Room } from './modalGeometry';

/** A rectangle in the coordinates of the window. */
export interface Anchor {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Between the popover and its anchor. */
const GAP = 4;
/** Between the popover and the edges of the window. */
const EDGE = 8;

/**
 * Places a popover under its anchor, or above it where there is more room, never higher than that side allows. It
 * hangs from the anchor's nearer end and stays inside the window.
 */
export function popoverPlace(anchor: Anchor, size: Room, window: Room, insets: Insets) {
  const top = insets.top + EDGE;
  const bottom = window.height - insets.bottom - EDGE;
  const below = bottom - (anchor.y + anchor.height + GAP);
  const above = anchor.y - GAP - top;
  const isBelow = size.height <= below || below >= above;
  const maxHeight = Math.max(1, isBelow ? below : above);
  const height = Math.min(size.height, maxHeight);

  const hangsLeft = anchor.x + anchor.width / 2 <= window.width / 2;
  const wantedLeft = hangsLeft ? anchor.x : anchor.x + anchor.width - size.width;
  const minLeft = insets.left + EDGE;
  const right = window.width - insets.right - EDGE;
  return {
    left: Math.max(minLeft, Math.min(wantedLeft, right - size.width)),
    top: isBelow ? anchor.y + anchor.height + GAP : anchor.y - GAP - height,
    maxWidth: right - minLeft,
    maxHeight,
    side: isBelow ? ('below' as const) : ('above' as const),
  };
}
