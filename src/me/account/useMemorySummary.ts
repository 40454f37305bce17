import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/useAuth';
import { getUserMemory, type UserMemory } from '@/chat/engine/api/userMemory';
import { logFailure } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { tryUntilDone } from '@/core/util/tryUntilDone';
import type { Logout } from './Logout';

interface Summary {
  /** The session and the user that it belongs to. */
  owner: string;
  memory: UserMemory | null;
}

/**
 * What the agents remember of the signed-in user, `null` while that isn't known. It is loaded whenever people come to
 * the screen, and the user's record with it. During the sign-out everything stays as it was.
 */
export function useMemorySummary(userId: string | undefined, logout: Logout): UserMemory | null {
  const { isAuthenticated, getUserInfo } = useAuth();
  const authVersion = useAuthStore((state) => state.authVersion);
  const isLeaving = useStore(logout.state, ({ leaving }) => leaving !== null);
  const owner = `${authVersion}:${userId ?? ''}`;
  const [summary, setSummary] = useState<Summary>();

  useFocusEffect(
    // A new function runs at once: for another session or user there is other data to load.
    useCallback(() => {
      if (!isAuthenticated || logout.isRunning) return;
      let isCurrent = true;
      const stopTrying = tryUntilDone(async () => {
        const memory = await getUserMemory().catch((error: unknown) => {
          logFailure('Fetch user memory summary failed:', error, 'warn');
          return null;
        });
        if (isCurrent && !logout.isRunning) setSummary({ owner, memory });
        return memory !== null;
      });
      void getUserInfo();
      return () => {
        isCurrent = false;
        stopTrying();
      };
    }, [isAuthenticated, owner, logout, getUserInfo]),
  );
  const isOwn = isLeaving || (isAuthenticated && summary?.owner === owner);
  return (isOwn && summary?.memory) || null;
}
