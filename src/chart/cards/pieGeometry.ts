export interface PieSlice {
  key: string;
  /** Any scale: the chart takes its share of the sum. */
  percentage: number;
  bgColor: string;
  textColor: string;
  /** Of the legend's dot. */
  borderColor?: string;
  /** Stands on the slice. */
  label: string;
  legendLabel: string;
}

/** The whole cake. An arc from a point to itself would draw nothing. */
const WHOLE = 0.999999;
const NOTHING = 0.000001;

/** Slices one after the other, clockwise from twelve o'clock. */
export function layOutPie(slices: readonly PieSlice[], center: number, radius: number, labelRadius: number) {
  const total = slices.reduce((sum, { percentage }) => sum + percentage, 0);
  let angle = -90;
  return slices.map((slice) => {
    const share = total > 0 ? slice.percentage / total : 0;
    const start = angle;
    angle += share * 360;
    const isDrawn = share >= NOTHING;
    const isWhole = share >= WHOLE;
    return {
      slice,
      percent: Math.round(share * 100),
      isDrawn,
      isWhole,
      path: isDrawn && !isWhole ? wedge(center, radius, start, angle) : '',
      label: pointAt(center, labelRadius, (start + angle) / 2),
    };
  });
}

function wedge(center: number, radius: number, start: number, end: number): string {
  const from = pointAt(center, radius, start);
  const to = pointAt(center, radius, end);
  const isLarge = end - start > 180 ? 1 : 0;
  return `M ${center} ${center} L ${from.x} ${from.y} A ${radius} ${radius} 0 ${isLarge} 1 ${to.x} ${to.y} Z`;
}

function pointAt(center: number, radius: number, degrees: number) {
  const angle = (degrees * Math.PI) / 180;
  return { x: center + radius * Math.cos(angle), y: center + radius * Math.sin(angle) };
}
