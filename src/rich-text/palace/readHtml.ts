// Reads texts, sizes and colours out of a piece of HTML, as CSS text wherever it stands.
import { decodeEntities } from '../text/decodeEntities';

const HEX_COLOR = '#[0-9a-fA-F]{3,8}';

/** What an element shows, one line for each block, span or break. */
export function toPlainText(fragment: string): string {
  const text = fragment
    .replace(/<br\s*\/?>(?!\s*<\/br>)/gi, '\n')
    .replace(/<\/(?:span|div)>/gi, '\n')
    // A tag that never closes takes the rest in one step, and stays.
    .replace(/<[^>]*(>?)/g, (tag, end) => (end ? '' : tag))
    .replace(/&nbsp;/gi, ' ');
  return decodeEntities(text).replace(/\r/g, '');
}

/** The first colour, that of a background included. */
export const extractColor = (fragment: string) => firstOf(fragment, `color\\s*:\\s*(${HEX_COLOR})`, '');

export const extractBackground = (fragment: string) =>
  firstOf(fragment, `background-color\\s*:\\s*(${HEX_COLOR})`) ??
  firstOf(fragment, `background\\s*:\\s*(${HEX_COLOR})`);

/** The width and the colour of a border, written together or apart. */
export function extractBorder(fragment: string): { borderWidth?: number; borderColor?: string } {
  const [, width, color] =
    new RegExp(`border\\s*:\\s*([\\d.]+)px\\s+solid\\s+(${HEX_COLOR})`, 'i').exec(fragment) ?? [];
  if (width) return { borderWidth: toNumber(width), borderColor: color };
  return {
    borderWidth: extractPixels(fragment, 'border-width'),
    borderColor: firstOf(fragment, `border-color\\s*:\\s*(${HEX_COLOR})`),
  };
}

export const extractPixels = (fragment: string, property: string) =>
  toNumber(firstOf(fragment, `${property}\\s*:\\s*([\\d.]+)px`));

/** In CSS pixels. A size in pixels wins over one in rem that stands before it. */
export function extractFontSizeFromStyle(fragment: string): number | undefined {
  const rem = () => toNumber(firstOf(fragment, 'font-size\\s*:\\s*([\\d.]+)rem'), 16);
  return extractPixels(fragment, 'font-size') ?? rem() ?? clampedFontSize(fragment);
}

function clampedFontSize(fragment: string): number | undefined {
  // No part of a size holds a colon: so no search runs into the next declaration.
  const [, least, preferred, most] =
    /font-size\s*:\s*clamp\(([^,:]*),([^,:]*),([^):]*)\)/i.exec(fragment) ?? [];
  const sizeIn = (part = '') =>
    toNumber(firstOf(part, '(?:^|[^\\d.])([\\d.]+)px')) ??
    toNumber(firstOf(part, '(?:^|[^\\d.])([\\d.]+)rem'), 16);
  return sizeIn(preferred) ?? sizeIn(most) ?? sizeIn(least);
}

const FONT_WEIGHTS: Record<string, string> = { bold: '700', normal: '400' };

export function extractFontWeight(fragment: string): string | undefined {
  const weight = firstOf(fragment, 'font-weight\\s*:\\s*(\\d{3}|bold|normal)');
  return weight && (FONT_WEIGHTS[weight.toLowerCase()] ?? weight);
}

export const extractOpacity = (fragment: string) => toNumber(firstOf(fragment, 'opacity\\s*:\\s*([\\d.]+)'));

/** The element that shows nothing but digits and is dressed up most: a chart's star number. */
export function extractStyledDigits(fragment: string) {
  const elements = fragment.matchAll(/<(?:div|span)\b([^<>]*)>\s*(\d{1,4})\s*<\/(?:div|span)>/gi);
  let best: { score: number; value: number; element: string } | undefined;
  for (const [element, attributes = '', digits] of elements) {
    if (!/\sstyle\s*=\s*"[^"]*"/i.test(attributes)) continue;
    const score = (/font-size\s*:/i.test(element) ? 2 : 0) + (/color\s*:/i.test(element) ? 1 : 0);
    if (!best || score > best.score) best = { score, value: Number(digits), element };
  }
  if (!best) return null;
  const { value, element } = best;
  return { value, fontSize: extractFontSizeFromStyle(element), color: extractColor(element) };
}

/** The number that an element shows, if it shows one or two digits and nothing else. */
export function extractFirstDigits(fragment: string): number | null {
  const text = toPlainText(fragment).trim();
  return /^\d{1,2}$/.test(text) ? Number(text) : null;
}

const firstOf = (text: string, pattern: string, flags = 'i') => new RegExp(pattern, flags).exec(text)?.[1];

function toNumber(digits: string | undefined, unit = 1): number | undefined {
  const value = parseFloat(digits ?? '') * unit;
  return Number.isFinite(value) ? value : undefined;
}
