// The elements that a text may hold, and what becomes of the tags that agents make up.

const namesOf = (names: string) => new Set(names.split(' '));

/** Those that change the look of words within a line. */
export const INLINE_ELEMENTS = namesOf(
  'a b big br center cite code del dfn em font i ins kbd mark s samp small span strike strong sub sup tt u var wbr',
);

/** Those that begin a line of their own. */
export const BLOCK_ELEMENTS = namesOf(
  'article aside blockquote body caption dd div dl dt figcaption figure footer h1 h2 h3 h4 h5 h6 header hr legend li main nav ol p pre section summary table tbody td tfoot th thead tr ul',
);

/** Those that are drawn in another way, or not at all. What is in none of the lists has no look, only words. */
const OTHER_ELEMENTS = namesOf(
  'area audio base canvas col colgroup datalist embed head iframe img input link math meta mini-palace nine-palace object param picture script source style svg template title track video',
);

const KNOWN = [INLINE_ELEMENTS, BLOCK_ELEMENTS, OTHER_ELEMENTS].flatMap((names) => Array.from(names));

/**
 * The tags of unknown elements. Code, drawings, scripts and escaped brackets are taken whole, without a name: what looks
 * like a tag there is none.
 */
const UNKNOWN = new RegExp(
  [
    '```[^]*?(?:```|$)',
    '`[^`\\n]+`',
    '\\\\<',
    '<(svg|math|script|style)\\b[^]*?(?:</\\1\\s*>|$)',
    `</?((?!(?:${KNOWN.join('|')})[\\s/>])[a-z][\\w-]*)(?:[\\s,|\\u0080-\\uffff][^<>]*|/)?>`,
  ].join('|'),
  'gi',
);

/**
 * Takes away the tags of unknown elements, so that what they hold is read as if it stood there alone: whole answers come
 * wrapped in one. What else nothing closes is no element but a word (`Dear <name>`), and is written as one. Of a text that
 * still grows nobody knows yet.
 */
export function unwrapUnknown(text: string, isGrowing = false): string {
  if (!text.includes('<')) return text;
  const closed = new Set(text.toLowerCase().match(/<\/[a-z][\w-]*/g));
  const opened = new Set<string>();
  return text.replace(UNKNOWN, (tag, _, written: string | undefined, place: number) => {
    if (written === undefined) return tag;
    // No element is called `K,`, but readers of HTML take `Map<K, V>` for one.
    if (!/^<\/?[\w-]+[\s/>]/.test(tag)) return wordOf(tag);
    const name = written.toLowerCase();
    const isClosing = tag[1] === '/';
    if (!isClosing) opened.add(`</${name}`);
    const isElement =
      isGrowing || (isClosing ? opened : closed).has(`</${name}`) || isWrapper(tag, text, place);
    return isElement ? '' : wordOf(tag);
  });
}

/** Alone on its line, with text below: around an answer, whose end may never have come. */
function isWrapper(tag: string, text: string, place: number): boolean {
  // First what follows: of a line with many tags only the last can have its end there.
  TEXT_BELOW.lastIndex = place + tag.length;
  const isAbove = TEXT_BELOW.test(text) && BARE_OR_WITH_VALUES.test(tag);
  return isAbove && text.slice(text.lastIndexOf('\n', place) + 1, place).trim() === '';
}

const TEXT_BELOW = /[^\S\n]*\n\s*\S/y;
const BARE_OR_WITH_VALUES = /^<[\w-]+(?:\s*|\s[^<>=]*=[^<>]*)>$/;

const wordOf = (tag: string) => `&lt;${tag.slice(1, -1)}&gt;`;

/** Blots out code within lines and the tags of unknown elements, each character by another: they are no HTML. */
export const maskUnknown = (text: string): string =>
  text.includes('<')
    ? text.replace(UNKNOWN, (match, _, name?: string) =>
        match.startsWith('`') || name !== undefined ? 'x'.repeat(match.length) : match,
      )
    : text;
