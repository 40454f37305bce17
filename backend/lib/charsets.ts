// For tests: whether a text is written in the characters of its readers.

const charactersOf = (charset: string): ReadonlySet<string> =>
  new Set(
    Array.from({ length: 0xf9 - 0xa1 + 1 }, (_, row) => {
      const cells = Array.from({ length: 0xff - 0x40 }, (__, cell) => [0xa1 + row, 0x40 + cell]);
      return new TextDecoder(charset).decode(new Uint8Array(cells.flat()));
    }).join(''),
  );

/** All characters of Taiwan's own encoding, which has no room for simplified ones. */
export const BIG5 = charactersOf('big5');
/** Japan's, which has none for them either. */
export const EUC_JP = charactersOf('euc-jp');
