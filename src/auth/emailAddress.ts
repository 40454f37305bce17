/** An address as it is sent and stored; nothing for what can't be one. */
export function normalizeEmailAddress(text: string): string | undefined {
  const address = text.trim().toLowerCase();
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(address) ? address : undefined;
}
