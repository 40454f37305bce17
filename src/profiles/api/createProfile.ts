import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseFailureReason } from '@/analytics/FirebaseCoreEvents';
import { SENT_ONCE } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import type { NewProfile, Profile } from '../types';
import { postToProfiles } from './profilesCall';

/** Creates a profile: success is code 1 with `data.id`. Every attempt is counted with its outcome. */
export async function createProfile(
  body: NewProfile,
  options?: RequestOptions,
): Promise<ApiEnvelope<Profile | null>> {
  firebaseAnalytics.trackCoreEvent('chart_create_start');
  const startedAt = Date.now();
  const countFailure = (reason: unknown) =>
    firebaseAnalytics.trackCoreEvent('chart_create_fail', {
      failure_reason: getFirebaseFailureReason(reason),
      duration_ms: Date.now() - startedAt,
    });
  try {
    const fixed = { enableLog: true, ...SENT_ONCE };
    const answer = await postToProfiles<Profile | null>('', body, { ...fixed, ...options });
    if (answer.code === 1 && answer.data?.id) {
      firebaseAnalytics.trackCoreEvent('chart_create_success', { duration_ms: Date.now() - startedAt });
    } else countFailure(answer);
    return answer;
  } catch (error) {
    countFailure(error);
    throw error;
  }
}
