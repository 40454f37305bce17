import { attempt } from '@/core/logs/logFailure';
import { clearChatListCache } from '@/core/storage/chatListCache';
import { clearThreadsCache } from '@/core/storage/threadCache';
import { runSignOutStep } from './signOutRegistry';
import { useUserStore } from './useUserStore';

/** Empties everything that belongs to the signed-in user, in this order. What fails holds up only its own group. */
export async function forgetUser({ hadSession }: { hadSession: boolean }): Promise<void> {
  if (hadSession) await attempt('清除归因用户信息失败:', () => runSignOutStep('attributionUser'));
  await attempt('清除用户信息或认证状态失败:', () => useUserStore.getState().clearUserInfo());
  await attempt('清除缓存失败:', async () => {
    await clearChatListCache();
    await clearThreadsCache();
    await runSignOutStep('profileListCache');
  });
  await attempt('清除 store 数据失败:', async () => {
    await runSignOutStep('agents');
    await runSignOutStep('profilesByUser');
    await runSignOutStep('mainProfile');
    await runSignOutStep('assets');
    await runSignOutStep('profilesDashboard');
  });
}
