/** `addition` before the first place that matches, or `undefined` when there is none. */
export function insertBefore(text: string, place: RegExp, addition: string): string | undefined {
  const index = text.search(place);
  return index < 0 ? undefined : text.slice(0, index) + addition + text.slice(index);
}
