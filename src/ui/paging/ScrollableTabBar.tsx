import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { Dimensions, StyleSheet, type ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from './NoScrollBarScrollView';
import { isTabStop, moveAlongTabs } from './tabStrip';

const WINDOW_WIDTH = Dimensions.get('window').width;

export interface ScrollableTabBarProps<Key extends string | number> {
  items: readonly { key: Key; content: ReactNode }[];
  selectedItem?: Key;
  onItemSelect: (key: Key) => void;
  contentContainerStyle?: StyleProp<ViewStyle>;
  tabStyle?: StyleProp<ViewStyle>;
  /** Added to the selected tab's style. */
  activeTabStyle?: StyleProp<ViewStyle>;
}

/** A strip of tabs that scrolls until the selected one stands in the middle of the screen. */
export default function ScrollableTabBar<Key extends string | number>({
  items,
  selectedItem,
  onItemSelect,
  contentContainerStyle,
  tabStyle,
  activeTabStyle,
}: ScrollableTabBarProps<Key>) {
  const strip = useRef<ScrollView>(null);
  const layouts = useRef<Record<number, { x: number; width: number }>>({});
  const selectedIndex = items.findIndex((item) => item.key === selectedItem);

  const centre = (index: number) => {
    const layout = layouts.current[index];
    if (layout) strip.current?.scrollTo({ x: offsetThatCentres(layout), animated: true });
  };

  const follow = useEffectEvent(centre);
  useEffect(() => follow(selectedIndex), [selectedIndex]);

  const select = (index: number) => {
    const item = items[index];
    if (!item) return;
    onItemSelect(item.key);
    centre(index);
  };

  return (
    <NoScrollBarScrollView
      onKeyDown={(event) => moveAlongTabs(event, select)}
      ref={strip}
      accessibilityRole="tablist"
      contentContainerStyle={contentContainerStyle}
      horizontal
    >
      {items.map((item, index) => {
        const isSelected = index === selectedIndex;
        return (
          <NativePressable
            key={item.key}
            accessibilityRole="tab"
            accessibilityState={{ selected: isSelected }}
            focusable={isTabStop(index, selectedIndex)}
            onLayout={({ nativeEvent: { layout } }) => {
              layouts.current[index] = { x: layout.x, width: layout.width };
              if (isSelected) centre(index);
            }}
            onPress={() => select(index)}
            style={[styles.tab, tabStyle, isSelected && activeTabStyle]}
          >
            {item.content}
          </NativePressable>
        );
      })}
    </NoScrollBarScrollView>
  );
}

const offsetThatCentres = ({ x, width }: { x: number; width: number }) =>
  x + width / 2 + 8 - WINDOW_WIDTH / 2;

// The strip clips what lies outside of it: the browser's focus mark has to stand inside the tab.
const styles = StyleSheet.create({ tab: { outlineOffset: -2 } });
