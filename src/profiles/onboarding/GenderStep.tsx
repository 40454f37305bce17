import Check from 'lucide-react-native/icons/check';
import type { ImageRequireSource } from 'react-native';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { THEME_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { BirthEntry } from './birthEntry';
import { QuestionScene, type EntryStepProps } from './StepScene';

export function GenderStep({ entry, onChange, ...scene }: EntryStepProps) {
  const { getTranslation } = useTranslation();
  const title = getTranslation('onboarding:genderTitle');
  const option = (gender: BirthEntry['gender']) => ({
    isSelected: entry.gender === gender,
    onPress: () => onChange((latest) => ({ ...latest, gender })),
  });
  return (
    <QuestionScene {...scene} title={title}>
      <View role="radiogroup" aria-label={title} style={styles.options}>
        <GenderOption
          {...option('男')}
          label={getTranslation('onboarding:genderMale')}
          picture={THEME_ICONS.SUN}
        />
        <GenderOption
          {...option('女')}
          label={getTranslation('onboarding:genderFemale')}
          picture={THEME_ICONS.MOON}
        />
      </View>
    </QuestionScene>
  );
}

interface GenderOptionProps {
  label: string;
  picture: ImageRequireSource;
  isSelected: boolean;
  onPress: () => void;
}

function GenderOption({ label, picture, isSelected, onPress }: GenderOptionProps) {
  const { colors } = useTheme();
  return (
    <NativePressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      style={[
        styles.option,
        { borderColor: isSelected ? colors.BORDER.SELECT_CARD : colors.BORDER.PRIMARY },
        isSelected && styles.selected,
      ]}
    >
      <AppImage source={picture} contentFit="contain" transition={0} style={styles.picture} />
      <Text
        style={[
          styles.label,
          { color: colors.TEXT.QUATERNARY, fontFamily: isSelected ? SERIF_BOLD : SERIF_REGULAR },
        ]}
      >
        {label}
      </Text>
      {isSelected && (
        <View style={[styles.mark, { backgroundColor: colors.BORDER.SELECT_CARD }]}>
          <Check size={14} color={colors.TEXT.LIGHT} />
        </View>
      )}
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', gap: 16 },
  option: {
    flex: 1,
    height: 204,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    borderWidth: 1,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
  selected: { backgroundColor: 'rgba(255, 255, 255, 0.92)', boxShadow: '0 0 0 1px #B68A4B' },
  picture: { width: 96, height: 96 },
  label: { fontSize: 18, lineHeight: 26 },
  mark: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
