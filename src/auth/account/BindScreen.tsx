import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { Screen } from '@/ui/controls/Screen';
import ToastManager from '@/ui/overlay/ToastManager';
import AliyunCaptchaModal from '../captcha/AliyunCaptchaModal';
import { FORM_PADDING, FORM_WIDTH } from '../formSize';
import { withNumberingPlans } from '../phone/withNumberingPlans';
import { CodeField, IdentifierField } from '../screens/AccountFields';
import { CODE_LENGTH, invalidIdentifier, type IdentifierType } from '../screens/accountForms';
import { useAccountEntry } from '../screens/useAccountEntry';
import { useIsInFront } from '../screens/useIsInFront';
import { bindAccount } from './bindAccount';

export const BindPhoneScreen = () => <BindScreen type="phone" />;
export const BindEmailScreen = () => <BindScreen type="email" />;

/** Adds a phone number or an e-mail address to an account that has none. A code proves that it is the user's own. */
const BindScreen = withNumberingPlans(function BindScreen({ type }: { type: IdentifierType }) {
  const { getTranslation: t } = useTranslation();
  const router = useRouter();
  const isInFront = useIsInFront();
  const [isBinding, setIsBinding] = useState(false);
  const entry = useAccountEntry({ type, purpose: PURPOSE[type], circumstances: [] });
  const name = type === 'phone' ? 'bindPhone' : 'bindEmail';
  const label = t(`me:other.changePassword.${name}`);
  const isIncomplete = entry.isBlank || entry.code.trim() === '' || isBinding;
  const show = (key: string) => void ToastManager.show(t(key));

  const bind = async () => {
    const code = entry.code.trim();
    if (!entry.target) return show(invalidIdentifier(type));
    if (!code) return show('me:login.codePlaceholder');
    if (type === 'phone' && code.length !== CODE_LENGTH)
      return show('me:other.changePassword.bindCodeInvalid');
    setIsBinding(true);
    const failure = await bindAccount(entry.target, code);
    setIsBinding(false);
    show(`me:other.changePassword.${failure ?? `${name}Success`}`);
    if (failure || !isInFront()) return;
    Keyboard.dismiss();
    // After a reload there is no screen below this one.
    if (router.canGoBack()) router.back();
    else router.replace('/me/settings/other');
  };

  return (
    <Screen title={label} ground="landscape" hasFields contentStyle={styles.form}>
      <IdentifierField entry={entry} isBusy={isBinding} />
      <CodeField
        entry={entry}
        canStack
        digitsOnly={type === 'phone'}
        onSubmit={isIncomplete ? undefined : () => void bind()}
      />
      <Button loading={isBinding} disabled={isIncomplete} onPress={bind} style={styles.submit}>
        {label}
      </Button>
      <AliyunCaptchaModal {...entry.captcha} />
    </Screen>
  );
});

const PURPOSE = { phone: 'BIND_PHONE', email: 'BIND_EMAIL' } as const;

const styles = StyleSheet.create({
  form: { maxWidth: FORM_WIDTH, paddingTop: FORM_PADDING, paddingHorizontal: FORM_PADDING },
  submit: { marginTop: 8, width: '100%' },
});
