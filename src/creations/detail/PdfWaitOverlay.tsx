/*
 * Blocks the screen from the moment it is mounted, first invisibly, then, once a timer has run
 * out, with a dimmed ground and a dialog that holds a spinner, a label and a close control. The
 * only state is whether the wait has become long. How long the overlay stays is up to the parent,
 * which mounts and removes it; `onCancel` merely passes the wish on.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { APP_MODAL } from '@/ui/overlay/AppModal';
import ModalHeader from '@/ui/overlay/ModalHeader';
import type { ThemeColors } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { LiveText } from '@/ui/util/LiveText';

interface PdfWaitOverlayProps {
  colors: ThemeColors;
  /** What is being done. */
  label: string;
  /**
   * Cannot be reached during the first 300 milliseconds, as the dialog with its close control is
   * not drawn yet.
   */
  onCancel: () => void;
}

/**
 * A job of 200 milliseconds never shows the dialog, so it does not flash; one of 2000 shows it for
 * about 1700.
 */
const DELAY_MS = 300;

/** Keeps touches away while the server makes a file. It only shows itself when that takes a while. */
export function PdfWaitOverlay({ colors, label, onCancel }: PdfWaitOverlayProps) {
  const [isLong, setIsLong] = useState(false);
  // Counts from mounting only; a new label does not start the wait again.
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), DELAY_MS);
    // A job that ends early removes the overlay, and the timer must not fire after that.
    return () => clearTimeout(timer);
  }, []);
  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        styles.cover,
        isLong && { backgroundColor: colors.BACKGROUND.MODAL_OVERLAY },
      ]}
    >
      <Pressable
        aria-hidden
        accessible={false}
        tabIndex={-1}
        style={[StyleSheet.absoluteFill, styles.still]}
      />
      {isLong && (
        <View
          accessibilityViewIsModal
          style={[styles.dialog, { backgroundColor: colors.MODAL.PRIMARY.BACKGROUND }]}
        >
          <ModalHeader onClose={onCancel} />
          <LoadingIndicator isLoading size={32} style={styles.ring} />
          <LiveText style={[styles.label, { color: colors.TEXT.PRIMARY }]}>{label}</LiveText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { alignItems: 'center', justifyContent: 'center', padding: SPACE.L },
  still: { cursor: 'auto' },
  dialog: {
    width: '100%',
    maxWidth: APP_MODAL.dialogMinWidth,
    borderRadius: APP_MODAL.dialogBorderRadius,
    paddingBottom: SPACE.XL,
  },
  ring: { alignSelf: 'center' },
  label: {
    marginTop: SPACE.L,
    paddingHorizontal: SPACE.L,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
});
