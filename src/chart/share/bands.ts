// The page that is shared may be too long for one snapshot, so it is taken in bands from top to bottom. They must cover
// it without a gap, or the picture would show one.
import type { PixelSize } from '@/creations/share/pngSize';

/** In points, within the page. */
export interface Box extends PixelSize {
  x: number;
  y: number;
}

/** A band with its snapshot. */
export interface Band {
  uri: string;
  layout: Box;
}

/** What views are laid out on may lie between two points. */
const TOLERANCE = 1;

export function requireBandInPlace(
  index: number,
  layout: Box,
  previousBottom: number,
  page: PixelSize,
): void {
  const { x, y, width, height } = layout;
  const isInPlace =
    [x, y, width, height].every(Number.isFinite) &&
    height > 0 &&
    isNear(y, previousBottom) &&
    isNear(width, page.width) &&
    isNear(x, 0);
  if (isInPlace) return;
  const details = JSON.stringify({ layout, previousBottom, page });
  throw new Error(`Basic info section ${index} does not cover the page: ${details}`);
}

export function requireWholePage(capturedSections: number, bottom: number, page: PixelSize): void {
  if (capturedSections > 0 && isNear(bottom, page.height)) return;
  const details = JSON.stringify({ capturedSections, bottom, page });
  throw new Error(`Basic info sections do not cover the page: ${details}`);
}

/** A snapshot that was cut off, or squeezed, has other proportions than its view. */
export function requireSameProportions(picture: PixelSize, view: PixelSize): void {
  const expected = (picture.width * view.height) / view.width;
  const isSound =
    picture.width > 0 &&
    picture.height > 0 &&
    Math.abs(picture.height - expected) <= Math.max(3, expected * 0.01);
  if (!isSound) throw new Error('Basic info capture dimensions do not match content');
}

const isNear = (a: number, b: number) => Math.abs(a - b) <= TOLERANCE;
