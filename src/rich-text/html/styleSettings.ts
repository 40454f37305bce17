import type { Element, MixedStyleDeclaration } from '@native-html/render';
import type { TextStyle } from 'react-native';
import { MARKDOWNHTML } from '@/ui/theme/Colors';
import { classesOf } from '../text/attributes';
import { parseInlineStyle, roomyLine, withPlainGrounds } from '../text/inlineStyle';
import { HEADING_FONT_FAMILY, MARKED } from '../textStyles';
import { utilityStyleOf, type ClassStyles } from './elementStyle';
import { finishElement, showUnknown } from './elements';
import { styleToCss } from './styleToCss';

export interface HtmlLook {
  /** What the whole text starts from. */
  baseStyle?: TextStyle;
  linkColor?: string;
  htmlClassStyles?: ClassStyles;
  /** By tag. An entry takes the place of the tag's own look. */
  htmlStyles?: Partial<Record<string, TextStyle>>;
}

/** A look as the HTML library takes it. */
export function styleSettings({ baseStyle, linkColor, htmlClassStyles, htmlStyles }: HtmlLook) {
  const base = { ...BASE_STYLE, ...baseStyle };
  const classStyles = { ...MARKDOWNHTML, ...htmlClassStyles };
  return {
    baseStyle: base as MixedStyleDeclaration,
    tagsStyles: tagStyles(base, linkColor, htmlStyles),
    classesStyles: classStyles as Record<string, MixedStyleDeclaration>,
    // What "em" stands for.
    emSize: base.fontSize,
    domVisitors: {
      onElement(element: Element) {
        showUnknown(element);
        writeUtilityStyle(element, classStyles);
        if (element.attribs?.style) element.attribs.style = drawableStyle(element.attribs.style, base);
        finishElement(element);
      },
    },
  };
}

function drawableStyle(css: string, { fontSize, lineHeight }: TextStyle): string {
  const line = roomyLine(parseInlineStyle(css, fontSize), lineHeight);
  return withPlainGrounds(css) + (line === undefined ? '' : `;line-height:${line}px`);
}

const BASE_STYLE: TextStyle = {
  fontSize: 14,
  fontWeight: 'normal',
  fontStyle: 'normal',
  lineHeight: 18,
  color: '#000',
  textAlign: 'left',
  backgroundColor: 'transparent',
};

/**
 * Text styles come down from the base style, so that a coloured element colours all that it holds. The tags' own looks
 * only take back what HTML gives them.
 */
function tagStyles(
  base: TextStyle,
  linkColor: string | undefined,
  own: HtmlLook['htmlStyles'],
): Record<string, MixedStyleDeclaration> {
  const heading = {
    ...NO_SPACE,
    fontFamily: HEADING_FONT_FAMILY,
    fontSize: base.fontSize,
    fontWeight: base.fontWeight,
    lineHeight: base.lineHeight,
  };
  const looks: Record<string, TextStyle> = {
    ...Object.fromEntries(BOXES.map((tag) => [tag, NO_SPACE])),
    ...Object.fromEntries(HEADINGS.map((tag) => [tag, heading])),
    strong: { fontWeight: 'bold' },
    em: { fontStyle: 'italic' },
    code: { backgroundColor: 'transparent' },
    mark: { color: base.color, backgroundColor: MARKED },
    pre: { ...NO_SPACE, backgroundColor: 'transparent' },
    a: { color: linkColor, textDecorationLine: 'underline' },
    img: NO_SPACE,
  };
  for (const [tag, look] of Object.entries(own ?? {})) {
    looks[tag] = { ...NO_SPACE, fontWeight: base.fontWeight, fontStyle: base.fontStyle, ...look };
  }
  return looks as Record<string, MixedStyleDeclaration>;
}

const NO_SPACE: TextStyle = { margin: 0, padding: 0 };
const BOXES = 'div p ul ol li blockquote table thead tbody tr td th hr'.split(' ');
const HEADINGS = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'];

/**
 * In front of the element's own style, which wins; the text inside inherits both. For a tag that is left out, the
 * library hands over what it stands in, which may be the whole text.
 */
function writeUtilityStyle({ attribs, name }: Partial<Element>, classStyles: ClassStyles) {
  const classes = attribs ? classesOf(attribs) : [];
  if (!attribs || classes.length === 0) return;
  attribs.class = classes.join(' ');
  const style = utilityStyleOf(classes, classStyles, name ?? '');
  if (style) attribs.style = `${styleToCss(style)};${attribs.style ?? ''}`;
}
