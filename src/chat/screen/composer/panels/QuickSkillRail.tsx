/*
 * Lays the skills out as a single row of buttons that scrolls sideways. Each button shows the
 * skill's prompt or, failing that, its label, and a press hands the caller that same text along
 * with the skill. What was read on the button is thus what the caller receives.
 */
import { StyleSheet, Text } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { COLUMN_WIDTH, RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Skill } from '../../../engine/types';
import { quickText } from '../sending';
import { SkillIcon } from '../skills/SkillIcon';

interface QuickSkillRailProps {
  items: readonly Skill[];
  currentLocale: string;
  iconColor: string;
  /**
   * Blocks the buttons, not the row: it can still be scrolled.
   */
  disabled: boolean;
  onQuickSkillPress: (item: Skill, text: string) => void;
}

/** Skills and ready-made questions, one press away. */
export function QuickSkillRail({
  items,
  currentLocale,
  iconColor,
  disabled,
  onQuickSkillPress,
}: QuickSkillRailProps) {
  const { colors } = useTheme();
  return (
    <NoScrollBarScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.rail}
      style={styles.strip}
    >
      {items.map((item) => {
        // Already trimmed, and never taken from another language. A prompt of only spaces counts
        // as missing, so the label steps in.
        const text = quickText(item, currentLocale);
        // The title isn't tried here, so a skill with nothing but a title gets no button, though
        // the attach menu lists it.
        if (text === '') return null;
        const icon = item.icon || item.image;
        return (
          <NativePressable
            key={item.id}
            disabled={disabled}
            onPress={() => onQuickSkillPress(item, text)}
            style={[
              styles.button,
              { backgroundColor: colors.BACKGROUND.QUATERNARY, borderColor: colors.BORDER.PRIMARY },
            ]}
          >
            {icon ? <SkillIcon iconUri={icon} size={16} rounded color={iconColor} /> : null}
            <Text
              maxFontSizeMultiplier={1.35}
              numberOfLines={1}
              style={[styles.text, { color: colors.TEXT.QUATERNARY }]}
            >
              {text}
            </Text>
          </NativePressable>
        );
      })}
    </NoScrollBarScrollView>
  );
}

/**
 * A button stops growing at 280, and its text may shrink, so a long question ends in an ellipsis
 * on its one line.
 */
const styles = StyleSheet.create({
  strip: { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center', flexGrow: 0, flexShrink: 0 },
  rail: { gap: SPACE.S, paddingHorizontal: SPACE.M, paddingVertical: SPACE.XS },
  button: {
    maxWidth: 280,
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: RADIUS.PILL,
  },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
