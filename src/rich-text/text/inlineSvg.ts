import { decodePercent, encodePercent } from '@/core/util/percentEncoding';
import { readAttributes } from './attributes';

/** Puts an image element in the place of each inline drawing, with the drawing's markup in its `data-svg`. */
export function svgToImages(html: string): string {
  const opening = /<svg(?!\w)/gi;
  const closing = /<\/svg\s*>/gi;
  let result = '';
  let from = 0;
  for (let found = opening.exec(html); found; found = opening.exec(html)) {
    closing.lastIndex = found.index;
    const end = closing.exec(html);
    if (!end) break;
    result += html.slice(from, found.index) + imageOf(html.slice(found.index, closing.lastIndex));
    from = closing.lastIndex;
    opening.lastIndex = from;
  }
  return result + html.slice(from);
}

function imageOf(svg: string): string {
  const attributes = readAttributes(svg.slice(0, svg.indexOf('>') + 1));
  const copied = {
    class: attributes.get('class') ?? attributes.get('classname'),
    style: attributes.get('style'),
    width: attributes.get('width'),
    height: attributes.get('height'),
  };
  const written = Object.entries(copied)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ` ${name}="${value?.replace(/"/g, '&quot;')}"`);
  return `<img data-svg="${encodePercent(svg)}"${written.join('')}/>`;
}

/** The markup that `svgToImages` has put into an image element; "" for an ordinary picture. */
export const svgOfImage = (attributes: Partial<Record<string, string>>): string =>
  decodePercent(attributes['data-svg'] ?? '')?.trim() ?? '';

/** What stands in an element: others, or the names of those that are drawn in its place. */
type Shape = (Shape | string)[];

/**
 * Whether a phone gets to the end of a drawing. It goes down into it, also through whatever stands in for something
 * else: a shape that uses itself, or others that use others that use others, would end the app.
 */
export function isDrawable(svg: string): boolean {
  const root: Shape = [];
  const open = [root];
  const named = new Map<string, Shape>();
  for (const [tag, slash, name = ''] of svg.matchAll(/<(\/?)([a-z][^\s/>]*)[^<>]*>/gi)) {
    if (slash) {
      if (open.length > 1) open.pop();
      continue;
    }
    const attributes = readAttributes(tag);
    const used = name.toLowerCase() === 'use' && (attributes.get('href') ?? attributes.get('xlink:href'));
    const shape: Shape = Array.from(tag.matchAll(/url\(\s*["']?#([^"')\s]+)/g), ([, id = '']) => id);
    if (used) shape.push(used.trim().slice(1));
    const id = attributes.get('id');
    if (id) named.set(id, shape);
    open.at(-1)?.push(shape);
    if (!tag.endsWith('/>')) open.push(shape);
  }

  let left = MOST_SHAPES;
  const canReachEnd = (shape: Shape, level: number): boolean =>
    level < MOST_LEVELS &&
    left-- > 0 &&
    shape.every((part) => canReachEnd(typeof part === 'string' ? (named.get(part) ?? []) : part, level + 1));
  return canReachEnd(root, 0);
}

const MOST_SHAPES = 20_000;
const MOST_LEVELS = 50;
