import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { attempt } from '@/core/logs/logFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { SerialQueues } from '@/core/util/serialQueue';
import { forgetGuidanceOf } from '@/home/daily/storedGuidance';
import type { ProfileChanges } from '../types';
import { useMainProfileStore } from '../useMainProfileStore';
import { profileUrl } from './profilesCall';

/** By profile: side by side, or while one is being repeated, the older of two edits could be the last to arrive. */
const edits = new SerialQueues();

/** Changes the given fields alone. The home screen loads its profile anew when it is next looked at. */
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
    // The guidance that the device keeps is that of the old chart.
    const isRenamedOnly = Object.keys(changes).every((field) => field === 'nickname');
    if (data.code === 1 && !isRenamedOnly) {
      await attempt('Failed to remove old guidance:', () => forgetGuidanceOf(profileId));
    }
    const { mainProfile, requestDefaultProfileRefresh } = useMainProfileStore.getState();
    if (data.code === 1 && mainProfile?.id === profileId) requestDefaultProfileRefresh();
    return data;
  });
}
