import RenderHTML, {
  defaultSystemFonts,
  HTMLContentModel,
  HTMLElementModel,
  useContentWidth,
  type CustomRendererProps,
  type MixedStyleDeclaration,
  type TBlock,
} from '@native-html/render';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type TextStyle, type ViewStyle } from 'react-native';
import { PRIMARY, type ThemeColors } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import MermaidWebView from '../diagrams/MermaidWebView';
import { HtmlImage } from '../html/HtmlImage';
import { openRichTextLink } from '../openRichTextLink';
import { MiniPalaceElementRenderer, NinePalaceElementRenderer } from '../palace/PalaceElements';
import { cutDiagrams, extractMermaidBody } from '../text/fences';
import { svgOfImage } from '../text/inlineSvg';
import { baseStyleOf, createMarkdownStyles, HEADING_FONT_FAMILY, TextEnum } from '../textStyles';
import { classStyles } from './classStyles';
import { dressElement, readInlineStyle, trimEnds } from './dressElement';
import type { MarkdownItRendererProps } from './MarkdownItRenderer';
import { reportHtml } from './reportHtml';

type ElementStyle = ViewStyle & TextStyle;

/** What `MarkdownItRenderer` draws once its code is there. */
export default function ReportText({
  content = '',
  type = TextEnum.Body_medium,
  color,
  style = {},
  styleType = [],
  htmlClassStyles,
  transformHtml,
  enableMermaid = true,
}: MarkdownItRendererProps) {
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const width = measuredWidth || window.width;
  const base: TextStyle = { ...textStyleOf(type, colors, color), ...(style.text ?? style) };
  const stretches = enableMermaid ? cutDiagrams(content) : [{ isDiagram: false, content }];

  return (
    <View
      style={styles.container}
      onLayout={({ nativeEvent }) => {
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
              baseStyle={base as MixedStyleDeclaration}
              tagsStyles={tagStyles(base, colors, styleType.includes('markdown-body-report'))}
              classesStyles={{ ...classStyles, ...htmlClassStyles } as Record<string, MixedStyleDeclaration>}
              systemFonts={systemFonts}
              ignoredDomTags={ignoredTags}
              domVisitors={domVisitors}
              customHTMLElementModels={palaceElements}
              renderers={renderers}
              renderersProps={rendererSettings}
            />
          </View>
        ),
      )}
    </View>
  );
}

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
  const { fontSize, lineHeight, color, fontWeight } = base;
  const headings = Object.entries(createMarkdownStyles(colors)).map(([tag, { flex: _, ...heading }]) => [
    tag,
    { ...heading, fontSize, lineHeight, color, fontWeight: fontWeight ?? heading.fontWeight },
  ]);
  const cell = { paddingVertical: 6, paddingLeft: 0, paddingRight: 8, lineHeight: (fontSize ?? 16) * 1.5 };
  const looks: Record<string, ElementStyle> = {
    ...Object.fromEntries(headings),
    p: isReport ? { marginTop: 12, marginBottom: 8, color } : {},
    ul: { marginVertical: 0 },
    ol: { marginVertical: 0 },
    li: { marginTop: 0, marginBottom: 12 },
    tr: { borderColor: colors.BORDER.PRIMARY },
    th: cell,
    td: cell,
    blockquote: { marginHorizontal: 0, paddingLeft: 12, borderLeftWidth: 3, borderLeftColor: PRIMARY },
    code: { backgroundColor: 'transparent' },
    pre: { backgroundColor: 'transparent' },
    a: { color, textDecorationLine: 'underline', textDecorationColor: color },
  };
  return looks as Record<string, MixedStyleDeclaration>;
}

/** The library doesn't know distances between children. */
function Block({ TDefaultRenderer, style, ...props }: CustomRendererProps<TBlock>) {
  const { gap, rowGap, columnGap } = props.tnode.hasClass('palace-meta-row')
    ? { gap: undefined, rowGap: 4, columnGap: 6 }
    : readInlineStyle(props.tnode.attributes.style ?? '');
  const gaps = Object.entries({ gap, rowGap, columnGap }).filter(([, length]) => typeof length === 'number');
  return <TDefaultRenderer {...props} style={{ ...style, ...Object.fromEntries(gaps) }} />;
}

/** Pictures never become stamps, nor fill the page; drawings have the size that they were drawn in. */
function Picture({ style, ...props }: CustomRendererProps<TBlock>) {
  const width = useContentWidth();
  const isDrawing = svgOfImage(props.tnode.attributes) !== '';
  const limits = isDrawing ? undefined : { minWidth: 150, minHeight: 150, maxWidth: width * 0.6 };
  return <HtmlImage {...props} style={{ ...limits, ...style }} />;
}

// Another table of these would have the library build its engine anew.
const systemFonts = [...defaultSystemFonts, HEADING_FONT_FAMILY];
const ignoredTags = ['svg', 'iframe', 'object', 'embed'];
const domVisitors = { onElement: dressElement, onDocument: trimEnds };
const blockElement = (tagName: string) =>
  HTMLElementModel.fromCustomModel({ tagName, contentModel: HTMLContentModel.block });
const palaceElements = {
  'nine-palace': blockElement('nine-palace'),
  'mini-palace': blockElement('mini-palace'),
};
const renderers = {
  div: Block,
  img: Picture,
  'nine-palace': NinePalaceElementRenderer,
  'mini-palace': MiniPalaceElementRenderer,
};
const rendererSettings = { a: { onPress: (_: unknown, address: string) => openRichTextLink(address) } };

const styles = StyleSheet.create({
  // Whatever widths its writer had in mind.
  html: { overflow: 'hidden' },
  container: { alignSelf: 'stretch', width: '100%', maxWidth: '100%', minWidth: 0 },
});
