import { isFilledText, isRecord } from '@/core/util/json';
import { keyValue } from '@/platform/keyValue';
import type { CoreEventParams } from './FirebaseCoreEvents';

/**
 * What the server still generates for this installation. Reports and assets may be finished while the app is closed:
 * the ledgers tie each request to its outcome, whenever a search brings it.
 */

const MAX_ENTRIES = 64;
const LIFETIME_MS = 7 * 24 * 60 * 60 * 1000;

/** One report that was asked for. */
export interface ReportGenerationAttempt {
  profileId: string;
  type: string;
  startedAt: number;
  /** The version that was known then: the attempt waits for another one. */
  previousVersion?: string;
  generationType: 'initial' | 'regenerate';
}

/** A report whose arrival may be the first of this installation. */
export interface FirstReportCandidate {
  profileId: string;
  type: string;
}

/** One run of a skill that delivered assets. */
export interface SkillAssetRequest {
  requestKey: string;
  startedAt: number;
  params: CoreEventParams;
  /** The last known status of each asset, by its id. */
  assets: Record<string, string>;
  /** The reply has ended: no further asset will come. */
  closed?: true;
  /** Its outcome is sent. The entry stays, so that late news of it are recognised. */
  reported?: true;
}

/** The part of a report that tells how its generation went. */
export interface GeneratedReport {
  type: string;
  profileIds?: readonly string[] | null;
  version?: {
    id?: string;
    status?: string;
    createdAt?: string;
    content?: { paragraphs?: readonly { text?: string | null }[] | null } | null;
  } | null;
}

/** The part of an asset that tells how its generation went. */
export interface GeneratedAsset {
  id: string;
  status?: string | null;
}

/** The entries younger than a week. Fails when the stored text is damaged. */
export async function readPending<T extends { startedAt: number }>(key: string): Promise<T[]> {
  const isPending = (entry: unknown): entry is T =>
    isRecord(entry) && typeof entry.startedAt === 'number' && Date.now() - entry.startedAt < LIFETIME_MS;
  const stored: unknown = JSON.parse((await keyValue.get(key)) ?? '[]');
  return Array.isArray(stored) ? stored.filter(isPending) : [];
}

export async function readFirstReportCandidates(key: string): Promise<FirstReportCandidate[]> {
  const stored: unknown = JSON.parse((await keyValue.get(key)) ?? '[]');
  if (!Array.isArray(stored)) throw new Error('Invalid pending first reports');
  return stored.filter(
    (entry): entry is FirstReportCandidate =>
      isRecord(entry) && typeof entry.profileId === 'string' && typeof entry.type === 'string',
  );
}

export const writeLedger = (key: string, entries: readonly unknown[]) =>
  keyValue.set(key, JSON.stringify(entries.slice(-MAX_ENTRIES)));

/** The profiles that a found report belongs to: its own list, else the one that was searched for. */
export function profilesOf({ profileIds }: GeneratedReport, searched: string | null | undefined) {
  if (profileIds && profileIds.length > 0) return profileIds;
  return searched ? [searched] : [];
}

export function hasSucceeded({ version }: GeneratedReport): boolean {
  const paragraphs = version?.content?.paragraphs;
  return (
    version?.status === 'SUCCESS' &&
    Array.isArray(paragraphs) &&
    paragraphs.some(({ text }) => isFilledText(text))
  );
}

/** Nothing while this report says nothing new of the attempt. */
export function outcomeOf(
  attempt: ReportGenerationAttempt,
  report: GeneratedReport,
): 'complete' | 'fail' | undefined {
  const { id, status, createdAt } = report.version ?? {};
  if (!id) return undefined;
  const isNew = attempt.previousVersion
    ? id !== attempt.previousVersion
    : Date.parse(createdAt ?? '') >= attempt.startedAt;
  if (!isNew) return undefined;
  if (hasSucceeded(report)) return 'complete';
  return status === 'FAILED' ? 'fail' : undefined;
}

/** An asset without a status is finished. */
export const statusOf = ({ status }: GeneratedAsset) => status || 'SUCCESS';

/** The requests whose every asset has come to an end, or of which one has failed. */
export const finishedRequests = (requests: readonly SkillAssetRequest[]) =>
  requests.filter(({ assets, closed, reported }) => {
    const statuses = Object.values(assets);
    return closed && !reported && statuses.length > 0 && (isComplete(assets) || statuses.some(isLost));
  });

export const isComplete = (assets: SkillAssetRequest['assets']) =>
  Object.values(assets).every((status) => status === 'SUCCESS');

const isLost = (status: string) => status === 'FAILED' || status === 'DELETED';
