import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseFailureReason } from '@/analytics/FirebaseCoreEvents';
import { SENT_ONCE, settleSentOnce } from '@/core/http/sentOnce';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { recordOf } from '@/core/util/json';
import type { NewProfile, Profile } from '../types';
import { postToProfiles } from './profilesCall';
import { searchProfiles } from './searchProfiles';

/**
 * Creates a profile, and never a second one for a lost answer: success is code 1 with `data.id`. Every attempt is counted
 * with its outcome.
 */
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
    const answer = await settleSentOnce(
      `profile ${JSON.stringify(body)}`,
      () => postToProfiles<Profile | null>('', body, { ...fixed, ...options }),
      (since) => findCreated(body, since),
    );
    if (answer.code === 1 && answer.data?.id) {
      firebaseAnalytics.trackCoreEvent('chart_create_success', { duration_ms: Date.now() - startedAt });
    } else countFailure(answer);
    return answer;
  } catch (error) {
    countFailure(error);
    throw error;
  }
}

async function findCreated(
  { nickname, gender, solarTime }: NewProfile,
  since: number,
): Promise<ApiEnvelope<Profile> | undefined> {
  const { second: _, ...moment } = solarTime;
  const { data } = await searchProfiles({
    sort: [{ field: 'createdAt', order: -1 }],
    pagination: { offset: 0, limit: 10 },
  });
  const created = data.results.find(
    (profile) =>
      Date.parse(profile.createdAt ?? '') >= since &&
      profile.gender === gender &&
      // The server finds a name for who has none.
      (!nickname?.trim() || profile.nickname === nickname.trim()) &&
      Object.entries(moment).every(([part, value]) => recordOf(profile.solarTime)[part] === value),
  );
  return created && { code: 1, data: created };
}
