export const RING_RADIUS = 13.5;

/** Where the arc of each band ends. All begin at the top and run clockwise. */
const BAND_ENDS = ['32.5 19', '28.5 28.5', '16.8 32.3', '7.5 26.1', '5.8 14.8', '12.2 7.4'];
const DEFAULT_BAND = 3;

/** The line of a ring that is so full, from 1 to 6. */
export function bandArc(band: number): string {
  const known = BAND_ENDS[band - 1] === undefined ? DEFAULT_BAND : band;
  const isLong = known >= 3;
  return `M 19 5.5 A ${RING_RADIUS} ${RING_RADIUS} 0 ${Number(isLong)} 1 ${BAND_ENDS[known - 1]}`;
}
