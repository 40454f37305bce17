import { useEffect, useState, useSyncExternalStore } from 'react';
import { Platform, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { announce } from '@/platform/announce';
import { useTheme } from '../theme/ThemeContext';
import { subscribeToHosts, topHost, type OverlayHostState } from './overlayHosts';
import ToastManager, { type Toast } from './ToastManager';

/** Draws the toast of the moment while its host is the uppermost one. */
export function ToastLayer({ host }: { host: OverlayHostState }) {
  const shownHere = () => (topHost() === host ? ToastManager.current : null);
  const toast = useSyncExternalStore(subscribeToToast, shownHere, shownHere);

  return (
    // Always there, since browsers read out only what changes in a region that they know already.
    <View aria-live="polite" pointerEvents="none" style={[styles.layer, toast && positions[toast.position]]}>
      {toast && <ToastBubble key={toast.id} toast={toast} />}
    </View>
  );
}

function subscribeToToast(listener: () => void) {
  const unsubscribe = [ToastManager.subscribe(listener), subscribeToHosts(listener)];
  return () => unsubscribe.forEach((stop) => stop());
}

/** Those that have been seen: a toast that changes its host doesn't fade in again. */
const seen = new WeakSet<Toast>();

function ToastBubble({ toast }: { toast: Toast }) {
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const [entering] = useState(() => (seen.has(toast) ? undefined : FadeIn.duration(120)));

  useEffect(() => {
    // The other platforms read out the region by themselves.
    if (Platform.OS === 'ios' && !seen.has(toast)) announce(toast.message);
    seen.add(toast);
  }, [toast]);

  return (
    <Animated.View
      entering={entering}
      exiting={FadeOut.duration(120)}
      style={[
        styles.bubble,
        { backgroundColor: colors.POPOVER.BACKGROUND, padding: (12 * height) / REFERENCE_HEIGHT },
        toast.containerStyle,
      ]}
    >
      <Text style={[styles.message, { color: colors.POPOVER.TEXT }]}>{toast.message}</Text>
    </Animated.View>
  );
}

/** The screen for which lengths were chosen that grow with the height of the screen. */
const REFERENCE_HEIGHT = 844;

const positions = StyleSheet.create({
  top: { justifyContent: 'flex-start', paddingTop: 96 },
  center: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end', paddingBottom: 96 },
});

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', paddingHorizontal: 32 },
  bubble: { maxWidth: 420, borderRadius: 12 },
  message: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
});
