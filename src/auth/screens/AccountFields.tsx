import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import AppPhoneInput from '../phone/AppPhoneInput';
import { AuthField, useFieldBox } from './AuthField';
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
    <AuthField
      icon="mail"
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

/** The code, with the button that has one sent. The captcha before it is drawn by the screen: it outlives this field. */
export function CodeField({ entry }: { entry: AccountEntryState }) {
  const { getTranslation } = useTranslation();
  const { codeButton } = entry;
  return (
    <AuthField
      icon="shield"
      placeholder={getTranslation('me:login.codePlaceholder')}
      keyboardType="number-pad"
      autoComplete="one-time-code"
      maxLength={6}
      value={entry.code}
      onChangeText={entry.setCode}
    >
      <View style={styles.send}>
        <Button
          {...codeButton}
          size="small"
          disabled={codeButton.disabled || entry.isBlank}
          onPress={entry.requestCode}
        />
      </View>
    </AuthField>
  );
}

const styles = StyleSheet.create({ send: { marginRight: 9 } });
