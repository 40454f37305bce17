// What a list of reports tells: which one a tab shows, whether any is still being written, and whether a new answer
// brings anything new.
import { SubTabsNameEnum, TabsNameEnum } from '@/bazi/Bazi';
import type { ReportSearchAnswer } from './api/searchReports';
import type { Report, ReportParagraph } from './types';

export const DEEP_REPORT_TYPES = ['LIFE', 'LOVE', 'CAREER', 'WEALTH'] as const satisfies Report['type'][];

/** The in-depth reports are asked for together, in this order. */
export const DEEP_REPORT_REQUEST = ['LIFE', 'CAREER', 'LOVE', 'WEALTH'] as const satisfies Report['type'][];

export const SUB_TAB_REPORT_TYPES: Readonly<Record<SubTabsNameEnum, (typeof DEEP_REPORT_TYPES)[number]>> = {
  [SubTabsNameEnum.LifeOverview]: 'LIFE',
  [SubTabsNameEnum.Career]: 'CAREER',
  [SubTabsNameEnum.LoveAndMarriage]: 'LOVE',
  [SubTabsNameEnum.Wealth]: 'WEALTH',
};

export const hasDeepReports = (reports: readonly Report[]): boolean =>
  reports.some(({ type }) => DEEP_REPORT_TYPES.some((deep) => deep === type));

/** Agents write them: what isn't a list holds none. */
export function chaptersOf(version: Report['version'] | undefined): readonly ReportParagraph[] {
  const paragraphs = version?.content?.paragraphs;
  return Array.isArray(paragraphs) ? paragraphs : [];
}

const isBeingWritten = ({ version }: Report): boolean => version?.status === 'PROCESSING';

export const shouldStartPolling = (answer: ReportSearchAnswer | null | undefined): boolean =>
  (answer?.data?.results ?? []).some(isBeingWritten);

export function findTabReport(
  reports: readonly Report[],
  tab: string | undefined,
  subTab?: string,
): Report | undefined {
  const type = reportTypeOf(tab, subTab);
  return type && reports.find((report) => report.type === type);
}

function reportTypeOf(tab: string | undefined, subTab = ''): Report['type'] | undefined {
  switch (tab) {
    case TabsNameEnum.PersonalityReport:
      return 'PERSONALITY';
    case TabsNameEnum.Year2026Reports:
      return 'YEAR2026';
    case TabsNameEnum.InDepthReports:
      return Object.values(SubTabsNameEnum).includes(subTab as SubTabsNameEnum)
        ? SUB_TAB_REPORT_TYPES[subTab as SubTabsNameEnum]
        : 'LIFE';
    default:
      return undefined;
  }
}

/** Whether what a tab shows may have changed on the server. */
export function shouldRefreshTabReports(
  reports: readonly Report[],
  tab: string | undefined,
  subTab?: string,
): boolean {
  if (reportTypeOf(tab, subTab) === undefined) return false;
  return reports.some(isBeingWritten) || findTabReport(reports, tab, subTab)?.version?.status === 'FAILED';
}

/** The held list when the new one shows nothing else, whatever its order: then nothing has to be drawn anew. */
export function mergeReports(held: readonly Report[], next: readonly Report[]): readonly Report[] {
  if (held.length !== next.length) return next;
  const signatures = [held, next].map((reports) => reports.map(getReportSignature).sort());
  return signatures[0]?.every((signature, index) => signature === signatures[1]?.[index]) ? held : next;
}

/** Texts count by their lengths: a version that is being written only grows. */
export function getReportSignature({ id, type, updatedAt, version }: Report): string {
  const paragraphs = chaptersOf(version).map(
    ({ key, title, text }) => `${key ?? ''}:${title?.length ?? 0}:${text?.length ?? 0}`,
  );
  return [id, type, updatedAt, version?.id, version?.status, version?.locale, version?.updatedAt, paragraphs]
    .map((part) => String(part ?? ''))
    .join('|');
}
