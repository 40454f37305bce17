import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';
import { useAuth } from './useAuth';
import { useAuthStore } from '@/core/session/useAuthStore';

/** Sends guests to the sign-in, from which they come back. Whether somebody is signed in. */
export function useSignInFirst(returnTo: string): boolean {
  const router = useRouter();
  const { isAuthenticated, isLoading } = useAuth();
  const isGuest = !isLoading && !isAuthenticated;
  // A screen behind others stays quiet: it would send away whoever is in front.
  useFocusEffect(
    useCallback(() => {
      if (!isGuest) return;
      void useAuthStore.getState().setLoginRedirectBackURL(returnTo);
      router.replace('/(auth)/login');
    }, [isGuest, returnTo, router]),
  );
  return isAuthenticated && !isLoading;
}
