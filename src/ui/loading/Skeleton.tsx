import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import { RADIUS, SPACE } from '../theme/Measures';
import { useTheme } from '../theme/ThemeContext';

interface SkeletonProps {
  /** Size, place and corners of what is awaited. */
  style?: StyleProp<ViewStyle>;
}

/** A shape that stands in for a text or a picture while it loads, and breathes between two shades. */
export function Skeleton({ style }: SkeletonProps) {
  const { BACKGROUNDCOLOR, FOREGROUNDCOLOR } = useTheme().colors.SKELETON;
  const isStill = useReducedMotion();
  const breath = {
    animationName: { '0%, 100%': { opacity: 0 }, '50%': { opacity: 1 } },
    animationDuration: BREATH_MS,
    animationIterationCount: 'infinite',
  } as const;
  return (
    <View style={[styles.bar, { backgroundColor: BACKGROUNDCOLOR }, style]}>
      {!isStill && (
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: FOREGROUNDCOLOR }, breath]} />
      )}
    </View>
  );
}

/** The rows of a list that is on its way. */
export function SkeletonRows({ count = 4 }: { count?: number }) {
  const { getTranslation } = useTranslation();
  return (
    <View accessible role="progressbar" aria-label={getTranslation('global:loading')}>
      {Array.from({ length: count }, (_, row) => (
        <View key={row} style={styles.row}>
          <Skeleton style={styles.circle} />
          <View style={styles.lines}>
            <Skeleton style={{ width: row % 2 ? '45%' : '60%' }} />
            <Skeleton style={styles.secondLine} />
          </View>
        </View>
      ))}
    </View>
  );
}

const BREATH_MS = 2000;
const CIRCLE = 40;

const styles = StyleSheet.create({
  bar: { height: 14, borderRadius: 3, overflow: 'hidden' },
  row: { height: 72, flexDirection: 'row', alignItems: 'center', gap: SPACE.M, paddingHorizontal: SPACE.L },
  circle: { width: CIRCLE, height: CIRCLE, borderRadius: RADIUS.PILL },
  lines: { flex: 1, gap: SPACE.S },
  secondLine: { width: '35%', height: 10 },
});
