import { utf8Length } from '@/core/util/utf8';
import type { TaggedLogEntry } from './TaggedLogger';

/** How a body was cut to size, for those who read the logs. */
export interface UploadMeta {
  byteBudget: number;
  maxFieldLength: number;
  originalLogCount: number;
  uploadedLogCount: number;
  droppedLogCount: number;
  originalBytes: number;
  /** Of the body that this record stands in, itself included. */
  uploadedBytes: number;
  originalTruncatedEntryCount: number;
  originalTruncatedFieldCount: number;
  uploadedTruncatedEntryCount: number;
  uploadedTruncatedFieldCount: number;
  truncated: boolean;
  overBudget: boolean;
}

export type TaggedLogsUploadBody<B extends LogsBody = LogsBody> = Omit<B, 'logs' | 'uploadMeta'> & {
  logs: TaggedLogEntry[];
  uploadMeta: UploadMeta;
};

interface LogsBody {
  logs: readonly TaggedLogEntry[];
}

/**
 * Fits a body into the server's byte budget: long texts are cut, then the newest entries that fit are taken. An
 * entry that is too large by itself leaves room for older, smaller ones.
 */
export function prepareTaggedLogsUploadBody<B extends LogsBody>(
  body: B,
  { byteBudget = 90 * 1024, maxFieldLength = 8192 } = {},
): TaggedLogsUploadBody<B> {
  const candidates = body.logs.map((entry) => toCandidate(entry, maxFieldLength));
  const original = candidates.reduce(add, NOTHING);
  const originalBytes = jsonBytes({ ...body, logs: [] }) + original.originalBytes + commas(original);

  const metaOf = (taken: Totals, uploadedBytes: number): UploadMeta => ({
    byteBudget,
    maxFieldLength,
    originalLogCount: original.entries,
    uploadedLogCount: taken.entries,
    droppedLogCount: original.entries - taken.entries,
    originalBytes,
    uploadedBytes,
    originalTruncatedEntryCount: original.cutEntries,
    originalTruncatedFieldCount: original.cutFields,
    uploadedTruncatedEntryCount: taken.cutEntries,
    uploadedTruncatedFieldCount: taken.cutFields,
    truncated: taken.entries < original.entries || original.cutEntries > 0 || originalBytes > uploadedBytes,
    overBudget: uploadedBytes > byteBudget,
  });

  // A body is as large as its parts, so that each part is measured once.
  const frameBytes = jsonBytes({ ...body, logs: [], uploadMeta: 0 }) - 1;
  const partBytes = (taken: Totals) => frameBytes + taken.bytes + commas(taken);
  const bytesOf = (taken: Totals, uploadedBytes: number) =>
    partBytes(taken) + jsonBytes(metaOf(taken, uploadedBytes));

  const logs: TaggedLogEntry[] = [];
  let taken = NOTHING;
  for (const candidate of candidates.reverse()) {
    const withThis = add(taken, candidate);
    if (partBytes(withThis) > byteBudget || bytesOf(withThis, byteBudget) > byteBudget) continue;
    taken = withThis;
    logs.unshift(candidate.entry);
  }

  // The figure is part of what it measures; it settles within a few rounds.
  let uploadedBytes = 0;
  for (let round = 0; round < 5; round++) uploadedBytes = bytesOf(taken, uploadedBytes);
  return { ...body, logs, uploadMeta: metaOf(taken, uploadedBytes) };
}

interface Candidate {
  entry: TaggedLogEntry;
  bytes: number;
  /** Before any cut. */
  originalBytes: number;
  cutFields: number;
}

function toCandidate(original: TaggedLogEntry, maxLength: number): Candidate {
  let cutFields = 0;
  const cut = (value: string | null) => {
    const text = String(value);
    if (text.length <= maxLength) return text;
    cutFields++;
    const suffix = `...[truncated, originalLength=${text.length}]`;
    return text.slice(0, Math.max(0, maxLength - suffix.length)) + suffix;
  };
  const { tag, level, timestamp } = original;
  const entry = { tag, level, message: cut(original.message), args: original.args.map(cut), timestamp };
  const originalBytes = jsonBytes(original);
  const isSame = cutFields === 0 && !original.args.includes(null);
  return { entry, bytes: isSame ? originalBytes : jsonBytes(entry), originalBytes, cutFields };
}

interface Totals {
  entries: number;
  bytes: number;
  originalBytes: number;
  cutEntries: number;
  cutFields: number;
}

const NOTHING: Totals = { entries: 0, bytes: 0, originalBytes: 0, cutEntries: 0, cutFields: 0 };

const add = (totals: Totals, { bytes, originalBytes, cutFields }: Candidate): Totals => ({
  entries: totals.entries + 1,
  bytes: totals.bytes + bytes,
  originalBytes: totals.originalBytes + originalBytes,
  cutEntries: totals.cutEntries + (cutFields > 0 ? 1 : 0),
  cutFields: totals.cutFields + cutFields,
});

const commas = ({ entries }: Totals) => Math.max(0, entries - 1);

const jsonBytes = (value: unknown) => utf8Length(JSON.stringify(value));
