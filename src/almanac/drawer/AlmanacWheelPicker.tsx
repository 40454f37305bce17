import { memo, useImperativeHandle, useLayoutEffect, useRef, useState, type Ref } from 'react';
import { StyleSheet, View, type ScrollView } from 'react-native';
import type { SelectColumnHandle } from '@/profiles/pickers/SelectColumn';
import { WheelControl } from '@/profiles/pickers/wheelControl';
import { bandMark, WheelFrame } from '@/profiles/pickers/WheelFrame';
import type { WheelItem } from '@/profiles/pickers/wheelItems';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';

export const ALMANAC_WHEEL_ITEM_HEIGHT = 40;
export const ALMANAC_WHEEL_ROWS = 5;
/** After a finger that has only dragged. A fling tells its end itself. */
const REST_MS = 90;

export type WheelOption = WheelItem<number>;

interface AlmanacWheelPickerProps {
  ref?: Ref<SelectColumnHandle>;
  accessibilityLabel: string;
  options: readonly WheelOption[];
  /** Without a row of its own it stands at the first one, and nothing is reported. */
  value: number;
  onChange: (value: number) => void;
  selectedColor: string;
  /** Of the rows next to the selected one. */
  adjacentColor: string;
  distantColor: string;
}

/** One wheel of the date drawer. */
export function AlmanacWheelPicker({
  ref,
  accessibilityLabel,
  options,
  value,
  onChange,
  selectedColor,
  adjacentColor,
  distantColor,
}: AlmanacWheelPickerProps) {
  const index = Math.max(
    options.findIndex((option) => option.value === value),
    0,
  );
  const count = options.length;
  const [highlighted, setHighlighted] = useState(index);
  const [followed, setFollowed] = useState({ value, index, count });
  if (followed.value !== value || followed.index !== index || followed.count !== count) {
    setFollowed({ value, index, count });
    setHighlighted(index);
  }

  const [wheel] = useState(() => new WheelControl<number>(setHighlighted, REST_MS));
  const scrollViewRef = useRef<ScrollView>(null);
  useLayoutEffect(() => {
    wheel.update({ items: options, value, index, itemHeight: ALMANAC_WHEEL_ITEM_HEIGHT, onSelect: onChange });
  });
  useLayoutEffect(() => wheel.position(), [count, index, value, wheel]);
  useImperativeHandle(ref, () => ({ finish: () => wheel.guard.finish() }), [wheel]);

  const colors = [selectedColor, adjacentColor];
  return (
    <WheelFrame
      wheel={wheel}
      scrollViewRef={scrollViewRef}
      label={accessibilityLabel}
      items={options}
      highlighted={highlighted}
      itemHeight={ALMANAC_WHEEL_ITEM_HEIGHT}
      visibleItems={ALMANAC_WHEEL_ROWS}
      bounces={false}
      behind={<View {...bandMark} style={styles.band} />}
    >
      {options.map(({ label, value: key }, row) => (
        <Row
          key={key}
          label={label}
          row={row}
          isSelected={row === highlighted}
          color={colors[Math.abs(row - highlighted)] ?? distantColor}
          onTap={wheel.tap}
        />
      ))}
    </WheelFrame>
  );
}

interface RowProps {
  label: string;
  row: number;
  isSelected: boolean;
  color: string;
  onTap: (row: number) => void;
}

/** The keyboard turns the wheel as a whole, and doesn't walk through its rows. */
const outOfTabOrder = { tabIndex: -1 };

/** There are 401 years: a step of the wheel must draw no more than the rows whose colour it changes. */
const Row = memo(function Row({ label, row, isSelected, color, onTap }: RowProps) {
  return (
    <ShrinkingText
      accessibilityRole="button"
      accessibilityState={{ selected: isSelected }}
      {...outOfTabOrder}
      minimumFontScale={0.72}
      onPress={() => onTap(row)}
      suppressHighlighting
      style={[styles.row, isSelected && styles.selected, { color }]}
    >
      {label}
    </ShrinkingText>
  );
});

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    top: ALMANAC_WHEEL_ITEM_HEIGHT * 2,
    left: 0,
    right: 0,
    height: ALMANAC_WHEEL_ITEM_HEIGHT,
    pointerEvents: 'none',
  },
  row: {
    height: ALMANAC_WHEEL_ITEM_HEIGHT,
    paddingVertical: 8,
    fontSize: 17,
    lineHeight: 24,
    textAlign: 'center',
  },
  selected: { fontWeight: '500' },
});
