export function shrinkToFit(text: unknown, leastScale = 0): void {
  if (!(text instanceof HTMLElement)) return;
  text.style.fontSize = '';
  if (text.scrollWidth <= text.clientWidth) return;
  // A little less than the share, for widths are told in whole pixels.
  const scale = (text.clientWidth - 1) / text.scrollWidth;
  const fullSize = parseFloat(getComputedStyle(text).fontSize);
  text.style.fontSize = `${fullSize * Math.max(scale, leastScale)}px`;
}
