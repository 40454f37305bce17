import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { useMainProfileStore } from '../useMainProfileStore';
import { postToProfiles } from './profilesCall';

/** Makes a profile the user's own. The home screen then loads it when it is next looked at. */
export async function setDefaultProfile(
  body: { profileId: string },
  options?: RequestOptions,
): Promise<ApiEnvelope> {
  const answer = await postToProfiles('/set-default', body, { enableLog: true, ...options });
  if (answer.code === 1) useMainProfileStore.getState().requestDefaultProfileRefresh();
  return answer;
}
