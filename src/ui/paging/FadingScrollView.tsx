import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import { PAPER } from '@/ui/theme/Colors';
import NoScrollBarScrollView from './NoScrollBarScrollView';

type FadingScrollViewProps = Omit<
  ScrollViewProps,
  'horizontal' | 'onLayout' | 'onContentSizeChange' | 'onScroll'
>;

/** For what is wider than the page of paper it stands on: as long as more lies to the right, it fades there. */
export function FadingScrollView(props: FadingScrollViewProps) {
  const place = useRef({ width: 0, content: 0, left: 0 });
  const [hasMore, setHasMore] = useState(false);
  const move = (change: Partial<typeof place.current>) => {
    const { width, content, left } = Object.assign(place.current, change);
    setHasMore(width > 0 && content - width - left > 1);
  };
  return (
    <View>
      <NoScrollBarScrollView
        {...props}
        horizontal
        onLayout={({ nativeEvent }) => move({ width: nativeEvent.layout.width })}
        onContentSizeChange={(content) => move({ content })}
        onScroll={({ nativeEvent }) => move({ left: nativeEvent.contentOffset.x })}
        scrollEventThrottle={16}
      />
      {hasMore && <LinearGradient colors={FADE} start={LEFT} end={RIGHT} style={styles.edge} />}
    </View>
  );
}

const FADE = [`${PAPER}00`, PAPER] as const;
const LEFT = { x: 0, y: 0.5 };
const RIGHT = { x: 1, y: 0.5 };

const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, bottom: 0, right: 0, width: 48, pointerEvents: 'none' },
});
