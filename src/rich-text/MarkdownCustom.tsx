import { lazy, memo, Suspense, type ReactNode } from 'react';
import { Text, type StyleProp, type TextStyle, type ViewProps, type ViewStyle } from 'react-native';
import type { PhoneSettings } from '@/platform/webFrame';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { baseStyleOf, TextEnum } from './textStyles';

export { TextEnum } from './textStyles';

type ElementStyle = ViewStyle & TextStyle;

export interface MarkdownCustomProps extends Omit<ViewProps, 'style' | 'children'> {
  /** A text; anything else is shown as it is. */
  children?: ReactNode;
  type?: TextEnum;
  color?: string;
  /** By the names of markdown's elements (`paragraph`, `strong`); `text` also reaches HTML. */
  style?: Partial<Record<string, ElementStyle>>;
  /** Variants: "markdown-body-report" sets paragraphs apart. */
  styleType?: readonly string[];
  htmlClassStyles?: Partial<Record<string, ElementStyle>>;
  htmlStyles?: Partial<Record<string, TextStyle>>;
  transformHtml?: (html: string) => string;
  /** The server's code of the reader's language, for the fonts of a whole document. */
  locale?: string;
  /** The text is final: what is made of it is kept for the next time. */
  cacheStaticContent?: boolean;
  /** The text still grows: diagrams stay code until it is done. */
  deferRichBlockRendering?: boolean;
  /** The window's, if left out. */
  contentWidth?: number;
  showImagePlaceholders?: boolean;
  /** Tables become as narrow as the text, in place of scrolling sideways: for pictures, which nobody scrolls. */
  tablesFit?: boolean;
  /** A whole document is as high as its content, in place of filling the space. */
  doctypeAutoHeight?: boolean;
  onDoctypeContentHeightChange?: (height: number) => void;
  doctypeWebViewStyle?: StyleProp<ViewStyle>;
  doctypeAndroidLayerType?: PhoneSettings['androidLayerType'];
}

/** Readers of markdown and HTML are heavy: they come with the first text that needs them. */
const loadDrawing = () => import('./drawing');
const RichText = lazy(() => loadDrawing().then((drawing) => ({ default: drawing.RichText })));

/** For a screen that is about to show such texts. */
export const preloadRichText = (): void => void loadDrawing().catch(() => undefined);

/**
 * Shows any text that may carry markup: answers, explanations, reports, whole documents. Lists draw finished answers
 * again and again, so it only looks at its text when something has changed.
 */
const MarkdownCustom = memo(function MarkdownCustom(props: MarkdownCustomProps) {
  const { children, type = TextEnum.Body_medium, color } = props;
  const { colors } = useTheme();
  const plain = (text: ReactNode, style?: TextStyle) => (
    <Text style={[baseStyleOf(type, colors), { color: color ?? colors.TEXT.PRIMARY }, style]}>{text}</Text>
  );
  return (
    <PartBoundary resetKey={children} fallback={typeof children === 'string' && plain(children)}>
      {/* Most of what people write is plain, and can be read meanwhile. Raw markup would flash by: it only holds the
          place, without its tags, which would take more room than the text. */}
      <Suspense
        fallback={
          typeof children === 'string'
            ? plain(withoutTags(children), MARKUP.test(children) ? { opacity: 0 } : undefined)
            : null
        }
      >
        <RichText {...props} />
      </Suspense>
    </PartBoundary>
  );
});
export default MarkdownCustom;

const MARKUP = /[*_`~#<>|[\]\\$&]|^\s*(?:[-+]|\d+[.)])\s/m;

const withoutTags = (text: string): string => text.replace(/<[^>]*>/g, '');
