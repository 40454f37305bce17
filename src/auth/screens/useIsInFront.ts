import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';

/** Tells, after a wait, whether people still see the screen: if not, it must not take them anywhere. */
export function useIsInFront(): () => boolean {
  const isInFront = useRef(false);
  useFocusEffect(
    useCallback(() => {
      isInFront.current = true;
      return () => {
        isInFront.current = false;
      };
    }, []),
  );
  return () => isInFront.current;
}
