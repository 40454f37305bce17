/*
 * Builds the styles that markdown elements are drawn with. The sheet depends on the theme and the
 * body colour; getMarkdownStyles then lays it, the caller's base style and the caller's overrides
 * over each other, in an order that differs by element. The result is one flat style for each
 * name, holding properties of boxes and of text together. splitStyle parts these again where a
 * view is drawn, since a View and the Text in it each need their own.
 */
import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { PRIMARY, type ThemeColors } from '@/ui/theme/Colors';
import { createMarkdownStyles } from '../textStyles';

export type ElementStyle = ViewStyle & TextStyle;
/** Styles by the names of markdown's elements. */
export type MarkdownStyles = Partial<Record<string, ElementStyle>>;

/** The looks that belong to the elements themselves, whatever the size of the text. */
export function createMarkdownSheet(colors: ThemeColors, bodyColor: string) {
  const { h1, h2, h3, h4, h5, h6 } = createMarkdownStyles(colors);
  const { BORDER, BACKGROUND, TEXT } = colors;
  // Each row is laid out by itself, so columns line up only because every cell starts from a basis
  // of 0 and grows alike, whatever it holds.
  const cell: ElementStyle = {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    justifyContent: 'center',
    alignSelf: 'stretch',
    paddingVertical: 10,
    paddingHorizontal: 9,
    borderRightWidth: 1,
    borderRightColor: BORDER.PRIMARY,
  };
  // Laid over the base style later, so the text in cells keeps this size when the body text is
  // larger.
  const cellText: ElementStyle = {
    fontSize: 13,
    lineHeight: 20,
    includeFontPadding: false,
    textAlignVertical: 'center',
  };
  const sheet = {
    body: { color: bodyColor },
    heading1: h1,
    heading2: h2,
    heading3: h3,
    heading4: h4,
    heading5: h5,
    heading6: h6,
    link: { color: bodyColor, textDecorationLine: 'underline' },
    strong: { fontWeight: 'bold', color: PRIMARY },
    em: { fontStyle: 'italic' },
    code_inline: { padding: 2, borderRadius: 3, color: bodyColor, backgroundColor: 'transparent' },
    code_block: {
      padding: 10,
      borderRadius: 5,
      marginVertical: 5,
      color: bodyColor,
      backgroundColor: 'transparent',
    },
    bullet_list: {},
    ordered_list: {},
    list_item: { flexDirection: 'row' },
    hr: { height: 0, borderTopWidth: 1, borderTopColor: '#e7e7e7', marginVertical: 8 },
    table: {
      width: '100%',
      marginTop: 8,
      marginBottom: 12,
      borderWidth: 1,
      borderColor: BORDER.PRIMARY,
      borderRadius: 8,
      overflow: 'hidden',
      backgroundColor: BACKGROUND.CARD_LIGHT,
    },
    thead: { backgroundColor: BACKGROUND.QUINARY },
    tbody: { backgroundColor: BACKGROUND.CARD_LIGHT },
    tr: {
      flexDirection: 'row',
      alignItems: 'stretch',
      borderBottomWidth: 1,
      borderBottomColor: BORDER.PRIMARY,
    },
    th: cell,
    td: cell,
    tableLastRow: { borderBottomWidth: 0 },
    tableLastCell: { borderRightWidth: 0 },
    tableHeaderText: { ...cellText, color: TEXT.QUATERNARY, fontWeight: '600' },
    tableCellText: { ...cellText, color: bodyColor },
    tableViewport: { width: '100%', position: 'relative' },
    tableScroll: { width: '100%' },
    tableScrollContent: { minWidth: '100%' },
    tableScrollbarTrack: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 1,
      zIndex: 1,
      height: 3,
      borderRadius: 999,
      overflow: 'hidden',
      backgroundColor: BORDER.OUTBORDER,
    },
    tableScrollbarThumb: { height: 3, borderRadius: 999, backgroundColor: PRIMARY },
  } satisfies Record<string, ElementStyle>;
  return sheet;
}

