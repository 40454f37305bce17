import { attempt } from '@/core/logs/logFailure';
import { clearChatListCache } from '@/core/storage/chatListCache';
import { clearThreadsCache } from '@/core/storage/threadCache';
import { runSignOutStep } from './signOutRegistry';
import { useUserStore } from './useUserStore';

let latest = Promise.resolve();

/** Empties everything that belongs to the signed-in user. Never fails. */
export const forgetUser = (about: { hadSession: boolean }): Promise<void> => (latest = emptyRooms(about));

/** To be awaited before the next user's tokens are stored: if the app ends right after that, nothing is left to mix. */
export const lastUserIsForgotten = (): Promise<void> => latest;

/** In this order. What fails holds up only its own group. */
async function emptyRooms({ hadSession }: { hadSession: boolean }): Promise<void> {
  if (hadSession) await attempt('清除归因用户信息失败:', () => runSignOutStep('attributionUser'));
  await attempt('清除用户信息或认证状态失败:', () => useUserStore.getState().clearUserInfo());
  await attempt('清除缓存失败:', async () => {
    await clearChatListCache();
    await clearThreadsCache();
    await runSignOutStep('profileListCache');
    await runSignOutStep('unsentQuestions');
  });
  await attempt('清除 store 数据失败:', async () => {
    await runSignOutStep('agents');
    await runSignOutStep('profilesByUser');
    await runSignOutStep('mainProfile');
    await runSignOutStep('assets');
    await runSignOutStep('profilesDashboard');
  });
  // What opens from here on finds empty rooms.
  if (hadSession) await attempt('关闭用户页面失败:', () => runSignOutStep('screens'));
}
