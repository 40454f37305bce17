import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Phone from 'lucide-react-native/icons/phone';
import { useState } from 'react';
import {
  Keyboard,
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useFieldHeight } from '@/ui/controls/fieldBox';
import NativePressable from '@/ui/controls/NativePressable';
import { PAPER_PLACEHOLDER, PAPER_TEXT } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { parsePhoneNumber } from '../phoneNumber';
import CountryPicker from './CountryPicker';
import { getCallingCode } from './phoneCountries';
import { isAliyunSmsCountry } from './smsCountries';

export interface AppPhoneInputProps {
  /** The text of the number field. */
  value: string;
  /** The selected country, as "CN". */
  countryCode: string;
  /** Receives every edit. Of a number that names its country, the part that belongs in the field. */
  onChangeText: (text: string) => void;
  /** Picked from the list, or named by the number. */
  onChangeCountry: (countryCode: string) => void;
  /** Neither typing nor choosing. */
  disabled?: boolean;
  placeholder?: string;
  /** Settings of the number field, but for its keyboard. */
  textInputProps?: TextInputProps;
  onFocus?: TextInputProps['onFocus'];
  onBlur?: TextInputProps['onBlur'];
  /** The box around country button and number: surface, border, margins. It brings its own height. */
  style?: StyleProp<ViewStyle>;
}

/** The app's phone field. Whether the number is valid is for the caller to ask, when it matters. */
export default function AppPhoneInput({
  value,
  countryCode,
  onChangeText,
  onChangeCountry,
  disabled = false,
  placeholder,
  textInputProps,
  onFocus,
  onBlur,
  style,
}: AppPhoneInputProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const [isPicking, setIsPicking] = useState(false);
  const height = useFieldHeight();
  const callingCode = `+${getCallingCode(countryCode)}`;

  const edit = (typed: string) => {
    const text = typed.replace(DIRECTION_MARKS, '');
    const number = namesItsCountry(text) ? parsePhoneNumber(text, countryCode) : undefined;
    if (!number || !isAliyunSmsCountry(number.countryCode)) return onChangeText(text);
    onChangeCountry(number.countryCode);
    onChangeText(number.nationalNumber);
  };

  return (
    <View style={[styles.row, style, { height }]}>
      <NativePressable
        accessibilityLabel={`${getTranslation('me:login.countryPickerTitle')}, ${callingCode}`}
        disabled={disabled}
        onPress={() => {
          Keyboard.dismiss();
          setIsPicking(true);
        }}
        style={styles.country}
      >
        <Phone size={18} color={PAPER_TEXT} />
        <Typography variant="b1" color="PRIMARY">
          {callingCode}
        </Typography>
        <ChevronDown size={16} color={colors.TEXT.TERTIARY} />
      </NativePressable>
      <TextInput
        accessibilityLabel={placeholder}
        placeholderTextColor={PAPER_PLACEHOLDER}
        {...textInputProps}
        editable={!disabled && textInputProps?.editable !== false}
        keyboardType="phone-pad"
        onBlur={onBlur}
        onChangeText={edit}
        onFocus={onFocus}
        placeholder={placeholder}
        style={[styles.number, { color: colors.TEXT.PRIMARY, height: height - 2 }, textInputProps?.style]}
        value={value}
      />
      <CountryPicker
        visible={isPicking}
        countryCode={countryCode}
        onClose={() => setIsPicking(false)}
        onSelect={(code) => {
          setIsPicking(false);
          onChangeCountry(code);
        }}
      />
    </View>
  );
}

/** An iPhone's contacts copy a number between two of them. Nobody sees them, but no number is valid with them. */
const DIRECTION_MARKS = /[\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

const namesItsCountry = (text: string) => /^(\+|00)/.test(text.trim());

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  country: {
    height: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: 16,
    paddingRight: 12,
  },
  number: { flex: 1, minWidth: 0, paddingVertical: 0, fontSize: 16, outlineWidth: 0 },
});