/**
 * `satisfies` keeps the exact names of the sheet, so `body` is known to exist here, while
 * MarkdownStyles would allow it to be missing.
 */
type MarkdownSheet = ReturnType<typeof createMarkdownSheet>;
/**
 * `base` is the caller's text style, `color` the sheet's body entry with nothing but the text
 * colour.
 */
type Part = 'sheet' | 'base' | 'color';

/** The order in which an element's parts are laid over each other; the caller's own style always comes last. */
const ORDER: [names: string, ...parts: Part[]][] = [
  ['body text paragraph', 'base'],
  ['heading1 heading2 heading3 heading4 heading5 heading6', 'sheet', 'base'],
  ['hr code_block bullet_list ordered_list list_item', 'sheet', 'base'],
  ['s blockquote fence blocklink textgroup hardbreak softbreak pre inline span', 'color', 'base'],
  ['table thead tbody tr', 'color', 'sheet', 'base'],
  ['th td', 'color', 'base', 'sheet'],
  ['tableHeaderText tableCellText link strong em code_inline', 'base', 'sheet'],
  ['tableViewport tableScroll tableScrollContent tableScrollbarTrack tableScrollbarThumb', 'sheet'],
  ['tableLastRow tableLastCell', 'sheet'],
];

/**
 * Later parts win. With a base of size 16, `strong` takes the base first and the sheet second: it
 * keeps the 16 and gets its own colour. A heading has it the other way round, so whatever the base
 * sets beats the sheet. Names missing from ORDER get no style, even if the caller's override has
 * them.
 */
export function getMarkdownStyles(sheet: MarkdownSheet, base: ElementStyle, override: MarkdownStyles) {
  // Widened so that names without an entry, such as `paragraph`, can be looked up as well; they
  // give undefined, which Object.assign skips.
  const sheetStyles: MarkdownStyles = sheet;
  const styles: MarkdownStyles = {};
  for (const [names, ...parts] of ORDER) {
    for (const name of names.split(' ')) {
      const layers = { sheet: sheetStyles[name], base, color: sheet.body };
      // Merges into a new object each time. The sheet and the base are used for many names, and
      // `th` and `td` even share one object, so none of them may be changed.
      styles[name] = Object.assign({}, ...parts.map((part) => layers[part]), override[name]);
    }
  }
  return styles;
}

/** What the caller sets for single elements, and what the variants of a view add to it. */
export function getStyleOverride(
  style: unknown,
  styleType: readonly string[] | undefined,
  color: string,
): MarkdownStyles {
  // Anything but an object keyed by element names, an array of styles included, counts as no
  // override. The copy is shallow: the styles in it are still the caller's.
  const override: MarkdownStyles =
    typeof style === 'object' && style !== null && !Array.isArray(style) ? { ...style } : {};
  if (!styleType?.includes('markdown-body-report')) return override;
  // Margin and colour beat what the caller set for paragraphs; the caller's other properties stay.
  // Lists and quotes take their distance from the paragraph's margin, so the 12 reaches them too.
  return { ...override, paragraph: { ...override.paragraph, marginTop: 12, color } };
}

/** A style as that of a box and that of the text in it. */
export function splitStyle(style: StyleProp<ElementStyle>): { box: ViewStyle; text: TextStyle } {
  // A style of `color`, `fontSize` and `padding` gives a text with the first two and a box with
  // the third. Nested lists and false entries are resolved by flattening, and no style at all
  // gives two empty objects.
  const box: Record<string, unknown> = {};
  const text: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(StyleSheet.flatten(style) ?? {})) {
    (TEXT_PROPERTIES.test(name) ? text : box)[name] = value;
  }
  return { box, text };
}

/**
 * Tests how a name begins: `text` covers `textAlign` as well as `textDecorationLine`.
 * `backgroundColor` doesn't begin with `color` and so belongs to the box.
 */
const TEXT_PROPERTIES =
  /^(?:color|font|letterSpacing|lineHeight|text|includeFontPadding|userSelect|verticalAlign|writingDirection)/;
