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
