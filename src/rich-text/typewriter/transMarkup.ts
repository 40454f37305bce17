// Translations with numbered spans, such as `<0>Hello</0>`, while they are being typed.

interface MarkupPiece {
  kind: 'text' | 'break' | 'open' | 'close' | 'single';
  source: string;
  /** Of a tag without attributes. */
  name?: string;
}

export function splitMarkup(markup: string): MarkupPiece[] {
  // An unclosed tag runs to the end in one step, and counts as text.
  return (markup.match(/<[^>]+>?|[^<]+|</g) ?? []).map((source) => {
    if (!source.startsWith('<') || !source.endsWith('>') || source.length < 3)
      return { kind: 'text', source };
    const inner = source.slice(1, -1).trim();
    if (/^br\s*\/?$/i.test(inner)) return { kind: 'break', source };
    const isClosing = inner.startsWith('/');
    const isSingle = !isClosing && inner.endsWith('/');
    const name = inner.slice(isClosing ? 1 : 0, isSingle ? -1 : undefined).trim();
    return {
      kind: isClosing ? 'close' : isSingle ? 'single' : 'open',
      source,
      name: /^[^\s/]+$/.test(name) ? name : undefined,
    };
  });
}

export const plainTextOf = (markup: string) =>
  splitMarkup(markup)
    .map(({ kind, source }) => (kind === 'text' ? source : kind === 'break' ? '\n' : ''))
    .join('');

/** The beginning with `count` visible characters; spans that are open there are closed. */
export function truncateTransMarkup(markup: string, count: number): string {
  if (count <= 0) return '';
  const open: string[] = [];
  let rest = count;
  let cut = '';
  for (const piece of splitMarkup(markup)) {
    if (rest === 0 && (piece.kind === 'text' || piece.kind === 'break' || piece.kind === 'single')) break;
    if (piece.kind === 'text') {
      cut += piece.source.slice(0, rest);
      if (piece.source.length > rest) break;
      rest -= piece.source.length;
    } else if (piece.kind === 'break') {
      cut += piece.source;
      rest--;
    } else if (piece.kind === 'single') {
      cut += piece.source;
    } else if (piece.kind === 'open' && piece.name) {
      cut += piece.source;
      open.push(piece.name);
    } else if (piece.kind === 'close' && piece.name && open.includes(piece.name)) {
      cut += piece.source;
      open.splice(open.lastIndexOf(piece.name), 1);
    }
  }
  return (
    cut +
    open
      .reverse()
      .map((name) => `</${name}>`)
      .join('')
  );
}
