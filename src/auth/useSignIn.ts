import { useRouter } from 'expo-router';
import { useAuthStore } from '@/core/session/useAuthStore';

/** Leads guests who ask for it to the sign-in, from which they come back to the given route. */
export function useSignIn(): (returnTo: string) => void {
  const router = useRouter();
  return (returnTo) => {
    void useAuthStore.getState().setLoginRedirectBackURL(returnTo);
    router.push('/(auth)/login');
  };
}
