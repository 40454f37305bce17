import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import ToastManager from '@/ui/overlay/ToastManager';
import { useBackPress } from '@/ui/overlay/useBackPress';
import Typography from '@/ui/theme/Typography';
import { goOnAfterSignIn, postSignInDestination } from '../postSignInDestination';
import { PASSWORD_MIN_LENGTH } from './accountForms';
import { AuthScreen } from './AuthScreen';
import { FormLink } from './FormLink';
import { PasswordField } from './PasswordField';
import { setPassword as savePassword } from './savePassword';
import { useIsInFront } from './useIsInFront';

/** Follows a sign-in by code while the account has no password. Every way out leads on, never back to the sign-in. */
export default function SetPassword() {
  const { getTranslation } = useTranslation();
  const isInFront = useIsInFront();
  const [password, setPassword] = useState('');
  const [isSaving, setIsSaving] = useState(false);
  const leave = () => goOnAfterSignIn();
  useBackPress(useIsFocused(), leave);

  const handleSavePassword = async () => {
    if (password.length < PASSWORD_MIN_LENGTH) {
      return void ToastManager.show(getTranslation('me:login.resetPasswordMinLength'));
    }
    const destination = postSignInDestination();
    setIsSaving(true);
    try {
      await savePassword(password);
      ToastManager.show(getTranslation('me:login.setPasswordSuccess'));
      if (isInFront()) goOnAfterSignIn(destination);
    } catch (error) {
      logFailure('设置密码失败:', error);
      ToastManager.show(getTranslation('me:login.setPasswordFailed'));
    } finally {
      setIsSaving(false);
    }
  };

  const isTooShort = password.length < PASSWORD_MIN_LENGTH;
  return (
    <AuthScreen onBack={leave}>
      <View style={styles.titleRow}>
        <Typography accessibilityRole="header" variant="h4" color="QUATERNARY">
          {getTranslation('me:login.setPasswordTitle')}
        </Typography>
        <FormLink onPress={leave}>{getTranslation('me:login.skip')}</FormLink>
      </View>
      <PasswordField
        isNew
        canShow
        placeholder={getTranslation('me:login.passwordPlaceholder')}
        value={password}
        onChangeText={setPassword}
        // The button is out of use until the password is long enough: the keyboard's key tells why.
        onSubmit={password === '' || isSaving ? undefined : () => void handleSavePassword()}
      />
      <Button
        size="large"
        allowTextWrap
        loading={isSaving}
        disabled={isTooShort || isSaving}
        onPress={handleSavePassword}
        style={styles.save}
      >
        {getTranslation('me:login.savePassword')}
      </Button>
    </AuthScreen>
  );
}

const styles = StyleSheet.create({
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    marginBottom: 16,
  },
  save: { marginTop: 24, width: '100%' },
});
