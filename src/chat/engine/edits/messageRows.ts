import { serverTimeAt } from '@/core/http/serverClock';
import { reconcileAssetMessages } from '../flow/assetMessages';
import { normalizeResourceType, plainText, rowTime, type Rows } from '../rows';
import type { AgentMessage } from '../types';
import { isUserText } from './messageEdit';

/**
 * Puts rows of the device and messages of the server together. Lists are oldest first. All of it takes a time that grows
 * with the length of a conversation, not with its square.
 */

/** Of several rows with one identity the first stays. */
export function mergeMessageRows(first: Rows, second: Rows): AgentMessage[] {
  const seen = new Set<string>();
  return reconcileAssetMessages([...first, ...second]).filter((row) => {
    const key = keyOf(row);
    return !seen.has(key) && seen.add(key);
  });
}

/** By the server's clock: a phone's may be wrong. */
export function saidAt(row: AgentMessage): number {
  const time = rowTime(row) ?? -Infinity;
  return identityOf(row) ? time : serverTimeAt(time);
}

/** Rows without a time come first; those of one time keep their order. `times`: see `timesOnScreen`. */
export function sortMessagesByTime(
  messages: Rows,
  times: ReadonlyMap<string, number> = new Map(),
): AgentMessage[] {
  const timeOf = (row: AgentMessage) => times.get(row.clientId ?? '') ?? saidAt(row);
  const timed = messages.map((message) => ({ message, time: timeOf(message) }));
  return timed.sort((a, b) => (a.time === b.time ? 0 : a.time - b.time)).map(({ message }) => message);
}

/** Rows of the device have no id of the server, so what they say must do. */
export function isSameLocalAndServerMessage(local?: AgentMessage, server?: AgentMessage): boolean {
  if (!local || !server) return false;
  const [localId, serverId] = [identityOf(local), identityOf(server)];
  if (localId && serverId) return localId === serverId;
  if (local.from !== server.from || typeOf(local) !== typeOf(server)) return false;
  if (typeOf(local) === 'RESOURCE') {
    return (
      normalizeResourceType(local.resource?.type) === normalizeResourceType(server.resource?.type) &&
      local.resource?.id === server.resource?.id
    );
  }
  const [said, stored] = [plainTextOf(local), plainTextOf(server)];
  if (!said || !stored) return false;
  // A streamed answer may have been saved before its last words came, or with some that the server left out.
  return said === stored || (local.from === 'AI' && (said.includes(stored) || stored.includes(said)));
}

/**
 * Finds the message of the server that each row is. People ask the same thing twice: a row without an id can't be a message
 * from before one that stands above it.
 */
export function findServerCopies(rows: Rows, server: Rows): Map<AgentMessage, AgentMessage> {
  const indexes = new Map(server.map((message, index) => [identityOf(message), index]));
  const hasNameless = indexes.has('');
  const copies = new Map<AgentMessage, AgentMessage>();
  let earliest = 0;
  for (const row of rows) {
    const identity = identityOf(row);
    const known = identity ? indexes.get(identity) : undefined;
    const mayBeNameless = !identity || hasNameless;
    const copy = server[known ?? (mayBeNameless ? findCopy(earliest, row, server) : -1)];
    if (copy) copies.set(row, copy);
    if (known !== undefined) earliest = Math.max(earliest, known + 1);
  }
  return withWholeQuestions(rows, copies);
}

/** Who goes along arrives with the question. The same people may have gone with the next one. */
export function withWholeQuestions(
  rows: Rows,
  copies: Map<AgentMessage, AgentMessage>,
): Map<AgentMessage, AgentMessage> {
  for (let index = rows.length - 2; index >= 0; index--) {
    const [row, next] = [rows[index]!, rows[index + 1]!];
    if (!identityOf(row) && goesAlong(row, next) && !copies.has(next)) copies.delete(row);
  }
  return copies;
}

/**
 * The times by which rows of the device keep their places among the server's messages, by their client ids. The server's clock
 * is known to the second only: no answer may rise above its question, and no question above the answer before it.
 */
export function timesOnScreen(
  shown: Rows,
  copies: ReadonlyMap<AgentMessage, AgentMessage>,
): Map<string, number> {
  const times = new Map<string, number>();
  let last = -Infinity;
  let lastAnswer = -Infinity;
  for (const row of shown) {
    const message = copies.get(row) ?? row;
    const above = row.from === 'USER' ? lastAnswer : last;
    last = identityOf(message) ? saidAt(message) : Math.max(saidAt(message), above + 1);
    if (row.from !== 'USER') lastAnswer = last;
    if (row.clientId && !identityOf(message)) times.set(row.clientId, last);
  }
  return times;
}

/**
 * Tells which messages another device has deleted or replaced: those that were known before the server was asked, and that
 * its answer passes over. `isWhole`: the answer holds all that there is.
 */
export function findDeleted(known: Rows, server: Rows, isWhole: boolean): (row: AgentMessage) => boolean {
  const ids = new Set(known.map(identityOf));
  for (const message of server) ids.delete(identityOf(message));
  const start = (server[0] && rowTime(server[0])) ?? Infinity;
  return (row) => {
    const identity = identityOf(row);
    return identity !== '' && ids.has(identity) && (isWhole || (rowTime(row) ?? 0) > start);
  };
}

