/*
 * Turns a report's text into native views. The content is cut into stretches of diagrams and of
 * text: a diagram goes to a web view, while text becomes HTML through `reportHtml` and is drawn by
 * `RenderHTML`. Before that library draws, the DOM visitor writes each element's look into its
 * style attribute, and the renderers for blocks, pictures and palaces work from there. The width
 * measured by the outer view is passed down to both kinds of stretch. Visitors, models and
 * renderers are constants of the module, so that a new drawing hands the library the same records.
 */
import RenderHTML, {
  defaultHTMLElementModels,
  HTMLContentModel,
  HTMLElementModel,
  useContentWidth,
  type CustomRendererProps,
  type Element,
  type MixedStyleDeclaration,
  type TBlock,
} from '@native-html/render';
import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type TextStyle, type ViewStyle } from 'react-native';
import { PRIMARY, type ThemeColors } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import MermaidWebView from '../diagrams/MermaidWebView';
import { engineSettings } from '../html/engineSettings';
import { showUnknown } from '../html/elements';
import { HtmlImage } from '../html/HtmlImage';
import { MiniPalaceElementRenderer, NinePalaceElementRenderer } from '../palace/PalaceElements';
import { cutDiagrams, extractMermaidBody } from '../text/fences';
import { svgOfImage } from '../text/inlineSvg';
import { baseStyleOf, createMarkdownStyles, MARKED, TextEnum } from '../textStyles';
import { classStyles } from './classStyles';
import { dressElement, readInlineStyle } from './dressElement';
import type { MarkdownItRendererProps } from './MarkdownItRenderer';
import { reportHtml } from './reportHtml';

type ElementStyle = ViewStyle & TextStyle;

/** What `MarkdownItRenderer` draws once its code is there. */
export default function ReportText({
  content = '',
  type = TextEnum.Body_medium,
  color,
  style,
  styleType,
  htmlClassStyles,
  transformHtml,
  enableMermaid = true,
}: MarkdownItRendererProps) {
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState(0);
  // Until a layout has reported its width, the state is 0 and the window's width stands in.
  const width = measuredWidth || window.width;
  // In a string this finds the name anywhere among other classes; in an array one member has to be
  // exactly this name.
  const isReport = styleType?.includes('markdown-body-report') ?? false;
  // The library builds its engine anew for other records.
  const settings = useMemo(() => {
    // A member `text` replaces the rest of the style: of `{ margin: 4, text: { fontSize: 18 } }`
    // only the font size is laid over the base.
    const base: TextStyle = { ...textStyleOf(type, colors, color), ...(style?.text ?? style) };
    return {
      baseStyle: base as MixedStyleDeclaration,
      tagsStyles: tagStyles(base, colors, isReport),
      classesStyles: { ...classStyles, ...htmlClassStyles } as Record<string, MixedStyleDeclaration>,
    };
  }, [type, colors, color, style, isReport, htmlClassStyles]);
  // Without diagrams the whole content is one stretch, and a mermaid fence goes through the
  // markdown parser like other code.
  const stretches = enableMermaid ? cutDiagrams(content) : [{ isDiagram: false, content }];

  return (
    <View
      style={styles.container}
      onLayout={({ nativeEvent }) => {
        // A width of 300.7 counts as 300. One of 0 is dropped, so the last useful width stays in
        // force.
        const laidOut = Math.floor(nativeEvent.layout.width);
        if (laidOut > 0) setMeasuredWidth(laidOut);
      }}
    >
      {stretches.map((stretch, index) =>
        stretch.isDiagram ? (
          <MermaidWebView key={index} code={extractMermaidBody(stretch.content)} width={width} />
        ) : (
          <View key={index} style={styles.html}>
            <RenderHTML
              source={{ html: reportHtml(stretch.content, transformHtml) }}
              contentWidth={width}
              {...engineSettings}
              {...settings}
              domVisitors={domVisitors}
              customHTMLElementModels={palaceElements}
              renderers={renderers}
            />
          </View>
        ),
      )}
    </View>
  );
}

/**
 * The comparisons rest on the order of `TextEnum`. Types up to H6 share one size and differ in
 * weight and colour only; up to H4 they are `PRIMARY`, even if the caller has given a colour.
 */
