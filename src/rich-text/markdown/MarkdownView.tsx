/*
 * Turns a markdown text into React Native views. The parsed tree is walked from the top: blocks
 * are chosen by node type and call themselves again for what they hold, and runs of words end up
 * in Text elements with pictures standing between them. A View passes no text style on to the Text
 * inside it, so the style of the surrounding blocks is handed down as `inherited` and merged at
 * each block. A part that needs other looks below it, such as a heading or a table cell, passes on
 * a changed copy of the look and leaves the shared one as it is.
 */
import { Fragment, memo, type ReactNode } from 'react';
import { StyleSheet, Text, View, type TextStyle } from 'react-native';
import { PRIMARY } from '@/ui/theme/Colors';
import { TextLink } from '@/ui/controls/TextLink';
import MermaidWebView from '../diagrams/MermaidWebView';
import { inlineElementStyle, type ClassStyles } from '../html/elementStyle';
import { AssetImagePlaceholder, CachedImage } from '../images/CachedImage';
import { isRichTextLink, openRichTextLink } from '../openRichTextLink';
import { decodeEntities } from '../text/decodeEntities';
import { extractMermaidBody, isDiagramSource } from '../text/fences';
import { HEADING_CUT, MARKED } from '../textStyles';
import { MarkdownTable } from './MarkdownTable';
import { splitStyle, type MarkdownStyles } from './styles';
import { tableWidthOf } from './tableLayout';
import { parseMarkdown, type MarkdownNode } from './tree';

/** What all markdown of one rich text has in common. */
export interface MarkdownLook {
  /**
   * Looked up by node type. A name without an entry gives undefined, which style arrays skip.
   */
  styles: MarkdownStyles;
  classStyles: ClassStyles;
  contentWidth: number;
  /** The text still grows: diagrams are shown as code, and unfinished tags not at all. */
  isGrowing: boolean;
  showImagePlaceholders: boolean;
  /**
   * Counts a table's cells as 0, so its width no longer grows with them: at a content width of 390
   * it gets 326, where five cells would ask for 900.
   */
  tablesFit: boolean;
  /** Goes over the looks of single words. */
  wordStyle?: TextStyle;
  /** The caller's last rewrite of a text that holds HTML. */
  transformHtml?: (html: string) => string;
}

interface MarkdownViewProps {
  text: string;
  look: MarkdownLook;
  /** Nothing stands above it, so it needs no distance. */
  isFirst?: boolean;
}

/**
 * The blocks of a markdown text, one under the other. Each is known by its place, and a piece whose text hasn't changed
 * isn't drawn again: of a growing answer only the end is.
 */
export const MarkdownView = memo(function MarkdownView({ text, look, isFirst = false }: MarkdownViewProps) {
  // memo compares the props by identity, so `look` has to stay the same object between renders. A
  // new one with equal fields draws every piece again.
  const { transformHtml, isGrowing } = look;
  // The rewrite works on the source, before parsing. A text without `<` can't hold a tag and skips
  // it.
  const rewritten = transformHtml && text.includes('<') ? transformHtml(text) : text;
  return (
    <Blocks nodes={parseMarkdown(rewritten, isGrowing)} look={look} inherited={noStyle} isFirst={isFirst} />
  );
});

/**
 * Shared as the empty start of a style, so it must never be written to; merging is done by
 * spreading into new objects.
 */
const noStyle: TextStyle = {};

interface BlocksProps {
  nodes: MarkdownNode[];
  look: MarkdownLook;
  /** The text style of all that these blocks stand in. */
  inherited: TextStyle;
  isFirst?: boolean;
}

const Blocks = ({ nodes, look, inherited, isFirst }: BlocksProps) =>
  nodes.map((node, index) => (
    <Block key={index} node={node} look={look} inherited={inherited} isFirst={isFirst && index === 0} />
  ));

interface BlockProps {
  node: MarkdownNode;
  look: MarkdownLook;
  inherited: TextStyle;
  isFirst?: boolean;
}

