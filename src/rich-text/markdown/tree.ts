import type { Token } from 'markdown-it';
import { isImageAddress } from '../html/imageLayout';
import { readAttributes } from '../text/attributes';
import { BLOCK_ELEMENTS, INLINE_ELEMENTS } from '../text/elements';
import { findFences } from '../text/fences';
import { markdownParser } from '../text/markdownParser';

/** An element of a markdown text, under the name that the styles know it by. */
export interface MarkdownNode {
  type: string;
  content: string;
  /** The word behind the backticks of a fence. */
  info: string;
  attributes: ReadonlyMap<string, string>;
  children: MarkdownNode[];
}

/** The blocks of a text. While it still grows, its last line is read as if it were finished. */
export function parseMarkdown(text: string, isGrowing = false): MarkdownNode[] {
  const root = nodeOf('body');
  const open = [root];
  let endsLine = false;
  const add = (node: MarkdownNode) => {
    if (node.type === 'text' && node.content === '') return;
    const siblings = open.at(-1)?.children;
    if (endsLine && siblings?.length) siblings.push(nodeOf('br'));
    endsLine = false;
    siblings?.push(node);
  };
  const enter = (node: MarkdownNode) => {
    add(node);
    open.push(node);
  };
  const enterWords = (node: MarkdownNode) => {
    if (open.length < MOST_LEVELS) enter(node);
  };
  /** Elements may end in another order than they began. */
  const leave = (type: string, lowest: number) => {
    const place = open.findLastIndex((node) => node.type === type);
    if (place >= lowest) open.length = place;
  };

  const readInline = (tokens: Token[]) => {
    const lowest = open.length;
    tokens.forEach((token, index) => {
      if (token.type === 'html_inline') readTag(token.content, lowest);
      else if (token.type === 'hardbreak') {
        add(
          nodeOf('text', {
            content: joinOf(nearestWords(tokens, index, -1), nearestWords(tokens, index, 1)),
          }),
        );
      } else readToken(token, lowest);
    });
    open.length = lowest;
    endsLine = false;
  };

  const readTag = (tag: string, lowest: number) => {
    const name = /^<\/?([a-z][a-z0-9]*)/i.exec(tag)?.[1]?.toLowerCase() ?? '';
    if (BLOCK_ELEMENTS.has(name)) endsLine = true;
    else if (name === 'img') {
      const attributes = readAttributes(tag);
      if (isImageAddress(attributes.get('src') ?? '')) {
        add(nodeOf('image', { attributes, content: attributes.get('alt') }));
      }
    } else if (!INLINE_ELEMENTS.has(name)) {
      if (!isGrowing && !tag.startsWith('<!')) add(nodeOf('text', { content: tag }));
    } else if (name === 'br') {
      add(nodeOf('br'));
    } else if (tag.startsWith('</')) {
      leave(name, lowest);
    } else {
      enterWords(nodeOf(name, { attributes: readAttributes(tag) }));
    }
  };

  const readToken = (token: Token, lowest: number) => {
    const type = typeOf(token);
    if (token.type === 'inline') readInline(token.children ?? []);
    else if (token.type === 'html_block') {
      enter(nodeOf('paragraph'));
      readInline(markdownParser.parseInline(token.content.trim(), {}).flatMap((line) => line.children ?? []));
      leave('paragraph', 1);
    } else if (token.nesting < 0) leave(type, lowest);
    else {
      const node = nodeOf(type, {
        content: token.content,
        info: token.info,
        attributes: new Map(token.attrs?.map(([name, value]) => [name, String(value)])),
      });
      if (token.nesting > 0) (token.block ? enter : enterWords)(node);
      else add(node);
    }
  };

  const complete = isGrowing ? finishLine(text) : text;
  for (const token of markdownParser.parse(complete, {})) readToken(token, 1);
  return root.children;
}

/** Whoever draws a tree goes down into it, and one of a thousand levels ends the app. Below, words lose their looks. */
const MOST_LEVELS = 50;

/** What the end of a growing text would look like if it had come whole: signs of markup must not flash by. */
function finishLine(text: string): string {
  const lineStart = text.lastIndexOf('\n') + 1;
  const line = text
    .slice(lineStart)
    .replace(/<\/?([a-z][^<>]*)?$/i, '')
    .replace(/(^|[^*])\*+$/, '$1');
  const isOpen = line.split('**').length % 2 === 0 && !findFences(text).some((fence) => !fence.isClosed);
  return text.slice(0, lineStart) + (isOpen ? `${line.trimEnd()}**` : line);
}

const nodeOf = (type: string, rest: Partial<MarkdownNode> = {}): MarkdownNode => ({
  type,
  content: '',
  info: '',
  attributes: new Map(),
  children: [],
  ...rest,
});

function typeOf({ type, tag }: Token): string {
  const name = type.replace(/_(?:open|close)$/, '');
  return name === 'heading' ? `heading${tag.slice(1)}` : name;
}

function nearestWords(tokens: Token[], from: number, step: 1 | -1): string {
  for (let index = from + step; tokens[index]; index += step) {
    const { type, content } = tokens[index]!;
    if (content !== '' && type !== 'html_inline') return content;
  }
  return '';
}

/**
 * What stands between two lines that run on as one. Scripts that write blanks between words need one where two words
 * would meet, also behind the marks that end a clause.
 */
export const joinOf = (before: string, after: string): '' | ' ' =>
  WORD_END.test(before) && WORD_START.test(after) ? ' ' : '';

// Latin with its accents, Greek, Cyrillic, Korean.
const LETTER = 'A-Za-z0-9\\u00C0-\\u052F\\u1100-\\u11FF\\u1E00-\\u1EFF\\uAC00-\\uD7AF';
const WORD_END = new RegExp(`[${LETTER}.,;:!?)]$`);
const WORD_START = new RegExp(`^[${LETTER}(]`);
