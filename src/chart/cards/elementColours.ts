// The elements have their colours everywhere, and other shades of them where those would be too pale or too loud. The
// tables look alike but are chosen for their places: a change of one is no change of the others.
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan, type WuXingName } from '@/bazi/Bazi';

type Element = string | null | undefined;

const UNKNOWN = '#000000';

/** Cards, bars, arrows and dialogs. */
export const getWuXingColor = (element: Element): string => getColorForWuXing(element) ?? UNKNOWN;

/** The round chips of favourable elements, which carry white text. */
export const wuxingColors: Readonly<Record<string, string>> = {
  木: '#22c55e',
  火: '#ef4444',
  土: '#a16207',
  金: '#f59e0b',
  水: '#3b82f6',
};

/** The discs around the day master, from the deepest shade to the lightest. */
export const WUXING_COLORS: Readonly<Record<WuXingName, readonly string[]>> = {
  金: ['#ecc058', '#f0c968', '#f4d278', '#f8db88', '#fce498', '#ffeda8'],
  木: ['#53c694', '#5fd1a0', '#6bdcac', '#77e7b8', '#83f2c4', '#8ffdd0'],
  水: ['#4879d1', '#4b79cc', '#5f88d1', '#7396d6', '#87a5db', '#9bb3e0'],
  火: ['#df4848', '#e55a5a', '#eb6c6c', '#f17e7e', '#f79090', '#fda2a2'],
  土: ['#a17041', '#ac7d53', '#b8895f', '#c4956b', '#d0a177', '#dcad83'],
};

export interface ChipColours {
  color: string;
  fill: string;
}

/** The stems and branches that a chart's climate calls for: text on a tint of itself. */
const CLIMATE_COLOURS: Readonly<Record<WuXingName, ChipColours>> = {
  木: { color: '#059669', fill: '#ecfdf5' },
  火: { color: '#dc2626', fill: '#fef2f2' },
  土: { color: '#b45309', fill: '#fffbeb' },
  金: { color: '#d97706', fill: '#fffbeb' },
  水: { color: '#0284c7', fill: '#f0f9ff' },
};

/** For a stem, a branch or an element. */
export function climateColours(term: string): ChipColours {
  const element = getWuXingFromTiangan(term) ?? getWuXingFromDiZhi(term) ?? term;
  return Object.entries(CLIMATE_COLOURS).find(([name]) => name === element)?.[1] ?? UNKNOWN_CLIMATE;
}
const UNKNOWN_CLIMATE: ChipColours = { color: '#6b7280', fill: '#f9fafb' };

const DAY_MASTER_GROUNDS: Readonly<Record<WuXingName, string>> = {
  金: '#fefcf0',
  木: '#f0fdf4',
  水: '#eff6ff',
  火: '#f7e2e2',
  土: '#f8f0da',
};

/** A day master's element on a plate. Gold letters are darker, to be read on their light ground. */
export function getRiZhuColor(element: string): { border: string; bg: string; fg: string } {
  const border = getWuXingColor(element);
  const bg = Object.entries(DAY_MASTER_GROUNDS).find(([name]) => name === element)?.[1] ?? 'transparent';
  return { border, bg, fg: element === '金' ? '#d79402' : border };
}
