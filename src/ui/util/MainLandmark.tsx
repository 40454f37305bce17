import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** What screen readers jump to as the main part of the page. Navigators lay it around their screens. */
export const MainLandmark = ({ children }: { children: ReactNode }) => (
  <View role="main" style={styles.fill}>
    {children}
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
