import { useContext, useState, type ReactNode } from 'react';
import {
  Platform,
  Pressable,
  StyleSheet,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedScrollHandler } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import NoScrollBarScrollView from '../paging/NoScrollBarScrollView';
import { PanelSwipes } from './useDrawerSwipes';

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
  areaStyle?: StyleProp<ViewStyle>;
  /** Of what is scrolled. */
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** What stands between a panel's header and footer: as high as its content, as far as there is room. */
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
  'children' | 'contentContainerStyle' | 'contentKeyboardDismissMode' | 'onContentPositionChange'
> {
  takesAllTaps: boolean;
}

function ScrollArea({
  children,
  contentContainerStyle,
  contentKeyboardDismissMode = 'on-drag',
  onContentPositionChange,
  takesAllTaps,
}: ScrollAreaProps) {
  const swipes = useContext(PanelSwipes);
  const scrolled = swipes?.scrolled;
  const [isAtTop, setIsAtTop] = useState(true);
  const onScroll = useAnimatedScrollHandler((event) => {
    const offset = Math.max(0, event.contentOffset.y);
    if (scrolled && (offset === 0) !== (scrolled.get() === 0)) scheduleOnRN(setIsAtTop, offset === 0);
    scrolled?.set(offset);
    if (onContentPositionChange) scheduleOnRN(onContentPositionChange);
  });

  const scrollView = (
    <AnimatedScrollView
      bounces={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      // A browser scrolls by itself to a field that gets the focus, which would take it away again.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : contentKeyboardDismissMode}
      keyboardShouldPersistTaps={takesAllTaps ? 'always' : 'handled'}
      onScroll={onScroll}
      contentContainerStyle={contentContainerStyle}
      style={scrollStyle(isAtTop)}
    >
      {children}
    </AnimatedScrollView>
  );
  if (!swipes) return scrollView;
  const swipe = swipes.byContent();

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
