import type { WindowSpot } from './useWindowSpot';

/** The row under the suggestions, and what the box itself needs around them. */
export const FOOTER_HEIGHT = 30;
const BOX_MARGIN = 16;

interface FloatingPlace {
  left: number;
  width: number;
  /** The room for the list, which lies at the field's side of it. */
  top: number;
  height: number;
  side: 'above' | 'below';
  maxRowsHeight: number;
}

/** Where a list over the screen goes: under its field, or above it when the keyboard leaves too little there. */
export function floatingPlace(field: WindowSpot, window: { width: number; height: number }): FloatingPlace {
  const width = Math.min(field.width, window.width - 32);
  const left = Math.min(Math.max(16, field.x), Math.max(16, window.width - width - 16));

  const belowTop = field.y + field.height + 4;
  const below = window.height - field.keyboardHeight - belowTop - 8;
  const above = field.y - 8;
  const side = below < 140 && above > below ? 'above' : 'below';
  const height = Math.max(96, Math.min(210, side === 'above' ? above : below));
  return {
    left,
    width,
    top: side === 'above' ? Math.max(8, field.y - height - 4) : belowTop,
    height,
    side,
    maxRowsHeight: Math.max(48, height - FOOTER_HEIGHT - BOX_MARGIN),
  };
}
