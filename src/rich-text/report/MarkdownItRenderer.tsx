import { lazy, Suspense } from 'react';
import { Text, type TextStyle, type ViewStyle } from 'react-native';
import { toPlainText } from '../palace/readHtml';
import { PartBoundary } from '@/ui/util/PartBoundary';
import type { TextEnum } from '../textStyles';

export interface MarkdownItRendererProps {
  content?: string;
  type?: TextEnum;
  color?: string;
  /** Laid over the text's own look; a member `text` counts in place of the rest. */
  style?: TextStyle & { text?: TextStyle };
  /** "markdown-body-report" sets paragraphs apart. */
  styleType?: string | readonly string[];
  htmlClassStyles?: Record<string, ViewStyle & TextStyle>;
  /** The caller's rewrite of the HTML, after charts have become elements. */
  transformHtml?: (html: string) => string;
  /** Without it diagrams stay code. */
  enableMermaid?: boolean;
}

/** The readers of markdown and HTML are heavy: they come with the first report. */
const ReportText = lazy(() => import('../drawing').then((drawing) => ({ default: drawing.ReportText })));

/** A paragraph of a report with charts, tables and drawings in it. */
export function MarkdownItRenderer(props: MarkdownItRendererProps) {
  const { content = '', color } = props;
  return (
    <PartBoundary resetKey={content} fallback={<Text style={{ color }}>{toPlainText(content)}</Text>}>
      <Suspense fallback={null}>
        <ReportText {...props} />
      </Suspense>
    </PartBoundary>
  );
}
