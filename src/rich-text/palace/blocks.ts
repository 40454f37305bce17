// Finds elements in HTML text without building a tree. Models write this HTML: it may be long and broken, so each
// search passes over the text once, whatever stands in it.

interface Span {
  start: number;
  end: number;
}

interface Block extends Span {
  /** How many elements of the same tag stand directly inside. */
  children: number;
}

/** The elements of a tag that are closed, outer ones first. */
export function findBlocks(text: string, tag: string): Block[] {
  const blocks: Block[] = [];
  const open: Block[] = [];
  for (const { 0: found, index } of text.matchAll(new RegExp(`<${tag}\\b|</${tag}>`, 'gi'))) {
    if (found[1] !== '/') {
      const block = { start: index, end: -1, children: 0 };
      blocks.push(block);
      open.push(block);
      continue;
    }
    const closed = open.pop();
    if (closed) closed.end = index + found.length;
    const parent = open.at(-1);
    if (closed && parent) parent.children++;
  }
  return blocks.filter(({ end }) => end > 0);
}

/** The element that opens exactly at `start`, with everything in it. */
export function extractTagBlock(text: string, start: number, tag: string) {
  const found = findBlocks(text, tag).find((block) => block.start === start);
  return found ? { block: text.slice(start, found.end), end: found.end } : null;
}

/** The elements of a tag inside a block, without those that stand in one another. */
export function childBlocks(block: string, tag: string): string[] {
  const inner = block.includes('>') ? block.slice(block.indexOf('>') + 1, block.lastIndexOf('</')) : block;
  const children: string[] = [];
  let end = 0;
  for (const child of findBlocks(inner, tag)) {
    if (child.start < end) continue;
    children.push(inner.slice(child.start, child.end));
    end = child.end;
  }
  return children;
}

/** What a style must hold: a pattern, or a test that a pattern can't do in one pass. */
export interface StyleTest {
  test(style: string): boolean;
}

/** One pattern, and the other anywhere behind it. */
export const inOrder = (first: RegExp, second: RegExp): StyleTest => ({
  test(style) {
    const at = style.search(first);
    return at >= 0 && second.test(style.slice(at));
  },
});

export function findStyledDivBlock(text: string, wanted: StyleTest): string | null {
  const found = findBlocks(text, 'div').find(({ start }) => wanted.test(styleAt(text, start)));
  return found ? text.slice(found.start, found.end) : null;
}

/** The style of the tag that opens at `start`; empty when it has none in double quotes. */
export function styleAt(text: string, start: number): string {
  const openingTag = /<[^<>]*/y;
  openingTag.lastIndex = start;
  return /[\s"']style\s*=\s*"([^"]*)"/i.exec(openingTag.exec(text)?.[0] ?? '')?.[1] ?? '';
}

/** The stretches from an opening tag to the next closing one, nested or not. `isWanted` sees the opening tag. */
export function findStretches(text: string, tag: string, isWanted = (_openingTag: string) => true): Span[] {
  const opening = new RegExp(`<${tag}\\b[^<>]*`, 'gi');
  const closing = new RegExp(`</${tag}>`, 'gi');
  const stretches: Span[] = [];
  for (let found = opening.exec(text); found; found = opening.exec(text)) {
    if (!isWanted(found[0])) continue;
    closing.lastIndex = opening.lastIndex;
    if (!closing.test(text)) break;
    stretches.push({ start: found.index, end: closing.lastIndex });
    opening.lastIndex = closing.lastIndex;
  }
  return stretches;
}

export const stretchTexts = (text: string, tag: string) =>
  findStretches(text, tag).map(({ start, end }) => text.slice(start, end));

/** Puts other text in the place of some spans, which stand in order. */
export function replaceSpans(text: string, spans: Span[], replace: (span: string) => string): string {
  let done = 0;
  const parts = spans.flatMap(({ start, end }) => {
    const before = text.slice(done, start);
    done = end;
    return [before, replace(text.slice(start, end))];
  });
  return parts.join('') + text.slice(done);
}
