/*
 * Draws the day master's strength as coloured discs inside two fixed grey rings, all in one
 * pressable chart. The element and the level go to strengthDiscs, which returns the radius and
 * colour of each disc.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import NativePressable from '@/ui/controls/NativePressable';
import { strengthDiscs } from './strengthDiscs';

export { WUXING_COLORS } from './elementColours';

interface RiZhuCircleProps {
  /** The day master's element. */
  wuxing: string;
  /**
   * Not checked here, just handed to strengthDiscs.
   */
  level: string;
  style?: StyleProp<ViewStyle>;
  onClick?: () => void;
  /** What the rings say, in words. */
  label?: string;
}

/** Rings that light up one after the other with the day master's strength. */
export default function RiZhuCircle({ wuxing, level, style, onClick, label }: RiZhuCircleProps) {
  // The view box of 200 is shown at 160, so the units shrink to 0.8 and the outer radius of 95
  // comes out at 76. Discs share a centre and paint in list order, later over earlier, and each
  // radius must be unique because it serves as the key.
  return (
    <NativePressable
      accessibilityLabel={label}
      onPress={onClick}
      pressOpacity={0.8}
      style={[styles.chart, style]}
    >
      <Svg width={160} height={160} viewBox="0 0 200 200">
        <Circle cx={100} cy={100} r={95} stroke="#e5e7eb" strokeWidth={2} fill="none" />
        <Circle cx={100} cy={100} r={75} stroke="#e5e7eb" strokeWidth={1} strokeDasharray="4 4" fill="none" />
        {strengthDiscs(wuxing, level).map(({ radius, color }) => (
          <Circle key={radius} cx={100} cy={100} r={radius} fill={color} />
        ))}
      </Svg>
    </NativePressable>
  );
}

const styles = StyleSheet.create({ chart: { height: 160, alignItems: 'center', justifyContent: 'center' } });
