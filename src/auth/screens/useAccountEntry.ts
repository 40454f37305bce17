import { useState } from 'react';
import { useTranslation } from '@/i18n/useTranslation';
import ToastManager from '@/ui/overlay/ToastManager';
import type { VerificationPurpose } from '../api/auth';
import { useCodeRequest } from '../captcha/useCodeRequest';
import { getPhoneInputValue } from '../phoneNumber';
import { invalidIdentifier, readTarget, type IdentifierType } from './accountForms';

interface AccountEntryOptions {
  type: IdentifierType;
  purpose: VerificationPurpose;
  /** A number or address to begin with. */
  initialText?: string;
  /** What else a code is asked for under: a change closes an open captcha. */
  circumstances: readonly unknown[];
}

export type AccountEntryState = ReturnType<typeof useAccountEntry>;

/** The number or address by which people name their account, and the code that proves it theirs. */
export function useAccountEntry({ type, purpose, initialText = '', circumstances }: AccountEntryOptions) {
  const { getTranslation } = useTranslation();
  const [initial] = useState(() => getPhoneInputValue(type === 'phone' ? initialText : ''));
  const [text, setText] = useState(type === 'phone' ? initial.nationalNumber : initialText);
  const [countryCode, setCountryCode] = useState(initial.countryCode);
  const [code, setCode] = useState('');
  const codeRequest = useCodeRequest(purpose, JSON.stringify([type, text, countryCode, ...circumstances]));
  const target = readTarget(type, text, countryCode);

  return {
    type,
    text,
    countryCode,
    target,
    code,
    codeTarget: codeRequest.codeTarget,
    isBlank: text.trim() === '',
    isSending: codeRequest.isSending,
    /** For the button that asks for a code, and for the captcha that stands before it. */
    codeButton: codeRequest.button,
    captcha: codeRequest.captcha,
    setCode,
    editText(next: string) {
      setText(next);
      codeRequest.forgetTarget();
    },
    chooseCountry(next: string) {
      setCountryCode(next);
      setCode('');
      codeRequest.forgetTarget();
      codeRequest.stopCountdown();
    },
    requestCode() {
      if (target) codeRequest.request(target);
      else ToastManager.show(getTranslation(invalidIdentifier(type)));
    },
  };
}
