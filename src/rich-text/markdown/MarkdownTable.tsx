/*
 * Lets a wide table scroll sideways and draws a scrollbar of its own in place of the native one.
 * Layout events supply the visible width and scroll events the offset; `scrollThumbOf` makes the
 * thumb from these and the table's width, or no thumb at all.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import type { MarkdownStyles } from './styles';
import { scrollThumbOf } from './tableLayout';

interface MarkdownTableProps {
  children: ReactNode;
  styles: MarkdownStyles;
  /**
   * The table is at least as wide as its viewport, even if this is less.
   */
  tableWidth: number;
}

/** A table that scrolls sideways by itself, under a scrollbar that shows that there is more. */
export function MarkdownTable({ children, styles, tableWidth }: MarkdownTableProps) {
  const [viewport, setViewport] = useState(0);
  // Scrolling renders this component again and again, but the rows come in as unchanged
  // `children`, so React can skip them.
  const [offset, setOffset] = useState(0);
  const thumb = scrollThumbOf(viewport, tableWidth, offset);
  return (
    <View
      style={styles.tableViewport}
      onLayout={({ nativeEvent: { layout } }) =>
        setViewport((width) => (Math.abs(layout.width - width) > 1 ? layout.width : width))
      }
    >
      <ScrollView
        horizontal
        bounces={false}
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setOffset(nativeEvent.contentOffset.x)}
        style={styles.tableScroll}
        contentContainerStyle={styles.tableScrollContent}
      >
        <View role="table" style={[styles.table, { width: tableWidth, minWidth: '100%' }]}>
          {children}
        </View>
      </ScrollView>
      {thumb && (
        <View style={styles.tableScrollbarTrack} pointerEvents="none">
          <View
            style={[
              styles.tableScrollbarThumb,
              { width: thumb.width, transform: [{ translateX: thumb.left }] },
            ]}
          />
        </View>
      )}
    </View>
  );
}
