import { useEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { focusScreen } from '@/platform/screenFocus';

/** What screen readers jump to as the main part of the page. Navigators lay it around their screens. */
export function MainLandmark({ children }: { children: ReactNode }) {
  const screen = useRef<View>(null);
  useEffect(() => focusScreen(screen.current), []);
  return (
    <View ref={screen} role="main" style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
