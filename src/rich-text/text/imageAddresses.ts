/** Writes bare addresses of pictures as markdown images, but for those in code, tags, and the words of a link. */
export function normalizeImageUrls(text: string): string {
  if (!/https?:\/\//i.test(text)) return text;
  return text.replace(CANDIDATES, (candidate, offset: number) => {
    if (!/^http/i.test(candidate)) return candidate;
    const address = withoutLastMarks(candidate);
    const before = text[offset - 1];
    const after = text[offset + candidate.length];
    const isLinked = text.slice(Math.max(0, offset - 2), offset) === '](';
    if (isLinked || !IMAGE.test(address)) return candidate;
    const marks = candidate.slice(address.length);
    return `${isText(before) ? '\n' : ''}![](${address})${marks}${isText(after) ? '\n' : ''}`;
  });
}

// Fenced code, code, a tag (the last may be on its way), the words of a link, or an address.
const CANDIDATES = /```[^]*?(?:```|$)|`[^`]+`|<[a-z][^<>]*(?:>|$)|\[[^[\]]*\](?=\()|https?:\/\/[^\s<>()]+/gi;
const IMAGE = /\.(?:png|jpe?g|gif|webp|bmp|svg|avif|heic|heif)(?:$|[?#])/i;
const MARKS = '.,!?;:，。！？；：、)]';

function withoutLastMarks(address: string): string {
  let end = address.length;
  while (end > 1 && MARKS.includes(address.charAt(end - 1))) end--;
  return address.slice(0, end);
}

const isText = (character: string | undefined) => character !== undefined && /\S/.test(character);
