import Svg, { Circle, G, Path } from 'react-native-svg';
import { useTheme } from '@/ui/theme/ThemeContext';

/** The ridges of three hills, from the farthest on. */
const RIDGES = [
  { line: 'M0 150C26 128 44 124 66 102S100 80 122 66s34-12 58-32', shade: 0.025, outline: 0 },
  { line: 'M14 150c28-16 48-12 72-30s40-14 60-26 20-10 34-18', shade: 0.05, outline: 0.12 },
  { line: 'M40 150c26-10 44-6 68-16s44-18 72-30', shade: 0.075, outline: 0.14 },
];
const CONTOURS = ['M104 98c20-6 40-20 76-36', 'M102 126c26-6 46-14 78-30'];

/** A small landscape that fades into its card. */
export function HillsAndSun() {
  const { BACKGROUND, TEXT } = useTheme().colors;
  const hill = TEXT.MEDIUM_GREY;
  const drawn = { fill: 'none', stroke: hill, strokeWidth: 0.75 };
  return (
    <Svg width="100%" height="100%" viewBox="0 0 180 150" preserveAspectRatio="xMidYMid slice">
      <Circle cx={138} cy={38} r={20} fill={BACKGROUND.QUINARY} />
      {RIDGES.map(({ line, shade, outline }) => (
        <G key={line}>
          <Path d={`${line}V150Z`} fill={hill} fillOpacity={shade} />
          {outline > 0 && <Path d={line} {...drawn} strokeOpacity={outline} />}
        </G>
      ))}
      {CONTOURS.map((line) => (
        <Path key={line} d={line} {...drawn} strokeOpacity={0.08} />
      ))}
    </Svg>
  );
}
