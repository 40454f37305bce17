import { rowText } from '@/chat/engine/rows';
import type { AgentMessage } from '@/chat/engine/types';

const MOST = 5;
/** Of the screen: the rest belongs to the header and the composer. */
const SHARE = 0.8;
/** Of a message with the buttons under it, and of each of its lines. */
const LEAST_HEIGHT = 90;
const LINE_HEIGHT = 28;
const LETTERS_IN_LINE = 45;

const leastHeightOf = (row: AgentMessage) =>
  LEAST_HEIGHT + LINE_HEIGHT * Math.ceil(rowText(row).length / LETTERS_IN_LINE);

/** How many rows above the last turn are seen at first. All others are drawn once these stand. */
export function countFirstRows(
  history: readonly AgentMessage[],
  turn: readonly AgentMessage[],
  windowHeight: number,
): number {
  let room = windowHeight * SHARE - turn.reduce((sum, row) => sum + leastHeightOf(row), 0);
  const last = history.slice(0, MOST).findIndex((row) => (room -= leastHeightOf(row)) <= 0);
  return last < 0 ? MOST : last + 1;
}
