import { StyleSheet, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '../theme/ThemeContext';

/** Three bouncing dots under a list whose next page is on its way. */
export default function ListLoadingFooter() {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const isStill = useReducedMotion();
  const dot = [styles.dot, { backgroundColor: colors.ACTIVITY_INDICATOR.PRIMARY }];
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      aria-label={getTranslation('global:loading')}
      pointerEvents="none"
      style={styles.footer}
    >
      <View aria-hidden style={styles.dots}>
        {[0, 120, 240].map((delay) => (
          <Animated.View key={delay} style={[dot, !isStill && bouncing, { animationDelay: delay }]} />
        ))}
      </View>
    </View>
  );
}

const bouncing = {
  animationName: {
    from: { transform: [{ translateY: 0 }] },
    '50%': { transform: [{ translateY: -5 }] },
    to: { transform: [{ translateY: 0 }] },
  },
  animationDuration: 960,
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
} as const;

const styles = StyleSheet.create({
  footer: { minHeight: 48, paddingVertical: 16, alignItems: 'center', justifyContent: 'center' },
  dots: { height: 16, flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
