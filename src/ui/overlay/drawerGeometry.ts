import {
  APP_MODAL,
  SHEET_TOP_GAP,
  sheetBottomPadding,
  sheetMaxWidth,
  type Insets,
  type Room,
} from './modalGeometry';

/** A length in points, or a share of the window such as "80%". */
export type Length = number | string;

export function drawerMaxHeight(maxHeight: Length, window: Room, insets: Insets, isSheet: boolean): number {
  const wanted = typeof maxHeight === 'number' ? maxHeight : shareOf(window.height, maxHeight);
  if (!isSheet) return wanted;
  return Math.min(
    wanted,
    Math.max(1, window.height - insets.top - SHEET_TOP_GAP - sheetBottomPadding(insets)),
  );
}

/** Of a draggable sheet, with the room under its last line. */
export function bottomSheetMaxHeight(maxHeight: Length, window: Room, insets: Insets): number {
  return Math.max(
    1,
    Math.min(
      window.height - insets.top - SHEET_TOP_GAP,
      sheetLength(maxHeight, window) + sheetBottomPadding(insets),
    ),
  );
}

function sheetLength(length: Length, window: Room): number {
  if (typeof length === 'number') return length;
  const value = Number.parseFloat(length);
  if (length.includes('%')) return (window.height * Math.max(0, value)) / 100;
  return Number.isFinite(value) ? value : window.height * APP_MODAL.sheetMaxHeightRatio;
}

export const sidePanelWidth = (width: Length, window: Room): number =>
  typeof width === 'number' ? width : shareOf(window.width, width);

const shareOf = (whole: number, text: string) =>
  whole * (text.includes('%') ? Number.parseFloat(text) / 100 : 0.8);

/** Where a sheet stands: in the middle between the insets. */
export function sheetPlace(window: Room, insets: Insets): { left: number; width: number } {
  const width = sheetMaxWidth(window, insets);
  return { left: insets.left + (window.width - insets.left - insets.right - width) / 2, width };
}

interface KeyboardRoom {
  keyboardHeight: number;
  window: Room;
  /** The window's height without a keyboard: some phones shrink the window instead of covering it. */
  freeHeight: number;
  insets: Insets;
  maxHeight: number;
}

/** How far a panel is lifted above the keyboard, and how high it may then be. */
export function roomAboveKeyboard({ keyboardHeight, window, freeHeight, insets, maxHeight }: KeyboardRoom) {
  const alreadyGiven = Math.max(0, freeHeight - window.height);
  const lift = Math.round(Math.max(0, keyboardHeight - alreadyGiven - insets.bottom));
  if (lift === 0) return { lift, maxHeight };
  const free = window.height - lift - insets.top - SHEET_TOP_GAP;
  return { lift, maxHeight: Math.min(maxHeight, Math.max(LEAST_HEIGHT_ABOVE_KEYBOARD, free)) };
}

const LEAST_HEIGHT_ABOVE_KEYBOARD = 240;

/** A panel is swiped away downwards, or sideways from the strips along its edges. */
export type SwipeDirection = 'down' | 'sideways';

interface Swipe {
  direction: SwipeDirection;
  translationX: number;
  translationY: number;
  /** Points per second. */
  velocityX: number;
  velocityY: number;
}

/**
 * How far the panel has been pulled down, `from` where it was. A sideways swipe over the whole width would pull it down
 * by the window's height.
 */
export function swipeOffset(swipe: Swipe, panelHeight: number, window: Room, from = 0): number {
  'worklet';
  if (swipe.direction === 'down') return Math.max(0, from + swipe.translationY);
  const pulled = (Math.abs(swipe.translationX) * window.height) / Math.max(1, window.width);
  return Math.min(panelHeight, from + pulled);
}

/** By its own height: a short panel could never be pulled as far as a high one. */
export function swipeCloses(swipe: Swipe, offset: number, panelHeight: number, share = 0.25): boolean {
  'worklet';
  const speed = swipe.direction === 'down' ? swipe.velocityY : Math.abs(swipe.velocityX);
  return offset > Math.min(share * panelHeight, 240) || speed > 1200;
}
