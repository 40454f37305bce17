// The standing bars of an energy's distribution.
import type { EnergySource } from '@/profiles/types';
import { scaleBars } from './scaleBars';

export interface EnergyBar {
  /** The Chinese term. */
  name: string;
  /** Percent, as the back end sent it. */
  share: number;
  /** Percent of the full bar. */
  height: number;
  sources?: readonly EnergySource[];
}

/** One bar for each share, in their order. */
export function energyBars(
  shares: Readonly<Record<string, number>> = {},
  sources: Readonly<Record<string, readonly EnergySource[]>> = {},
): EnergyBar[] {
  const heights = scaleBars(Object.values(shares).map((share = 0) => share));
  return Object.entries(shares).map(([name, share = 0], index) => ({
    name,
    share,
    height: heights[index] ?? 0,
    sources: sources[name],
  }));
}
