import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { getUserInfo } from '@/auth/session/userRecord';
import { attempt } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { onAppReturn } from '@/core/util/onAppReturn';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';

const LEAST_GAP_MS = 5000;
const AFTER_FOCUS_MS = 250;
const AFTER_RETURN_MS = 750;

/** Keeps the user's record fresh: loads it again soon after the screen, or the whole app, comes to the front. */
export function useUserInfoRefresh() {
  const [reload] = useState(createPacedReload);
  useFocusEffect(
    useCallback(() => {
      reload.schedule(AFTER_FOCUS_MS);
      return reload.cancel;
    }, [reload]),
  );
  useEffect(() => {
    const stopListening = onAppReturn(() => reload.schedule(AFTER_RETURN_MS));
    return () => {
      stopListening();
      reload.cancel();
    };
  }, [reload]);
  return { refreshUserInfo: reload.refreshUserInfo };
}

/** One at a time, and not more often than every few seconds. A later schedule takes the place of an earlier one. */
function createPacedReload() {
  let isRunning = false;
  let lastStart = 0;
  let cancel = () => {};

  const refreshUserInfo = async () => {
    if (!useAuthStore.getState().isAuthenticated || isRunning) return;
    const elapsed = Date.now() - lastStart;
    // A clock that was set back must not end the refreshing.
    if (elapsed >= 0 && elapsed < LEAST_GAP_MS) {
      const rest = LEAST_GAP_MS - elapsed;
      return console.log(`用户信息刷新被限制，距离上次刷新仅 ${elapsed}ms，需要等待 ${rest}ms`);
    }
    isRunning = true;
    lastStart = Date.now();
    await attempt('刷新用户信息失败:', async () => {
      await getUserInfo();
      console.log('用户信息刷新成功');
    });
    isRunning = false;
  };

  return {
    refreshUserInfo,
    schedule(delayMs: number) {
      cancel();
      cancel = scheduleAfterInteractions(() => void refreshUserInfo(), { delayMs });
    },
    cancel: () => cancel(),
  };
}
