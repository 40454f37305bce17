import { useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { scheduleOnRN } from 'react-native-worklets';
import { dropClickOfDrag } from '@/platform/dragClicks';
import { COLUMN_WIDTH } from '@/ui/theme/Measures';

const SWIPE_THRESHOLD = 56;
/** Whichever way the finger has gone so far first decides between turning and scrolling. */
const SLOP = 16;

interface AlmanacScrollerProps {
  /** Names what is shown. Something else begins at its top. */
  page: string;
  onTurn: (step: 1 | -1) => void;
  /** Gets the least height that fills the view well, 0 before that is known. */
  children: (minimumHeight: number) => ReactNode;
}

/** A day or a month: swiped sideways to turn it, and scrolled only when it is higher than its place. */
export function AlmanacScroller({ page, onTurn, children }: AlmanacScrollerProps) {
  const [viewport, setViewport] = useMeasure();
  const [content, setContent] = useMeasure();
  const isScrollable = viewport > 0 && content > viewport + 1;

  const scrollView = useRef<ScrollView>(null);
  useLayoutEffect(() => {
    scrollView.current?.scrollTo({ y: 0, animated: false });
  }, [page, isScrollable]);

  const endSwipe = (way: number) => {
    dropClickOfDrag();
    if (Math.abs(way) >= SWIPE_THRESHOLD) onTurn(way > 0 ? -1 : 1);
  };
  const createSwipe = () =>
    Gesture.Pan()
      .activeOffsetX([-SLOP, SLOP])
      .failOffsetY([-SLOP, SLOP])
      .onEnd(({ translationX }, isComplete) => {
        if (isComplete) scheduleOnRN(endSwipe, translationX);
      });

  return (
    <ScrollView
      ref={scrollView}
      scrollEnabled={isScrollable}
      bounces={isScrollable}
      overScrollMode={isScrollable ? 'always' : 'never'}
      directionalLockEnabled
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      onLayout={({ nativeEvent }) => setViewport(nativeEvent.layout.height)}
      onContentSizeChange={(_width, height) => setContent(height)}
      style={styles.fill}
      contentContainerStyle={styles.content}
    >
      <GestureDetector gesture={createSwipe()} touchAction="pan-y">
        <View style={styles.column}>{children(viewport * 0.8)}</View>
      </GestureDetector>
    </ScrollView>
  );
}

/** A height that doesn't follow the rounding of a layout. */
function useMeasure() {
  const [height, setHeight] = useState(0);
  const measure = (next: number) => setHeight((known) => (Math.abs(next - known) > 0.5 ? next : known));
  return [height, measure] as const;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
  column: { flexGrow: 1, width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
});
