import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { maskFade } from './wheelItems';

interface WheelMasksProps {
  /** From the edge of the wheel to its band. */
  height: number;
  /** #RRGGBB; white when it is missing. */
  color?: string;
  maxOpacity?: number;
}

/** Fades out the rows above and below the chosen one. */
export function WheelMasks({ height, color, maxOpacity = 1 }: WheelMasksProps) {
  const fade = maskFade(color, maxOpacity);
  return (
    <>
      <LinearGradient colors={fade} style={[styles.mask, { top: 0, height }]} />
      <LinearGradient colors={fade} start={BOTTOM} end={TOP} style={[styles.mask, { bottom: 0, height }]} />
    </>
  );
}

const TOP = { x: 0.5, y: 0 };
const BOTTOM = { x: 0.5, y: 1 };

const styles = StyleSheet.create({
  mask: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
});