function Block({ node, look, inherited, isFirst }: BlockProps) {
  const { styles } = look;
  // The margin of 0 comes after the element's style and so wins for a first block. A false entry
  // falls out when the list is flattened.
  const { box, text } = splitStyle([styles[node.type], isFirst && layout.first]);
  const textStyle = { ...inherited, ...text };
  // What holds paragraphs stands as far from the text above as they do.
  const distance = !isFirst && { marginTop: styles.paragraph?.marginTop };
  switch (node.type) {
    case 'bullet_list':
    case 'ordered_list':
      // `box` stands last: a margin of the list's own, or the 0 of a first block, beats the
      // distance taken from the paragraph.
      return (
        <View role="list" style={[layout.list, distance, box]}>
          <Items node={node} look={look} inherited={textStyle} />
        </View>
      );
    case 'blockquote':
      // Within the quote only the first block gives up its top margin. Later ones keep theirs, in
      // addition to the gap of 8.
      return (
        <View style={[layout.quote, distance, box]}>
          <Blocks nodes={node.children} look={look} inherited={textStyle} isFirst />
        </View>
      );
    case 'hr':
      return <View style={box} />;
    case 'table':
      return <Table node={node} look={look} />;
    case 'fence':
    case 'code_block':
      // Gets the style from outside instead of `textStyle`, because Code lays the whole style of
      // its element over it by itself.
      return <Code node={node} look={look} inherited={inherited} />;
    case 'paragraph':
      return (
        <View style={box}>
          <Lines nodes={node.children} look={look} style={textStyle} />
        </View>
      );
    default: {
      const level = /^heading(\d)$/.exec(node.type)?.[1];
      // A type that is no known block is drawn as a run of one node, so its words still appear and
      // pictures in it are found.
      if (!level) return <Lines nodes={[node]} look={look} style={inherited} />;
      // The cut is passed on as `wordStyle` too, because nested words such as bold ones bring a
      // style of their own that would otherwise hide it.
      return (
        <View style={layout.row}>
          <View role="heading" aria-level={Number(level)} style={[layout.fill, box]}>
            <Lines
              nodes={node.children}
              look={{ ...look, wordStyle: HEADING_CUT }}
              style={{ ...textStyle, ...HEADING_CUT }}
            />
          </View>
        </View>
      );
    }
  }
}

function Items({ node, look, inherited }: BlockProps) {
  // The box part goes on the row of marker and content, the text part down to both of them.
  const item = splitStyle(look.styles.list_item);
  // Only the number of the first item counts: a list that starts at 4 shows 4, 5, 6, whatever its
  // later items were written with. Without the attribute it starts at 1.
  const first = Number(node.attributes.get('start') ?? 1);
  const isOrdered = node.type === 'ordered_list';
  const textStyle = { ...inherited, ...item.text };
  return node.children.map((child, index) => (
    <View key={index} role="listitem" style={item.box}>
      <Text style={[look.styles.textgroup, textStyle, layout.marker, isOrdered && layout.number]}>
        {isOrdered ? `${first + index}.` : '•'}
      </Text>
      <View style={layout.itemContent}>
        {/* The item keeps together: its own gap is distance enough. */}
        {child.children.map((block, place) => (
          <Block key={place} node={block} look={look} inherited={textStyle} isFirst />
        ))}
      </View>
    </View>
  ));
}

/**
 * Takes no inherited style: the text of the cells has its own size and colour, also when the table
 * stands in a quote or a list.
 */
function Table({ node, look }: Omit<BlockProps, 'inherited'>) {
  const { styles } = look;
  // Head and body rows in one list, so that the first row gives the number of columns. Three cells
  // at a content width of 390 ask for 540, more than the 326 that the text offers; a table without
  // rows counts 0 cells.
  const rows = node.children.flatMap((section) => section.children);
  return (
    <MarkdownTable
      styles={styles}
      tableWidth={tableWidthOf(look.tablesFit ? 0 : (rows[0]?.children.length ?? 0), look.contentWidth)}
    >
      {node.children.map((section, sectionIndex) => (
        <View key={sectionIndex} style={splitStyle(styles[section.type]).box}>
          {section.children.map((row, index) => {
            // Limited to the body, since the head's row is also the last of its section but needs
            // the line that parts it from the body.
            const isLast = section.type === 'tbody' && index === section.children.length - 1;
            return (
              <View key={index} role="row" style={[splitStyle(styles.tr).box, isLast && styles.tableLastRow]}>
                {row.children.map((cell, place) => (
                  <Cell key={place} cell={cell} isLast={place === row.children.length - 1} look={look} />
                ))}
              </View>
            );
          })}
        </View>
      ))}
    </MarkdownTable>
  );
}

