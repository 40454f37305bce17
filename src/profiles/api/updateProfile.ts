import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { SerialQueues } from '@/core/util/serialQueue';
import type { ProfileChanges } from '../types';
import { profileUrl } from './profilesCall';

/** By profile: side by side, or while one is being repeated, the older of two edits could be the last to arrive. */
const edits = new SerialQueues();

/** Changes the given fields alone. */
export function updateProfile(
  { profileId, data: changes }: { profileId: string; data: ProfileChanges },
  options?: RequestOptions,
): Promise<ApiEnvelope> {
  const authVersion = currentAuthVersion();
  return edits.run(profileId, async () => {
    assertCurrentAuthSession(authVersion);
    const { data } = await apiService
      .getHttpClient()
      .patch<ApiEnvelope>(profileUrl(profileId), changes, options);
    return data;
  });
}
