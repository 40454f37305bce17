import type { TextStyle } from 'react-native';
import { classesOf } from '../text/attributes';
import { parseInlineStyle, roomyLine } from '../text/inlineStyle';
import { utilityStyle, type ElementStyle } from './utilityClasses';

export type ClassStyles = Partial<Record<string, ElementStyle>>;

/** The style that an element's utility classes give it: all those that aren't among the class styles. */
export function utilityStyleOf(
  classes: string[],
  classStyles: ClassStyles,
  tag: string,
): ElementStyle | null {
  const names = classes.filter((name) => !Object.hasOwn(classStyles, name)).join(' ');
  if (names === '') return null;
  const style = utilityStyle(names);
  if (!style && !complainedOf.has(names)) {
    complainedOf.add(names);
    console.warn(`The classes "${names}" of <${tag}> can't be read`);
  }
  return style;
}
/** An answer is drawn many times; one line about it is enough. */
const complainedOf = new Set<string>();

/** What an element within a line looks like: by its known classes, its utility classes, its own style. */
export function inlineElementStyle(
  tag: string,
  attributes: ReadonlyMap<string, string>,
  classStyles: ClassStyles,
  { fontSize, lineHeight }: TextStyle = {},
): ElementStyle {
  const classes = classesOf({ class: attributes.get('class'), classname: attributes.get('classname') });
  const known = classes.map((name) => (Object.hasOwn(classStyles, name) ? classStyles[name] : undefined));
  const own = parseInlineStyle(attributes.get('style'), fontSize);
  const line = roomyLine(own, lineHeight);
  return Object.assign(
    {},
    tag === 'font' && { color: attributes.get('color') },
    ...known,
    utilityStyleOf(classes, classStyles, tag),
    own,
    line !== undefined && { lineHeight: line },
  );
}
