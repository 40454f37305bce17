import { useState } from 'react';
import { CAPTCHA_CONFIG } from '@/core/config/ApiConfig';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import type { ButtonProps } from '@/ui/controls/Button';
import ToastManager from '@/ui/overlay/ToastManager';
import { postSendEmailCodeResponse, postSendSmsCodeResponse, type VerificationPurpose } from '../api/auth';
import type { AliyunCaptchaModalProps } from './AliyunCaptchaModal';
import { useResendCountdown } from './useResendCountdown';

/** Where a code goes: a number in E.164 form, or an address as it is stored. */
export interface VerifyTarget {
  type: 'sms' | 'email';
  value: string;
}

export interface CodeRequest {
  /** For a valid target. Opens the captcha, and sends the code once that is passed. */
  request(target: VerifyTarget): void;
  /** Where the last code went, until `forgetTarget`. */
  codeTarget: VerifyTarget | null;
  /** After an edit of the number or address. */
  forgetTarget(): void;
  /** Another code can be had at once. */
  stopCountdown(): void;
  isSending: boolean;
  /** For the button that asks for the code. It is also disabled while there is nothing to send to: add that. */
  button: Pick<ButtonProps, 'children' | 'loading' | 'disabled'>;
  /** For the `AliyunCaptchaModal` that the screen draws. */
  captcha: AliyunCaptchaModalProps;
}

/**
 * Asking for a verification code: the captcha, the sending, its messages and the wait before the next one.
 * `requestKey` names what the request depends on, as the screen shows it: a change closes an open captcha.
 */
export function useCodeRequest(purpose: VerificationPurpose, requestKey: string): CodeRequest {
  const { getTranslation } = useTranslation();
  const countdown = useResendCountdown();
  const [pendingTarget, setPendingTarget] = useState<VerifyTarget | null>(null);
  const [isCaptchaPending, setIsCaptchaPending] = useState(false);
  const [isSending, setIsSending] = useState(false);
  const [isFirst, setIsFirst] = useState(true);
  const [codeTarget, setCodeTarget] = useState<VerifyTarget | null>(null);
  const isBusy = isCaptchaPending || isSending;

  const request = (target: VerifyTarget) => {
    if (isBusy) return;
    if (!CAPTCHA_CONFIG.PREFIX || !CAPTCHA_CONFIG.SCENE_ID) {
      ToastManager.show(getTranslation('me:login.captchaConfigMissing'));
      return;
    }
    setPendingTarget(target);
    setIsCaptchaPending(true);
  };

  const finish = () => {
    setPendingTarget(null);
    setIsCaptchaPending(false);
    setIsSending(false);
  };

  const send = async (captcha: string) => {
    if (!pendingTarget) return;
    setIsSending(true);
    try {
      await sendCode(pendingTarget, purpose, captcha);
      setCodeTarget(pendingTarget);
      setIsFirst(false);
      countdown.start();
      ToastManager.show(getTranslation('me:login.desc2'));
    } catch (error) {
      logFailure(FAILURE[purpose], error);
      ToastManager.show(getTranslation('me:login.desc3'));
    } finally {
      finish();
    }
  };

  const label = () => {
    if (countdown.secondsLeft > 0) {
      return getTranslation('me:verifyCode.sendTime', { count: countdown.secondsLeft });
    }
    return getTranslation(isFirst ? 'me:login.getCode' : 'me:verifyCode.resend');
  };

  return {
    request,
    codeTarget,
    forgetTarget: () => setCodeTarget(null),
    stopCountdown: countdown.stop,
    isSending,
    button: { children: label(), loading: isBusy, disabled: countdown.secondsLeft > 0 || isBusy },
    captcha: {
      visible: pendingTarget !== null && !isSending,
      requestKey,
      region: CAPTCHA_CONFIG.REGION,
      prefix: CAPTCHA_CONFIG.PREFIX,
      sceneId: CAPTCHA_CONFIG.SCENE_ID,
      onSuccess: (parameter) => void send(parameter),
      onClose: finish,
      onError: (reason) => {
        setIsCaptchaPending(false);
        // After a failed attempt the captcha stays for another one, which can still send the code.
        if (reason !== 'captcha_verify_failed') ToastManager.show(getTranslation('me:login.desc3'));
      },
    },
  };
}

async function sendCode({ type, value }: VerifyTarget, purpose: VerificationPurpose, captcha: string) {
  const { code, data } =
    type === 'sms'
      ? await postSendSmsCodeResponse({ phone: value, purpose, captcha })
      : await postSendEmailCodeResponse({ email: value, purpose, captcha });
  // For the e-mail codes that an account isn't needed for, the server may leave out the result.
  const needsResult = type === 'sms' || purpose === 'BIND_EMAIL';
  if (code !== 1 || (needsResult && data?.result !== true)) {
    throw new Error(`send_${type}_code_failed_${code}`);
  }
}

/** What the console says before a failure. */
const FAILURE: Record<VerificationPurpose, string> = {
  LOGIN: '验证码发送失败:',
  RESET_PASSWORD: '验证码发送失败:',
  BIND_PHONE: '发送绑定手机验证码失败:',
  BIND_EMAIL: '发送绑定邮箱验证码失败:',
};
