import { useMemo } from 'react';
import type { ForeignSvgProps } from './foreignSvg';

/** As a picture: there a browser runs no script of it, loads nothing for it, and lets it touch nothing of the page. */
export function ForeignSvg({ svg, size, color, strokeWidth }: ForeignSvgProps) {
  const address = useMemo(() => pictureOf(svg, color, strokeWidth), [svg, color, strokeWidth]);
  return address && <img alt="" src={address} width={size} height={size} draggable={false} />;
}

/** Nothing for what is no drawing. */
function pictureOf(svg: string, color: string | undefined, strokeWidth: number): string | null {
  const drawing = new DOMParser().parseFromString(svg, 'image/svg+xml').documentElement;
  if (drawing.nodeName !== 'svg') return null;
  if (color) drawing.setAttribute('color', color);
  drawing.setAttribute('stroke-width', String(strokeWidth));
  return `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(drawing))}`;
}
