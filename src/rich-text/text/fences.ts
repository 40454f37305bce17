/** A stretch of code between backticks that begins on the line of the first ones. */
export interface Fence {
  start: number;
  end: number;
  /** What stands behind the opening backticks. */
  info: string;
  body: string;
  /** A text that still grows may end inside a fence. */
  isClosed: boolean;
}

/** The fences of a text in order, at line starts and elsewhere: agents write both. */
export function findFences(text: string): Fence[] {
  const fences: Fence[] = [];
  let lineEnd = -1;
  for (let start = text.indexOf('```'); start >= 0;) {
    let bodyStart = start + 3;
    while (text[bodyStart] === '`') bodyStart++;
    const ticks = text.slice(start, bodyStart);
    if (lineEnd < bodyStart) lineEnd = text.indexOf('\n', bodyStart);
    if (lineEnd < 0) lineEnd = text.length;
    const nextTick = text.indexOf('`', bodyStart);
    const closing = nextTick < 0 ? -1 : text.indexOf(ticks, nextTick);
    const isInline = nextTick >= 0 && nextTick < lineEnd;
    if (isInline && closing >= 0) {
      // Code within a line, between three backticks in place of one.
      start = text.indexOf('```', closing + ticks.length);
      continue;
    }
    const isClosed = closing >= 0;
    if (!isClosed && (isInline || !/(?:^|\n)[ \t]*$/.test(text.slice(Math.max(0, start - 40), start)))) break;
    const end = isClosed ? closing + ticks.length : text.length;
    const body = text.slice(Math.min(lineEnd + 1, text.length), isClosed ? closing : end);
    fences.push({ start, end, info: text.slice(bodyStart, lineEnd).trim(), body, isClosed });
    if (!isClosed) break;
    start = text.indexOf('```', end);
  }
  return fences;
}

/** The text with every fence blotted out, each character by another, so that places in it stay the same. */
export function maskFences(text: string, fences = findFences(text)): string {
  if (fences.length === 0) return text;
  let masked = '';
  let from = 0;
  for (const { start, end } of fences) {
    masked += text.slice(from, start) + 'x'.repeat(end - start);
    from = end;
  }
  return masked + text.slice(from);
}

/** A diagram source without blank space and settings in front. */
export function extractMermaidBody(source: unknown): string {
  const text = String(source ?? '').trimStart();
  if (!text.startsWith('---')) return text;
  const lines = text.split('\n');
  const end = lines.findIndex((line, index) => index > 0 && line.trim() === '---');
  return end < 0
    ? text
    : lines
        .slice(end + 1)
        .join('\n')
        .trimStart();
}

/** Whether a code text is a diagram by its first word. */
export const isDiagramSource = (source: string): boolean =>
  /^(?:xychart|radar|flowchart|sequenceDiagram|pie)\b/i.test(extractMermaidBody(source));

export interface Stretch {
  isDiagram: boolean;
  content: string;
}

/**
 * Cuts the diagrams out of a text. Fences without a name count only where none is called "mermaid". The sources keep
 * their settings; `extractMermaidBody` takes those away.
 */
export function cutDiagrams(text: string): Stretch[] {
  const fences = findFences(text).filter((fence) => fence.isClosed);
  const named = fences.flatMap((fence) => {
    const source = namedSource(fence);
    return source === null ? [] : [{ ...fence, source }];
  });
  const diagrams =
    named.length > 0
      ? named
      : fences
          .filter(({ info, body }) => info === '' && isDiagramSource(body))
          .map((fence) => ({ ...fence, source: withoutLastBreak(fence.body.trimStart()) }));

  const stretches: Stretch[] = [];
  let from = 0;
  for (const { start, end, source } of diagrams) {
    if (start > from) stretches.push({ isDiagram: false, content: text.slice(from, start) });
    stretches.push({ isDiagram: true, content: source });
    from = end;
  }
  if (from < text.length) stretches.push({ isDiagram: false, content: text.slice(from) });
  return stretches;
}

/** The name may stand on the line below the backticks. */
function namedSource({ info, body }: Fence): string | null {
  if (info === 'mermaid') return withoutLastBreak(body);
  const name = info === '' ? /^\s*mermaid[^\S\n]*\n/.exec(body) : null;
  return name && withoutLastBreak(body.slice(name[0].length));
}

const withoutLastBreak = (text: string) => text.replace(/\r?\n$/, '');
