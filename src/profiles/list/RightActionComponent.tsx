import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/ClassicButton';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PROFILE_SWIPE_ACTION_WIDTH } from './rowPull';

interface RightActionProps {
  /** How far the row has moved: 0 closed, the negative width of the action when open. */
  drag: SharedValue<number>;
  deleteChange: () => void;
}

/** The delete button that comes in from the right edge as its row moves left. */
export function RightActionComponent({ drag, deleteChange }: RightActionProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const coming = useAnimatedStyle(() => ({
    opacity: Math.min(1, Math.abs(drag.get()) / PROFILE_SWIPE_ACTION_WIDTH),
    transform: [{ translateX: drag.get() + PROFILE_SWIPE_ACTION_WIDTH }],
  }));
  return (
    <Animated.View style={[styles.fill, coming]}>
      <Button
        title={getTranslation('main:delete')}
        onPress={deleteChange}
        style={[styles.fill, styles.button, { backgroundColor: colors.BACKGROUND.DELETE }]}
        textStyle={[styles.label, { color: colors.TEXT.LIGHT }]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  button: { minWidth: 0, borderRadius: 0, paddingHorizontal: 4 },
  label: { fontSize: 14, lineHeight: 20 },
});
