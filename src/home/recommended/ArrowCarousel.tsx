/*
 * Shows cards in a horizontal list with an arrow at either side as long as there is more to see
 * that way. Layout, content size and scroll events all flow into `update`, which keeps the
 * measurements in a ref and renders again only when an arrow comes or goes. A press on an arrow
 * goes the other way: it works out an offset, scrolls the list there and writes the offset to the
 * same ref. Touches and drags also drive the emphasis of shy arrows, which runs as an animation
 * without rendering.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useRef, useState, type ReactElement } from 'react';
import { StyleSheet, View, type FlatList, type FlatListProps } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarFlatList from '@/ui/paging/NoScrollBarFlatList';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { arrowsOf, AT_START, scrolled, steppedBy, type CarouselScroll } from './carouselScroll';

interface ArrowCarouselProps<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  renderCard: (item: Item) => ReactElement;
  /**
   * Cards are boxed to this width, and the offsets of the list are reckoned from it, so it must
   * hold for all of them.
   */
  cardWidth: number;
  /** What screen readers call the two arrows. */
  labels: { back: string; on: string };
  /** The arrows step back while nobody touches the row. */
  areArrowsShy?: boolean;
  /** How many cards are drawn, and when. */
  batches?: Pick<FlatListProps<Item>, 'initialNumToRender' | 'maxToRenderPerBatch' | 'windowSize'>;
}

/**
 * A row of cards that reaches over both edges of the home screen's column. Arrows tell that there is more, and lead
 * there without a swipe.
 */
export function ArrowCarousel<Item>(props: ArrowCarouselProps<Item>) {
  const { items, keyOf, renderCard, cardWidth, labels, areArrowsShy = false, batches } = props;
  // From the left edge of one card to that of the next: the card and the gap after it. Arrow
  // presses and `getItemLayout` share it.
  const step = cardWidth + SPACE.M;
  const list = useRef<FlatList<Item>>(null);
  // Not drawn: scrolling alone changes nothing but the list itself.
  const scroll = useRef<CarouselScroll>(AT_START);
  const [arrows, setArrows] = useState(arrowsOf(AT_START));
  const { arrowStyle, emphasize, holdEmphasis } = useArrowEmphasis(areArrowsShy);

  // Takes whichever measurements an event brings and merges them with the rest. The new state is
  // stored before the jump, so that scroll events which the jump causes build on it.
  const update = (changes: Partial<CarouselScroll>) => {
    const { scroll: now, jumpTo } = scrolled(scroll.current, changes);
    scroll.current = now;
    // Compared with undefined because 0, the start of the row, is an offset to jump to as well.
    if (jumpTo !== undefined) list.current?.scrollToOffset({ offset: jumpTo, animated: false });
    const next = arrowsOf(now);
    // Handing back the same object lets React skip the render; scroll events come up to once a
    // frame, and seldom change an arrow.
    setArrows((shown) => (shown.back === next.back && shown.on === next.on ? shown : next));
  };
  // Negative distances lead back, positive ones on.
  const go = (distance: number) => {
    const offset = steppedBy(scroll.current, distance);
    emphasize();
    list.current?.scrollToOffset({ offset, animated: true });
    // The next press counts from there, though the row is still on its way.
    scroll.current = { ...scroll.current, offset };
  };

  return (
    <View
      onLayout={({ nativeEvent }) => update({ viewport: nativeEvent.layout.width })}
      onTouchStart={emphasize}
      style={styles.row}
    >
      <NoScrollBarFlatList
        ref={list}
        horizontal
        data={items}
        keyExtractor={keyOf}
        renderItem={({ item }) => <View style={{ width: cardWidth }}>{renderCard(item)}</View>}
        ItemSeparatorComponent={Gap}
        getItemLayout={(_, index) => ({ length: step, offset: step * index, index })}
        removeClippedSubviews={false}
        scrollEventThrottle={16}
        onContentSizeChange={(content) => update({ content })}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }) =>
          update({
            offset: contentOffset.x,
            viewport: layoutMeasurement.width,
            content: contentSize.width,
          })
        }
        onScrollBeginDrag={holdEmphasis}
        onScrollEndDrag={emphasize}
        onMomentumScrollEnd={emphasize}
        contentContainerStyle={styles.cards}
        {...batches}
      />
      {arrows.back && (
        <Animated.View style={[styles.arrow, styles.left, arrowStyle]}>
          <ArrowButton label={labels.back} Icon={ChevronLeft} onPress={() => go(-step)} />
        </Animated.View>
      )}
      {arrows.on && (
        <Animated.View style={[styles.arrow, styles.right, arrowStyle]}>
          <ArrowButton label={labels.on} Icon={ChevronRight} onPress={() => go(step)} />
        </Animated.View>
      )}
    </View>
  );
}

interface ArrowButtonProps {
  label: string;
  Icon: typeof ChevronLeft;
  onPress: () => void;
}

/**
 * The touch area is 48 wide and high: 32 for the button and 8 of slop on each side.
 */
const ArrowButton = ({ label, Icon, onPress }: ArrowButtonProps) => (
  <NativePressable accessibilityLabel={label} hitSlop={8} onPress={onPress} style={styles.button}>
    <Icon size={18} color={useTheme().colors.TEXT.QUATERNARY} />
  </NativePressable>
);

const Gap = () => <View style={styles.gap} />;

/** Shy arrows come forward with a touch, and step back a moment after the last one. */
function useArrowEmphasis(isShy: boolean) {
  const emphasis = useSharedValue(isShy ? 0 : 1);
  const arrowStyle = useAnimatedStyle(() => ({
    opacity: 0.58 + 0.42 * emphasis.get(),
    transform: [{ scale: 0.96 + 0.04 * emphasis.get() }],
  }));
  const rise = () => withTiming(1, { duration: RISE_MS });
  // The delay begins when the rise is over: 160 ms up, 440 ms of staying, 220 ms down, so 820 ms
  // in all.
  const fall = () => withDelay(STAY_MS - RISE_MS, withTiming(0, { duration: FALL_MS }));
  return {
    arrowStyle,
    // Setting a new animation replaces the running one, so each further touch starts the time
    // afresh.
    emphasize: () => {
      if (isShy) emphasis.set(withSequence(rise(), fall()));
    },
    // Has no fall, so the arrows stay forward during a drag, however long; the end of the drag or
    // of the momentum calls `emphasize`, which lets them go.
    holdEmphasis: () => {
      if (isShy) emphasis.set(rise());
    },
  };
}

const RISE_MS = 160;
/**
 * Counted from the touch and including the rise, so it must not be less than `RISE_MS`.
 */
const STAY_MS = 600;
const FALL_MS = 220;
/**
 * Half of it is the negative top margin that centres an arrow on the 50% line.
 */
const ARROW = 32;

/**
 * The negative margins of `row` and the paddings of `cards` cancel each other out: the first card
 * lines up with the column, while scrolled cards run on past its edges. Change them together.
 */
const styles = StyleSheet.create({
  // Shadows of the cards need room too.
  row: { marginHorizontal: -SPACE.L, marginVertical: -SPACE.XS },
  cards: { paddingHorizontal: SPACE.L, paddingVertical: SPACE.XS },
  gap: { width: SPACE.M },
  arrow: { position: 'absolute', top: '50%', marginTop: -ARROW / 2 },
  left: { left: 6 },
  right: { right: 6 },
  button: {
    width: ARROW,
    height: ARROW,
    borderRadius: RADIUS.PILL,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.94)',
    boxShadow: SHADOW.RAISED,
  },
});
