/*
 * Finds the report that belongs to the open tab and passes it to the view counter as a key, two
 * conditions and the event's parameters. The hook keeps no state: all of it is worked out from the
 * options again on each render.
 */
import { FIREBASE_REPORT_NAMES } from '@/analytics/FirebaseCoreEvents';
import { hasSucceeded } from '@/analytics/generationLedgers';
import { useFirebaseCoreView } from '@/analytics/useFirebaseCoreView';
import { findTabReport } from '../reports/reportList';
import type { Report } from '../reports/types';

interface ReportViewOptions {
  profileId: string | null;
  /** The profile is loaded and shown. */
  isReady: boolean;
  isVisible: boolean;
  reports: readonly Report[];
  tab: string;
  subTab: string;
}

/** Counts each version of a report that people get to read. */
export function useReportView(options: ReportViewOptions): void {
  const { profileId, isReady, isVisible, reports, tab, subTab } = options;
  const report = findTabReport(reports, tab, subTab);
  // Runs without a report too, since React needs the same hooks on every render: the key is then
  // empty and both conditions are false. Profile p, report r and version v give p:r:v, so a new
  // version has a key of its own.
  useFirebaseCoreView(
    'report_view',
    report ? `${profileId}:${report.id}:${report.version?.id}` : '',
    isReady && report !== undefined && hasSucceeded(report),
    isVisible && report !== undefined,
    { report_type: FIREBASE_REPORT_NAMES[report?.type ?? ''] ?? '其他报告' },
  );
}
