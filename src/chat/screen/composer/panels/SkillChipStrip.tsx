/*
 * Draws skills as chips with icon, label and cross, where the entire chip is the button that
 * removes it. The label is also what messageWithChip puts on the first line of the message, so the
 * chip shows what will be sent.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { RADIUS } from '@/ui/theme/Measures';
import type { Skill } from '../../../engine/types';
import { skillText } from '../sending';
import { SkillIcon } from '../skills/SkillIcon';

interface SkillChipStripProps {
  items: readonly Skill[];
  currentLocale: string;
  /**
   * Gets no id, so the caller can't tell which chip was pressed. That is enough for
   * ComposerPrelude, which passes a list of one; several chips would need the skill handed over.
   */
  onCloseSkill: () => void;
}

/** The skill that begins the next message. A press takes it away. */
export function SkillChipStrip({ items, currentLocale, onCloseSkill }: SkillChipStripProps) {
  const { getTranslation } = useTranslation();
  return (
    <NoScrollBarScrollView horizontal keyboardShouldPersistTaps="handled" style={styles.strip}>
      {items.map((skill) => {
        // Only the label counts, with no fallback to title or prompt. If it's missing in this
        // locale the chip has no name, and messageWithChip adds no line for it.
        const name = skillText(skill.label, currentLocale);
        return (
          <NativePressable
            key={skill.id}
            accessibilityLabel={getTranslation('chat:composer.remove', { name })}
            hitSlop={6}
            onPress={onCloseSkill}
            style={styles.chip}
          >
            <SkillIcon iconUri={skill.icon || skill.image} size={10} color={BLUE} />
            <Text numberOfLines={1} maxFontSizeMultiplier={1.35} style={styles.name}>
              {name}
            </Text>
            <X size={12} color={BLUE} />
          </NativePressable>
        );
      })}
    </NoScrollBarScrollView>
  );
}

/** Set apart from the warm colours of what the user writes. */
const BLUE = '#0385FF';

/**
 * The colours are fixed, not read from the theme, so the chip looks the same in each one.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  chip: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: RADIUS.PILL,
    backgroundColor: '#E9F4FF',
  },
  name: { fontSize: 14, lineHeight: 20, color: '#0467C4' },
});
