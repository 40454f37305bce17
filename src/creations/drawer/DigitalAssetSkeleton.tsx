/*
 * Draws the placeholder for the row of newest assets, and owns the `row` styles that
 * `DigitalAsset` also builds the real row with. A change to `row` therefore changes both, and the
 * tiles stay square in each.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { Skeleton } from '@/ui/loading/Skeleton';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

/** Holds the place of the newest assets while nothing at all is known of them. */
export function DigitalAssetSkeleton() {
  const { getTranslation: t } = useTranslation();
  const { BORDER } = useTheme().colors;
  // `accessible` joins the bars and tiles into a single element, so a screen reader hears one
  // label and not a series of empty shapes.
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      aria-label={`${t('home:myContent')} ${t('global:loading')}`}
      style={[row.frame, { borderColor: BORDER.TERTIARY }]}
    >
      <View style={[row.header, styles.header]}>
        <Skeleton style={styles.title} />
        <Skeleton style={styles.mark} />
      </View>
      <View style={row.tiles}>
        {[0, 1, 2].map((place) => (
          <Skeleton key={place} style={row.tile} />
        ))}
      </View>
    </View>
  );
}

/** The shape that the row has, whether it is known or awaited. */
export const row = StyleSheet.create({
  frame: { paddingBottom: 20, borderBottomWidth: StyleSheet.hairlineWidth },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
  tiles: { flexDirection: 'row', gap: 10 },
  tile: { flex: 1, height: 'auto', aspectRatio: 1, borderRadius: RADIUS.CARD },
});

/**
 * Laid over `row.header`: the bar for the title stands at the start, the small mark at the far
 * end.
 */
const styles = StyleSheet.create({
  header: { justifyContent: 'space-between' },
  title: { width: '38%', height: 16 },
  mark: { width: '6%', height: 14 },
});
