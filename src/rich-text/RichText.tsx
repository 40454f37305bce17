import { memo, useContext, useMemo, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type TextStyle } from 'react-native';
import { LanguageContext } from '@/i18n/LanguageContext';
import { mapSupportedLangsToLocale } from '@/i18n/languages';
import { MARKDOWNHTML } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import MermaidWebView from './diagrams/MermaidWebView';
import { HtmlDocument } from './documents/HtmlDocument';
import { HtmlRenderer, type HtmlRendererProps } from './html/HtmlRenderer';
import { MarkdownView, type MarkdownLook } from './markdown/MarkdownView';
import { createMarkdownSheet, getMarkdownStyles, getStyleOverride } from './markdown/styles';
import type { MarkdownCustomProps } from './MarkdownCustom';
import { toPlainText } from './palace/readHtml';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { isAssetHtmlDocument } from './text/assetContent';
import { createPieceReader } from './text/pieces';
import { rememberTexts } from './text/rememberTexts';
import type { RichTextSegment } from './text/segments';
import { baseStyleOf, TextEnum } from './textStyles';

/** The pieces of finished texts, which lists draw again and again. */
const piecesOfFinished = rememberTexts((text) => createPieceReader()(text));

/** What `MarkdownCustom` draws once its code is there. */
export default function RichText({
  children,
  type,
  color,
  style,
  styleType,
  htmlClassStyles,
  htmlStyles,
  transformHtml,
  locale,
  cacheStaticContent = false,
  deferRichBlockRendering = false,
  contentWidth = 0,
  showImagePlaceholders = false,
  tablesFit = false,
  doctypeAutoHeight,
  onDoctypeContentHeightChange,
  doctypeWebViewStyle,
  doctypeAndroidLayerType,
  ...rest
}: MarkdownCustomProps) {
  const { language } = useContext(LanguageContext);
  const [readPieces] = useState(createPieceReader);
  const look = useLook({
    type,
    color,
    style,
    styleType,
    htmlClassStyles,
    htmlStyles,
    transformHtml,
    deferRichBlockRendering,
    contentWidth,
    showImagePlaceholders,
    tablesFit,
  });

  if (typeof children !== 'string') return <View {...rest}>{children}</View>;
  if (isAssetHtmlDocument(children)) {
    return (
      <HtmlDocument
        html={children}
        locale={locale ?? mapSupportedLangsToLocale[language]}
        autoHeight={doctypeAutoHeight}
        onHeightChange={onDoctypeContentHeightChange}
        style={doctypeWebViewStyle}
        androidLayerType={doctypeAndroidLayerType}
      />
    );
  }
  const pages = cacheStaticContent
    ? piecesOfFinished(children)
    : readPieces(children, deferRichBlockRendering);
  return (
    <View {...rest} style={styles.body}>
      {pages.map((pieces, index) => (
        <Page key={index} pieces={pieces} look={look} isFirst={index === 0} />
      ))}
    </View>
  );
}

interface Look {
  markdown: MarkdownLook;
  html: Omit<HtmlRendererProps, 'html'>;
}

interface PageProps {
  pieces: RichTextSegment[];
  look: Look;
  isFirst: boolean;
}

/** While an answer grows, only its last page has anything new. */
const Page = memo(function Page({ pieces, look, isFirst }: PageProps) {
  return pieces.map((piece, index) => (
    <PartBoundary
      key={index}
      resetKey={piece.content}
      fallback={<Words text={piece.content} style={look.html.baseStyle} />}
    >
      <Piece {...piece} look={look} isFirst={isFirst && index === 0} />
    </PartBoundary>
  ));
});

/** Of what can't be drawn the words stay. */
const Words = ({ text, style }: { text: string; style?: TextStyle }) => (
  <Text style={style}>{toPlainText(text).trim()}</Text>
);

function Piece({ type, content, look, isFirst }: RichTextSegment & { look: Look; isFirst: boolean }) {
  if (type === 'md') return <MarkdownView text={content} look={look.markdown} isFirst={isFirst} />;
  if (type === 'html') return <HtmlRenderer html={content} {...look.html} />;
  return look.markdown.isGrowing ? (
    <MarkdownView text={`\`\`\`\n${content}\n\`\`\``} look={look.markdown} />
  ) : (
    <MermaidWebView code={content} width={look.markdown.contentWidth} />
  );
}

/** All but the text. It stays the same record while only the text grows: the pieces that stand compare it. */
function useLook({
  type = TextEnum.Body_medium,
  color,
  style,
  styleType,
  htmlClassStyles,
  htmlStyles,
  transformHtml,
  deferRichBlockRendering: isGrowing = false,
  contentWidth = 0,
  showImagePlaceholders = false,
  tablesFit = false,
}: Omit<MarkdownCustomProps, 'children'>): Look {
  const { colors } = useTheme();
  const window = useWindowDimensions();
  const width = contentWidth > 0 ? contentWidth : window.width;
  const textColor = color ?? colors.TEXT.PRIMARY;
  return useMemo(() => {
    const base = baseStyleOf(type, colors, textColor);
    const override = getStyleOverride(style, styleType, textColor);
    return {
      markdown: {
        styles: getMarkdownStyles(createMarkdownSheet(colors, textColor), base, override),
        classStyles: { ...MARKDOWNHTML, ...htmlClassStyles },
        contentWidth: width,
        isGrowing,
        showImagePlaceholders,
        tablesFit,
        transformHtml,
      },
      html: {
        baseStyle: { ...base, color: textColor, ...textStyleOf(style) },
        linkColor: textColor,
        contentWidth: width,
        // Whatever markdown there is has been cut off already.
        enableMarkdown: false,
        showImagePlaceholders,
        htmlClassStyles,
        htmlStyles,
        transformHtml,
      },
    };
  }, [
    type,
    colors,
    textColor,
    style,
    styleType,
    htmlClassStyles,
    htmlStyles,
    transformHtml,
    isGrowing,
    width,
    showImagePlaceholders,
    tablesFit,
  ]);
}

/** What a caller sets for the words of HTML: the style named `text`, or a plain style. */
function textStyleOf(style: MarkdownCustomProps['style']): TextStyle {
  const { text, ...rest }: Partial<Record<string, unknown>> = { ...style };
  if (typeof text === 'object') return { ...text };
  return Object.fromEntries(Object.entries(rest).filter(([, value]) => typeof value !== 'object'));
}

const styles = StyleSheet.create({ body: { gap: 8 } });
