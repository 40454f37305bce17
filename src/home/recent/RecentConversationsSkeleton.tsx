/*
 * Draws grey bars where recent conversations will appear, in one of two layouts: a card with two
 * rows for home, or four plain lines for the drawer. Both start with the same strip for the
 * heading and are built from `Bar`. To screen readers the whole is a single progress bar with a
 * label.
 */
import { StyleSheet, View, type DimensionValue } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { Skeleton } from '@/ui/loading/Skeleton';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

interface RecentConversationsSkeletonProps {
  /** Where it stands: each place has rows of its own height. */
  variant?: 'home' | 'drawer';
}

/** Stands in for the recent conversations. At home it is as high as they are: nothing moves when they arrive. */
export function RecentConversationsSkeleton({ variant = 'home' }: RecentConversationsSkeletonProps) {
  const { getTranslation: t } = useTranslation();
  // Only 'drawer' gets the other layout. The home variant is also the one that announces itself
  // politely as a live region.
  const isHome = variant !== 'drawer';
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      aria-live={isHome ? 'polite' : undefined}
      aria-label={`${t('home:recentConversations')} ${t('global:loading')}`}
    >
      {isHome ? <HomeRows /> : <DrawerRows />}
    </View>
  );
}

/**
 * Two rows, as many as the recent entries hold at most. The height is 44 for the strip, 48 for
 * each row, and three hairlines: the card's two borders and the divider.
 */
function HomeRows() {
  const { BACKGROUND, BORDER } = useTheme().colors;
  return (
    <>
      <Strip first={['34%', 16]} second={['16%', 14]} />
      <View style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.TERTIARY }]}>
        {[0, 1].map((row) => (
          <View
            key={row}
            style={[styles.homeRow, row > 0 && styles.divided, { borderTopColor: BORDER.TERTIARY }]}
          >
            <Skeleton style={styles.circle} />
            <Bar size={['48%', 16]} />
            <Bar size={['16%', 12]} isLast />
          </View>
        ))}
      </View>
    </>
  );
}

/**
 * The widths serve as keys too, so they must differ from each other. The four rows take 80, plus
 * three gaps and twice 10 of padding.
 */
const DrawerRows = () => (
  <>
    <Strip first={['38%', 16]} second={['6%', 14]} />
    <View style={styles.drawerRows}>
      {(['72%', '58%', '66%', '52%'] as const).map((width) => (
        <View key={width} style={styles.drawerRow}>
          <Bar size={[width, 14]} />
        </View>
      ))}
    </View>
  </>
);

/**
 * The width may be a share of the row, such as '34%'; the height is in points.
 */
type Size = readonly [width: DimensionValue, height: number];

const Strip = ({ first, second }: { first: Size; second: Size }) => (
  <View style={styles.strip}>
    <Bar size={first} />
    <Bar size={second} isLast />
  </View>
);

/**
 * The automatic left margin of a last bar takes up the free room, which pushes it to the right end
 * of its row.
 */
const Bar = ({ size: [width, height], isLast = false }: { size: Size; isLast?: boolean }) => (
  <Skeleton style={[{ width, height }, isLast ? styles.lastBar : styles.bar]} />
);

/**
 * A height includes its border in React Native, so `divided` adds the hairline to its 48;
 * otherwise the second row would have less room inside than the first.
 */
const styles = StyleSheet.create({
  strip: { height: 44, flexDirection: 'row', alignItems: 'center' },
  bar: { borderRadius: 6 },
  lastBar: { borderRadius: 5, marginLeft: 'auto' },
  card: { borderWidth: StyleSheet.hairlineWidth, borderRadius: RADIUS.CARD, paddingHorizontal: SPACE.M },
  homeRow: { height: 48, flexDirection: 'row', alignItems: 'center', gap: SPACE.S + 2 },
  divided: { height: 48 + StyleSheet.hairlineWidth, borderTopWidth: StyleSheet.hairlineWidth },
  circle: { width: 20, height: 20, borderRadius: RADIUS.PILL },
  drawerRows: { gap: SPACE.L, paddingVertical: 10 },
  drawerRow: { height: 20, justifyContent: 'center' },
});