/** No server takes longer to begin with a question. */
export const ARRIVAL_MS = 120_000;

/**
 * A question that the server lacks, although it had all the time for it, never arrived: the app may have ended, or the
 * network gone, in the wrong moment. It is shown as what it is, so that it can be sent again.
 */
export function withUnsent(rows: Rows, now: number): Rows {
  const end = now - ARRIVAL_MS;
  return rows.map((row, index) => {
    const isLast = row.from === 'USER' && !goesAlong(row, rows[index + 1]);
    if (!isLast || identityOf(row) || (rowTime(row) ?? end) >= end) return row;
    // The request of a skill can't be sent as a question.
    const isUnsent = row.clientId?.startsWith('local_user_');
    const isNews = isUnsent ? !row.isUnsent : !row.localOnly;
    return isNews ? { ...row, localOnly: true, isInterrupted: true, isUnsent } : row;
  });
}

/** What goes along stands before the text, and has the same words. It is alone where they were deleted. */
const goesAlong = (row: AgentMessage, next: AgentMessage | undefined): boolean =>
  row.from === 'USER' && !isUserText(row) && next?.from === 'USER' && plainText(next) === plainText(row);

/** A row of the device goes on as the server's message: the list must not take it for a new one. */
export function withClientIds(server: Rows, copies: ReadonlyMap<AgentMessage, AgentMessage>): Rows {
  const clientIds = new Map<AgentMessage, string>();
  for (const [{ clientId }, message] of copies) {
    if (clientId && !clientIds.has(message)) clientIds.set(message, clientId);
  }
  return server.map((message) => {
    const clientId = clientIds.get(message);
    return clientId ? { ...message, clientId, isStreaming: false } : message;
  });
}

/** Rows that must not get lost, at their places, or where the list has lost them after the newest question. */
export function withPreserved(rows: Rows, preserved: Rows): Rows {
  if (preserved.length === 0) return rows;
  const isOne = ({ clientId }: AgentMessage, other: AgentMessage) =>
    clientId !== undefined && clientId === other.clientId;
  const known = rows.map((row) => preserved.find((kept) => kept === row || isOne(kept, row)) ?? row);
  const missing = preserved.filter((kept) => !known.includes(kept));
  const end = known.findLastIndex(isUserText) + 1;
  return [...known.slice(0, end), ...missing, ...known.slice(end)];
}

/** An answer may still have been typed out here when the server's copy was shown already: it then stands below that. */
function findCopy(earliest: number, row: AgentMessage, server: Rows): number {
  const index = findFrom(earliest, row, server);
  if (index >= 0 || row.from !== 'AI') return index;
  return findFrom(server.slice(0, earliest).findLastIndex(({ from }) => from === 'USER') + 1, row, server);
}

function findFrom(start: number, row: AgentMessage, server: Rows): number {
  for (let index = start; index < server.length; index++) {
    if (isSameLocalAndServerMessage(row, server[index])) return index;
  }
  return -1;
}

/** Equal rows stay the same records, and an equal list the same list: none of it needs to be drawn again. */
export function keepKnownRows(next: Rows, shown: Rows): Rows {
  const known = new Map(shown.map((row) => [keyOf(row), row]));
  const rows = next.map((row) => {
    const before = known.get(keyOf(row));
    return before && isEqualRow(before, row) ? before : row;
  });
  return rows.length === shown.length && rows.every((row, index) => row === shown[index]) ? shown : rows;
}

function isEqualRow(a: AgentMessage, b: AgentMessage): boolean {
  if (a === b) return true;
  const fields = Object.keys({ ...a, ...b }) as (keyof AgentMessage)[];
  return fields.every(
    (field) =>
      a[field] === b[field] ||
      (field === 'resource' && JSON.stringify(a[field]) === JSON.stringify(b[field])),
  );
}

/** Not the id that the server is asked with: here `messageId` comes first. */
function identityOf({ id, messageId }: AgentMessage): string {
  if (typeof messageId === 'string' && messageId.trim()) return messageId.trim();
  return typeof id === 'string' && !id.startsWith('local_') ? id : '';
}

function keyOf(row: AgentMessage): string {
  // The same may have been asked twice without arriving.
  const identity = identityOf(row) || (row.loading && row.id) || (row.isUnsent && row.clientId);
  if (identity) return identity;
  const { createdAt, updatedAt, agentId, threadId, from, type, content, text, resource, localOnly } = row;
  const times = localOnly ? ['', ''] : [createdAt, updatedAt];
  const said = [agentId, threadId, from, type, content, text, resource?.type, resource?.id];
  return [...times, ...said, localOnly ? 'localOnly' : ''].map((part) => part ?? '').join('|');
}

const typeOf = ({ type }: AgentMessage) => type || 'TEXT';

/** Kept, since one row is compared with many. */
const plainTexts = new WeakMap<AgentMessage, string>();

function plainTextOf(row: AgentMessage): string {
  const known = plainTexts.get(row);
  if (known !== undefined) return known;
  const text = plainText(row);
  plainTexts.set(row, text);
  return text;
}
