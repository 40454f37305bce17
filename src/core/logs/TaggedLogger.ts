import { keyValue } from '@/platform/keyValue';
import { isRecord, recordOf, type JsonRecord } from '@/core/util/json';
import { newestThatFit } from '@/core/util/newestThatFit';
import { consoleLevelOf } from './logFailure';

export { prepareTaggedLogsUploadBody, type TaggedLogsUploadBody, type UploadMeta } from './uploadBody';

/**
 * The app's flight recorder: the last entries of every component, kept over restarts. Values are kept as texts, so
 * hand in summaries (`AuthDiagnostics`) and never a token, a user id or an address with its query.
 */
export interface TaggedLogEntry {
  tag: string;
  level: 'log' | 'warn' | 'error';
  message: string;
  /** One for each value; `null` for a value without a text. */
  args: (string | null)[];
  timestamp: number;
}

const STORAGE_KEY = 'tagged_logs_v1';
const MAX_ENTRIES = 500;
const SAVE_DELAY_MS = 250;

let ring: TaggedLogEntry[] = [];
let saveTimer: ReturnType<typeof setTimeout> | undefined;
/** Settles once the entries of earlier runs are there, or can't be had. */
const hydrated = hydrateTaggedLogs();

export const taggedLog = (tag: string, ...values: unknown[]) => append('log', tag, values);
export const taggedWarn = (tag: string, ...values: unknown[]) => append('warn', tag, values);
export const taggedError = (tag: string, ...values: unknown[]) => append('error', tag, values);

/** What is in memory now, oldest first; with tags, only their entries. */
export function getTaggedLogs(tags: readonly string[] = []): TaggedLogEntry[] {
  return ring.filter(({ tag }) => tags.length === 0 || tags.includes(tag));
}

/** The same, with the entries of earlier runs. */
export async function getTaggedLogsForUpload(tags?: readonly string[]): Promise<TaggedLogEntry[]> {
  await hydrated;
  return getTaggedLogs(tags);
}

/** What earlier runs have written goes too. */
export async function clearTaggedLogs(): Promise<void> {
  await hydrated;
  clearTimeout(saveTimer);
  ring = [];
  await keyValue.remove(STORAGE_KEY);
}

function append(level: TaggedLogEntry['level'], tag: string, values: unknown[]) {
  const args = values.map(serializeArg);
  const message = args.map((text) => text ?? '').join(' ');
  ring.push({ tag, level, message, args, timestamp: Date.now() });
  if (ring.length > MAX_ENTRIES) ring.splice(0, ring.length - MAX_ENTRIES);

  clearTimeout(saveTimer);
  saveTimer = setTimeout(save, SAVE_DELAY_MS);
  // Diagnostics bring the failure among their details.
  const errors = values.flatMap((value) => [value, recordOf(value).error]);
  console[level === 'error' ? consoleLevelOf(...errors) : level](`[${tag}]`, ...values);
}

function serializeArg(value: unknown): string | null {
  if (typeof value === 'string') return value;
  try {
    return JSON.stringify(value) ?? null;
  } catch {
    return String(value);
  }
}

async function save() {
  try {
    await hydrated;
    await keyValue.set(STORAGE_KEY, newestThatFit(ring).text);
  } catch (error) {
    console.error('持久化Tagged日志失败:', error);
  }
}

/** Merges in the entries of earlier runs. Not tried again: after a failure the next save starts the record anew. */
async function hydrateTaggedLogs(): Promise<void> {
  try {
    const text = await keyValue.get(STORAGE_KEY);
    const stored: unknown = text ? JSON.parse(text) : null;
    if (!Array.isArray(stored)) return;
    ring = [...stored, ...ring]
      .filter(isEntry)
      .sort((a, b) => a.timestamp - b.timestamp)
      .slice(-MAX_ENTRIES);
  } catch (error) {
    console.error('加载Tagged日志失败:', error);
  }
}

const isEntry = (value: unknown): value is TaggedLogEntry => isRecord(value) && hasEntryFields(value);

const hasEntryFields = ({ tag, level, message, args, timestamp }: JsonRecord) =>
  [tag, level, message].every((text) => typeof text === 'string') &&
  Array.isArray(args) &&
  typeof timestamp === 'number';
