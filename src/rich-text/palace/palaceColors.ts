const WATER = '#5778bf';
const EARTH = '#a17041';
const WOOD = '#53c694';
const METAL = '#ecc058';
const FIRE = '#df4848';

const STAR_COLORS = [undefined, WATER, EARTH, WOOD, WOOD, EARTH, METAL, METAL, EARTH, FIRE];

/** The colour of a star's element; none for what isn't one of the nine stars. */
export const starColor = (num: number | null): string | undefined => STAR_COLORS[num ?? 0];

/** A colour as a breath behind a text. */
export function tintOf(color: string): string {
  const digits = color.replace('#', '');
  const hex = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  const parts = hex.length < 6 ? [0, 0, 0] : [0, 2, 4].map((at) => parseInt(hex.slice(at, at + 2), 16) || 0);
  return `rgba(${parts.join(',')},0.06)`;
}
