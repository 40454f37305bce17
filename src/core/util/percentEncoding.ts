/** Undoes the percent-encoding; nothing for a text that isn't encoded well. */
export function decodePercent(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
}

/** The standard percent-encoding, which throws at half a character: a text may have been cut there. */
export const encodePercent = (text: string): string =>
  encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'));
