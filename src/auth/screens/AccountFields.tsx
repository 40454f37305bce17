import Mail from 'lucide-react-native/icons/mail';
import Shield from 'lucide-react-native/icons/shield';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { useFieldBox } from '@/ui/controls/fieldBox';
import { TextField } from '@/ui/controls/TextField';
import { useIsNarrowForm } from '../formSize';
import AppPhoneInput from '../phone/AppPhoneInput';
import { readCode } from './accountForms';
import type { AccountEntryState } from './useAccountEntry';

interface IdentifierFieldProps {
  entry: AccountEntryState;
  /** The account is given, and can't be changed here. */
  isLocked?: boolean;
  /** A request is on its way that the number must agree with. */
  isBusy: boolean;
}

/** The phone number or e-mail address of an account. */
export const IdentifierField = (props: IdentifierFieldProps) =>
  props.entry.type === 'phone' ? <PhoneField {...props} /> : <EmailField {...props} />;

function EmailField({ entry, isLocked }: IdentifierFieldProps) {
  const { getTranslation } = useTranslation();
  return (
    <TextField
      icon={Mail}
      placeholder={getTranslation('me:login.emailPlaceholder')}
      autoComplete="off"
      editable={!isLocked}
      value={entry.text}
      onChangeText={entry.editText}
    />
  );
}

function PhoneField({ entry, isLocked = false, isBusy }: IdentifierFieldProps) {
  const { getTranslation } = useTranslation();
  const { boxStyle, ...focus } = useFieldBox();
  return (
    <AppPhoneInput
      {...focus}
      style={boxStyle}
      placeholder={getTranslation('me:login.phonePlaceholder')}
      textInputProps={{ autoCapitalize: 'none', autoCorrect: false, autoComplete: 'off' }}
      disabled={isLocked || isBusy || entry.isSending}
      value={entry.text}
      countryCode={entry.countryCode}
      onChangeText={entry.editText}
      onChangeCountry={entry.chooseCountry}
    />
  );
}

interface CodeFieldProps {
  entry: AccountEntryState;
  /** Whatever is no digit never shows. */
  digitsOnly?: boolean;
  /** A narrow form has the button below the field. */
  canStack?: boolean;
  onSubmit?: () => void;
}

/**
 * The code, with the button that has one sent. The captcha before that is drawn by the screen: it outlives this field.
 */
export function CodeField({ entry, digitsOnly = false, canStack = false, onSubmit }: CodeFieldProps) {
  const { getTranslation } = useTranslation();
  const isNarrow = useIsNarrowForm();
  const isBelow = isNarrow && canStack;
  const { codeButton } = entry;
  const send = (
    <Button
      {...codeButton}
      size="small"
      disabled={codeButton.disabled || entry.isBlank}
      onPress={entry.requestCode}
      allowTextWrap={isBelow}
      style={isBelow ? styles.sendBelow : isNarrow ? styles.sendInLittleRoom : styles.sendBeside}
    />
  );
  return (
    <View style={styles.code}>
      <TextField
        icon={Shield}
        placeholder={getTranslation('me:login.codePlaceholder')}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        value={entry.code}
        onChangeText={(text) => entry.setCode(readCode(text, digitsOnly))}
        onSubmit={onSubmit}
        right={!isBelow && send}
      />
      {isBelow && send}
    </View>
  );
}

const styles = StyleSheet.create({
  code: { gap: 10 },
  sendBeside: { marginRight: 9 },
  // Half of the field holds a whole code at any text size.
  sendInLittleRoom: { marginRight: 6, paddingHorizontal: 10, maxWidth: '50%' },
  sendBelow: { width: '100%' },
});
