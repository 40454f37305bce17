/*
 * Posts a request for luck periods to the address of one profile and returns the envelope of the
 * answer. A failed request isn't caught here, so the caller has to handle the rejection.
 */
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { profileUrl } from '@/profiles/api/profilesCall';
import type { LuckCycleNode, LuckCyclesRequest } from './luckCycleTypes';

/** What a period of a profile's luck brings, with the periods around it. */
export async function getLuckCycles(
  params: { profileId: string; data: LuckCyclesRequest },
  options?: RequestOptions,
): Promise<ApiEnvelope<{ results?: LuckCycleNode[] } | null>> {
  // `options` is spread last, so a caller can turn the log on again.
  const { data } = await apiService
    .getHttpClient()
    .post<ApiEnvelope<{ results?: LuckCycleNode[] } | null>>(
      `${profileUrl(params.profileId)}/get-luck-cycles`,
      params.data,
      { enableLog: false, ...options },
    );
  return data;
}
