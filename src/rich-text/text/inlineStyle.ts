export type InlineStyle = Record<string, string | number>;

/**
 * A style attribute as a style record. Sizes in em and rem, and line heights without a unit, are multiples of the font
 * size: taken as points they would make the text unreadable.
 */
export function parseInlineStyle(css: unknown, fontSize = 16): InlineStyle {
  const style: InlineStyle = {};
  if (typeof css !== 'string') return style;
  for (const declaration of withPlainGrounds(css).split(';')) {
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
  const [, digits, unit = ''] = /^(\d+(?:\.\d+)?)(px|pt|em|rem|%)?$/i.exec(value) ?? [];
  if (digits === undefined || (name === 'lineHeight' && unit === '')) return value;
  const number = Number(digits);
  if (unit === '%') return name === 'fontSize' ? (number / 100) * fontSize : value;
  return /em$/i.test(unit) ? number * fontSize : number;
}

const camelCase = (name: string) =>
  name
    .split('-')
    .map((piece, index) => (index === 0 ? piece : piece.charAt(0).toUpperCase() + piece.slice(1)))
    .join('');

/**
 * Writes every ground as a colour, which is all that phones draw. For a gradient its first one stands, or white words
 * would stand on white. Where the gradient was meant to fill the words, it colours those.
 */
export function withPlainGrounds(css: string): string {
  if (!css.includes('background')) return css;
  const fillsWords = /background-clip\s*:\s*text/i.test(css);
  return css
    .split(';')
    .filter((declaration) => !fillsWords || !/^\s*color\s*:\s*transparent/i.test(declaration))
    .map((declaration) => {
      const value = /^\s*background(?:-image)?\s*:\s*([^]*)/i.exec(declaration)?.[1] ?? '';
      const gradient = value.indexOf('gradient(');
      const color = gradient < 0 ? ONLY_COLOR.exec(value) : FIRST_COLOR.exec(value.slice(gradient));
      const isFilling = fillsWords && gradient >= 0;
      return color ? `${isFilling ? 'color' : 'background-color'}:${color[1]}` : declaration;
    })
    .join(';');
}

const COLOR = '(#[\\da-f]+|(?:rgb|hsl)a?\\([^()]*\\)|[a-z]+)';
const ONLY_COLOR = new RegExp(`^${COLOR}\\s*$`, 'i');
// What comes before it is the direction.
const FIRST_COLOR = new RegExp(
  `^gradient\\(\\s*(?:(?:(?:to|from|at|circle|ellipse|closest|farthest)\\b|-?[\\d.])[^,]*,\\s*)?${COLOR}`,
  'i',
);

/** The line that large letters need, where their own style leaves it as it is around them. */
export const roomyLine = ({ fontSize, lineHeight }: InlineStyle, lineAround = 32): number | undefined =>
  typeof fontSize === 'number' && lineHeight === undefined && fontSize * 1.25 > lineAround
    ? Math.round(fontSize * 1.25)
    : undefined;
