/*
 * Draws a rename and a delete button whose place and opacity follow the swipe of their row. The
 * value of the swipe comes from outside and is only read here, in an animated style, so a drag
 * needs no new React drawing. Presses go straight to the two callbacks, and nothing here moves the
 * row back.
 */
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/ClassicButton';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * Serves as both the distance the buttons travel and the range of their fade.
 */
export const THREAD_SWIPE_ACTION_WIDTH = 160;

interface HistoryActionsProps {
  /** How far the row has moved: 0 closed, the negative width of the actions when open. */
  drag: SharedValue<number>;
  renameChange: () => void;
  deleteChange: () => void;
}

/** The two buttons that come in from the right edge as their row moves left. */
export function HistoryActions({ drag, renameChange, deleteChange }: HistoryActionsProps) {
  const { BACKGROUND, TEXT } = useTheme().colors;
  const { getTranslation: t } = useTranslation();
  // At a drag of 0 the buttons are invisible and 160 to the right; at -80 they are half opaque and
  // 80 away; at -160 they are opaque and in place. Past that the opacity stays at 1, while they go
  // on moving left with the row.
  const coming = useAnimatedStyle(() => ({
    opacity: Math.min(1, Math.abs(drag.get()) / THREAD_SWIPE_ACTION_WIDTH),
    transform: [{ translateX: drag.get() + THREAD_SWIPE_ACTION_WIDTH }],
  }));
  return (
    <Animated.View style={[styles.actions, coming]}>
      <Button
        title={t('agent:tool.rename')}
        onPress={renameChange}
        style={[styles.button, { backgroundColor: BACKGROUND.SENARY }]}
        textStyle={[styles.label, { color: TEXT.QUATERNARY }]}
      />
      <Button
        title={t('main:delete')}
        onPress={deleteChange}
        style={[styles.button, { backgroundColor: BACKGROUND.DELETE }]}
        textStyle={[styles.label, { color: TEXT.LIGHT }]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  actions: { flex: 1, flexDirection: 'row' },
  button: { flex: 1, minWidth: 0, borderRadius: 0, paddingHorizontal: 4 },
  label: { fontSize: 14, lineHeight: 20 },
});
