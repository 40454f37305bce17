// For tests of texts in traditional characters.

/** All characters of Taiwan's own encoding, which has no room for simplified ones. */
export const BIG5 = new Set(
  Array.from({ length: 0xf9 - 0xa1 + 1 }, (_, row) => {
    const cells = Array.from({ length: 0xff - 0x40 }, (__, cell) => [0xa1 + row, 0x40 + cell]);
    return new TextDecoder('big5').decode(new Uint8Array(cells.flat()));
  }).join(''),
);
