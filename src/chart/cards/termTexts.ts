// Terms may have a reading on a second line and marks of colour around it. Where a place has room for one line only,
// each has its own way to deal with that.

/** Tags and titles: the reading stands right behind the term. A second break is meant. */
export const withoutFirstBreak = (text: string): string => text.replace('\n', '');

/** Chips: nothing breaks. */
export const withoutBreaks = (text: string): string => text.replace(/\n/g, '');

/** Hidden stems: a blank for each break. */
export const breaksToBlanks = (text: string): string => text.replace(/\n/g, ' ');

/** Headings: a line ends before the Chinese term in brackets, not within it. */
export const withWholeTerm = (text: string): string =>
  text.replace(/\(\p{Script=Han}+\)/gu, (term) => [...term].join('\u2060'));

/** Running text: one blank, however much room there was. */
export const inOneLine = (text: string): string => text.replace(/\s+/g, ' ').trim();

/** Sentences: a break and the room around it become a blank, and other room stays. */
export const joinLines = (text: string): string => text.trim().replace(/\s*\n\s*/g, ' ');

/** Where a text can't be drawn with its marks. */
export const withoutTags = (text: string): string => text.replace(/<[^>]*>/g, '');
