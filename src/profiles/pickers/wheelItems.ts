// What a wheel computes: its rows, which of them is meant, and the colours that fade it out at its edges.

export interface WheelItem<Value> {
  label: string;
  value: Value;
}

/** What the list of a wheel may hold: plain numbers and texts, or values with a label of their own. */
export type WheelEntry<Value> = Value | { label: string | number; value: Value };

export function toWheelItem<Value>(entry: WheelEntry<Value>): WheelItem<Value> {
  return hasLabel(entry)
    ? { label: String(entry.label), value: entry.value }
    : { label: String(entry), value: entry };
}

function hasLabel<Value>(entry: WheelEntry<Value>): entry is { label: string | number; value: Value } {
  return typeof entry === 'object' && entry !== null && 'label' in entry && 'value' in entry;
}

/** 7 and "7" are one value: dates come as either. */
export const isSameValue = (one: unknown, other: unknown) => String(one) === String(other);

/** Without a value it is the first row, and for a value that no row has -1. */
export function indexOfValue(items: readonly WheelItem<unknown>[], value: unknown): number {
  return value == null ? 0 : items.findIndex((item) => isSameValue(item.value, value));
}

/** The row in the middle of a wheel that is scrolled so far; -1 in an empty one. */
export function rowAt(offset: number, itemHeight: number, count: number): number {
  const row = itemHeight > 0 ? Math.round(Math.max(offset, 0) / itemHeight) : 0;
  return Math.min(row, count - 1);
}

export const rowLineHeight = (fontSize: number, itemHeight: number) =>
  Math.min(itemHeight, Math.ceil(fontSize * 1.45));

type Fade = readonly [string, string, string, string, string];

const DEFAULT_FADE: Fade = [
  '#FFFFFF',
  'rgba(255,255,255,0.8)',
  'rgba(255,255,255,0.5)',
  'rgba(255,255,255,0.2)',
  'rgba(255,255,255,0)',
];

/** From the edge of the wheel to its band. A colour that isn't #RRGGBB, such as "transparent", has no shades. */
export function maskFade(color: string | undefined, maxOpacity: number): Fade {
  if (color === undefined) return DEFAULT_FADE;
  const [, ...parts] = /^#(..)(..)(..)$/.exec(/^#[\da-f]{6}$/i.test(color) ? color : '') ?? [];
  const rgb = parts.map((part) => parseInt(part, 16)).join(',');
  const shade = (share: number) => (rgb ? `rgba(${rgb},${Number((maxOpacity * share).toFixed(4))})` : color);
  return [shade(1), shade(0.72), shade(0.34), shade(0.12), shade(0)];
}