function Cell({ cell, isLast, look }: { cell: MarkdownNode; isLast: boolean; look: MarkdownLook }) {
  const { styles } = look;
  const isHeader = cell.type === 'th';
  // The parser writes a column's alignment as an inline style, such as `text-align:right`. Without
  // one the key is left out below, as an undefined value would wipe out an alignment from the
  // styles.
  const align = /text-align:(left|center|right)/.exec(cell.attributes.get('style') ?? '')?.[1];
  const text = {
    ...(isHeader ? styles.tableHeaderText : styles.tableCellText),
    ...(align !== undefined && { textAlign: align as TextStyle['textAlign'] }),
  };
  // Lines lays `styles.text` over everything else, so the cell's text style is put in under that
  // name and `textgroup` is emptied. ownStyle reads its size there too: at a cell size of 13,
  // small words get 9.75.
  return (
    <View
      role={isHeader ? 'columnheader' : 'cell'}
      style={[splitStyle(styles[cell.type]).box, isLast && styles.tableLastCell]}
    >
      <Lines
        nodes={cell.children}
        look={{ ...look, styles: { ...styles, textgroup: noStyle, text } }}
        style={noStyle}
      />
    </View>
  );
}

function Code({ node, look, inherited }: BlockProps) {
  // What looks like a word between brackets has been escaped, since nobody could tell that this is code.
  const content = node.type === 'fence' ? node.content : decodeEntities(node.content);
  // Takes off one line end, which would show as an empty last line. Blank lines that the code has
  // before it stay.
  const code = content.replace(/\r?\n$/, '');
  // The content itself may give a diagram away. Failing that, a fence needs the word mermaid
  // behind its backticks, in any case, and an indented block, which has no such word, needs the
  // backticks within its text.
  const isDiagram =
    isDiagramSource(code) ||
    (node.type === 'fence' ? node.info.trim().toLowerCase() === 'mermaid' : /``mermaid/i.test(code));
  // An unfinished diagram would hand the web view another broken source with each piece of text
  // that arrives.
  if (isDiagram && !look.isGrowing) {
    return <MermaidWebView code={extractMermaidBody(code)} width={look.contentWidth} />;
  }
  return (
    <Text selectable style={[inherited, look.styles[node.type]]}>
      {code}
    </Text>
  );
}

/** A run of words, cut where a picture stands. */
function Lines({ nodes, look, style }: { nodes: MarkdownNode[]; look: MarkdownLook; style: TextStyle }) {
  // `parts` only grows, so its length is a unique key for the next entry.
  const parts: ReactNode[] = [];
  let words: MarkdownNode[] = [];
  // Closes the current run and starts an empty one. Line breaks at its edges go, since the picture
  // already begins a new line: words, break, picture, break, words become three parts without
  // blank lines between them.
  const endWords = () => {
    while (words[0]?.type === 'softbreak') words.shift();
    while (words.at(-1)?.type === 'softbreak') words.pop();
    const [first, ...others] = words;
    // Works on a copy of the node, because the tree belongs to the caller. Only plain text is
    // trimmed; blanks within a bold first word stay.
    if (first?.type === 'text') words = [{ ...first, content: first.content.trimStart() }, ...others];
    if (words.length > 0) {
      parts.push(
        <Text key={parts.length} style={[look.styles.textgroup, style, look.styles.text]}>
          <Words nodes={words} look={look} />
        </Text>,
      );
    }
    words = [];
  };
  for (const node of nodes) {
    // A picture inside a link or bold words can't cut them in two. The node is drawn whole, with
    // nothing in the picture's place, and its pictures follow below it.
    const images = imagesIn(node);
    if (node.type !== 'image') words.push(node);
    if (images.length === 0) continue;
    endWords();
    for (const image of images) parts.push(<Picture key={parts.length} node={image} look={look} />);
  }
  // Without this last call the words behind the last picture, or a text without pictures, would be
  // lost.
  endWords();
  return parts;
}

const imagesIn = (node: MarkdownNode): MarkdownNode[] =>
  node.type === 'image' ? [node] : node.children.flatMap(imagesIn);

