/*
 * Lays out a row of the natal table: a title cell, then one cell for each column of luck or birth.
 * The rows pass in ready cells and a function that draws one item, usually as a TermText, while
 * the widths, shading and placeholders are settled here. Widths depend on the page, the language
 * and the number of cells alone, so rows with equally many cells line up without knowing of each
 * other.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useChineseLanguage } from '@/i18n/useChineseLanguage';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import { Cell, CellWord } from '@/ui/controls/Cell';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { usePageWidth } from '../pageWidth';
import { UnknownTimePlaceholder } from '../pillars/UnknownTimePlaceholder';
import type { ShowTip } from '../termTip';
import type { LuckColumn } from './luckColumns';
import type { NatalCell } from './natalCells';

/** What every row of the natal chart gets. */
export interface NatalRowProps {
  details: Profile;
  /** The columns of luck before those of the birth. */
  luck: readonly LuckColumn[];
  /**
   * Not used by NatalRow itself: the rows hand it to useTermTip and pass down finished press
   * handlers.
   */
  onChangeTipProps: ShowTip;
}

/** The columns share the page until they would be narrower than their titles; then the table is pulled aside. */
export function useColumnWidths(columns: number): { title: number; cell: number } {
  const page = usePageWidth();
  const title = useChineseLanguage().isChinese ? 60 : 90;
  // On a page 390 wide with titles of 60, five columns get (390 - 60) / 5 = 66 each. Eight would
  // get about 41, so they stay at 60 and the row becomes 540 wide, more than the page. Without
  // columns the division gives no usable width, but then no cell asks for it.
  return { title, cell: Math.max((page - title) / columns, title) };
}

interface NatalRowLayoutProps<Item> {
  /** Key of the title. */
  title: string;
  onPressTitle?: () => void;
  titleAccessory?: ReactNode;
  /**
   * Their number sets the width of each cell, and `header` is the React key, so it must be unique
   * within a row.
   */
  cells: readonly NatalCell<Item>[];
  /**
   * Called once for each item of a known column; a column marked `isUnknown` shows the placeholder
   * and its items are ignored.
   */
  renderItem: (item: Item) => ReactNode;
  align?: ViewStyle['justifyContent'];
  isShaded?: boolean;
}

export function NatalRow<Item>({
  title,
  onPressTitle,
  titleAccessory,
  cells,
  renderItem,
  align = 'center',
  isShaded = false,
}: NatalRowLayoutProps<Item>) {
  const { getTranslation } = useTranslation();
  const { TABLE } = useTheme().colors;
  const widths = useColumnWidths(cells.length);
  // Built ahead because the title looks the same whether or not it can be pressed.
  const name = <Text style={[styles.title, { color: TABLE.TEXT.PRIMARY }]}>{getTranslation(title)}</Text>;
  return (
    <View
      role="row"
      style={[
        styles.row,
        { backgroundColor: isShaded ? TABLE.BACKGROUND.PRIMARY : TABLE.BACKGROUND.SECONDARY },
      ]}
    >
      <View role="rowheader" style={[styles.titleCell, { width: widths.title }]}>
        {onPressTitle ? (
          <NativePressable onPress={onPressTitle} style={styles.pressedTitle}>
            {name}
          </NativePressable>
        ) : (
          name
        )}
        {titleAccessory}
      </View>
      {cells.map(({ header, items, isUnknown }) => (
        <Cell
          key={header}
          column={getTranslation(`dashboard:header.${header}`)}
          style={[styles.cell, { width: widths.cell, justifyContent: align }]}
        >
          {isUnknown ? (
            <UnknownTimePlaceholder />
          ) : (
            items.map((item, index) => <Fragment key={index}>{renderItem(item)}</Fragment>)
          )}
        </Cell>
      ))}
    </View>
  );
}

interface TermTextProps {
  children: string;
  color?: string;
  size?: number;
  onPress?: () => void;
}

/** A term in a cell; a tap explains it. */
export function TermText({ children, color, size = 12, onPress }: TermTextProps) {
  const { TABLE } = useTheme().colors;
  // The line height follows the size: 12 gives 18, and the 18 of the stems and branches gives 27.
  const style = [styles.term, { fontSize: size, lineHeight: size * 1.5, color: color ?? TABLE.TEXT.PRIMARY }];
  // Without a handler the term is plain text, so that nothing looks pressable that does nothing.
  if (!onPress) return <Text style={style}>{children}</Text>;
  return (
    <CellWord onPress={onPress} style={style}>
      {children}
    </CellWord>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  titleCell: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 4,
    paddingVertical: 10,
  },
  pressedTitle: { flexShrink: 1 },
  title: { fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center', flexShrink: 1 },
  cell: { alignItems: 'center', gap: 4, paddingHorizontal: 2, paddingVertical: 10 },
  term: { textAlign: 'center' },
});
