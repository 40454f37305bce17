/*
 * Shows a level as four stars, gold up to the level and grey beyond it, with the tier's translated
 * name in the tier's colour. The star outline is computed once when the module loads, then shared
 * by all the stars.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTranslation } from '@/i18n/useTranslation';

/** From the lowest to the highest. */
export const DAY_PILLAR_TIERS = [
  { name: '普通', color: '#059669' },
  { name: '中等', color: '#2563eb' },
  { name: '优秀', color: '#6d28d9' },
  { name: '顶级', color: '#b45309' },
] as const;

/** One to four stars, with the name of the tier. */
export function LevelTag({ level, hideLabel = false }: { level?: number; hideLabel?: boolean }) {
  const { getTranslation } = useTranslation();
  // Zero counts as no level, like undefined, and draws nothing at all.
  if (!level) return null;
  // Rounded down, held between 1 and 4, then shifted to an index: 9 becomes 4 and picks 顶级 at
  // index 3, while 0.5 becomes 0, then 1, and picks 普通 at index 0.
  const tier = DAY_PILLAR_TIERS[Math.min(4, Math.max(1, Math.floor(level))) - 1];
  const name = tier && getTranslation(`dashboard:riZhuLevel.${tier.name}`);
  return (
    <View style={styles.row}>
      <View
        accessible
        accessibilityRole="image"
        aria-label={`${Math.max(0, Math.min(4, level))}/4`}
        style={styles.stars}
      >
        {[0, 1, 2, 3].map((star) => (
          <Svg key={star} width={20} height={20} viewBox="0 0 24 24">
            <Path d={STAR} {...paint(star < level ? '#facc15' : '#D1D5DB')} />
          </Svg>
        ))}
      </View>
      {!hideLabel && <Text style={[styles.name, { color: tier?.color }]}>{name}</Text>}
    </View>
  );
}

/** Round joints of a stroke in the star's own colour round off its tips. */
const paint = (color: string) =>
  ({ fill: color, stroke: color, strokeWidth: 2, strokeLinejoin: 'round' }) as const;

/**
 * The centre lies a little below the middle of the 24-unit box because a star reaches further up
 * from its centre than down: here from 2.6 to about 20.7.
 */
const STAR = starPath(12, 12.6, 10, 4.4);

function starPath(x: number, y: number, outer: number, inner: number): string {
  // Ten corners, 36 degrees apart, alternate between tip and notch.
  const points = Array.from({ length: 10 }, (_, index) => {
    const radius = index % 2 === 0 ? outer : inner;
    // The quarter turn back puts the first tip at the top, as y grows downwards in SVG. For STAR,
    // index 0 gives "12.00 2.60" and index 1, on the inner radius, "14.59 9.04".
    const angle = (index * Math.PI) / 5 - Math.PI / 2;
    return `${(x + radius * Math.cos(angle)).toFixed(2)} ${(y + radius * Math.sin(angle)).toFixed(2)}`;
  });
  return `M ${points.join(' L ')} Z`;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  stars: { flexDirection: 'row' },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
});
