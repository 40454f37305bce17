// How a text is cut into the pieces that are drawn one under the other. A growing answer is cut anew at every step, so
// what lies before its last two sections is never read again.
import { BLOCK_ELEMENTS, INLINE_ELEMENTS, maskUnknown, unwrapUnknown } from './elements';
import { maskFences } from './fences';
import { normalizeImageUrls } from './imageAddresses';
import { hasAnyHtml, hasMarkdownSyntax } from './markup';
import { parseMermaidBlocks, splitHtmlMarkdown, type RichTextSegment } from './segments';

/**
 * Reads one text that may grow, as pages of pieces. Pages and pieces that haven't changed are the same records as
 * before, so that a long answer takes no longer to compare than a short one.
 */
export function createPieceReader(): (text: string, isGrowing?: boolean) => RichTextSegment[][] {
  let lastText = '';
  let sections: Section[] = [];
  let pages: RichTextSegment[][] = [];

  return (written, isGrowing = false) => {
    // An element may begin in one section and end in another.
    const text = isGrowing ? written : unwrapUnknown(written);
    if (text === lastText) return pages;
    // The last section may still grow, and become one with that before it.
    // Comparing whole texts is many times as quick as `startsWith`.
    const hasGrown = text.slice(0, lastText.length) === lastText;
    const standing = hasGrown ? Math.max(0, sections.length - 2) : 0;
    const changed = sections.slice(standing);
    const start = changed[0]?.start ?? 0;
    const rest = text.slice(start);
    // Links may be defined anywhere in the text that they stand in: it can't be taken apart.
    if (DEFINITION.test(rest)) {
      sections = [{ start: 0, text, pieces: piecesOf(text) }];
      pages = [sections.flatMap((section) => section.pieces)];
    } else {
      sections.length = standing;
      let end = start;
      for (const [index, part] of cutSections(rest).entries()) {
        const before = changed[index];
        sections.push(before?.text === part ? before : { start: end, text: part, pieces: piecesOf(part) });
        end += part.length;
      }
      pages = pages.slice(0, Math.floor(standing / PAGE));
      for (let first = pages.length * PAGE; first < sections.length; first += PAGE) {
        pages.push(sections.slice(first, first + PAGE).flatMap((section) => section.pieces));
      }
    }
    lastText = text;
    return pages;
  };
}

interface Section {
  start: number;
  text: string;
  pieces: RichTextSegment[];
}

const PAGE = 16;

const DEFINITION = /^ {0,3}\[[^\]\n]+\]:/m;

/**
 * Cuts a text where one block of markdown surely ends and another begins: behind an empty line, outside of code,
 * elements and lists.
 */
export function cutSections(text: string): string[] {
  const readable = maskUnknown(maskFences(text));
  const gaps = Array.from(readable.matchAll(/\n\s*/g)).filter(
    ([gap]) => gap.length > 1 && gap.endsWith('\n'),
  );
  const elements = gaps.length > 0 && readable.includes('<') ? htmlPlaces(text, readable) : [];
  const sections: string[] = [];
  let start = 0;
  let element = 0;
  for (const gap of gaps) {
    const place = gap.index + gap[0].length;
    while ((elements[element]?.end ?? Infinity) <= place) element++;
    if ((elements[element]?.start ?? Infinity) < place) continue;
    if (ITEM.test(readable.slice(place, place + 12)) && ITEM_LINE.test(readable.slice(start, place)))
      continue;
    sections.push(text.slice(start, place));
    start = place;
  }
  if (start < text.length) sections.push(text.slice(start));
  return sections;
}

const ITEM = /^(?:[-*+]|\d+[.)])\s/;
const ITEM_LINE = /^(?:[-*+]|\d+[.)])\s/m;

function htmlPlaces(text: string, readable: string) {
  let end = 0;
  return splitHtmlMarkdown(text, readable).flatMap(({ type, content }) => {
    const start = end;
    end += content.length;
    return type === 'html' ? [{ start, end }] : [];
  });
}

/** Code is taken out of the tests: a diagram whose labels hold tags is no HTML. */
function piecesOf(text: string): RichTextSegment[] {
  const section = unwrapUnknown(text, true);
  if (section.trim() === '') return [];
  const readable = maskRows(maskUnknown(maskFences(section)));
  if (!hasAnyHtml(readable)) return markdownPieces(section);
  const hasMarkdown = readable !== section || hasMarkdownSyntax(readable);
  const hasBlocks = hasBlockElement(readable);
  // HTML has no lines but those of its own elements: the others would become one as soon as a coloured word ends.
  const hasLines = section.trim().includes('\n') && !hasBlocks && !/<br\b/i.test(readable);
  if (!hasMarkdown && !hasLines) return [{ type: 'html', content: section }];
  // The markdown view draws what stands within a line by itself. Cut at its tags, a sentence would fall apart.
  if (!hasBlocks) return markdownPieces(section);
  return splitHtmlMarkdown(section, readable).flatMap((piece) =>
    piece.type === 'html' ? [piece] : markdownPieces(piece.content),
  );
}

/** What stands in a row of a markdown table belongs to it: cut out, it would end the table. */
const maskRows = (text: string) =>
  text.replace(/^[ \t]*\|.*$/gm, (row) =>
    row.replace(/<\/?([a-z][a-z0-9]*)(?![a-z0-9])[^<>]*>/gi, (tag, name: string) =>
      /^img$/i.test(name) || BLOCK_ELEMENTS.has(name.toLowerCase()) ? 'x'.repeat(tag.length) : tag,
    ),
  );

const markdownPieces = (text: string) => parseMermaidBlocks(normalizeImageUrls(text));

const hasBlockElement = (text: string) =>
  Array.from(text.matchAll(/<\/?([a-z][a-z0-9]*)(?![a-z0-9])[^<>]*>/gi)).some(
    ([, name = '']) => !INLINE_ELEMENTS.has(name.toLowerCase()),
  );
