// What a report goes through: asked for, written for a while, finished or failed.
import { randomUUID } from 'node:crypto';
import type { Store } from '../lib/store';
import { reportParagraphs } from './texts';

export const REPORT_TYPES = ['PERSONALITY', 'LIFE', 'LOVE', 'CAREER', 'WEALTH', 'YEAR2026'] as const;
export type ReportType = (typeof REPORT_TYPES)[number];

/** The first of several reports is ready after so long, the others one by one. */
const WRITING_MS = 8_000;
const NEXT_MS = 6_000;

interface Report {
  id: string;
  userId: string;
  profileIds: string[];
  type: ReportType;
  updatedAt: string;
  version: {
    id: string;
    status: 'PROCESSING' | 'FAILED' | 'SUCCESS';
    /** Of the text. Reports that people come with have none until somebody reads them. */
    locale: string;
    createdAt: string;
    updatedAt: string;
    content?: { paragraphs: ReturnType<typeof reportParagraphs> };
  };
}

const table = (store: Store) => store.table<Report>('reports');
/** When a version that is being written will be finished; not for the app to see. */
const deadlines = (store: Store) => store.table<{ at: number }>('reportDeadlines');

/** `locale`: of who reads them. */
export function reportsOf(store: Store, userId: string, locale = ''): Report[] {
  const own = [...table(store).values()].filter((report) => report.userId === userId);
  own.forEach((report) => finishInTime(store, report, locale));
  return own;
}

/** Has reports written for a profile, each anew. One that is being written already isn't begun again. */
export function writeReports(
  store: Store,
  { userId, profileId, locale }: { userId: string; profileId: string; locale: string },
  types: readonly ReportType[],
): void {
  const known = reportsOf(store, userId).filter(({ profileIds }) => profileIds.includes(profileId));
  types.forEach((type, index) => {
    const report = known.find((one) => one.type === type);
    if (report?.version.status === 'PROCESSING') return;
    const now = new Date().toISOString();
    const version = {
      id: randomUUID(),
      status: 'PROCESSING',
      locale,
      createdAt: now,
      updatedAt: now,
    } as const;
    const id = report?.id ?? randomUUID();
    table(store).set(id, { id, userId, profileIds: [profileId], type, updatedAt: now, version });
    deadlines(store).set(version.id, { at: Date.now() + WRITING_MS + index * NEXT_MS });
  });
}

/** Has a failed version written again. Any other can't be mended. */
export function mendReport(store: Store, report: Report, versionId: string): boolean {
  const { version } = report;
  if (version.id !== versionId || version.status !== 'FAILED') return false;
  settle(report, 'PROCESSING');
  deadlines(store).set(version.id, { at: Date.now() + WRITING_MS });
  return true;
}

/** Ends the writing at once, for people who come with reports. */
export function finishReports(store: Store, profileId: string, status: 'SUCCESS' | 'FAILED'): void {
  for (const report of table(store).values()) {
    if (!report.profileIds.includes(profileId)) continue;
    if (status === 'FAILED') settle(report, status);
    else deadlines(store).delete(report.version.id);
  }
}

function finishInTime(store: Store, report: Report, locale: string): void {
  if (report.version.status !== 'PROCESSING') return;
  if (Date.now() < (deadlines(store).get(report.version.id)?.at ?? 0)) return;
  report.version.locale ||= locale;
  if (report.version.locale) settle(report, 'SUCCESS');
}

function settle(report: Report, status: Report['version']['status']): void {
  const now = new Date().toISOString();
  Object.assign(report.version, { status, updatedAt: now });
  report.updatedAt = now;
  if (status === 'SUCCESS') {
    report.version.content = { paragraphs: reportParagraphs(report.type, report.version.locale) };
  }
}
