import { memo } from 'react';
import { StyleSheet, Text, type TextStyle } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { rowLineHeight, type WheelItem } from './wheelItems';

export interface WheelRowLook {
  itemTextColor?: string;
  selectedTextColor?: string;
  itemFontSize?: number;
  selectedFontSize?: number;
  fontFamily?: string;
  /** Without it the chosen row is set in bold. */
  selectedFontFamily?: string;
  /** Lets a long label shrink, down to `minimumFontScale` of its size. */
  adjustsFontSizeToFit?: boolean;
  minimumFontScale?: number;
}

interface WheelRowsProps extends WheelRowLook {
  items: readonly WheelItem<unknown>[];
  highlighted: number;
  itemHeight: number;
  onTap: (row: number) => void;
}

/** A year wheel has 200 rows: none of them is drawn again unless it changes. */
export const WheelRows = memo(function WheelRows({
  items,
  highlighted,
  itemHeight,
  onTap,
  itemTextColor,
  selectedTextColor,
  itemFontSize = 18,
  selectedFontSize = 20,
  fontFamily,
  selectedFontFamily,
  adjustsFontSizeToFit = true,
  minimumFontScale = 0.72,
}: WheelRowsProps) {
  const { TEXT } = useTheme().colors;
  const plain = rowStyle(itemHeight, itemFontSize, { color: itemTextColor ?? TEXT.TERTIARY, fontFamily });
  const selected = rowStyle(itemHeight, selectedFontSize, {
    color: selectedTextColor ?? TEXT.PRIMARY,
    ...(selectedFontFamily ? { fontFamily: selectedFontFamily } : { fontFamily, fontWeight: '600' }),
  });

  return items.map(({ label, value }, row) => (
    <Row
      key={String(value)}
      label={label}
      row={row}
      onTap={onTap}
      style={row === highlighted ? selected : plain}
      leastScale={adjustsFontSizeToFit ? minimumFontScale : undefined}
    />
  ));
});

interface RowProps {
  label: string;
  row: number;
  onTap: (row: number) => void;
  style: TextStyle;
  leastScale?: number;
}

const Row = memo(function Row({ label, row, onTap, style, leastScale }: RowProps) {
  const props = {
    onPress: () => onTap(row),
    suppressHighlighting: true,
    style: [styles.row, style],
    children: label,
  };
  return leastScale === undefined ? (
    <Text numberOfLines={1} {...props} />
  ) : (
    <ShrinkingText minimumFontScale={leastScale} {...props} />
  );
});

function rowStyle(itemHeight: number, fontSize: number, style: TextStyle): TextStyle {
  const lineHeight = rowLineHeight(fontSize, itemHeight);
  return {
    height: itemHeight,
    paddingVertical: (itemHeight - lineHeight) / 2,
    fontSize,
    lineHeight,
    ...style,
  };
}

const styles = StyleSheet.create({ row: { textAlign: 'center' } });
