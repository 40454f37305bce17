import { useEffect, useRef, useState, type ReactNode } from 'react';
import {
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type AccessibilityActionEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Carousel, type CarouselPanGesture, type CarouselRef } from 'react-native-reanimated-carousel';
import { useTranslation } from '@/i18n/useTranslation';
import { announce } from '@/platform/announce';
import NativePressable from '@/ui/controls/NativePressable';
import { deckOf, entryInFront, isBetweenEntries } from './cardStack';
import SnapCard, { type SnapCardData } from './SnapCard';

/** After this long without motion a card takes presses again. */
const SETTLE_MS = 200;
const SCROLL_MS = 300;

type Content = ReactNode | (() => ReactNode);

interface StackedSnapCarouselProps<Card extends SnapCardData> {
  data?: readonly Card[];
  onCardPress?: (card: Card) => void;
  renderCard?: (card: Card, index: number) => ReactNode;
  /** Lies over the front card, and takes presses of its own: the card itself is one button. */
  renderControls?: (card: Card) => ReactNode;
  cardWidth?: number;
  cardHeight?: number;
  containerStyle?: StyleProp<ViewStyle>;
  renderEmpty?: Content;
  emptyTitle?: string;
  emptySubtitle?: string;
  /** Drawn as an extra last card, which never becomes the active one. */
  tailCard?: Content;
  onActiveIndexChange?: (index: number, card: Card) => void;
}

/** A looping stack of cards: the front one is swiped away to the left, and the next comes forward. */
export default function StackedSnapCarousel<Card extends SnapCardData>({
  data = [],
  onCardPress,
  renderCard,
  renderControls,
  cardWidth: givenWidth,
  cardHeight: givenHeight,
  containerStyle,
  renderEmpty,
  // These two are the same in every language: callers that want others pass them.
  emptyTitle = '暂无内容',
  emptySubtitle = '稍后再试',
  tailCard,
  onActiveIndexChange,
}: StackedSnapCarouselProps<Card>) {
  const { getTranslation: t } = useTranslation();
  const window = useWindowDimensions();
  const cardWidth = givenWidth ?? window.width * 0.85;
  const cardHeight = givenHeight ?? window.height * 0.65;
  const carousel = useRef<CarouselRef>(null);
  const cards = useRef<(View | null)[]>([]);
  const isMovedByKeys = useRef(false);
  const activeIndex = useRef(0);
  const [front, setFront] = useState(0);
  const motion = useMotion();
  const hasTail = Boolean(tailCard);
  const entries = entriesOf(data, hasTail);
  const deck = deckOf(entries.length, window.width);

  if (data.length === 0) {
    return (
      <View style={[styles.container, containerStyle]}>
        {renderEmpty ? (
          draw(renderEmpty)
        ) : (
          <>
            <Text style={styles.emptyTitle}>{emptyTitle}</Text>
            <Text style={styles.emptySubtitle}>{emptySubtitle}</Text>
          </>
        )}
      </View>
    );
  }

  const onProgressChange = (position: number) => {
    if (isBetweenEntries(position, window.width)) motion.noteMotion();
    const nearest = entryInFront(position, entries.length);
    setFront(nearest);
    const entry = entries[nearest];
    if (!entry?.card || entry.index === activeIndex.current) return;
    activeIndex.current = entry.index;
    if (!onActiveIndexChange) return;
    try {
      onActiveIndexChange(entry.index, entry.card);
    } catch (error) {
      console.warn('轮播卡片切换回调失败', error);
    }
  };

  // A screen reader finds the front card only, and its users can't swipe the others there.
  const turning = {
    accessibilityActions: [
      { name: 'next', label: t('newHome:scrollRight') },
      { name: 'back', label: t('newHome:scrollLeft') },
    ],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => {
      if (nativeEvent.actionName === 'next') carousel.current?.next();
      else if (nativeEvent.actionName === 'back') carousel.current?.prev();
    },
  };
  return (
    <View
      onKeyDown={({ key }) => {
        if (key !== 'ArrowRight' && key !== 'ArrowLeft') return;
        isMovedByKeys.current = true;
        if (key === 'ArrowRight') carousel.current?.next();
        else carousel.current?.prev();
      }}
      style={[styles.container, containerStyle]}
    >
      <Carousel
        ref={carousel}
        data={entries}
        keyExtractor={({ id }, position) => `${id}:${position}`}
        animation={{ type: 'timing', duration: SCROLL_MS }}
        itemAnimation={deck}
        // A single card has nothing to loop through, and would only show copies of itself behind it.
        loop={entries.length > 1}
        onConfigurePanGesture={takeSidewaysSwipesOnly}
        onProgressChange={onProgressChange}
        onSnapToItem={(position) => {
          if (isMovedByKeys.current) cards.current[position]?.focus();
          isMovedByKeys.current = false;
          announce(entries[position]?.card?.name ?? '');
        }}
        style={{ width: window.width, height: cardHeight + 40 }}
        renderItem={({ item: { card, index }, index: position }) => (
          <View style={styles.slide}>
            {card ? (
              <View>
                <NativePressable
                  {...turning}
                  ref={(view) => {
                    cards.current[position] = view;
                  }}
                  accessibilityLabel={card.name}
                  focusable={position === front}
                  onPress={() => {
                    if (!motion.isMoving()) onCardPress?.(card);
                  }}
                  pressOpacity={0.9}
                  pressScale={1}
                  style={styles.card}
                  unstable_pressDelay={50}
                >
                  {renderCard ? (
                    renderCard(card, index)
                  ) : (
                    <SnapCard card={card} width={cardWidth} height={cardHeight} />
                  )}
                </NativePressable>
                {position === front && renderControls?.(card)}
              </View>
            ) : (
              <View accessible {...turning}>
                {draw(tailCard)}
              </View>
            )}
          </View>
        )}
      />
    </View>
  );
}

interface Entry<Card> {
  id: string;
  /** Position among the cards. */
  index: number;
  /** The closing entry has none. */
  card?: Card;
}

function entriesOf<Card extends SnapCardData>(cards: readonly Card[], hasTail: boolean): Entry<Card>[] {
  const entries: Entry<Card>[] = cards.map((card, index) => ({ id: card.id ?? '', index, card }));
  if (hasTail) entries.push({ id: '__tail__', index: entries.length });
  // Of two entries one is in front and one leaves: without a second copy there would be none to come forward.
  return entries.length === 2 ? [...entries, ...entries] : entries;
}

/** Remembers for a moment that the cards moved, so that the end of a swipe doesn't press one. */
function useMotion() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    isMoving: () => timer.current !== undefined,
    noteMotion: () => {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => {
        timer.current = undefined;
      }, SETTLE_MS);
    },
  };
}

const draw = (content: Content) => (typeof content === 'function' ? content() : content);

/** Up and down belongs to the page around the carousel. */
function takeSidewaysSwipesOnly(pan: CarouselPanGesture) {
  pan.activeOffsetX([-10, 10]).failOffsetY([-10, 10]);
  pan.config.touchAction = 'pan-y';
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  slide: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 10 },
  // Rounds the focus mark.
  card: { borderRadius: 16 },
  emptyTitle: { marginBottom: 6, fontSize: 16, fontWeight: '600', color: '#6B440D' },
  emptySubtitle: { fontSize: 12, color: '#AEAEB0' },
});
