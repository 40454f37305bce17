import { utf8Length } from './utf8';

// Android reads no stored value above 2 MB, and all records of the app share a few.
const MAX_BYTES = 1_000_000;

/** A list for the device, oldest first, as JSON. Where it would be too large to be read again, the oldest go. */
export function newestThatFit<T>(items: T[]): { kept: T[]; text: string } {
  let kept = items;
  let text = JSON.stringify(kept);
  for (let bytes = utf8Length(text); bytes > MAX_BYTES; bytes = utf8Length(text)) {
    kept = kept.slice(Math.ceil(kept.length * (1 - MAX_BYTES / bytes)));
    text = JSON.stringify(kept);
  }
  return { kept, text };
}

/** Of a list that begins with what matters most, as much as the device should keep: `most` entries, if they fit. */
export const foremostThatFit = <T>(items: readonly T[], most: number): T[] =>
  newestThatFit(items.slice(0, most).reverse()).kept.reverse();
