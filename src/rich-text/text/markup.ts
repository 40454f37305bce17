// What kind of markup a text holds. A growing answer asks again at every step, so each test reads the text a fixed
// number of times, whatever stands in it.

/** Whether the text holds an HTML element: a pair of tags, a self-closing tag, or a line break, rule or image. */
export function hasAnyHtml(value: unknown): boolean {
  if (typeof value !== 'string') return false;
  const text = value.slice(0, value.lastIndexOf('>') + 1);
  if (!text.includes('<')) return false;
  return /<(?:br|hr|img)[^>]*>/i.test(text) || hasSelfClosingTag(text) || hasPairOfTags(text);
}

function hasSelfClosingTag(text: string): boolean {
  let from = 0;
  for (let end = text.indexOf('/>'); end >= 0; end = text.indexOf('/>', end + 1)) {
    const previousTag = text.lastIndexOf('>', end);
    if (/<[a-z]/i.test(text.slice(Math.max(from, previousTag + 1), end))) return true;
    from = end;
  }
  return false;
}

/** Whether an element is opened and closed again. */
export function hasPairOfTags(text: string): boolean {
  const lastClosing = new Map<string, number>();
  for (const { 1: name = '', index } of text.matchAll(/<\/([a-z][a-z0-9]*)>/gi)) {
    lastClosing.set(name.toLowerCase(), index);
  }
  if (lastClosing.size === 0) return false;
  let end = -1;
  for (const { 1: name = '', index } of text.matchAll(/<([a-z][a-z0-9]*)/gi)) {
    if (end < index) end = text.indexOf('>', index);
    if ((lastClosing.get(name.toLowerCase()) ?? -1) > end) return true;
  }
  return false;
}

/** Whether a markdown reader would make anything of the text but paragraphs. */
export function hasMarkdownSyntax(text: string | null | undefined): boolean {
  return !!text && (MARKDOWN_SIGNS.some((sign) => sign.test(text)) || hasLink(text));
}

const MARKDOWN_SIGNS = [
  /^(?:#{1,6}|[*+-]|>|\d+\.)\s/m, // heading, items, quote
  /\*.*\*|_.*_/, // strong, emphasis
  /`[^`]+`/, // code, also fenced
  /^\|.*\|$/m, // table row
  /^(?:-{3,}|={3,})$/m, // rule
];

function hasLink(text: string): boolean {
  if (!text.includes('](')) return false;
  return text.split(LINE_BREAK).some((line) => {
    const label = line.indexOf('[');
    const target = label < 0 ? -1 : line.indexOf('](', label + 1);
    return target >= 0 && line.includes(')', target + 2);
  });
}

const LINE_BREAK = /[\n\r\u2028\u2029]/;

/**
 * Takes blank space from the ends of the lines, and empty lines from between tags. Between two lines of text one empty
 * line stays: without it their paragraphs would become one.
 */
export function cleanHtmlEmptyLines(text: string): string;
export function cleanHtmlEmptyLines<Nothing extends null | undefined>(
  text: string | Nothing,
): string | Nothing;
export function cleanHtmlEmptyLines(text: string | null | undefined) {
  if (!text) return text;
  const lines: string[] = [];
  let emptyLines = 0;
  for (const raw of text.split('\n')) {
    const line = raw.trim();
    if (line === '') {
      emptyLines++;
      continue;
    }
    const before = lines.at(-1);
    const isAfterTag = before?.endsWith('>') && (line.startsWith('<') || emptyLines > 1);
    if (before !== undefined && emptyLines > 0 && !isAfterTag) lines.push('');
    lines.push(line);
    emptyLines = 0;
  }
  return lines.join('\n');
}
