import { isRecord } from '@/core/util/json';

/** How a text of a chart was set in the report. Sizes are CSS pixels. */
export interface TextLook {
  fontSize?: number;
  color?: string;
  fontWeight?: string;
  opacity?: number;
  borderColor?: string;
}

export interface PalaceCell {
  /** The direction. */
  dir: string;
  /** The luck mark; behind `COLOR_MARK` its colour, if it has one. */
  luck: string;
  /** The star number. */
  num: number | null;
  starLine: string;
  typeLine: string;
  cellBg?: string;
  dirStyle?: TextLook;
  numStyle?: TextLook;
  starStyle?: TextLook;
  typeStyle?: TextLook;
}

export interface PalaceContainerStyle {
  backgroundColor?: string;
  borderColor?: string;
  borderWidth?: number;
  borderRadius?: number;
  padding?: number;
  gap?: number;
}

/** Three rows of three cells. */
export interface NinePalaceData {
  grid: PalaceCell[][];
  containerStyle?: PalaceContainerStyle;
}

export const COLOR_MARK = '\u001f';

/** A chart as an attribute carries it; nothing when its texts are broken. */
export function encodeNinePalace(data: NinePalaceData): string | null {
  try {
    return encodeURIComponent(JSON.stringify(data));
  } catch {
    return null;
  }
}

/** Reports may bring such elements of their own: what isn't a chart through and through can't be drawn. */
export function decodeNinePalace(text: string): NinePalaceData | null {
  try {
    const data: unknown = JSON.parse(decodeURIComponent(text));
    if (Array.isArray(data)) return { grid: readGrid(data) };
    const { grid, containerStyle } = readRecord(data);
    return { grid: readGrid(grid), containerStyle: readContainerStyle(containerStyle) };
  } catch {
    return null;
  }
}

const readGrid = (grid: unknown) => readThree(grid).map((row) => readThree(row).map(readCell));

function readCell(value: unknown): PalaceCell {
  const cell = readRecord(value);
  return {
    dir: readText(cell.dir) ?? '',
    luck: readText(cell.luck) ?? '',
    num: readNumber(cell.num ?? undefined) ?? null,
    starLine: readText(cell.starLine) ?? '',
    typeLine: readText(cell.typeLine) ?? '',
    cellBg: readText(cell.cellBg),
    dirStyle: readLook(cell.dirStyle),
    numStyle: readLook(cell.numStyle),
    starStyle: readLook(cell.starStyle),
    typeStyle: readLook(cell.typeStyle),
  };
}

function readLook(value: unknown = {}): TextLook {
  const look = readRecord(value);
  return {
    fontSize: readNumber(look.fontSize),
    color: readText(look.color),
    fontWeight: readText(look.fontWeight),
    opacity: readNumber(look.opacity),
    borderColor: readText(look.borderColor),
  };
}

function readContainerStyle(value: unknown = {}): PalaceContainerStyle {
  const style = readRecord(value);
  return {
    backgroundColor: readText(style.backgroundColor),
    borderColor: readText(style.borderColor),
    borderWidth: readNumber(style.borderWidth),
    borderRadius: readNumber(style.borderRadius),
    padding: readNumber(style.padding),
    gap: readNumber(style.gap),
  };
}

const readThree = (value: unknown): unknown[] =>
  Array.isArray(value) && value.length === 3 ? value : refuse();
const readRecord = (value: unknown) => (isRecord(value) ? value : refuse());
const readText = (value: unknown) => (value === undefined || typeof value === 'string' ? value : refuse());
const readNumber = (value: unknown) =>
  value === undefined || (typeof value === 'number' && Number.isFinite(value)) ? value : refuse();

function refuse(): never {
  throw new TypeError('No chart');
}
