import { useLayoutEffect, type ReactNode, type RefObject } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { createWheelScroller } from '@/platform/wheelScroller';
import type { KeyPress } from '@/ui/controls/keyboard';
import '@/ui/controls/focusRing';
import type { WheelControl } from './wheelControl';
import type { WheelItem } from './wheelItems';

interface WheelFrameProps<Value> {
  wheel: WheelControl<Value>;
  scrollViewRef: RefObject<ScrollView | null>;
  /** What is chosen here, for screen readers. */
  label?: string;
  items: readonly WheelItem<Value>[];
  highlighted: number;
  itemHeight: number;
  visibleItems: number;
  /** Whether a wheel that is pulled past its ends gives way, as phones do it. */
  bounces?: boolean;
  behind?: ReactNode;
  front?: ReactNode;
  /** The rows, each `itemHeight` high. */
  children: ReactNode;
}

/** What every wheel is: one control that fingers, mouse, keyboard and screen readers can turn. */
export function WheelFrame<Value>({
  wheel,
  scrollViewRef,
  label,
  items,
  highlighted,
  itemHeight,
  visibleItems,
  bounces = true,
  behind,
  front,
  children,
}: WheelFrameProps<Value>) {
  useLayoutEffect(() => {
    const view = scrollViewRef.current;
    return view
      ? wheel.attach((hands) => createWheelScroller(view, { ...hands, rowHeight: itemHeight }))
      : undefined;
  }, [itemHeight, scrollViewRef, wheel]);

  return (
    <View
      accessible
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={Math.max(items.length - 1, 0)}
      aria-valuenow={highlighted}
      aria-valuetext={items[highlighted]?.label}
      accessibilityActions={stepActions}
      onAccessibilityAction={({ nativeEvent }) => wheel.step(nativeEvent.actionName === 'increment' ? 1 : -1)}
      tabIndex={0}
      onKeyDown={(event) => {
        const rows = rowsForKey(event, visibleItems, items.length);
        if (rows !== 0) {
          event.preventDefault();
          wheel.step(rows);
        }
      }}
      onLayout={() => wheel.position()}
      style={[styles.column, { height: itemHeight * visibleItems }]}
    >
      {behind}
      <ScrollView
        ref={scrollViewRef}
        bounces={bounces}
        overScrollMode={bounces ? 'auto' : 'never'}
        contentContainerStyle={{ paddingVertical: (itemHeight * (visibleItems - 1)) / 2 }}
        decelerationRate="fast"
        nestedScrollEnabled
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        snapToInterval={itemHeight}
        onContentSizeChange={(_width, contentHeight) => wheel.contentResized(contentHeight)}
        onTouchStart={() => wheel.guard.touch()}
        onTouchEnd={() => wheel.guard.release()}
        onTouchCancel={() => wheel.guard.release()}
        onScrollBeginDrag={() => wheel.guard.touch()}
        onScrollEndDrag={() => wheel.guard.release()}
        onMomentumScrollBegin={() => wheel.guard.fly()}
        onScroll={({ nativeEvent }) => wheel.guard.scroll(nativeEvent.contentOffset.y)}
        onMomentumScrollEnd={({ nativeEvent }) => wheel.guard.stop(nativeEvent.contentOffset.y)}
      >
        {children}
      </ScrollView>
      {front}
    </View>
  );
}

/** By this a browser finds what to frame when the keyboard has reached the wheel. */
export const bandMark = { dataSet: { wheelBand: '' } };

const stepActions = [{ name: 'increment' }, { name: 'decrement' }];

/** Down leads to the row below. Right and left are what browsers press for a screen reader that steps. */
function rowsForKey({ key }: KeyPress, page: number, count: number): number {
  switch (key) {
    case 'ArrowDown':
    case 'ArrowRight':
      return 1;
    case 'ArrowUp':
    case 'ArrowLeft':
      return -1;
    case 'PageDown':
      return page;
    case 'PageUp':
      return -page;
    case 'End':
      return count;
    case 'Home':
      return -count;
    default:
      return 0;
  }
}

const styles = StyleSheet.create({
  // Side by side, wheels share the width.
  column: { width: '100%', flexShrink: 1, userSelect: 'none', outlineWidth: 0 },
});
