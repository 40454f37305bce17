import { APP_MODAL, SHEET_TOP_GAP, sheetBottomPadding, type Insets, type Room } from './modalGeometry';

/** How far below its own height a sheet hides, with its shadow. */
const HIDDEN_MARGIN = 40;

export function bottomSheetGeometry(maxHeight: number | string, window: Room, insets: Insets) {
  const padding = sheetBottomPadding(insets);
  const height = Math.max(
    1,
    Math.min(window.height - insets.top - SHEET_TOP_GAP, wantedHeight(maxHeight, window) + padding),
  );
  return {
    padding,
    /** The greatest height of the whole sheet, padding included. */
    maxHeight: height,
    /** How far the sheet is from its place while hidden. */
    hiddenAt: height + padding + HIDDEN_MARGIN,
    /** Released further down than this, the sheet asks to close. */
    closesBeyond: Math.min(0.28 * height, 240),
  };
}

export type BottomSheetGeometry = ReturnType<typeof bottomSheetGeometry>;

function wantedHeight(maxHeight: number | string, window: Room): number {
  if (typeof maxHeight === 'number') return maxHeight;
  const value = Number.parseFloat(maxHeight);
  if (maxHeight.includes('%')) return (window.height * Math.max(0, value)) / 100;
  return Number.isFinite(value) ? value : window.height * APP_MODAL.sheetMaxHeightRatio;
}

/** Points per second, downwards. */
const CLOSE_VELOCITY = 1200;

export function releaseCloses(y: number, velocityY: number, closesBeyond: number): boolean {
  'worklet';
  return y > closesBeyond || velocityY > CLOSE_VELOCITY;
}
