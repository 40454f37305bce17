// How much room labels take, roughly and without drawing them, so that a row of them can share one size of type.

/** In letters. A Chinese character takes two. */
export const lettersIn = (label: string): number =>
  Array.from(label).reduce((width, letter) => width + (letter > '\u2e7f' ? 2 : 1), 0);

/** The largest whole size, up to `most`, with which so many letters fit. `letterWidth` is a share of the size. */
export const fontSizeFor = (letters: number, width: number, letterWidth: number, most: number): number =>
  Math.max(1, Math.min(most, Math.floor(width / (letters * letterWidth))));
