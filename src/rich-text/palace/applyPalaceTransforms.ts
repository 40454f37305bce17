import {
  childBlocks,
  findBlocks,
  findStretches,
  inOrder,
  replaceSpans,
  stretchTexts,
  styleAt,
} from './blocks';
import { encodeNinePalace, type PalaceCell, type PalaceContainerStyle } from './NinePalaceData';
import { extractDivPalaceCell, extractTablePalaceCell } from './palaceCell';
import { extractBackground, extractBorder, extractPixels } from './readHtml';

const SQUARE = /aspect-ratio\s*:\s*1/i;

/**
 * Reports draw their palace charts in HTML that no phone lays out well. This puts elements in their place that carry
 * what the chart says: one `nine-palace` at most, and a `mini-palace` for each small locator.
 */
export const applyPalaceTransforms = (html: string) =>
  nameListRows(replaceLocators(replaceDivChart(html) ?? replaceTableChart(html) ?? html));

function replaceDivChart(html: string): string | null {
  const chart = findDivChart(html);
  if (!chart) return null;
  const block = html.slice(chart.start, chart.end);
  const cells = childBlocks(block, 'div').slice(0, 9).map(extractDivPalaceCell);
  const element = ninePalaceElement(cells, containerStyleOf(block));
  return element && replaceSpans(html, [chart], () => element);
}

/** Of the square blocks with nine blocks or more in them, the one that looks most like a grid; the first of equals. */
function findDivChart(html: string) {
  if (!SQUARE.test(html)) return undefined;
  const signs = [
    /display\s*:\s*grid/gi,
    /grid-template-columns\s*:\s*repeat\(3/gi,
    /flex-wrap\s*:\s*wrap/gi,
  ].map((sign) => searchForward(html, sign));
  let best;
  let bestScore = -1;
  for (const block of findBlocks(html, 'div')) {
    if (block.children < 9 || !SQUARE.test(styleAt(html, block.start))) continue;
    const score = 4 * signs.filter((isIn) => isIn(block)).length + Math.min(10, block.children);
    if (score > bestScore) [best, bestScore] = [block, score];
  }
  return best;
}

/** Tells whether a pattern stands in a span. Asked for spans by their beginnings, it passes over the text once. */
function searchForward(text: string, pattern: RegExp) {
  const places = Array.from(text.matchAll(pattern), ({ index }) => index);
  let next = 0;
  return ({ start, end }: { start: number; end: number }) => {
    while ((places[next] ?? Infinity) < start) next++;
    return (places[next] ?? Infinity) < end;
  };
}

function containerStyleOf(block: string): PalaceContainerStyle | undefined {
  const border = extractBorder(block);
  const style = {
    ...border,
    // The fill shows between the cells: without one the lines keep the colour of the border.
    backgroundColor: extractBackground(block) ?? border.borderColor,
    borderRadius: extractPixels(block, 'border-radius'),
    padding: extractPixels(block, 'padding'),
    gap: extractPixels(block, 'gap'),
  };
  return Object.values(style).some(Boolean) ? style : undefined;
}

function replaceTableChart(html: string): string | null {
  const table = findNinePalaceTable(html);
  if (!table) return null;
  const element = ninePalaceElement(stretchTexts(table, 'td').slice(0, 9).map(extractTablePalaceCell));
  return element && html.replace(table, () => element);
}

/** The table that looks most like a chart; the first of equals. */
export function findNinePalaceTable(html: string): string | null {
  const tables = stretchTexts(html, 'table');
  let best;
  let bestScore = -1;
  for (const table of tables) {
    const score = scoreTable(table);
    if (score > bestScore) [best, bestScore] = [table, score];
  }
  return best ?? tables.find((table) => SQUARE.test(openingTagOf(table))) ?? null;
}

/** How much a table looks like a chart; -1 when it can't be one. */
export function scoreTable(table: string): number {
  const rows = stretchTexts(table, 'tr').slice(0, 3);
  const cells = countCells(table);
  if (rows.length < 3 || cells < 9 || rows.some((row) => countCells(row) < 3)) return -1;
  return (
    50 +
    Math.max(0, 20 - 3 * Math.abs(cells - 9)) +
    (SQUARE.test(table) ? 10 : 0) +
    (/table-layout\s*:\s*fixed/i.test(table) ? 6 : 0) +
    (/border-(?:collapse|spacing)\s*:/i.test(table) ? 4 : 0) +
    (/width\s*:\s*33(?:\.3333)?%/i.test(table) ? 6 : 0)
  );
}

const countCells = (html: string) => html.match(/<td\b/gi)?.length ?? 0;
const openingTagOf = (element: string) => /^<[^<>]*/.exec(element)?.[0] ?? '';

/** Nothing for cells that say nothing: then it was no chart. */
function ninePalaceElement(cells: PalaceCell[], containerStyle?: PalaceContainerStyle): string | null {
  const saysSomething = cells.some(
    ({ dir, luck, num, starLine, typeLine }) => dir || luck || num !== null || starLine || typeLine,
  );
  if (cells.length < 9 || !saysSomething) return null;
  const grid = [cells.slice(0, 3), cells.slice(3, 6), cells.slice(6, 9)];
  const data = encodeNinePalace({ grid, containerStyle });
  return data && `<nine-palace data="${data}"></nine-palace>`;
}

/** A locator is a table of 60 by 60 pixels with one of its nine cells filled. */
function replaceLocators(html: string): string {
  const isSmall = inOrder(/\bwidth:\s*60px;/i, /\bheight:\s*60px;/i);
  const tables = findStretches(html, 'table', (openingTag) => isSmall.test(openingTag));
  return replaceSpans(html, tables, (table) => {
    const cells = stretchTexts(table, 'td');
    const filled = cells.slice(0, 9).findIndex((cell) => /background:\s*#C5A065\b/i.test(cell));
    if (cells.length < 9 || filled < 0) return table;
    return `<mini-palace data="${Math.floor(filled / 3)},${filled % 3}"></mini-palace>`;
  });
}

/** The rows that hold a locator and its text get classes, for styles that fit a phone. */
function nameListRows(html: string): string {
  let isFirst = true;
  return html
    .replace(/<div\s+style="([^"]*)">/gi, (tag, written: string) => {
      const style = written.replace(/\s+/g, ' ').toLowerCase();
      if (!/display: ?flex;/.test(style)) return tag;
      if (
        /gap: ?12px\b/.test(style) &&
        /align-items: ?flex-start\b/.test(style) &&
        /margin-bottom: ?20px\b/.test(style)
      ) {
        const classes = isFirst ? 'palace-row palace-row-first' : 'palace-row';
        isFirst = false;
        return `<div class="${classes}">`;
      }
      const isMeta = /gap: ?6px\b/.test(style) && /align-items: ?center\b/.test(style);
      return isMeta ? '<div class="palace-meta-row">' : tag;
    })
    .replace(/<div\s+style="\s*flex:\s*1;?\s*">/gi, '<div class="palace-content">');
}
