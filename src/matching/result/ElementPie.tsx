/*
 * Draws the shares of the elements as a small pie without any words. Each item becomes a part with
 * its colour, layOutPie turns the parts into slices, and the slices that are to be drawn end up as
 * SVG shapes. A single whole slice becomes a circle, because an arc that ends where it starts
 * draws nothing.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { layOutPie } from '@/chart/cards/pieGeometry';
import { elementColour } from '../elements';
import type { FiveElementDistributionItem } from '../signals';

/**
 * Half of 98 is 49, which leaves one unit free around a radius of 48.
 */
const SIDE = 98;
const RADIUS = 48;

/** Somebody's five elements. The legend beside it says the same in words. */
export function ElementPie({ items }: { items: readonly FiveElementDistributionItem[] }) {
  const parts = items.map(({ key, label, chartPercentage }) => {
    const bgColor = elementColour(key) ?? 'transparent';
    return { key, percentage: chartPercentage, bgColor, textColor: bgColor, label, legendLabel: label };
  });
  const slices = layOutPie(parts, SIDE / 2, RADIUS, RADIUS).filter(({ isDrawn }) => isDrawn);
  return (
    <Svg aria-hidden width={SIDE} height={SIDE} viewBox={`0 0 ${SIDE} ${SIDE}`}>
      {slices.map(({ slice, isWhole, path }) =>
        isWhole ? (
          <Circle key={slice.key} cx={SIDE / 2} cy={SIDE / 2} r={RADIUS} fill={slice.bgColor} />
        ) : (
          <Path key={slice.key} d={path} fill={slice.bgColor} />
        ),
      )}
    </Svg>
  );
}
