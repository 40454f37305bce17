/*
 * Draws two sets of element values as pentagons on a shared web of rings and spokes. An element's
 * position in WU_XING_LIST is its axis number, and radarPoint turns axis and radius into a point
 * around the centre (120, 120). Spokes, outlines, dots and labels all go through that one
 * function, so they stay aligned. Values must already be scaled to 0–100, for nothing is clamped
 * here.
 */
import Svg, { Circle, G, Line, Polygon, Text as SvgText } from 'react-native-svg';
import { WU_XING_LIST } from '@/bazi/Bazi';
import { getWuXingColor } from '../../cards/elementColours';
import { radarPoint, type ElementValues } from './energyChanges';

/** Of the two series. */
export const NATAL_COLOR = '#b8c0ca';
export const CURRENT_COLOR = '#d9aa61';

/**
 * Rim of the web in viewBox units, not pixels; a value of 100 lands on it.
 */
const RADIUS = 74;
const grid = { stroke: '#f1dec4', strokeWidth: 0.75, fill: 'none' } as const;

interface WuXingRadarChartProps {
  /** 0 to 100 on the chart's scale. */
  natalValues: ElementValues;
  currentValues: ElementValues;
  size: number;
  getTranslation: (key: string) => string;
}

/** Two pentagons on one web: the birth's, dashed, and the period's. */
export function WuXingRadarChart({
  natalValues,
  currentValues,
  size,
  getTranslation,
}: WuXingRadarChartProps) {
  // A value of 50 on axis 0 gives radius 37 and so the point (120, 83), straight above the centre.
  const pointsOf = (values: ElementValues) =>
    WU_XING_LIST.map((element, axis) => radarPoint(axis, (RADIUS * values[element]) / 100));
  const outline = (values: ElementValues) =>
    pointsOf(values)
      .map(({ x, y }) => `${x},${y}`)
      .join(' ');
  // The viewBox is 288 by 240, the same 1.2 ratio as width to height, so nothing is stretched.
  // Starting at -24 keeps x = 120 in the middle and leaves room for labels at both sides.
  return (
    <Svg width={size * 1.2} height={size} viewBox="-24 0 288 240">
      {[0.25, 0.5, 0.75, 1].map((share) => (
        <Circle key={share} cx={120} cy={120} r={RADIUS * share} {...grid} />
      ))}
      {WU_XING_LIST.map((element, axis) => {
        const { x, y } = radarPoint(axis, RADIUS);
        return <Line key={element} x1={120} y1={120} x2={x} y2={y} {...grid} />;
      })}
      <Polygon
        points={outline(natalValues)}
        fill={NATAL_COLOR}
        fillOpacity={0.16}
        stroke={NATAL_COLOR}
        strokeWidth={1.35}
        strokeDasharray="5 5"
      />
      <Polygon
        points={outline(currentValues)}
        fill={CURRENT_COLOR}
        fillOpacity={0.18}
        stroke={CURRENT_COLOR}
        strokeWidth={1.35}
      />
      <G>
        {pointsOf(currentValues).map(({ x, y }, axis) => (
          <Circle key={axis} cx={x} cy={y} r={2.7} fill={CURRENT_COLOR} stroke="#fff8ec" strokeWidth={0.75} />
        ))}
      </G>
      {WU_XING_LIST.map((element, axis) => {
        // Radius 94 puts the labels 20 units outside the rim. The top label's x can miss 120 by a
        // rounding error, hence the tolerance of 4 for centring; the others grow away from the
        // web.
        const { x, y } = radarPoint(axis, 94);
        return (
          <SvgText
            key={element}
            x={x}
            y={y}
            fontSize={14}
            fontWeight="700"
            fill={getWuXingColor(element)}
            textAnchor={Math.abs(x - 120) < 4 ? 'middle' : x > 120 ? 'start' : 'end'}
            alignmentBaseline="central"
          >
            {getTranslation(`dashboard:xiYongShen.${element}`)}
          </SvgText>
        );
      })}
    </Svg>
  );
}