function Picture({ node, look }: { node: MarkdownNode; look: MarkdownLook }) {
  const address = node.attributes.get('src');
  if (!address) return null;
  return (
    <CachedImage
      source={{ uri: address }}
      resizeMode="contain"
      accessibilityLabel={node.content}
      placeholder={look.showImagePlaceholders ? <AssetImagePlaceholder /> : undefined}
      style={layout.picture}
    />
  );
}

const Words = ({ nodes, look }: { nodes: MarkdownNode[]; look: MarkdownLook }): ReactNode =>
  nodes.map((node, index) => <Fragment key={index}>{drawWords(node, look)}</Fragment>);

function drawWords(node: MarkdownNode, look: MarkdownLook): ReactNode {
  const { styles } = look;
  // Only an element so far: the cases that don't return it never cause the children to be drawn.
  const children = <Words nodes={node.children} look={look} />;
  switch (node.type) {
    case 'text':
      return node.content;
    // A single line end in the source is kept as a line break, not joined with a blank.
    case 'softbreak':
    case 'br':
      return '\n';
    case 'image':
      // Lines has already set it as a part of its own.
      return null;
    case 'code_inline':
      return <Text style={styles.code_inline}>{node.content}</Text>;
    case 'link':
    case 'a': {
      const address = node.attributes.get('href');
      // An address of another kind leaves the plain words, with neither underline nor press.
      if (!isRichTextLink(address)) return children;
      return (
        <TextLink onPress={() => openRichTextLink(address)} style={styles.link}>
          {children}
        </TextLink>
      );
    }
    default: {
      const style = styles[STYLE_NAMES[node.type] ?? node.type];
      // Later entries win: the element's look, then what its attributes say, then the style that
      // goes over all words.
      return <Text style={[style, ownStyle(node, look), look.wordStyle]}>{children}</Text>;
    }
  }
}

/**
 * HTML elements that borrow the look of a markdown element: `b` is drawn as `strong`. Names not
 * listed are looked up as they stand.
 */
const STYLE_NAMES: Partial<Record<string, string>> = {
  b: 'strong',
  i: 'em',
  cite: 'em',
  dfn: 'em',
  var: 'em',
  del: 's',
  strike: 's',
  code: 'code_inline',
  span: '',
  u: '',
  ins: '',
};
/**
 * Looked up by the node's own type, before any renaming, so `del` and `strike` need entries
 * besides `s`.
 */
const DECORATION: Partial<Record<string, TextStyle>> = {
  mark: { backgroundColor: MARKED },
  s: { textDecorationLine: 'line-through' },
  strike: { textDecorationLine: 'line-through' },
  del: { textDecorationLine: 'line-through' },
  u: { textDecorationLine: 'underline' },
  ins: { textDecorationLine: 'underline' },
};

/** Of a style that an agent wrote only what colours and shapes words: boxes could cover the screen. */
function ownStyle({ type, attributes }: MarkdownNode, { classStyles, styles }: MarkdownLook): TextStyle {
  // Small words get three quarters of the text's size: 16 becomes 12.
  const size = styles.text?.fontSize ?? 16;
  const look = { ...(SMALL.has(type) && { fontSize: size * 0.75 }), ...DECORATION[type] };
  if (attributes.size === 0) return look;
  // The background is taken out first, since splitStyle counts it as part of the box and it would
  // be dropped. Its default keeps the colour of `mark` when the attributes name none.
  const { backgroundColor = look.backgroundColor, ...style } = inlineElementStyle(
    type,
    attributes,
    classStyles,
    styles.text,
  );
  return { ...look, backgroundColor, ...splitStyle(style).text };
}

const SMALL = new Set(['small', 'sub', 'sup']);

/**
 * `number` follows `marker` in the style list, so ordered items get at least 24. With digits of
 * equal width, their texts begin at the same place.
 */
const layout = StyleSheet.create({
  first: { marginTop: 0 },
  row: { flexDirection: 'row' },
  fill: { flexGrow: 1, flexShrink: 1 },
  quote: { borderLeftWidth: 3, borderLeftColor: PRIMARY, paddingLeft: 12, gap: 8 },
  list: { gap: 8 },
  marker: { minWidth: 20, color: PRIMARY },
  number: { minWidth: 24, fontVariant: ['tabular-nums'] },
  itemContent: { flex: 1, gap: 8 },
  // A table's cell may be narrower.
  picture: { width: 200, maxWidth: '100%', aspectRatio: 1, marginVertical: 8 },
});
