import { useImperativeHandle, useLayoutEffect, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import { usePickerEntranceScroll, type EntranceAnimation } from './usePickerEntranceScroll';
import { WheelControl } from './wheelControl';
import { bandMark, WheelFrame } from './WheelFrame';
import { WheelMasks } from './WheelMasks';
import { WheelRows, type WheelRowLook } from './WheelRows';
import { indexOfValue, toWheelItem, type WheelEntry } from './wheelItems';

export interface SelectColumnHandle {
  /** Takes the row in the band now, if the wheel still turns: for a button that ends the choice. */
  finish(): void;
}

export interface SelectColumnProps<Value> extends WheelRowLook {
  ref?: Ref<SelectColumnHandle>;
  /** The rows. Keep the list between drawings: its rows are built anew with it. */
  list: readonly WheelEntry<Value>[];
  value?: unknown;
  /** The user has chosen another row: by a tap, a key, or a wheel that came to rest. */
  onSelect: (value: Value) => void;
  /** Hears of taps in place of `onSelect`, also of those on the chosen row. */
  onClickItem?: (value: Value) => void;
  /** The user holds the wheel, or it still turns: what scrolls around it had better stay still. */
  onInteractionStart?: () => void;
  onInteractionEnd?: () => void;
  /** The wheel stands at its place. Called once. */
  onReady?: () => void;
  entranceAnimation?: EntranceAnimation;
  /** What is chosen here, for screen readers. */
  accessibilityLabel?: string;
  itemHeight?: number;
  visibleItems?: number;
  selectionBackgroundColor?: string;
  indicatorColor?: string;
  maskColor?: string;
  maskMaxOpacity?: number;
  showIndicator?: boolean;
}

/** A wheel of rows, with the chosen one in its middle. */
export default function SelectColumn<Value>({
  ref,
  list,
  value,
  onSelect,
  onClickItem,
  onInteractionStart,
  onInteractionEnd,
  onReady,
  entranceAnimation,
  accessibilityLabel,
  itemHeight = 44,
  visibleItems = 5,
  selectionBackgroundColor,
  indicatorColor,
  maskColor,
  maskMaxOpacity,
  showIndicator = true,
  ...rowLook
}: SelectColumnProps<Value>) {
  const { PICKER, BORDER } = useTheme().colors;
  const height = itemHeight * visibleItems;
  const bandOffset = (height - itemHeight) / 2;

  const items = list.map(toWheelItem<Value>);
  const index = indexOfValue(items, value);
  const [highlighted, setHighlighted] = useState(Math.max(index, 0));
  const [followed, setFollowed] = useState(index);
  if (index !== followed) {
    setFollowed(index);
    if (index >= 0) setHighlighted(index);
  }

  const [wheel] = useState(() => new WheelControl<Value>(setHighlighted));
  const { scrollViewRef, ...entrance } = usePickerEntranceScroll(
    entranceAnimation,
    Math.max(index, 0) * itemHeight,
    wheel.guard,
  );
  useLayoutEffect(() => {
    wheel.update(
      {
        items,
        value,
        index,
        itemHeight,
        onSelect,
        onClickItem,
        onInteractionStart,
        onInteractionEnd,
        onReady,
      },
      entrance,
    );
  });
  useLayoutEffect(() => {
    if (items.length === 0 || itemHeight <= 0) return;
    if (index < 0) console.warn(`[SelectColumn] value ${value} not found in items.`);
    else wheel.position();
  }, [index, itemHeight, items.length, value, wheel]);
  useImperativeHandle(ref, () => ({ finish: () => wheel.guard.finish() }), [wheel]);

  const band = { top: bandOffset, height: itemHeight };
  return (
    <WheelFrame
      wheel={wheel}
      scrollViewRef={scrollViewRef}
      label={accessibilityLabel}
      items={items}
      highlighted={highlighted}
      itemHeight={itemHeight}
      visibleItems={visibleItems}
      behind={
        <View
          {...bandMark}
          style={[
            styles.overlay,
            band,
            { backgroundColor: selectionBackgroundColor ?? PICKER.SELECTION_BACKGROUND },
          ]}
        />
      }
      front={
        <>
          {showIndicator && (
            <View
              style={[styles.overlay, styles.lines, band, { borderColor: indicatorColor ?? BORDER.LIGHT }]}
            />
          )}
          <WheelMasks height={bandOffset} color={maskColor} maxOpacity={maskMaxOpacity} />
        </>
      }
    >
      <WheelRows
        items={items}
        highlighted={highlighted}
        itemHeight={itemHeight}
        onTap={wheel.tap}
        {...rowLook}
      />
    </WheelFrame>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  lines: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
});
