import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import { router } from '@/platform/router';
import NativePressable from '@/ui/controls/NativePressable';
import { Screen } from '@/ui/controls/Screen';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import AppModal from '@/ui/overlay/AppModal';
import ToastManager, { type Toast } from '@/ui/overlay/ToastManager';
import { RADIUS, SHADOW } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { useResendCountdown } from '../captcha/useResendCountdown';
import { CodeCells } from './CodeCells';
import { useVerifyCode } from './useVerifyCodeStore';

/** After a reload nobody knows what the code was for: people begin again where they had it sent. */
export default function VerifyCodeScreen() {
  const isLost = useVerifyCode(({ account }) => account === '');
  useEffect(() => {
    if (isLost) router.dismissTo('/me/settings/deleteAccount');
  }, [isLost]);
  return isLost ? null : <CodeEntry />;
}

/** Asks for the code that `useVerifyCode` tells of. The last digit submits it. */
function CodeEntry() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { accountType, account, cellCount, onSubmit } = useVerifyCode();
  const input = useRef<TextInput>(null);
  const [code, setCode] = useState('');
  const [isChecking, setIsChecking] = useState(false);
  /** A phone that fills in a code may say so twice before the screen is drawn anew. */
  const isSubmitted = useRef(false);
  // The toast would lie under the overlay, which also keeps the focus.
  const owesNotice = useRef(false);
  const notice = useRef<Toast | null>(null);

  const tellRejection = () => {
    if (!owesNotice.current) return;
    owesNotice.current = false;
    notice.current = ToastManager.show(t('me:verifyCode.toast.error'));
    input.current?.focus();
  };

  const enter = (text: string) => {
    if (isSubmitted.current) return;
    const digits = text.replace(/\D/g, '').slice(0, cellCount);
    setCode(digits);
    if (digits.length < cellCount) return;
    input.current?.blur();
    void submit(digits);
  };

  const submit = async (digits: string) => {
    // It would still stand there when the next code is right.
    if (notice.current) ToastManager.hide(notice.current);
    isSubmitted.current = true;
    setIsChecking(true);
    const isAccepted = await onSubmit(digits).catch((error: unknown) => {
      logFailure('验证码校验失败:', error);
      return false;
    });
    if (!isAccepted) {
      setCode('');
      owesNotice.current = true;
    }
    isSubmitted.current = false;
    setIsChecking(false);
  };

  const state = t(accountType === 'phone' ? 'me:verifyCode.sms' : 'me:verifyCode.email');
  return (
    <Screen title={t('me:verifyCode.title', { state })} ground="landscape" hasFields>
      <View style={[styles.box, { backgroundColor: colors.BACKGROUND.CARD }]}>
        {account !== '' && (
          <Typography variant="b2" color="SECONDARY" style={styles.hint}>
            {t('me:verifyCode.hintText', { count: account })}
          </Typography>
        )}
        <CodeCells
          ref={input}
          code={code}
          cellCount={cellCount}
          editable={!isChecking}
          onChangeText={enter}
          accessibilityLabel={t('me:login.codePlaceholder')}
        />
        <ResendLine />
      </View>
      <AppModal
        visible={isChecking}
        variant="fullscreen"
        animationType="fade"
        onDismiss={tellRejection}
        contentStyle={styles.overlay}
      >
        <LoadingIndicator isLoading size={24} />
      </AppModal>
    </Screen>
  );
}

/** The flow sent a code just before the screen opened. */
function ResendLine() {
  const { getTranslation: t } = useTranslation();
  const onResend = useVerifyCode((state) => state.onResend);
  const { secondsLeft, start } = useResendCountdown(true);
  const [isSending, setIsSending] = useState(false);

  const resend = async () => {
    setIsSending(true);
    // A failure has been told by the flow. People can try again at once.
    await onResend().then(start, () => {});
    setIsSending(false);
  };

  if (secondsLeft > 0) {
    return (
      <Typography variant="b2" color="TERTIARY" style={styles.resend}>
        {t('me:verifyCode.sendTime', { count: secondsLeft })}
      </Typography>
    );
  }
  return (
    <NativePressable disabled={isSending} hitSlop={12} onPress={resend} style={styles.resend}>
      <Typography variant="b2" color="QUATERNARY">
        {t('me:verifyCode.resend')}
      </Typography>
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  box: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 24,
    gap: 20,
    borderRadius: RADIUS.BOX,
    boxShadow: SHADOW.LOW,
  },
  hint: { textAlign: 'center' },
  resend: { alignSelf: 'flex-end' },
  overlay: { alignItems: 'center', justifyContent: 'center' },
});
