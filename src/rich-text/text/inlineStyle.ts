export type InlineStyle = Record<string, string | number>;

/**
 * A style attribute as a style record. Sizes in em and rem, and line heights without a unit, are multiples of the font
 * size: taken as points they would make the text unreadable.
 */
export function parseInlineStyle(css: unknown, fontSize = 16): InlineStyle {
  const style: InlineStyle = {};
  if (typeof css !== 'string') return style;
  for (const declaration of css.split(';')) {
    const colon = declaration.indexOf(':');
    const name = declaration.slice(0, Math.max(colon, 0)).trim();
    const value = declaration.slice(colon + 1).trim();
    if (name !== '' && value !== '') style[camelCase(name)] = valueOf(camelCase(name), value, fontSize);
  }
  const { lineHeight, fontSize: ownSize = fontSize } = style;
  // The element's own font size may be declared behind its line height.
  if (typeof lineHeight === 'string' && /^\d+(?:\.\d+)?$/.test(lineHeight) && typeof ownSize === 'number') {
    style.lineHeight = Number(lineHeight) * ownSize;
  }
  return style;
}

function valueOf(name: string, value: string, fontSize: number): string | number {
  if (name.includes('color') || name.includes('background')) return value;
  const [, digits, unit = ''] = /^(\d+(?:\.\d+)?)(px|pt|em|rem)?$/i.exec(value) ?? [];
  if (digits === undefined || (name === 'lineHeight' && unit === '')) return value;
  const number = Number(digits);
  return /em$/i.test(unit) ? number * fontSize : number;
}

const camelCase = (name: string) =>
  name
    .split('-')
    .map((piece, index) => (index === 0 ? piece : piece.charAt(0).toUpperCase() + piece.slice(1)))
    .join('');
