/*
 * Draws a chart of nine cells as one square, either as separate tiles on a coloured frame or as
 * plain cells split by thin lines. The container's style decides between the two. The side, the
 * lesser of the given width and 480, sets the caps on distances, the scale of written font sizes
 * and the size of the number. Looks written in a cell take the place of the defaults.
 */
import { StyleSheet, Text, View, type TextStyle, type ViewStyle } from 'react-native';
import type { ThemeColors } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { COLOR_MARK, type PalaceCell, type PalaceContainerStyle, type TextLook } from './NinePalaceData';
import { starColor, tintOf } from './palaceColors';

interface NinePalaceGridProps {
  grid: PalaceCell[][];
  containerWidth: number;
  colors: ThemeColors;
  baseTextColor: string;
  containerStyle?: PalaceContainerStyle;
}

/**
 * Bounds both the computed side and the frame's maxWidth; were they to differ, sizes would be
 * reckoned for another square than the one drawn.
 */
const MAX_SIDE = 480;
/** Reports set their charts for a square of this width. */
const WRITTEN_SIDE = 600;

/** The square of nine palaces: cells that lie in a frame, or cells between lines. */
export function NinePalaceGrid({
  grid,
  containerWidth,
  colors,
  baseTextColor,
  containerStyle = {},
}: NinePalaceGridProps) {
  const side = Math.min(containerWidth, MAX_SIDE);
  const fill = colors.BACKGROUND.PRIMARY;
  // These defaults are for drawing only: isFramed looks at what was written, so a default border
  // doesn't turn lines into tiles.
  const { borderRadius = 4, borderColor = colors.BORDER.PRIMARY, backgroundColor = fill } = containerStyle;
  const { borderWidth = 1, padding = 0, gap = 0 } = containerStyle;
  // The sides count too: a report that writes nonsense can't push the chart off the screen.
  const within = (length: number) => Math.min(length, side / 20);
  // One of these five is enough, while a radius alone or a gap of 0 leaves the chart with lines.
  const isFramed = Boolean(
    containerStyle.gap ||
    containerStyle.padding ||
    containerStyle.backgroundColor ||
    containerStyle.borderWidth ||
    containerStyle.borderColor,
  );
  // The gap is capped first and then doubled: 2 becomes 4, and 100 on a side of 343 becomes 17.15
  // * 2 = 34.3.
  const space = isFramed ? within(gap) * 2 : 0;

  // Lines go right of columns 0 and 1 and below rows 0 and 1; the frame's border closes the outer
  // edges.
  const cellStyle = (cell: PalaceCell, row: number, column: number): ViewStyle =>
    isFramed
      ? { backgroundColor: cell.cellBg ?? fill, borderRadius: 4 }
      : { borderColor, borderRightWidth: column < 2 ? 1 : 0, borderBottomWidth: row < 2 ? 1 : 0 };

  return (
    <View
      style={[
        styles.frame,
        {
          backgroundColor,
          borderColor,
          borderRadius,
          borderWidth: within(borderWidth),
          padding: within(padding),
        },
        { gap: space },
      ]}
    >
      {grid.map((row, rowIndex) => (
        <View key={rowIndex} style={[styles.row, { gap: space }]}>
          {row.map((cell, column) => (
            <View key={column} style={[styles.cell, cellStyle(cell, rowIndex, column)]}>
              <Cell cell={cell} side={side} baseTextColor={baseTextColor} />
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

function Cell({ cell, side, baseTextColor }: { cell: PalaceCell; side: number; baseTextColor: string }) {
  const { num, numStyle, dirStyle, starStyle, typeStyle } = cell;
  // A null number has no star colour and ends at the base text colour, which the star line then
  // shares unless it has its own.
  const numberColor = numStyle?.color ?? starColor(num) ?? baseTextColor;
  // Written sizes follow the chart: 14 on a side of 343 gives 14 * 343 / 600, about 8. Default
  // sizes are used unscaled.
  const look = (written: TextLook | undefined, fontSize: number, color: string): TextStyle => ({
    fontSize: written?.fontSize === undefined ? fontSize : (written.fontSize * side) / WRITTEN_SIDE,
    color: written?.color ?? color,
  });
  // The number comes first so that the texts, drawn later, lie over it where they meet. Its size
  // comes from the side, not from numStyle: 320 gives 320 / 3 - 68, about 38.7, and 44 is reached
  // at 336.
  return (
    <>
      <View style={styles.middle}>
        <Text style={[styles.number, { color: numberColor, fontSize: numberSize(side) }]}>{num}</Text>
      </View>
      <View style={styles.top}>
        <Text
          style={[
            styles.direction,
            look(dirStyle, 11, '#999'),
            { borderColor: dirStyle?.borderColor ?? 'rgb(238, 238, 238)' },
          ]}
        >
          {cell.dir}
        </Text>
        {cell.luck !== '' && <LuckBadge luck={cell.luck} baseTextColor={baseTextColor} />}
      </View>
      <View style={styles.bottom}>
        <Text
          style={[styles.line, look(starStyle, 12, numberColor), weightOf(starStyle?.fontWeight ?? '700')]}
        >
          {cell.starLine}
        </Text>
        <Text
          style={[
            styles.line,
            look(typeStyle, 11, '#666'),
            weightOf(typeStyle?.fontWeight),
            { opacity: typeStyle?.opacity },
          ]}
        >
          {cell.typeLine}
        </Text>
      </View>
    </>
  );
}

/** Smaller only on narrow phones, where the number would cover the lines. */
const numberSize = (side: number) => Math.min(44, Math.max(24, side / 3 - 68));

function LuckBadge({ luck, baseTextColor }: { luck: string; baseTextColor: string }) {
  // Without a colour behind the mark, markColor is undefined and the badge gets the base text
  // colour and no fill.
  const [mark, markColor] = luck.split(COLOR_MARK);
  const color = markColor ?? baseTextColor;
  const backgroundColor = markColor ? tintOf(markColor) : 'transparent';
  return (
    <View style={[styles.badge, { borderColor: color, backgroundColor }]}>
      <Text style={[styles.mark, { color }]}>{mark}</Text>
    </View>
  );
}

/** Reports write any digits; phones refuse a weight that doesn't exist. */
const weightOf = (written: string | undefined): TextStyle => {
  // Compares whole texts, so '700' passes while '750' gives an empty style, not the nearest
  // weight.
  const fontWeight = WEIGHTS.find((weight) => weight === written);
  return fontWeight ? { fontWeight } : {};
};
const WEIGHTS = ['100', '200', '300', '400', '500', '600', '700', '800', '900'] as const;

/**
 * The mark's lineHeight of 18 is the badge's height of 20 less two borders of 1, which centres the
 * text from top to bottom.
 */
const styles = StyleSheet.create({
  frame: { width: '100%', maxWidth: MAX_SIDE, aspectRatio: 1, alignSelf: 'center', overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row', minHeight: 0 },
  cell: { flex: 1, minWidth: 0, padding: 8, justifyContent: 'space-between', overflow: 'hidden' },
  top: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start' },
  direction: {
    flexShrink: 1,
    borderWidth: 1,
    borderRadius: 4,
    paddingHorizontal: 4,
    paddingVertical: 2,
  },
  badge: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    alignItems: 'center',
    overflow: 'hidden',
  },
  mark: { fontSize: 11, fontWeight: '700', lineHeight: 18 },
  // In the middle between the direction above and the two lines below. It must not end at them: phones would cut the
  // number's box there, and the number would hang lower.
  middle: {
    position: 'absolute',
    top: 0,
    bottom: 24,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontFamily: SERIF_BOLD },
  bottom: { gap: 2 },
  line: { textAlign: 'center' },
});
