import type { Element } from '@native-html/render';
import { elementsIn, finishElement } from '../html/elements';
import { styleToCss } from '../html/styleToCss';
import { utilityStyle, type ElementStyle } from '../html/utilityClasses';
import { classesOf } from '../text/attributes';
import { parseInlineStyle, roomyLine, type InlineStyle } from '../text/inlineStyle';
import { classStyles } from './classStyles';

/**
 * Writes an element's whole look into its style, where the texts inside inherit it: its utility classes, its own style
 * in units that phones know, and the layout of tables and rows. It is called once the element's children are there.
 */
export function dressElement(element: Element): void {
  const { name, attribs } = element;
  const classes = classesOf(attribs);
  if (classes.length > 0) attribs.class = classes.join(' ');
  const own = readInlineStyle(attribs.style ?? '');
  const byClass = classStyle(classes);
  const style: ElementStyle = name === 'span' ? { ...byClass, ...own } : { ...own, ...byClass };
  Object.assign(style, layoutOf(element, style));
  style.lineHeight ??= roomyLine(own);
  attribs.style = styleToCss(style);
  finishElement(element);

  const [first] = elementsIn(element);
  // The item's own distance is enough.
  if (name === 'li' && first?.name === 'p') first.attribs.style += ';margin-top:0;margin-bottom:0';
  if (style.flexDirection !== 'row') return;
  // In a row a text would otherwise run off the screen.
  for (const child of elementsIn(element)) {
    child.attribs.style = `flex-shrink:1;${child.attribs.style ?? ''}`;
  }
}

export function readInlineStyle(css: string): InlineStyle {
  const plain = css.replace(/!important/gi, '');
  const style = parseInlineStyle(plain);
  // Line heights and distances count in the element's own size.
  return typeof style.fontSize === 'number' && style.fontSize !== 16
    ? { ...parseInlineStyle(plain, style.fontSize), fontSize: style.fontSize }
    : style;
}

function classStyle(classes: string[]): ElementStyle | null {
  const names = classes.filter((name) => !Object.hasOwn(classStyles, name));
  if (names.length === 0) return null;
  return utilityStyle(names.join(' ')) ?? Object.assign({}, ...names.map((name) => utilityStyle(name)));
}

function layoutOf(element: Element, style: ElementStyle): ElementStyle | undefined {
  const { name, attribs } = element;
  switch (name) {
    case 'table':
    case 'thead':
    case 'tbody':
    case 'tfoot':
      return { flexDirection: 'column', alignSelf: 'stretch' };
    case 'tr':
      return { flexDirection: 'row', alignItems: 'stretch' };
    case 'td':
    case 'th': {
      const width = style.width ?? style.minWidth ?? style.maxWidth ?? attribs.width;
      // From nothing, so that the columns of all rows are equally wide.
      return width === undefined
        ? { flexGrow: 1, flexShrink: 1, flexBasis: 0 }
        : { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' };
    }
    default:
      return style.display === 'flex' ? { flexDirection: style.flexDirection ?? 'row' } : undefined;
  }
}
