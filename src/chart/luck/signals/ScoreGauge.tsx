/*
 * Draws a score as a ring with the number and its level in the middle. The score is turned into a
 * percentage once, and the ring, the number, the tier and the accessibility label all use that
 * value. An effect moves a shared value towards the percentage, and the animated props turn it
 * into a dash offset without rendering the component again. People who ask for reduced motion get
 * the final state at once.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedProps,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import { useTranslation } from '@/i18n/useTranslation';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { toPercent } from './numbers';
import { getTier } from './scoreTiers';

/**
 * In the units of the 192 wide viewBox the stroke reaches 84 + 6 = 90 from the centre at 96, which
 * leaves 6 units free at the edge.
 */
const RADIUS = 84;
/**
 * About 527.8 units. It serves as the dash length too, so one dash covers the full ring.
 */
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;
const ring = { cx: 96, cy: 96, r: RADIUS, strokeWidth: 12, fill: 'none' } as const;

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** A ring that fills up to the score. */
export function ScoreGauge({ score }: { score?: number }) {
  const { getTranslation } = useTranslation();
  const shown = toPercent(score);
  const tier = getTier(shown);
  const level = tier && getTranslation(`dashboard:scoring.level.${tier.name}`);

  const isStill = useReducedMotion();
  // Under reduced motion the ring starts at its final value; otherwise it starts empty and the
  // effect fills it.
  const progress = useSharedValue(isStill ? shown / 100 : 0);
  // When the score changes later, the timing runs from where the ring stands at that moment, not
  // from empty.
  useEffect(() => {
    const duration = isStill ? 0 : 1200;
    progress.set(withTiming(shown / 100, { duration, easing: Easing.inOut(Easing.quad) }));
  }, [isStill, progress, shown]);
  // The offset hides the part not yet reached: at 0.25 it is 527.8 × 0.75 ≈ 395.8, so about 132
  // units, a quarter of the ring, stay visible. The circle's path begins at the right, hence the
  // rotation by -90 degrees that lets the arc start at the top.
  const filling = useAnimatedProps(() => ({ strokeDashoffset: CIRCUMFERENCE * (1 - progress.get()) }));

  return (
    <View accessible accessibilityRole="image" aria-label={`${shown}/100, ${level}`} style={styles.gauge}>
      <Svg width={160} height={160} viewBox="0 0 192 192">
        <Defs>
          <LinearGradient id="score" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor="#f59e0b" />
            <Stop offset="1" stopColor="#fde68a" />
          </LinearGradient>
        </Defs>
        <Circle {...ring} stroke="#f8f0e3" />
        {shown > 0 && (
          <AnimatedCircle
            {...ring}
            stroke="url(#score)"
            strokeLinecap="round"
            strokeDasharray={`${CIRCUMFERENCE} ${CIRCUMFERENCE}`}
            transform="rotate(-90 96 96)"
            animatedProps={filling}
          />
        )}
      </Svg>
      <View style={styles.middle}>
        <ShrinkingText minimumFontScale={0.75} style={styles.score}>
          {shown}
        </ShrinkingText>
        <View style={[styles.tag, { backgroundColor: tier?.ground }]}>
          <ShrinkingText minimumFontScale={0.8} style={[styles.level, { color: tier?.text }]}>
            {level}
          </ShrinkingText>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  gauge: { width: 160, height: 160 },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 4, top: -20 },
  score: { fontSize: 48, lineHeight: 56, fontWeight: 'bold', color: '#333333' },
  tag: { maxWidth: 128, borderRadius: 12, paddingHorizontal: 10, paddingVertical: 3 },
  level: { fontSize: 12, lineHeight: 16, fontWeight: '600', textAlign: 'center' },
});
