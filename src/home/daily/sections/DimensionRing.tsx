import Svg, { Circle, Defs, LinearGradient, Path, Stop, Text as SvgText } from 'react-native-svg';
import { bandArc, RING_RADIUS } from './bandArc';

interface DimensionRingProps {
  color: string;
  /** 1 to 6; anything else counts as 3. */
  band: number;
  /** 0 to 100; takes the place of the band. */
  score?: number;
}

/** How full a side of life is. The words beside it say the same. */
export function DimensionRing({ color, band, score }: DimensionRingProps) {
  // Rings of different colours may stand on one page, and a browser looks gradients up by their names.
  const gradient = `dimensionRingGradient${color.slice(1).toLowerCase()}`;
  const fill = {
    fill: 'none',
    stroke: `url(#${gradient})`,
    strokeWidth: 5,
    strokeLinecap: 'round',
  } as const;
  const shown = score === undefined ? undefined : Math.min(100, Math.max(0, score));
  return (
    <Svg aria-hidden width={32} height={32} viewBox="0 0 38 38">
      <Defs>
        <LinearGradient id={gradient} gradientUnits="userSpaceOnUse" x1={6} y1={0} x2={32} y2={0}>
          {STOPS.map(([offset, opacity]) => (
            <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
          ))}
        </LinearGradient>
      </Defs>
      <Circle {...CIRCLE} fill="none" stroke={color} strokeOpacity={0.22} strokeWidth={5} />
      {shown === undefined ? (
        <>
          <Path {...fill} d={bandArc(band)} />
          <Circle cx={19} cy={5.5} r={3} fill={color} />
        </>
      ) : (
        <>
          {/* An end that is round shows even where there is nothing to show. */}
          {shown > 0 && (
            <Circle
              {...fill}
              {...CIRCLE}
              strokeDasharray={`${(shown / 100) * LENGTH} ${LENGTH}`}
              transform="rotate(-90 19 19)"
            />
          )}
          <SvgText x={19} y={22.5} fontSize={10} fontWeight="bold" textAnchor="middle" fill={color}>
            {Math.round(shown)}
          </SvgText>
        </>
      )}
    </Svg>
  );
}

const CIRCLE = { cx: 19, cy: 19, r: RING_RADIUS };
const LENGTH = 2 * Math.PI * RING_RADIUS;
const STOPS = [
  [0, 0.24],
  [0.38, 0.52],
  [0.78, 0.94],
  [1, 0.96],
] as const;
