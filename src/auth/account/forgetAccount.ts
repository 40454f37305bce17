import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { apiService } from '@/core/http/ApiService';
import { forgetDiagnostics } from '@/core/logs/AuthDiagnostics';
import { attempt } from '@/core/logs/logFailure';
import { forgetGuidanceOfUser } from '@/home/daily/storedGuidance';
import { deleteFilesOfUsers } from '@/platform/filesOfUsers';
import { keyValue } from '@/platform/keyValue';

const STORAGE_KEY = 'deleted_account';

/** To be said before the sign-out: if the app ends in the middle, the next start without a session finishes it. */
export const noteDeletedAccount = (userId: string): Promise<void> => keyValue.set(STORAGE_KEY, userId);

export async function finishDeletion(): Promise<void> {
  const userId = await keyValue.get(STORAGE_KEY);
  if (userId) await forgetAccount(userId);
}

/**
 * What a sign-out leaves on the device for the user's return goes with a deleted account, and so does every log that may
 * tell of them. Comes after the sign-out, which still writes some. Never fails.
 */
export async function forgetAccount(userId: string): Promise<void> {
  const client = apiService.getHttpClient();
  const steps = [
    () => client.clearMetrics(),
    () => client.clearCache(),
    () => firebaseAnalytics.forgetRequests(),
    () => forgetGuidanceOfUser(userId),
    // Whatever is kept for each user has the id in its name.
    async () => keyValue.removeMany((await keyValue.keys()).filter((key) => key.includes(userId))),
    deleteFilesOfUsers,
    forgetDiagnostics,
    () => keyValue.remove(STORAGE_KEY),
  ];
  for (const step of steps) await attempt('清除已注销账号的数据失败:', step);
}