function textStyleOf(type: TextEnum, colors: ThemeColors, color = colors.TEXT.PRIMARY): TextStyle {
  if (type > TextEnum.H6) return { ...baseStyleOf(type, colors), color };
  return {
    fontSize: 16,
    lineHeight: 20,
    fontWeight: type <= TextEnum.H3 ? '600' : '500',
    color: type <= TextEnum.H4 ? PRIMARY : color,
  };
}

/** Texts take their looks from the base style; these are the differences. */
function tagStyles(base: TextStyle, colors: ThemeColors, isReport: boolean) {
  // Headings inside the text take size, line height and colour from the base, so a first-level
  // heading is as large as a third-level one. Their own weight counts only if the base has none.
  const { fontSize, lineHeight, color, fontWeight } = base;
  const headings = Object.entries(createMarkdownStyles(colors)).map(([tag, { flex: _, ...heading }]) => [
    tag,
    { ...heading, fontSize, lineHeight, color, fontWeight: fontWeight ?? heading.fontWeight },
  ]);
  // At a font size of 16 the lines of a cell are 24 high; a base without a size counts as 16.
  const cell = { paddingVertical: 6, paddingLeft: 0, paddingRight: 8, lineHeight: (fontSize ?? 16) * 1.5 };
  // The entries below the spread replace one of the same tag as a whole; nothing is merged.
  const looks: Record<string, ElementStyle> = {
    ...Object.fromEntries(headings),
    p: isReport ? { marginTop: 12, color } : {},
    ul: { marginVertical: 0, paddingLeft: 0 },
    ol: { marginVertical: 0, paddingLeft: 0 },
    li: { marginTop: 0, marginBottom: 12 },
    th: cell,
    td: cell,
    blockquote: { marginHorizontal: 0 },
    code: { backgroundColor: 'transparent' },
    pre: { backgroundColor: 'transparent' },
    mark: { color, backgroundColor: MARKED },
    a: { color, textDecorationLine: 'underline', textDecorationColor: color },
  };
  return looks as Record<string, MixedStyleDeclaration>;
}

/** The library doesn't know distances between children. */
function Block({ TDefaultRenderer, style, ...props }: CustomRendererProps<TBlock>) {
  // Rows of this class have fixed distances, whatever their style attribute says.
  const { gap, rowGap, columnGap } = props.tnode.hasClass('palace-meta-row')
    ? { gap: undefined, rowGap: 4, columnGap: 6 }
    : readInlineStyle(props.tnode.attributes.style ?? '');
  // Lengths that are missing or no numbers are left out: spread as undefined, they would wipe out
  // a distance that `style` already has.
  const gaps = Object.entries({ gap, rowGap, columnGap }).filter(([, length]) => typeof length === 'number');
  return <TDefaultRenderer {...props} style={{ ...style, ...Object.fromEntries(gaps) }} />;
}

/** Pictures never become stamps, nor fill the page; drawings have the size that they were drawn in. */
function Picture({ style, ...props }: CustomRendererProps<TBlock>) {
  const width = useContentWidth();
  const isDrawing = svgOfImage(props.tnode.attributes) !== '';
  // The limits come first, so the picture's own style overrides them. In a content width of 300, a
  // picture without a `maxWidth` of its own gets at most 180.
  const limits = isDrawing ? undefined : { minWidth: 150, minHeight: 150, maxWidth: width * 0.6 };
  return <HtmlImage {...props} style={{ ...limits, ...style }} />;
}

/**
 * The library draws a tag that isn't HTML only if it has a model, so each palace tag needs an
 * entry here and one of the same name in `renderers`.
 */
const blockElement = (tagName: string) =>
  HTMLElementModel.fromCustomModel({ tagName, contentModel: HTMLContentModel.block });
const palaceElements = {
  'nine-palace': blockElement('nine-palace'),
  'mini-palace': blockElement('mini-palace'),
};
const known = { ...defaultHTMLElementModels, ...palaceElements };
const domVisitors = {
  onElement(element: Element) {
    showUnknown(element, known);
    dressElement(element);
  },
};
const renderers = {
  div: Block,
  img: Picture,
  'nine-palace': NinePalaceElementRenderer,
  'mini-palace': MiniPalaceElementRenderer,
};

const styles = StyleSheet.create({
  // Whatever widths its writer had in mind.
  html: { overflow: 'hidden' },
  container: { alignSelf: 'stretch', width: '100%', maxWidth: '100%', minWidth: 0 },
});
