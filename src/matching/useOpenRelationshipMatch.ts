import { useRouter } from 'expo-router';
import { useCallback } from 'react';

/** The way to the matches. Guests learn there what they are. Stays the same as long as the router. */
export function useOpenRelationshipMatch() {
  const router = useRouter();
  return useCallback(() => router.push('/relationship'), [router]);
}
