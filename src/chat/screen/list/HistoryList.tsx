import { use, useEffect, useRef, type ReactNode } from 'react';
import {
  FlatList,
  ScrollView,
  StyleSheet,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
} from 'react-native';
import Animated, { Easing, LinearTransition, useReducedMotion } from 'react-native-reanimated';
import { useStore } from 'zustand';
import type { AgentMessage } from '@/chat/engine/types';
import NoScrollBarFlatList from '@/ui/paging/NoScrollBarFlatList';
import { CHAT_LIST_TOP_PADDING, ShownTurnContext, type HistoryListProps } from './listContext';
import type { ListScroll } from './ListScroll';
import { ListRow } from './MessageRow';
import { getListKey } from './rowSignature';

/** The conversation, upside down: the place is counted from its end, where new things come in. */
export function HistoryList({ rows, scroll, end, beginning }: HistoryListProps) {
  const keepsPlace = useStore(scroll.drawn, (drawn) => drawn.keepsPlace);
  const list = useRef<FlatList<AgentMessage>>(null);
  const identity = rows.length > 0 ? 'history-present' : 'history-empty';
  useEffect(() => {
    scroll.attach(list.current);
    return () => scroll.attach(null);
  }, [scroll, identity]);
  return (
    <NoScrollBarFlatList
      ref={list}
      // Begins anew with the first row: by the measures of an empty list it would not be kept in place.
      key={identity}
      inverted
      data={rows}
      keyExtractor={getListKey}
      renderItem={renderRow}
      ListHeaderComponent={<GrowingEnd scroll={scroll}>{end}</GrowingEnd>}
      ListFooterComponent={beginning}
      renderScrollComponent={(props) => <SteadyScrollView {...props} scroll={scroll} />}
      contentContainerStyle={styles.content}
      maintainVisibleContentPosition={keepsPlace ? FROM_FIRST_ROW : undefined}
      viewabilityConfig={SEEN}
      onViewableItemsChanged={({ viewableItems }) =>
        scroll.onVisibleRows(viewableItems.flatMap(({ index }) => index ?? []))
      }
      onContentSizeChange={scroll.onContentSizeChange}
      onScrollBeginDrag={scroll.onDragBegin}
      onScrollEndDrag={scroll.onDragEnd}
      onMomentumScrollBegin={scroll.onFlingBegin}
      onMomentumScrollEnd={scroll.onFlingEnd}
      scrollEventThrottle={16}
      decelerationRate="fast"
      alwaysBounceVertical
      removeClippedSubviews={false}
      keyboardDismissMode="none"
      keyboardShouldPersistTaps="handled"
      initialNumToRender={10}
      maxToRenderPerBatch={10}
      updateCellsBatchingPeriod={32}
      windowSize={9}
    />
  );
}

const renderRow = ({ item }: { item: AgentMessage }) => <ListRow item={item} />;

/** Moves gently while an answer is written. Browsers would squeeze the text meanwhile. */
function GrowingEnd({ scroll, children }: { scroll: ListScroll; children: ReactNode }) {
  const { isStreaming } = use(ShownTurnContext);
  const restsAtEnd = useStore(scroll.drawn, (drawn) => drawn.restsAtEnd);
  const isStill = useReducedMotion();
  return (
    <Animated.View layout={isStreaming && restsAtEnd && !isStill ? gentleMove : undefined}>
      {children}
    </Animated.View>
  );
}

const gentleMove = LinearTransition.duration(180).easing(Easing.out(Easing.cubic));

const FROM_FIRST_ROW = { minIndexForVisible: 0 };
const SEEN = { itemVisiblePercentThreshold: 10 };

/**
 * Tells the list the height that it had before the keyboard came up. By the true one it would drop rows while the
 * keyboard rises, and draw them again while it sinks.
 */
function SteadyScrollView({
  scroll,
  onLayout,
  onScroll,
  ...props
}: ScrollViewProps & { scroll: ListScroll }) {
  const steady = <S extends { height: number }>(size: S): S => ({
    ...size,
    height: scroll.renderLength() || size.height,
  });
  const follow = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { nativeEvent, timeStamp } = event;
    const { contentOffset, layoutMeasurement } = nativeEvent;
    scroll.onScroll(contentOffset.y, layoutMeasurement);
    const told = { ...nativeEvent, layoutMeasurement: steady(layoutMeasurement) };
    onScroll?.({ ...event, timeStamp, nativeEvent: told });
  };
  const measure = (event: LayoutChangeEvent) => {
    const { layout } = event.nativeEvent;
    onLayout?.({ ...event, nativeEvent: { ...event.nativeEvent, layout: steady(layout) } });
  };
  return <ScrollView {...props} onLayout={measure} onScroll={follow} />;
}

const styles = StyleSheet.create({
  // Upside down, too: a short conversation begins at the top of the screen.
  content: { flexGrow: 1, justifyContent: 'flex-end', paddingBottom: CHAT_LIST_TOP_PADDING },
});
