/** A style record as declarations, for readers of HTML that take styles as text only. */
export const styleToCss = (style: object): string =>
  Object.entries(style)
    .filter(([, value]) => typeof value === 'string' || typeof value === 'number')
    .map(([name, value]) => {
      const cssName = name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
      return `${cssName}:${typeof value === 'number' && !UNITLESS.test(name) ? `${value}px` : value}`;
    })
    .join(';');

const UNITLESS = /^(?:flex|opacity|zIndex|aspectRatio|fontWeight)/;
