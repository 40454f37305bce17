/*
 * Draws a title cell beside a sideways scrolling row of pressable cells, and scrolls the row to
 * bring one of them to the middle. Each cell reports its position and width once it is laid out;
 * these go into state, and together with the page width they give the scroll offset. An effect
 * scrolls when that offset or the surrounding choice changes, while a press scrolls by itself. The
 * selection belongs to the parent, which hears of a press through onItemSelect.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View, type ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { useChineseLanguage } from '@/i18n/useChineseLanguage';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import { usePageWidth } from '../pageWidth';

interface BaziLuckPillarsTableProps {
  /** The period that these are parts of. With another one the strip leaves the place that it was pulled to. */
  within?: object | null;
  list: readonly ReactNode[];
  selectedIndex?: number;
  /** Brought into view while nothing is selected. */
  scrollIndex?: number;
  /** The row's title, translated. */
  titleKey: string;
  /**
   * Called on each press, also when the pressed cell is the selected one already.
   */
  onItemSelect: (index: number) => void;
  contentContainerStyle?: StyleProp<ViewStyle>;
  barWrapper?: StyleProp<ViewStyle>;
}

/** A titled strip of periods. The chosen one comes to the middle. */
export function BaziLuckPillarsTable({
  within,
  list,
  selectedIndex,
  scrollIndex,
  titleKey,
  onItemSelect,
  contentContainerStyle,
  barWrapper,
}: BaziLuckPillarsTableProps) {
  const { TABLE, BORDER } = useTheme().colors;
  const { isChinese } = useChineseLanguage();
  const pageWidth = usePageWidth();
  const strip = useRef<ScrollView>(null);
  const animated = !useReducedMotion();
  // Measurements by index, empty on the first render. The update builds on the latest state,
  // because several cells can report before the next render and none may overwrite another.
  const [cells, setCells] = useState<Readonly<Record<number, { x: number; width: number }>>>({});
  const target = scrollIndex ?? selectedIndex;
  const cell = target === undefined ? undefined : cells[target];
  const offset = cell && offsetOf(cell, pageWidth);

  // The effect doesn't read selectedIndex and within, but they must stay in its dependencies:
  // another period can put its target at the same offset, and without them the strip would stay
  // where it was pulled to.
  useEffect(() => {
    // Tested against undefined because 0 is a valid offset.
    if (offset !== undefined) strip.current?.scrollTo({ x: offset, animated });
  }, [animated, offset, selectedIndex, within]);

  return (
    <View
      accessibilityRole="radiogroup"
      aria-label={titleKey}
      style={[styles.row, { borderColor: BORDER.PRIMARY }, barWrapper]}
    >
      <View style={[styles.title, { width: isChinese ? 60 : 80, borderColor: BORDER.PRIMARY }]}>
        <Text style={[styles.titleText, { color: TABLE.TEXT.PRIMARY }]}>{titleKey}</Text>
      </View>
      <NoScrollBarScrollView ref={strip} horizontal contentContainerStyle={contentContainerStyle}>
        {list.map((content, index) => (
          <NativePressable
            key={index}
            accessibilityRole="radio"
            accessibilityState={{ checked: index === selectedIndex }}
            pressScale={1}
            onLayout={({ nativeEvent: { layout } }) =>
              setCells((known) => ({ ...known, [index]: { x: layout.x, width: layout.width } }))
            }
            onPress={() => {
              onItemSelect(index);
              // The effect doesn't run when the selected cell is pressed again, as nothing
              // changes, so the press scrolls the strip back itself. A cell not yet measured is
              // left to the effect.
              const pressed = cells[index];
              if (pressed) strip.current?.scrollTo({ x: offsetOf(pressed, pageWidth), animated });
            }}
            style={[
              styles.cell,
              { borderColor: BORDER.PRIMARY },
              index === list.length - 1 && styles.lastCell,
              index === selectedIndex && styles.selected,
            ]}
          >
            {content}
          </NativePressable>
        ))}
      </NoScrollBarScrollView>
    </View>
  );
}

/**
 * A cell at x 300 with width 60 on a page of 390 gives 300 + 30 + 8 - 195 = 143. Cells near the
 * start give a negative number.
 */
const offsetOf = ({ x, width }: { x: number; width: number }, pageWidth: number) =>
  x + width / 2 + 8 - pageWidth / 2;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderWidth: 1, borderTopWidth: 0 },
  title: { alignItems: 'center', justifyContent: 'center', borderRightWidth: 1, paddingHorizontal: 4 },
  titleText: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  cell: { minWidth: 60, alignItems: 'center', paddingVertical: 8, paddingHorizontal: 4, borderRightWidth: 1 },
  lastCell: { borderRightWidth: 0 },
  selected: { backgroundColor: '#FFF0DA' },
});
