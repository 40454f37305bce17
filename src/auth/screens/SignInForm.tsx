import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import ToastManager from '@/ui/overlay/ToastManager';
import ScrollableTabBar from '@/ui/paging/ScrollableTabBar';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import AliyunCaptchaModal from '../captcha/AliyunCaptchaModal';
import { useIsNarrowForm } from '../formSize';
import { withNumberingPlans } from '../phone/withNumberingPlans';
import { useAuth } from '../useAuth';
import { CodeField, IdentifierField } from './AccountFields';
import { readSignIn, type IdentifierType } from './accountForms';
import { AgreementDialog, AgreementRow, useAgreement } from './Agreement';
import { AuthScreen } from './AuthScreen';
import { describeCodeFailure, describePasswordFailure } from './failureTexts';
import { FormLink } from './FormLink';
import { PasswordField } from './PasswordField';
import { useAccountEntry } from './useAccountEntry';

type Method = 'code' | 'password';

/** Signs in with a phone number or an e-mail address, by code or by password. */
export const SignInForm = withNumberingPlans(function SignInForm({ type }: { type: IdentifierType }) {
  const { getTranslation } = useTranslation();
  const router = useRouter();
  const { signIn } = useAuth();
  const [method, setMethod] = useMethod();
  const [password, setPassword] = useState('');
  const [isSubmitting, setIsSubmitting] = useState(false);
  const agreement = useAgreement();
  const entry = useAccountEntry({ type, purpose: 'LOGIN', circumstances: [method, agreement.isAsking] });
  const byCode = method === 'code';

  const submit = async () => {
    const { problem, request } = readSignIn(entry, method, password);
    if (problem !== undefined) return void ToastManager.show(getTranslation(problem));
    setIsSubmitting(true);
    try {
      const { needSetPassword } = await signIn(...request);
      // Otherwise the screen that asks for a password says enough.
      if (!needSetPassword) {
        ToastManager.show(getTranslation(byCode ? 'me:login.desc4' : 'me:login.passwordSuccess'));
      }
    } catch (error) {
      logFailure(byCode ? '验证码登录失败:' : '密码登录失败:', error);
      const failure = byCode ? describeCodeFailure(type, error) : describePasswordFailure(error);
      ToastManager.show(getTranslation(...failure));
    } finally {
      setIsSubmitting(false);
    }
  };

  const isIncomplete = entry.isBlank || (byCode ? entry.code : password) === '' || isSubmitting;
  const submitOrAsk = () => (agreement.isGiven ? submit() : agreement.setIsAsking(true));
  const onSubmit = isIncomplete ? undefined : () => void submitOrAsk();

  const enterResetPassword = () => {
    // Whoever comes back has another one.
    setPassword('');
    const identifier = (type === 'phone' && entry.target?.value) || entry.text.trim();
    router.push({ pathname: '/(auth)/resetPassword', params: { type, identifier } });
  };

  return (
    <AuthScreen>
      <MethodTabs method={method} onChange={setMethod} />
      <View style={styles.form}>
        <IdentifierField entry={entry} isBusy={isSubmitting} />
        {byCode ? (
          <CodeField entry={entry} onSubmit={onSubmit} />
        ) : (
          <PasswordField
            canShow
            placeholder={getTranslation('me:login.passwordPlaceholder')}
            value={password}
            onChangeText={setPassword}
            onSubmit={onSubmit}
          />
        )}
        <Button
          size="large"
          loading={isSubmitting}
          disabled={isIncomplete}
          onPress={submitOrAsk}
          style={styles.submit}
        >
          {getTranslation(byCode ? 'me:login.login' : 'me:login.submit')}
        </Button>
        <AgreementRow agreement={agreement}>
          {!byCode && (
            <FormLink onPress={enterResetPassword}>{getTranslation('me:login.forgotPassword')}</FormLink>
          )}
        </AgreementRow>
        {byCode && <NewAccountHint type={type} />}
      </View>
      <AgreementDialog agreement={agreement} onAgree={() => void submit()} />
      <AliyunCaptchaModal {...entry.captcha} />
    </AuthScreen>
  );
});

/** The address of the screen may name the method. */
function useMethod() {
  const { mode } = useLocalSearchParams<{ mode?: string | string[] }>();
  const [wished] = [mode].flat();
  const [followed, setFollowed] = useState<string>();
  const [method, setMethod] = useState<Method>('code');
  if (wished !== followed) {
    setFollowed(wished);
    if (wished === 'code' || wished === 'password') setMethod(wished);
  }
  return [method, setMethod] as const;
}

function MethodTabs({ method, onChange }: { method: Method; onChange: (method: Method) => void }) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const isNarrow = useIsNarrowForm();
  const tab = (key: Method, label: string) => ({
    key,
    content: (
      <ShrinkingText
        minimumFontScale={0.8}
        style={[
          styles.label,
          { color: key === method ? colors.TEXT.QUATERNARY : PAPER_TEXT },
          isNarrow && styles.smallLabel,
        ]}
      >
        {getTranslation(label)}
      </ShrinkingText>
    ),
  });
  return (
    // The strip would take all the height that it finds.
    <View>
      <ScrollableTabBar
        items={[tab('code', 'me:login.switchToCode'), tab('password', 'me:login.switchToPassword')]}
        selectedItem={method}
        onItemSelect={onChange}
        contentContainerStyle={styles.tabs}
        tabStyle={styles.tab}
        activeTabStyle={{ borderBottomColor: colors.BORDER.SELECT_CARD }}
      />
    </View>
  );
}

/** Nobody has to look for a separate way to sign up. */
function NewAccountHint({ type }: { type: IdentifierType }) {
  const { getTranslation } = useTranslation();
  const hint = type === 'phone' ? 'me:login.unregisteredHint' : 'me:login.unregisteredEmailHint';
  return (
    <Typography variant="b3" color={PAPER_TEXT}>
      {`• ${getTranslation(hint)}`}
    </Typography>
  );
}

const styles = StyleSheet.create({
  tabs: { width: '100%' },
  tab: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  label: { fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 24 },
  smallLabel: { fontSize: 13 },
  form: { gap: 16, marginTop: 20 },
  submit: { marginTop: 8, width: '100%' },
});
