export function dropClickOfDrag(): void {
  const drop = (event: MouseEvent) => event.stopPropagation();
  window.addEventListener('click', drop, { capture: true });
  // The click comes at once, or not at all.
  setTimeout(() => window.removeEventListener('click', drop, { capture: true }));
}
