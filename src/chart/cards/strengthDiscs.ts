// The rings of the day master's strength: six discs, the stronger the more of them are lit.
import { WUXING_COLORS } from './elementColours';

/** By level, the shade of each lit disc from the innermost on. */
const LIT_DISCS: Readonly<Record<string, readonly number[]>> = {
  极弱: [1],
  较弱: [1, 5],
  均衡: [0, 3, 5],
  较强: [0, 2, 3, 5],
  太旺: [0, 2, 3, 4, 5],
  极旺: [0, 1, 2, 3, 4, 5],
};

const RADII = [20, 35, 50, 60, 75, 94];
const UNLIT = 'rgba(0,0,0,0)';
const NO_ELEMENT = '#999999';

/** In the order of drawing: the largest first, so that each smaller one lies on it. */
export function strengthDiscs(element: string, level: string): { radius: number; color: string }[] {
  const shades = LIT_DISCS[level] ?? [];
  const palette = Object.entries(WUXING_COLORS).find(([name]) => name === element)?.[1];
  return RADII.map((radius, disc) => {
    const shade = shades[disc];
    return { radius, color: shade === undefined ? UNLIT : (palette?.[shade] ?? NO_ELEMENT) };
  }).reverse();
}
