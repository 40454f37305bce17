import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { Skeleton } from '@/ui/loading/Skeleton';
import type { ThemeColors } from '@/ui/theme/Colors';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { AI_ICONS } from '@/ui/theme/Images';
import { useLiveText } from '@/ui/util/LiveText';
import { skeletonMeasures } from './skeletonMeasures';

interface AssetDetailLoadingProps {
  colors: ThemeColors;
  label: string;
}

/** The shape of a document that is on its way: a cover and two cards. It fits the height that it is given. */
export function AssetDetailLoading({ colors, label }: AssetDetailLoadingProps) {
  // Both are 0 until `onLayout` reports, which gives a scale of 0, so nothing is drawn at a wrong
  // size in the first pass. The area takes its size from the page and not from its content, so
  // drawing the skeleton does not change the measurement.
  const [area, setArea] = useState({ width: 0, height: 0 });
  const { scale, cover } = skeletonMeasures(area);
  const card = (height: number) => [
    styles.card,
    { height: height * scale, gap: GAP * scale, padding: SPACE.L * scale, borderColor: colors.BORDER.LIGHT },
  ];
  // Only the height follows the scale: at 0.5 a bar of 12 is 6 high, while its width stays a share
  // of the card.
  const bar = (width: `${number}%`, height = 12) => <Skeleton style={{ width, height: height * scale }} />;

  const region = useLiveText(label);

  return (
    <View {...region} accessible role="progressbar" aria-busy aria-label={label} style={styles.page}>
      <View
        style={styles.area}
        onLayout={({ nativeEvent: { layout } }) => setArea({ width: layout.width, height: layout.height })}
      >
        {scale > 0 && (
          <View style={{ gap: GAP * scale }}>
            <View style={[styles.cover, { height: cover }]}>
              <Skeleton style={StyleSheet.absoluteFill} />
              <Image source={AI_ICONS.SKILL_LOADING_LANDSCAPE} resizeMode="cover" style={styles.art} />
            </View>
            <View style={card(100)}>
              {bar('90%')}
              {bar('75%')}
              {bar('55%')}
            </View>
            <View style={card(240)}>
              {bar('40%', 18)}
              {ROWS.map((value) => (
                <View key={value} style={styles.row}>
                  {bar('22%')}
                  {bar(value)}
                </View>
              ))}
            </View>
          </View>
        )}
      </View>
      <Text style={[styles.label, { color: colors.TEXT.TERTIARY }]}>{label}</Text>
    </View>
  );
}

/**
 * Two of these gaps and the card heights 100 and 240 add up to the 360 that `skeletonMeasures`
 * reckons with beside the cover. Change one and the other must follow, or the skeleton no longer
 * fits.
 */
const GAP = 10;
/**
 * The widths also serve as React keys, so no two may be equal.
 */
const ROWS = ['52%', '44%', '58%', '38%', '48%', '34%'] as const;

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: 608, alignSelf: 'center', padding: SPACE.L, gap: SPACE.M },
  area: { flex: 1, minHeight: 0, overflow: 'hidden' },
  cover: { borderRadius: RADIUS.CARD, overflow: 'hidden' },
  art: { width: '100%', height: '100%', opacity: 0.5 },
  card: { borderWidth: 1, borderRadius: RADIUS.CARD, justifyContent: 'space-evenly', overflow: 'hidden' },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
