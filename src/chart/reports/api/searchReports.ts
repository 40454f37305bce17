/*
 * Looks up a profile's reports by POST and shows the results to analytics in passing, without
 * making the caller wait for that.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import type { Report } from '../types';
import { postToReports } from './reportsCall';

export type ReportSearchAnswer = ApiEnvelope<{ results?: Report[] } | null>;

/** The reports of a profile. Analytics learn from every answer which of them have arrived. */
export async function searchReports(
  query: { filter: { profileIds: string } },
  options?: RequestOptions,
): Promise<ReportSearchAnswer> {
  // Logging is off unless the caller's options turn it on, since they are spread last.
  const answer: ReportSearchAnswer = await postToReports('/search', query, { enableLog: false, ...options });
  const results = answer.data?.results;
  // An empty list is passed on too; an answer with another code or without a list goes only to the
  // caller.
  if (answer.code === 1 && Array.isArray(results)) {
    void firebaseAnalytics.observeReportResults(results, query.filter.profileIds);
  }
  return answer;
}
