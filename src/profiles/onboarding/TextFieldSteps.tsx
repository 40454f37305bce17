import type { LucideIcon } from 'lucide-react-native';
import MapPin from 'lucide-react-native/icons/map-pin';
import User from 'lucide-react-native/icons/user';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_PLACEHOLDER, PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import LocationAutocompleteInput from '../places/LocationAutocompleteInput';
import StableSingleLineTextInput from '../places/StableSingleLineTextInput';
import { QuestionScene, type EntryStepProps } from './StepScene';

export function LocationStep({ entry, onChange, ...scene }: EntryStepProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const title = getTranslation('onboarding:locationTitle');
  return (
    <QuestionScene {...scene} title={title} hasField>
      <LocationAutocompleteInput
        {...useFieldProps(title)}
        placeholder={getTranslation('onboarding:locationPlaceholder')}
        value={entry.location}
        onChangeText={(location) => onChange((latest) => ({ ...latest, location }))}
        leftElement={<FieldIcon icon={MapPin} />}
        containerStyle={[styles.field, { borderColor: colors.BORDER.PRIMARY }]}
        inputStyle={[styles.text, { color: colors.TEXT.QUATERNARY }]}
        dropdownStyle={[styles.suggestions, { borderColor: colors.BORDER.PRIMARY }]}
      />
      <Hint>{getTranslation('onboarding:locationHint')}</Hint>
    </QuestionScene>
  );
}

export function NameStep({ entry, onChange, ...scene }: EntryStepProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const title = getTranslation('onboarding:nameTitle');
  return (
    <QuestionScene {...scene} title={title} hasField>
      <View style={[styles.field, { borderColor: colors.BORDER.PRIMARY }]}>
        <FieldIcon icon={User} />
        <StableSingleLineTextInput
          {...useFieldProps(title)}
          placeholder={getTranslation('onboarding:namePlaceholder')}
          value={entry.nickname}
          onChangeText={(nickname) => onChange((latest) => ({ ...latest, nickname }))}
          containerStyle={styles.grow}
          style={[styles.text, { color: colors.TEXT.QUATERNARY }]}
        />
      </View>
      <Hint>{getTranslation('onboarding:nameHint')}</Hint>
    </QuestionScene>
  );
}

/** The question is the field's name; its placeholder only says that it may stay empty. */
function useFieldProps(title: string) {
  return {
    accessibilityLabel: title,
    maxFontSizeMultiplier: 1.1,
    placeholderTextColor: PAPER_PLACEHOLDER,
  };
}

function FieldIcon({ icon: Icon }: { icon: LucideIcon }) {
  const { colors } = useTheme();
  return <Icon size={20} color={colors.BORDER.SELECT_CARD} />;
}

function Hint({ children }: { children: ReactNode }) {
  return <Text style={[styles.hint, { color: PAPER_TEXT }]}>{children}</Text>;
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 56,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
  grow: { flex: 1, minWidth: 0 },
  text: { height: 54, fontFamily: SERIF_REGULAR, fontSize: 16, outlineWidth: 0 },
  suggestions: { borderWidth: 1, borderRadius: 16 },
  hint: { marginTop: 12, fontFamily: SERIF_REGULAR, fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
