import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseFailureReason } from '@/analytics/FirebaseCoreEvents';
import { SENT_ONCE } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { postToReports } from './reportsCall';

/** Success is code 1 with a true result. */
export type ReportAnswer = ApiEnvelope<{ result?: boolean } | null>;

/** Has reports written, and counts for each type how that began. */
export async function requestReports(
  path: string,
  body: { profileId: string },
  types: readonly string[],
  options?: RequestOptions,
): Promise<ReportAnswer> {
  const attempts = firebaseAnalytics.beginReportRequest(body.profileId, types);
  try {
    const fixed = { enableLog: true, ...SENT_ONCE };
    const answer: ReportAnswer = await postToReports(path, body, { ...fixed, ...options });
    if (answer.code === 1 && answer.data?.result === true) {
      void firebaseAnalytics.acceptReportRequest(attempts);
      void firebaseAnalytics.rememberFirstReportRequest(body.profileId, types);
    } else firebaseAnalytics.failReportRequest(attempts, getFirebaseFailureReason(answer));
    return answer;
  } catch (error) {
    firebaseAnalytics.failReportRequest(attempts, getFirebaseFailureReason(error));
    throw error;
  }
}
