// The few measures that styles are made of, so that screens by many hands look like one. A screen whose design names a
// measure of its own keeps that one.

/** Free space between and inside of things. */
export const SPACE = { XS: 4, S: 8, M: 12, L: 16, XL: 24, XXL: 32 } as const;

/** Corners: of a control, a card, a large box or sheet, and of a pill however high it is. */
export const RADIUS = { CONTROL: 8, CARD: 12, BOX: 16, PILL: 999 } as const;

/** Warm brown, as the light falls on paper. What lies on the ground, what stands above it, what hovers over all. */
export const SHADOW = {
  LOW: '0 1px 4px rgba(107, 68, 13, 0.12)',
  RAISED: '0 4px 16px rgba(107, 68, 13, 0.14)',
  FLOATING: '0 8px 32px rgba(107, 68, 13, 0.2)',
} as const;

/** Lists and texts get no wider than this in a large window. */
export const COLUMN_WIDTH = 640;
