import { isRecord, textOf } from '@/core/util/json';
import { getComparableMessageEditText } from './messageEdit';

/** An edit whose outcome on the server isn't known yet, as the device keeps it until it is. */
export interface MessageReplacementRecord {
  transactionId: string;
  agentId: string;
  threadId: string;
  /** The server's id of the edited question. */
  replaceMessageId: string;
  /** The new question. */
  expectedText: string;
  state: ReplacementState;
  /** The server was seen at work on it. */
  observedProcessing: boolean;
  /** Its reply came to an end. */
  streamCompleted: boolean;
  createdAt: number;
}

const STATES = ['submitting', 'accepted', 'uncertain', 'restoring'] as const;
/** On its way; taken by the server; nobody knows; failed, and the old messages are being fetched. */
export type ReplacementState = (typeof STATES)[number];

/** What is stored isn't a list. */
export class InvalidMessageReplacementStorageError extends Error {
  override readonly name = 'InvalidMessageReplacementStorageError';
}

/** Damaged entries are passed over. A thread has one edit at most. */
export function readReplacementRecords(text: string | null, now: number): MessageReplacementRecord[] {
  if (text === null) return [];
  const byThread = new Map<string, MessageReplacementRecord>();
  for (const record of parseList(text).flatMap((entry) => readRecord(entry, now))) {
    if (!byThread.has(record.threadId)) byThread.set(record.threadId, record);
  }
  return [...byThread.values()];
}

function parseList(text: string): unknown[] {
  let list: unknown;
  try {
    list = JSON.parse(text);
  } catch {
    // The parser's own message would quote what the user wrote.
    throw new InvalidMessageReplacementStorageError('Persisted message replacement state is not valid JSON');
  }
  if (Array.isArray(list)) return list;
  throw new InvalidMessageReplacementStorageError('Persisted message replacement state is not an array');
}

function readRecord(entry: unknown, now: number): MessageReplacementRecord[] {
  if (!isRecord(entry)) return [];
  const state = STATES.find((known) => known === entry.state);
  const record = {
    transactionId: idOf(entry.transactionId),
    agentId: idOf(entry.agentId),
    threadId: idOf(entry.threadId),
    replaceMessageId: idOf(entry.replaceMessageId),
    expectedText: getComparableMessageEditText(entry.expectedText),
  };
  if (!state || Object.values(record).includes('')) return [];
  const createdAt = Number.isFinite(entry.createdAt) ? Number(entry.createdAt) : now;
  const observedProcessing = entry.observedProcessing === true;
  return [
    { ...record, state, observedProcessing, streamCompleted: entry.streamCompleted === true, createdAt },
  ];
}

const idOf = (value: unknown) => (typeof value === 'number' ? String(value) : textOf(value));
