/*
 * Turns one HTML text into a column of native pieces. The text is cut at its diagrams; these go to
 * `MermaidWebView`, and what lies between them is tidied, run through the Markdown parser if
 * needed, rewritten by the caller and handed to `RenderHTML`. Inline drawings become images on the
 * way, so they arrive at the same `img` renderer as pictures do.
 */
import RenderHTML from '@native-html/render';
import { memo, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import MermaidWebView from '../diagrams/MermaidWebView';
import { cutDiagrams, extractMermaidBody } from '../text/fences';
import { svgToImages } from '../text/inlineSvg';
import { markdownParser } from '../text/markdownParser';
import { cleanHtmlEmptyLines, hasMarkdownSyntax } from '../text/markup';
import { engineSettings } from './engineSettings';
import { HtmlImage, HtmlImageWithPlaceholder } from './HtmlImage';
import { styleSettings, type HtmlLook } from './styleSettings';

/**
 * The component is memoized by shallow comparison: a style record or function that the caller
 * makes anew on each render has everything drawn again, and a new style record also rebuilds the
 * settings.
 */
export interface HtmlRendererProps extends HtmlLook {
  html: string | null | undefined;
  contentWidth?: number;
  /** The caller's last rewrite of each piece. */
  transformHtml?: (html: string) => string;
  enableMarkdown?: boolean;
  showImagePlaceholders?: boolean;
}

/** HTML that agents and reports write, as native text. Beside a text that grows it is left alone. */
export const HtmlRenderer = memo(function HtmlRenderer({
  html,
  baseStyle,
  linkColor,
  contentWidth = 0,
  htmlClassStyles,
  htmlStyles,
  transformHtml,
  enableMarkdown = true,
  showImagePlaceholders = false,
}: HtmlRendererProps) {
  const window = useWindowDimensions();
  const width = contentWidth > 0 ? contentWidth : window.width;
  // Asked once of the whole text, so a piece without Markdown of its own is still parsed when
  // another piece has some.
  const isMarkdown = enableMarkdown && hasMarkdownSyntax(html);
  // The library builds its engine anew for other records.
  const settings = useMemo(
    () => styleSettings({ baseStyle, linkColor, htmlClassStyles, htmlStyles }),
    [baseStyle, linkColor, htmlClassStyles, htmlStyles],
  );

  return (
    // What an agent wrote stays within its own frame.
    <View style={styles.frame}>
      {cutDiagrams(html ?? '').map(({ isDiagram, content }, index) => {
        if (isDiagram) return <MermaidWebView key={index} code={extractMermaidBody(content)} width={width} />;
        const tidied = cleanHtmlEmptyLines(content);
        // Nothing may be left between two diagrams that follow each other.
        if (tidied === '') return null;
        const converted = isMarkdown ? markdownParser.render(tidied) : tidied;
        // Drawings are turned into images last, so those that the caller's rewrite brings in are
        // caught as well.
        return (
          <RenderHTML
            key={index}
            source={{ html: svgToImages(transformHtml?.(converted) ?? converted) }}
            contentWidth={width}
            {...engineSettings}
            {...settings}
            defaultViewProps={blockProps}
            renderers={showImagePlaceholders ? renderersWithPlaceholders : renderers}
            enableExperimentalMarginCollapsing={false}
          />
        );
      })}
    </View>
  );
});

const blockProps = { style: { gap: 6 } };
/**
 * Both records live outside the component, so that every render passes the same ones.
 */
const renderers = { img: HtmlImage };
const renderersWithPlaceholders = { img: HtmlImageWithPlaceholder };

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
