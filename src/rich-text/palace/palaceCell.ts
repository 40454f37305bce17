/*
 * Turns the HTML of one chart cell into a PalaceCell. The two entry points, for cells of blocks
 * and of tables, give extractCell the styles that mark the number and the bottom part; it cuts the
 * parts out and reads text and look from each. A part that isn't found becomes an empty text or a
 * null number.
 */
import { childBlocks, findStyledDivBlock, inOrder, type StyleTest } from './blocks';
import { COLOR_MARK, type PalaceCell, type TextLook } from './NinePalaceData';
import {
  extractBackground,
  extractColor,
  extractFirstDigits,
  extractFontSizeFromStyle,
  extractFontWeight,
  extractOpacity,
  extractStyledDigits,
  toPlainText,
} from './readHtml';

/** How reports set the parts of a cell: by the styles that give them away, the surest first. */
interface CellManner {
  number: StyleTest[];
  bottom: StyleTest[];
  /** The tag of each line at the bottom. */
  line: 'span' | 'div';
}

const CENTERED = /transform\s*:\s*translate\(-50%\s*,\s*-50%\)/i;

export const extractDivPalaceCell = (cell: string) =>
  extractCell(cell, {
    number: [CENTERED, /text-shadow\s*:/i, /font-size\s*:\s*4\.5rem/i],
    bottom: [/margin-top\s*:\s*auto/i, /align-self\s*:\s*flex-end/i],
    line: 'span',
  });

/**
 * A bottom in pixels is tried before the looser sign, the word bottom anywhere behind an absolute
 * position.
 */
export const extractTablePalaceCell = (cell: string) =>
  extractCell(cell, {
    number: [CENTERED, /line-height\s*:\s*1\.6/i, /font-size\s*:\s*clamp\(/i],
    bottom: [/bottom\s*:\s*\d+px/i, inOrder(/position\s*:\s*absolute/i, /bottom/i)],
    line: 'div',
  });

function extractCell(cell: string, { number, bottom, line }: CellManner): PalaceCell {
  const topRow = findStyledDivBlock(cell, /justify-content\s*:\s*space-between/i);
  // Order tells the blocks apart: the first is the direction, the second the luck mark.
  const [direction, luck] = topRow ? childBlocks(topRow, 'div') : [];
  const numberBlock = findFirst(cell, number);
  const bottomPart = findFirst(cell, bottom);
  const [star, type] = bottomPart ? childBlocks(bottomPart, line) : [];
  return {
    dir: lineOf(direction),
    dirStyle: direction
      ? { fontSize: extractFontSizeFromStyle(direction), color: extractColor(direction) }
      : {},
    luck: luck ? [lineOf(luck), extractColor(luck)].filter(Boolean).join(COLOR_MARK) : '',
    ...(numberBlock ? readNumber(numberBlock) : { num: null }),
    starLine: lineOf(star),
    starStyle: star ? lookOf(star) : undefined,
    typeLine: lineOf(type),
    typeStyle: type ? { ...lookOf(type), opacity: extractOpacity(type) } : undefined,
    cellBg: extractBackground(cell),
  };
}

function findFirst(cell: string, tests: StyleTest[]): string | null {
  // An earlier style wins wherever it stands in the cell; a later one is tried only when no block
  // has it.
  for (const test of tests) {
    const block = findStyledDivBlock(cell, test);
    if (block) return block;
  }
  return null;
}

function readNumber(block: string) {
  const digits = extractStyledDigits(block);
  // Each value falls back on its own, so digits found without a colour can still take the block's.
  return {
    num: digits?.value ?? extractFirstDigits(block),
    numStyle: {
      fontSize: digits?.fontSize ?? extractFontSizeFromStyle(block),
      color: digits?.color ?? extractColor(block),
    },
  };
}

const lookOf = (fragment: string): TextLook => ({
  fontSize: extractFontSizeFromStyle(fragment),
  color: extractColor(fragment),
  fontWeight: extractFontWeight(fragment),
});

/** A text without the breaks around it. */
function lineOf(fragment = ''): string {
  const text = toPlainText(fragment);
  let start = 0;
  let end = text.length;
  while (text[start] === '\n') start++;
  // Stops at start: a text of two breaks moves start to 2 and leaves end there, which gives an
  // empty text. Breaks between words stay.
  while (end > start && text[end - 1] === '\n') end--;
  return text.slice(start, end);
}
