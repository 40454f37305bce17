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
  'audio canvas col colgroup datalist embed head iframe img input link math meta mini-palace nine-palace object picture script source style svg template title video',
);

const KNOWN = [INLINE_ELEMENTS, BLOCK_ELEMENTS, OTHER_ELEMENTS].flatMap((names) => Array.from(names));

/**
 * The tags of unknown elements. Code, drawings and scripts are taken whole, without a name: what looks like a tag there
 * is none.
 */
const UNKNOWN = new RegExp(
  [
    '```[^]*?(?:```|$)',
    '`[^`\\n]+`',
    '<(svg|math|script|style)\\b[^]*?(?:</\\1\\s*>|$)',
    `<(/?)(?!(?:${KNOWN.join('|')})[\\s/>])([a-z][\\w-]*)(\\s[^<>]*|/)?>`,
  ].join('|'),
  'gi',
);

/**
 * Takes away the tags of unknown elements, so that what they hold is read as if it stood there alone: whole answers come
 * wrapped in one. A name between angle brackets may also be a word of the text (`Dear <name>`).
 */
export function unwrapUnknown(text: string): string {
  if (!text.includes('<')) return text;
  const closed = new Set(Array.from(text.matchAll(/<\/([a-z][\w-]*)/gi), ([, name]) => name));
  return text.replace(
    UNKNOWN,
    (tag, _, slash: string, name: string | undefined, rest = '', place: number) => {
      if (name === undefined) return tag;
      const isWord = rest.trim() === '' ? !beginsLine(text, place) : !/[=/]/.test(rest);
      return isWord && slash === '' && !closed.has(name) ? tag : '';
    },
  );
}

function beginsLine(text: string, place: number): boolean {
  let start = place;
  while (text[start - 1] === ' ') start--;
  return start === 0 || text[start - 1] === '\n';
}

/** Blots out code within lines and the tags of unknown elements, each character by another: they are no HTML. */
export const maskUnknown = (text: string): string =>
  text.includes('<')
    ? text.replace(UNKNOWN, (match, _, _slash, name: string | undefined) =>
        match.startsWith('`') || name !== undefined ? 'x'.repeat(match.length) : match,
      )
    : text;
