/** Adds the entries whose id isn't there yet. With nothing new, the list stays the same one. */
export function mergeUniqueById<T extends { id: string }>(
  held: readonly T[],
  incoming: readonly T[],
): readonly T[] {
  const ids = new Set(held.map(({ id }) => id));
  const added = incoming.filter(({ id }) => !ids.has(id) && ids.add(id));
  return added.length > 0 ? [...held, ...added] : held;
}
