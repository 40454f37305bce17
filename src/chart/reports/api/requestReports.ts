/*
 * Posts a request for reports through settleSentOnce, and gives it a search of the profile's
 * reports as a second way to learn whether the writing has begun. Analytics attempts are opened
 * before the post and marked as accepted or failed before the caller gets the answer or the error.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseFailureReason } from '@/analytics/FirebaseCoreEvents';
import { SENT_ONCE, settleSentOnce } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { postToReports } from './reportsCall';
import { searchReports } from './searchReports';

/** Success is code 1 with a true result. */
export type ReportAnswer = ApiEnvelope<{ result?: boolean } | null>;

/** Has reports written, never twice for a lost answer, and counts for each type how that began. */
export async function requestReports(
  path: string,
  body: { profileId: string },
  types: readonly string[],
  options?: RequestOptions,
): Promise<ReportAnswer> {
  const attempts = firebaseAnalytics.beginReportRequest(body.profileId, types);
  try {
    const fixed = { enableLog: true, ...SENT_ONCE };
    // The key is made of the profile and the types in their given order; JSON keeps the parts
    // apart whatever characters they hold.
    const answer = await settleSentOnce<ReportAnswer>(
      `reports ${JSON.stringify([body.profileId, ...types])}`,
      () => postToReports(path, body, { ...fixed, ...options }),
      (since) => findBegun(body.profileId, types, since),
    );
    // A refusal that arrives as a normal answer, such as code 1 with a false result, counts as
    // failed but is still returned, not thrown.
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

async function findBegun(
  profileId: string,
  types: readonly string[],
  since: number,
): Promise<ReportAnswer | undefined> {
  const { data } = await searchReports({ filter: { profileIds: profileId } });
  // A missing or unreadable createdAt parses to NaN, and NaN >= since is false, so such a report
  // is no proof.
  const begun = data?.results?.filter(({ version }) => Date.parse(version?.createdAt) >= since);
  // One type too few leaves it open: with LIFE and LOVE requested and only LIFE found, the outcome
  // is undefined.
  const isBegun = types.every((type) => begun?.some((report) => report.type === type));
  return isBegun ? { code: 1, data: { result: true } } : undefined;
}
