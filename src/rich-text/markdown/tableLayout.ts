/** The width of a table: cells want room, and a table of few cells fills the text's width. */
export const tableWidthOf = (cells: number, contentWidth: number): number =>
  Math.max(contentWidth - 64, cells * 180);

/** The thumb of a table's own scrollbar; none while the table fits. */
export function scrollThumbOf(viewport: number, table: number, offset: number) {
  const overflow = Math.max(0, table - viewport);
  if (viewport <= 0 || overflow <= 1) return null;
  const width = Math.min(viewport, Math.max(40, (viewport * viewport) / table));
  const room = viewport - width;
  return { width, left: Math.max(0, Math.min(room, (offset / overflow) * room)) };
}
