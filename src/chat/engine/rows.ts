// What every part of a conversation asks of its rows. Rows that needn't change stay the same objects, and so do lists.
import { textOf } from '@/core/util/json';
import type { AgentMessage, MessageResource } from './types';

export type Rows = readonly AgentMessage[];

export const rowText = ({ text, content }: AgentMessage): string => wordsOf(text) || wordsOf(content);

/** Agents write texts, but what they make of a text may be a number, or nothing that can be read. */
export const wordsOf = (value: unknown): string =>
  typeof value === 'number' ? String(value) : textOf(value);

/** For comparisons: the room between words makes no difference. */
export const plainText = (row: AgentMessage): string => rowText(row).replace(/\s+/g, ' ').trim();

/** In place of them a blank would stand before a full stop. */
const MARKS_WITHIN_SENTENCES = /<\/?(span|strong|em|b|i)\b[^>]*>?|[*`]+/g;

/**
 * What is left to read of a text, or of its beginning, without the marks of its layout. What nothing closes is a word:
 * `Dear <name>`.
 */
export function withoutMarks(text: string, length = text.length): string {
  const closed = new Set(text.match(/<\/[\w-]+(?=>)/g));
  return text
    .slice(0, length)
    .replace(MARKS_WITHIN_SENTENCES, '')
    .replace(/<([a-z/!][^>]*)>?|[#>|]+/gi, (mark, tag: string = '') =>
      /^(?!(?:br|hr|p|li)$)[a-z][\w-]*$/i.test(tag) && !closed.has(`</${tag}`) ? mark : ' ',
    )
    .replace(/\s+/g, ' ')
    .trim();
}

/** In milliseconds, as which some servers write it, too; `undefined` without a readable time. */
export function rowTime({ createdAt, updatedAt }: AgentMessage): number | undefined {
  const time = new Date(createdAt || updatedAt || '').getTime();
  return Number.isNaN(time) ? undefined : time;
}

export const normalizeResourceType = (type: MessageResource['type']) => (type === 'AASET' ? 'ASSET' : type);

export const isAsset = (resource: MessageResource | undefined): boolean =>
  normalizeResourceType(resource?.type) === 'ASSET';

/** A name that nothing else on this device has. */
export const uniqueId = (...parts: readonly (string | number)[]): string =>
  [...parts, Math.random().toString(36).slice(2, 8)].join('_');

export const withoutLoading = (rows: Rows): Rows =>
  rows.some(({ loading }) => loading) ? rows.filter(({ loading }) => !loading) : rows;

/** Once an instruction has brought something, nobody needs to be told any more that it may take a while. */
export const withPlainLoading = (rows: Rows): Rows =>
  rows.map((row) =>
    row.loading && row.loadingKind === 'instruction' ? { ...row, loadingKind: 'default' } : row,
  );

/** In the place of the row at the index, or at the end when there is none. */
export function putRow(rows: Rows, index: number, row: AgentMessage): Rows {
  const next = [...rows];
  next.splice(index < 0 ? next.length : index, 1, row);
  return next;
}
