/*
 * Draws a still placeholder with the proportions of a chart page, announced to screen readers as
 * one progress bar. Two layers make it up: plain views give the backgrounds and row stripes, and
 * SkeletonShapes lays the grey bars over them from the lists PERSON and TABLE. ROW_HEIGHTS feeds
 * both the stripes and the bar positions, so the two stay aligned when a height changes.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { SkeletonShapes, type SkeletonShape } from '@/ui/loading/SkeletonShapes';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';

/** The shape of a chart while it loads: the card of the person over the table of the pillars. */
export function AiReportBasicSkeleton() {
  const { getTranslation } = useTranslation();
  const { colors, isDarkMode } = useTheme();
  const { BACKGROUND, SKELETON } = colors;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={getTranslation('global:loading')}
      style={[styles.container, { backgroundColor: BACKGROUND.QUATERNARY }]}
    >
      <View style={[styles.block, { backgroundColor: BACKGROUND.QUINARY }]}>
        <View style={styles.person}>
          <AppImage source={AI_ICONS.BG_1} style={styles.ground} />
          <AppImage
            source={isDarkMode ? AI_ICONS.DARK_MOUNTAIN : AI_ICONS.LIGHT_MOUNTAIN}
            style={styles.mountain}
          />
          <SkeletonShapes shapes={PERSON} />
        </View>
        <View style={{ height: 25, backgroundColor: SKELETON.VIEW }} />
        <View style={[styles.table, { borderColor: SKELETON.TABLE }]}>
          {ROW_HEIGHTS.map((height, row) => (
            <View key={row} style={[{ height }, row % 2 === 1 && { backgroundColor: SKELETON.TABLE }]} />
          ))}
          <SkeletonShapes shapes={TABLE} />
        </View>
      </View>
    </View>
  );
}

/**
 * Offsets count from the top of the person block, which is 135 high; the last bar ends at 110 + 9
 * = 119.
 */
const PERSON: SkeletonShape[] = [
  { left: 15, top: 18, width: 60, height: 60, borderRadius: 30 },
  { left: 88, top: 32, width: '15%', height: 14 },
  { left: 88, top: 50, width: '15%', height: 8 },
  { left: '4.3%', top: 92, width: '55%', height: 9 },
  { left: '4.3%', top: 110, width: '65%', height: 9 },
];

/** The second row holds the hidden stems as well. */
const ROW_HEIGHTS = [42, 94, 42, 42, 42, 42, 42];
/**
 * Computed once when the module loads, so it has to stand below ROW_HEIGHTS; the component may
 * stand above both because it reads them when it renders.
 */
const TABLE: SkeletonShape[] = ROW_HEIGHTS.flatMap((height, row) => {
  // The sum of the rows above: row 0 starts at 0, row 1 at 42 and row 2 at 42 + 94 = 136.
  const top = ROW_HEIGHTS.slice(0, row).reduce((sum, above) => sum + above, 0);
  const title = { left: '3.5%', width: '7.2%', height: 13 } as const;
  // Ends at 17.4 + 78.7 = 96.1 percent, which leaves about as much room on the right as the title
  // has on the left.
  const values = { left: '17.4%', width: '78.7%' } as const;
  // The height itself tells a plain row from the tall one, so changing 42 in ROW_HEIGHTS means
  // changing it here too.
  if (height === 42) {
    return [
      { ...title, top: top + 13 },
      { ...values, top: top + 13, height: 13 },
    ];
  }
  return [
    { ...title, top: top + 40 },
    ...(['17.4%', '40%', '63.5%', '86.8%'] as const).map((left) => ({ ...title, left, top: top + 14 })),
    { ...values, top: top + 37, height: 47 },
  ];
});

const styles = StyleSheet.create({
  container: { marginTop: 12, padding: 16 },
  block: { borderRadius: 5, overflow: 'hidden' },
  person: { height: 135 },
  ground: { position: 'absolute', top: 44, left: 0, width: 120, height: 91 },
  mountain: { position: 'absolute', right: 0, bottom: 0, width: 160, height: 70 },
  table: { borderWidth: 1, borderTopWidth: 0, borderRadius: 5 },
});
