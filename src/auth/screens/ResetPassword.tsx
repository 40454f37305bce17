import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import ToastManager from '@/ui/overlay/ToastManager';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import Typography from '@/ui/theme/Typography';
import AliyunCaptchaModal from '../captcha/AliyunCaptchaModal';
import { withNumberingPlans } from '../phone/withNumberingPlans';
import { CodeField, IdentifierField } from './AccountFields';
import { readPasswordReset } from './accountForms';
import { AgreementDialog, AgreementRow, useAgreement } from './Agreement';
import { AuthScreen } from './AuthScreen';
import { describeResetFailure } from './failureTexts';
import { PasswordField } from './PasswordField';
import { resetPassword } from './savePassword';
import { useAccountEntry } from './useAccountEntry';
import { useIsInFront } from './useIsInFront';

/** A new password for whoever can prove by a code that the number or address is theirs. Nobody is signed in or out. */
export default withNumberingPlans(function ResetPassword() {
  const { getTranslation } = useTranslation();
  const router = useRouter();
  const isInFront = useIsInFront();
  const { type, identifier, isLocked } = useAccountFromRoute();
  const [newPassword, setNewPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [isResetting, setIsResetting] = useState(false);
  const agreement = useAgreement();
  const entry = useAccountEntry({
    type,
    purpose: 'RESET_PASSWORD',
    initialText: identifier,
    circumstances: [agreement.isAsking],
  });
  const isIncomplete =
    entry.isBlank || entry.code.trim() === '' || newPassword === '' || repeated === '' || isResetting;

  const handleResetPassword = async () => {
    const { problem, request } = readPasswordReset(entry, newPassword, repeated);
    if (problem !== undefined) return void ToastManager.show(getTranslation(problem));
    setIsResetting(true);
    try {
      await resetPassword(request);
      const success = isLocked ? 'me:login.resetPasswordSuccessKeepLogin' : 'me:login.resetPasswordSuccess';
      ToastManager.show(getTranslation(success));
      if (!isInFront()) return;
      // After a reload there is no screen below this one.
      if (router.canGoBack()) router.back();
      else router.replace('/(auth)/login');
    } catch (error) {
      logFailure('重置密码失败:', error);
      ToastManager.show(getTranslation(...describeResetFailure(type, error)));
    } finally {
      setIsResetting(false);
    }
  };

  const resetOrAsk = () => (agreement.isGiven ? handleResetPassword() : agreement.setIsAsking(true));

  return (
    <AuthScreen>
      <View style={styles.form}>
        <IdentifierField entry={entry} isLocked={isLocked} isBusy={isResetting} />
        <CodeField entry={entry} />
        <PasswordField
          isNew
          placeholder={getTranslation('me:login.newPasswordPlaceholder')}
          value={newPassword}
          onChangeText={setNewPassword}
        />
        <PasswordField
          isNew
          placeholder={getTranslation('me:login.confirmNewPasswordPlaceholder')}
          value={repeated}
          onChangeText={setRepeated}
          onSubmit={isIncomplete ? undefined : () => void resetOrAsk()}
        />
        <AgreementRow agreement={agreement} />
        <Button
          size="large"
          loading={isResetting}
          disabled={isIncomplete}
          onPress={resetOrAsk}
          style={styles.submit}
        >
          {getTranslation('me:login.resetPasswordSubmit')}
        </Button>
        {type === 'email' && !isLocked && (
          <Typography variant="b3" color={PAPER_TEXT}>
            {getTranslation('me:login.unregisteredEmailHint')}
          </Typography>
        )}
      </View>
      <AgreementDialog agreement={agreement} onAgree={() => void handleResetPassword()} />
      <AliyunCaptchaModal {...entry.captcha} />
    </AuthScreen>
  );
});

/** Whose password it is, as the opening screen says. From the account settings nobody can change another account's. */
function useAccountFromRoute() {
  const params = useLocalSearchParams<Record<'type' | 'identifier' | 'lockIdentifier', string | string[]>>();
  const [account] = useState(() => {
    const first = (name: keyof typeof params) => [params[name]].flat()[0] ?? '';
    return {
      type: first('type') === 'phone' ? ('phone' as const) : ('email' as const),
      identifier: first('identifier'),
      isLocked: ['1', 'true'].includes(first('lockIdentifier')),
    };
  });
  return account;
}

const styles = StyleSheet.create({
  form: { gap: 16 },
  submit: { marginTop: 4, width: '100%' },
});
