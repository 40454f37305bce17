import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The same colour as the phone's own splash picture, so that one start is one surface. */
export const SPLASH_COLOR = '#FEFBF6';

export const SplashBackdrop = ({ children }: { children?: ReactNode }) => (
  <View style={styles.backdrop}>{children}</View>
);

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: SPLASH_COLOR },
});
