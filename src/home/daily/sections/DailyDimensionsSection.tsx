/*
 * Lays out up to four sides of life in two columns, each with an icon, a name, a ring and two
 * texts. The section picks one of two lists in the data, brings its entries into a fixed order and
 * hands each to Dimension, which finds icon and colour by the entry's key. The name of the chosen
 * list also selects the translations and decides whether the ring gets a score or falls back on
 * the band.
 */
import BadgeJapaneseYen from 'lucide-react-native/icons/badge-japanese-yen';
import BriefcaseBusiness from 'lucide-react-native/icons/briefcase-business';
import Heart from 'lucide-react-native/icons/heart';
import Leaf from 'lucide-react-native/icons/leaf';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { DailyDetailData, DailyDimension, DimensionKey } from '../dailyDetailData';
import { DimensionRing } from './DimensionRing';
import { DIMENSION_COLOURS } from './guidanceColours';
import { GuidanceSection } from './GuidanceSection';

const ICONS = {
  love: Heart,
  wealth: BadgeJapaneseYen,
  career: BriefcaseBusiness,
  health: Leaf,
  overall: MessageCircle,
};

/**
 * Sets the order on screen, whatever order the data comes in, and also acts as a filter: an entry
 * whose key is not listed for its source is not drawn. Four keys fill two rows of two.
 */
const ORDERS: Record<Source, readonly DimensionKey[]> = {
  dimensionScores: ['love', 'wealth', 'career', 'overall'],
  dimensions: ['love', 'wealth', 'career', 'health'],
};
type Source = 'dimensionScores' | 'dimensions';

/** How the sides of life stand: by their scores if the day has any, else by their bands. */
export function DailyDimensionsSection({ data }: { data: DailyDetailData }) {
  const { getTranslation: t } = useTranslation();
  const { BORDER } = useTheme().colors;
  // One scored entry is enough to switch the whole section to scores; the two lists are never
  // mixed.
  const source: Source = data.dimensionScores.length > 0 ? 'dimensionScores' : 'dimensions';
  // Where a key occurs twice the later entry wins, and `?? []` lets flatMap drop a key that has no
  // entry. From career, love, love this makes the second love, then career.
  const entries = ORDERS[source].flatMap((key) => data[source].findLast((entry) => entry.key === key) ?? []);
  // Avoids a titled card with nothing in it. The return has to stay below the hooks, which must
  // run in the same order on every render.
  if (entries.length === 0) return null;
  return (
    <GuidanceSection title={t(`home:dailyGuidance.${source}.title`)}>
      <View style={styles.grid}>
        {entries.map((entry, index) => (
          <View
            key={entry.key}
            style={[
              styles.cell,
              { borderColor: BORDER.TERTIARY },
              index % 2 === 0 ? styles.leftCell : styles.rightCell,
              index < 2 && styles.upperCell,
            ]}
          >
            <Dimension
              entry={entry}
              name={t(`home:dailyGuidance.${source}.${entry.key}`)}
              score={source === 'dimensionScores' ? entry.score : undefined}
            />
          </View>
        ))}
      </View>
    </GuidanceSection>
  );
}

/**
 * Returns a fragment, so its three parts are direct children of the cell and the cell's `gap`
 * spaces them. An undefined `score` makes the ring draw the band; a band that is not a whole
 * number from 1 to 6 is drawn there as 3.
 */
function Dimension({ entry, name, score }: { entry: DailyDimension; name: string; score?: number }) {
  const { TEXT } = useTheme().colors;
  const Icon = ICONS[entry.key];
  const color = DIMENSION_COLOURS[entry.key];
  return (
    <>
      <View style={styles.head}>
        <Icon size={20} color={color} />
        <ShrinkingText minimumFontScale={0.72} style={[styles.name, { color: TEXT.PRIMARY }]}>
          {name}
        </ShrinkingText>
        <DimensionRing color={color} band={Number(entry.band)} score={score} />
      </View>
      <Text style={[styles.label, { color: TEXT.PRIMARY }]}>{entry.label}</Text>
      <Text style={[styles.description, { color: TEXT.SECONDARY }]}>{entry.description}</Text>
    </>
  );
}

/**
 * The 50% includes padding and border in React Native, so two cells fit in a row exactly. The
 * right border of the left cells forms the upright line, and the bottom border of the first two
 * cells forms the level one.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '50%', gap: SPACE.XS, paddingVertical: SPACE.M },
  leftCell: { paddingRight: SPACE.S, borderRightWidth: StyleSheet.hairlineWidth },
  rightCell: { paddingLeft: SPACE.S },
  upperCell: { borderBottomWidth: StyleSheet.hairlineWidth },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.XS },
  name: { flex: 1, fontFamily: SERIF_BOLD, fontSize: 15, lineHeight: 22 },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  description: { fontSize: 13, lineHeight: 19 },
});
