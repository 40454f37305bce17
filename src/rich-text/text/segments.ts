import { cutDiagrams } from './fences';

/** One piece of a text that is drawn in several ways: markdown, HTML, or a diagram's source. */
export interface RichTextSegment {
  type: 'md' | 'html' | 'mmd';
  content: string;
}

/** A text as markdown and diagrams. The diagrams keep their settings. */
export const parseMermaidBlocks = (text: string): RichTextSegment[] =>
  cutDiagrams(text).map(({ isDiagram, content }) => ({ type: isDiagram ? 'mmd' : 'md', content }));

/**
 * A text as markdown and HTML: an element on the outermost level with all that it holds is one piece. Tags are looked
 * for in `readable`, which is the text itself unless parts of it are to be overlooked.
 */
export function splitHtmlMarkdown(text: string, readable = text): RichTextSegment[] {
  const segments: RichTextSegment[] = [];
  const add = (type: 'md' | 'html', from: number, to?: number) => {
    const content = text.slice(from, to);
    if (content !== '') segments.push({ type, content });
  };
  // Which elements are open, and how many of each: their order doesn't matter for whether any is.
  const open = new Map<string, number>();
  let depth = 0;
  let pieceStart = -1;
  let lastEnd = 0;
  for (let tag = nextTag(readable, 0); tag; tag = nextTag(readable, tag.end)) {
    const { name, isClosing, isSelfContained } = tag;
    if (depth === 0) {
      pieceStart = tag.start;
      add('md', lastEnd, tag.start);
    }
    if (isClosing) {
      const count = open.get(name) ?? 0;
      if (count > 0) {
        open.set(name, count - 1);
        depth--;
      }
    } else if (!isSelfContained) {
      open.set(name, (open.get(name) ?? 0) + 1);
      depth++;
    }
    if (depth === 0) {
      lastEnd = tag.end;
      add('html', pieceStart, lastEnd);
    }
  }
  add(depth > 0 ? 'html' : 'md', depth > 0 ? pieceStart : lastEnd);
  return segments;
}

/** The first tag from a place on. Patterns take several times as long, and answers are full of tags. */
function nextTag(text: string, from: number) {
  for (let start = text.indexOf('<', from); start >= 0; start = text.indexOf('<', start + 1)) {
    const isClosing = text.charCodeAt(start + 1) === SLASH;
    const nameStart = start + (isClosing ? 2 : 1);
    let nameEnd = nameStart;
    while (isLetter(text.charCodeAt(nameEnd)) || (nameEnd > nameStart && isDigit(text.charCodeAt(nameEnd))))
      nameEnd++;
    if (nameEnd === nameStart || text.charCodeAt(nameEnd) === UNDERSCORE) continue;
    const end = text.indexOf('>', nameEnd) + 1;
    if (end === 0) return null;
    const name = text.slice(nameStart, nameEnd).toLowerCase();
    const isSelfContained = text.charCodeAt(end - 2) === SLASH || SELF_CONTAINED.has(name);
    return { start, end, name, isClosing, isSelfContained };
  }
  return null;
}

const SLASH = 47;
const UNDERSCORE = 95;
const isDigit = (code: number) => code >= 48 && code <= 57;
const isLetter = (code: number) => (code | 32) >= 97 && (code | 32) <= 122;
const SELF_CONTAINED = new Set(
  'br hr img input meta link source area base col embed param track wbr'.split(' '),
);
