export const MODAL_METRICS = {
  sheetRadius: 20,
  sheetMaxWidth: 640,
  horizontalPadding: 20,
  titleSize: 18,
  titleLineHeight: 26,
  closeSize: 44,
} as const;

export const APP_MODAL = {
  overlayColor: 'rgba(0, 0, 0, 0.5)',
  overlayOpacity: 0.5,
  dialogHorizontalMargin: 24,
  dialogMinWidth: 280,
  dialogMaxWidth: 320,
  dialogWideMaxWidth: 420,
  dialogMinHeight: 96,
  dialogMaxHeightRatio: 0.72,
  dialogBorderRadius: 12,
  sheetBorderRadius: MODAL_METRICS.sheetRadius,
  sheetMaxHeightRatio: 0.86,
} as const;

export interface Room {
  width: number;
  height: number;
}

export interface Insets {
  top: number;
  bottom: number;
  left: number;
  right: number;
}

export type DialogSize = 'default' | 'wide';

/** A default dialog is as wide as its content, within bounds; a wide one always takes its greatest width. */
export function dialogBounds(window: Room, insets: Insets, size: DialogSize) {
  const room = Math.max(window.width - insets.left - insets.right - 2 * APP_MODAL.dialogHorizontalMargin, 1);
  const maxWidth = Math.min(size === 'wide' ? APP_MODAL.dialogWideMaxWidth : APP_MODAL.dialogMaxWidth, room);
  const maxHeight = Math.max(
    1,
    Math.min(
      Math.max(window.height - insets.top - insets.bottom, 1),
      window.height * APP_MODAL.dialogMaxHeightRatio,
    ),
  );
  return {
    ...(size === 'wide' && { width: maxWidth }),
    minWidth: Math.min(APP_MODAL.dialogMinWidth, maxWidth),
    maxWidth,
    minHeight: Math.min(APP_MODAL.dialogMinHeight, maxHeight),
    maxHeight,
  };
}

/** A standard sheet leaves a strip of the screen free above it, a custom one is only held to its share. */
export function sheetMaxHeight(
  window: Room,
  insets: Insets,
  appearance: 'standard' | 'custom',
  ratio: number = APP_MODAL.sheetMaxHeightRatio,
): number {
  return appearance === 'custom'
    ? Math.max(260, window.height * ratio) + insets.bottom
    : Math.max(1, Math.min(window.height - insets.top - SHEET_TOP_GAP, window.height * ratio));
}

export const sheetMaxWidth = (window: Room, insets: Insets): number =>
  Math.max(1, Math.min(MODAL_METRICS.sheetMaxWidth, window.width - insets.left - insets.right));

/** What a sheet at its greatest height leaves free under the status bar. */
export const SHEET_TOP_GAP = 8;

/** Room under the last line of a sheet, also where the phone has no bar of its own. */
export const sheetBottomPadding = (insets: Insets): number => Math.max(insets.bottom, 16);
