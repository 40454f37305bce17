const encoder = new TextEncoder();
const buffer = new Uint8Array(64 * 1024);

/** The bytes that a text takes on its way to the server or the disk. */
export function utf8Length(text: string): number {
  let bytes = 0;
  // One buffer serves all texts, so that measuring a long one takes no memory.
  for (let at = 0; at < text.length;) {
    const { read, written } = encoder.encodeInto(at === 0 ? text : text.slice(at), buffer);
    at += read;
    bytes += written;
  }
  return bytes;
}
