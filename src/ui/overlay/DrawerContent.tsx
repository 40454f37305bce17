import { useState, type ReactNode } from 'react';
import {
  Platform,
  Pressable,
  StyleSheet,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedScrollHandler, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import NoScrollBarScrollView from '../paging/NoScrollBarScrollView';

export interface DrawerContentProps {
  children?: ReactNode;
  scrollableContent?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  /** `none` keeps the keyboard while the content is scrolled. */
  contentKeyboardDismissMode?: ScrollViewProps['keyboardDismissMode'];
  /** Makes the whole content one press target. */
  onContentPress?: () => void;
  /** The content may have moved: it was scrolled, or the panel laid out anew. */
  onContentPositionChange?: () => void;
}

interface DrawerContentAreaProps extends DrawerContentProps {
  areaStyle: StyleProp<ViewStyle>;
  /** Pulls the panel down, once the content is at its top. */
  swipe?: PanGesture;
  scrolled: SharedValue<number>;
}

/** What stands between a drawer's header and footer: as high as its content, as far as there is room. */
export function DrawerContent({
  children,
  scrollableContent = true,
  contentStyle,
  onContentPress,
  areaStyle,
  ...scrollProps
}: DrawerContentAreaProps) {
  const content = scrollableContent ? (
    <ScrollArea {...scrollProps} takesAllTaps={onContentPress !== undefined}>
      {children}
    </ScrollArea>
  ) : (
    children
  );
  const style = [styles.area, areaStyle, contentStyle];
  return onContentPress ? (
    <Pressable accessible={false} tabIndex={-1} onPress={onContentPress} style={style}>
      {content}
    </Pressable>
  ) : (
    <View style={style}>{content}</View>
  );
}

const AnimatedScrollView = Animated.createAnimatedComponent(NoScrollBarScrollView);

interface ScrollAreaProps extends Pick<
  DrawerContentAreaProps,
  'children' | 'swipe' | 'scrolled' | 'contentKeyboardDismissMode' | 'onContentPositionChange'
> {
  takesAllTaps: boolean;
}

function ScrollArea({
  children,
  swipe,
  scrolled,
  contentKeyboardDismissMode = 'on-drag',
  onContentPositionChange,
  takesAllTaps,
}: ScrollAreaProps) {
  const [isAtTop, setIsAtTop] = useState(true);
  const onScroll = useAnimatedScrollHandler((event) => {
    const offset = Math.max(0, event.contentOffset.y);
    if ((offset === 0) !== (scrolled.get() === 0)) scheduleOnRN(setIsAtTop, offset === 0);
    scrolled.set(offset);
    if (onContentPositionChange) scheduleOnRN(onContentPositionChange);
  });

  const scrollView = (
    <AnimatedScrollView
      bounces={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      keyboardDismissMode={contentKeyboardDismissMode}
      keyboardShouldPersistTaps={takesAllTaps ? 'always' : 'handled'}
      onScroll={onScroll}
      style={scrollStyle(isAtTop)}
    >
      {children}
    </AnimatedScrollView>
  );
  if (!swipe) return scrollView;

  return (
    <GestureDetector
      // The platform's scrolling waits until it's clear that this is no swipe. In a browser `scrollStyle` parts them.
      gesture={Platform.OS === 'web' ? swipe : Gesture.Exclusive(swipe, Gesture.Native())}
      touchAction={scrollStyle(true).touchAction}
    >
      {scrollView}
    </GestureDetector>
  );
}

/** A browser wants to know beforehand which touches scroll. At the top, only those that go further down do. */
const scrollStyle = (isAtTop: boolean) => ({
  flexGrow: 0,
  flexShrink: 1,
  touchAction: isAtTop ? ('pan-down' as const) : ('pan-y' as const),
});

const styles = StyleSheet.create({ area: { flexShrink: 1, minHeight: 0 } });
