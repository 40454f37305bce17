/** Reading JSON that may be missing, damaged or of another shape: stored records, answers, configuration. */

export type JsonRecord = Record<string, unknown>;

export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** An empty one for anything else: its fields can be asked for at once. */
export const recordOf = (value: unknown): JsonRecord => (isRecord(value) ? value : {});

export const isFilledText = (value: unknown): value is string =>
  typeof value === 'string' && value.trim() !== '';

/** "" for anything but a text. */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** The same with `undefined` for each null in it: then there is one kind of missing. Lists lose such entries. */
export function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.filter((entry) => entry !== null).map(withoutNulls);
  if (!isRecord(value)) return value ?? undefined;
  return Object.fromEntries(Object.entries(value).map(([name, entry]) => [name, withoutNulls(entry)]));
}

/** `undefined` for a missing, empty or damaged text. */
export function parseJson(text: string | null | undefined): unknown {
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
