/** Of a cell: what is left beside its compass, in a window of so many points. */
const LEAST_ROOM = 72;
const GAP = 9;
const LABEL_SIZE = 14;
const VALUE_SIZE = 18;

/** Whether the name of a direction has to stand above it, as the two are too long for one line. */
export function isDirectionStacked(label: string, value: string, windowWidth: number): boolean {
  const needed = estimateWidth(label, LABEL_SIZE) + GAP + estimateWidth(value, VALUE_SIZE);
  return needed > Math.max(LEAST_ROOM, (windowWidth - 38) / 2 - 82);
}

const estimateWidth = (text: string, size: number): number =>
  Array.from(text, (character) => shareOf(character) * size).reduce((sum, width) => sum + width, 0);

/** Of the letter height. */
function shareOf(character: string): number {
  if (/\s/.test(character)) return 0.34;
  if (/[\u2E80-\u9FFF\uAC00-\uD7A3]/.test(character)) return 1;
  return /[A-ZÀ-ÖØ-ÞĐ]/.test(character) ? 0.64 : 0.55;
}
