// What texts of agents cost: tests that run at every step of a growing answer, and the steps themselves.
import { withoutMarks } from '@/chat/engine/rows';
import { pickImageUrlsFromText } from '@/chat/screen/messages/messageImages';
import { samples } from '@/rich-text/gallery/samples';
import { parseMarkdown } from '@/rich-text/markdown/tree';
import { applyPalaceTransforms } from '@/rich-text/palace/applyPalaceTransforms';
import { resolveAssetContentType } from '@/rich-text/text/assetContent';
import { unwrapUnknown } from '@/rich-text/text/elements';
import { findFences } from '@/rich-text/text/fences';
import { normalizeImageUrls } from '@/rich-text/text/imageAddresses';
import { cleanHtmlEmptyLines, hasAnyHtml, hasMarkdownSyntax } from '@/rich-text/text/markup';
import { createPieceReader, cutSections } from '@/rich-text/text/pieces';
import { splitHtmlMarkdown } from '@/rich-text/text/segments';
import type { Measurement } from './measurement';

/** Texts that a careless pattern reads again from every character on. */
const traps = [
  ' ',
  '\n',
  '[',
  '](',
  '![',
  '<img ',
  '*',
  '_ ',
  '`',
  '``` ',
  '<a',
  '<a ',
  '<p>',
  '</p>',
  'a <x>',
  '|',
  '-',
  'http://',
  '<div style="aspect-ratio:1">',
  '<table><tr><td>',
].map((unit) => unit.repeat(100_000 / unit.length) + 'x');

function plainScan() {
  let ends = 0;
  for (const text of traps) {
    for (let index = 0; index < text.length; index++) if (text.charCodeAt(index) === 58) ends++;
  }
  return ends;
}

const readers = {
  hasAnyHtml,
  hasMarkdownSyntax,
  cleanHtmlEmptyLines,
  findFences,
  normalizeImageUrls,
  splitHtmlMarkdown,
  unwrapUnknown,
  cutSections,
  resolveAssetContentType,
  applyPalaceTransforms,
  pickImageUrlsFromText,
  withoutMarks,
};

const LENGTH = 20_000;
const STEP = 6;
const ANSWER = samples.zh_cn.answer.concat('\n\n').repeat(50).slice(0, LENGTH);

/** Lets a tenth of the answer come in, and does at each step what the screen does: it looks for what is new. */
function receive(from: number) {
  const read = createPieceReader();
  let drawn = read(ANSWER.slice(0, from), true);
  for (let length = from; length <= from + LENGTH / 10; length += STEP) {
    const pages = read(ANSWER.slice(0, length), true);
    pages.forEach((page, index) => {
      const before = drawn[index];
      if (page === before) return;
      page.forEach((piece, place) => {
        if (piece.content !== before?.[place]?.content) parseMarkdown(piece.content, true);
      });
    });
    drawn = pages;
  }
}

export const measurements: Measurement[] = [
  ...Object.entries(readers).map(([name, read]) => ({
    name: `rich text: ${name} of 100 KB traps, against looking at each character`,
    run: () => traps.forEach((trap) => read(trap)),
    yardstick: plainScan,
    limit: 10,
  })),
  {
    name: 'rich text: the last steps of an answer of 20,000 characters, against the first',
    run: () => receive(0.9 * LENGTH),
    yardstick: () => receive(0),
    limit: 2,
  },
];
