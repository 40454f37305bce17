import { useNavigationContainerRef } from 'expo-router';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { isStray } from './doublePress';

/** Keeps the second half of a double press from the screen that the first half has led to. */
export function WithoutStrayPresses({ children }: { children: ReactNode }) {
  const navigation = useNavigationContainerRef();
  return (
    <View
      onStartShouldSetResponderCapture={({ nativeEvent: { timestamp, pageX, pageY } }) =>
        isStray({ on: keyOf(navigation.getCurrentRoute()), at: timestamp, x: pageX, y: pageY })
      }
      // So laid out it has no native view. Android would take the touch from all that lies in that one, lists included.
      style={{ display: 'contents' }}
    >
      {children}
    </View>
  );
}

/** A screen keeps it while its address changes. */
const keyOf = (route?: { key: string }) => route?.key;
