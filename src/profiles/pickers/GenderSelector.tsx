import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';

export type Gender = '男' | '女';

interface GenderSelectorProps {
  selectedGender: Gender;
  /** Also called for the option that is chosen already. */
  onSelectGender: (value: Gender) => void;
  style?: StyleProp<ViewStyle>;
}

const OPTIONS = [
  { value: '男', text: 'home:solar.male' },
  { value: '女', text: 'home:solar.female' },
] as const;

export default function GenderSelector({ selectedGender, onSelectGender, style }: GenderSelectorProps) {
  const { getTranslation } = useTranslation();
  const { GENDER_SELECTED, GENDER_UNSELECTED } = useTheme().colors.BUTTON;
  return (
    <View
      role="radiogroup"
      aria-label={getTranslation('onboarding:genderLabel')}
      style={[styles.pill, style]}
    >
      {OPTIONS.map(({ value, text }) => {
        const isSelected = value === selectedGender;
        const look = isSelected ? GENDER_SELECTED : GENDER_UNSELECTED;
        return (
          <NativePressable
            key={value}
            accessibilityRole="radio"
            accessibilityState={{ checked: isSelected }}
            onPress={() => onSelectGender(value)}
            style={[styles.option, { backgroundColor: look.BACKGROUND }]}
          >
            <ShrinkingText
              minimumFontScale={0.8}
              style={[styles.label, isSelected && styles.selected, { color: look.TEXT }]}
            >
              {getTranslation(text)}
            </ShrinkingText>
          </NativePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', height: 32, borderRadius: 14, overflow: 'hidden' },
  // They don't grow: on phones they would take all the room that there is.
  option: {
    flexShrink: 1,
    minWidth: 54,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
  },
  label: { fontSize: 14, lineHeight: 20 },
  selected: { fontWeight: '500' },
});
