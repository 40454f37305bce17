import {
  Children,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { outOfReach } from '../util/outOfReach';

export interface PagerHandle {
  setPage(index: number): void;
  setPageWithoutAnimation(index: number): void;
}

interface PagerProps {
  initialPage?: number;
  scrollEnabled?: boolean;
  /** A page has come to rest, by a swipe or because it was asked for. */
  onPageSelected?: (index: number) => void;
  /** One for each page. */
  children: ReactNode;
  ref?: Ref<PagerHandle>;
}

/** Pages as wide as the room, side by side. */
export default function Pager({
  initialPage = 0,
  scrollEnabled = true,
  onPageSelected,
  children,
  ref,
}: PagerProps) {
  const scroller = useRef<ScrollView>(null);
  const window = useWindowDimensions();
  const [width, setWidth] = useState(0);
  const [page, setPage] = useState(initialPage);
  const offset = useRef(0);
  const goTo = (index: number, animated: boolean) => {
    const x = index * width;
    // Being told to stay would have a new screen laid out before it is whole.
    if (x === offset.current) return;
    offset.current = x;
    scroller.current?.scrollTo({ x, animated });
  };
  useImperativeHandle(ref, () => ({
    setPage: (index) => goTo(index, true),
    setPageWithoutAnimation: (index) => goTo(index, false),
  }));
  // Turned round, the phone still shows the same page.
  const restingPage = useRef(initialPage);
  const showRestingPage = useEffectEvent(() => goTo(restingPage.current, false));
  useLayoutEffect(() => {
    if (width > 0) showRestingPage();
  }, [width]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      bounces={false}
      scrollEnabled={scrollEnabled}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      // Under another screen it has none, and is to come back at the same page.
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || width)}
      onScroll={({ nativeEvent }) => {
        const { contentOffset, layoutMeasurement } = nativeEvent;
        // Browsers tell late that a scroll has ended. A screen that is covered by then has no size and no place.
        if (layoutMeasurement.width === 0) return;
        const { x } = contentOffset;
        offset.current = x;
        const nearest = width > 0 ? Math.round(x / width) : 0;
        if (Math.abs(x - nearest * width) > 1 || nearest === restingPage.current) return;
        restingPage.current = nearest;
        setPage(nearest);
        onPageSelected?.(nearest);
      }}
      style={styles.pager}
      contentContainerStyle={styles.pages}
    >
      {Children.map(children, (child, index) => (
        // Until the room is measured, the first page to be seen has it alone.
        <View
          {...outOfReach(index !== page)}
          style={[styles.page, { width: width || (index === initialPage ? window.width : 0) }]}
        >
          {child}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  pager: { flex: 1 },
  pages: { minWidth: '100%', height: '100%' },
  page: { height: '100%' },
});
