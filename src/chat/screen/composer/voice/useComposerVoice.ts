/*
 * Joins hold-to-talk to the text field. Recognised text is appended to the value in the shared
 * ref, the composer is told that it has focus, and the field itself is focused a little later.
 * Starting to edit a message leaves voice mode.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { useTranslation } from '@/i18n/useTranslation';
import type { AgentChatBottomProps } from '../composerProps';
import { speechLanguage } from '../sending';
import { useVoiceRecognition } from './useVoiceRecognition';

/** Off until phones come with speech recognition. The composer has no talk button before that. */
const HAS_VOICE_INPUT = false;

interface ComposerVoiceOptions extends Pick<
  AgentChatBottomProps,
  'inputValueRef' | 'textInputRef' | 'isInputDisabled' | 'isEditingMessage'
> {
  closeMenu: () => void;
  changeFocus: (isFocused: boolean) => void;
}

/** Puts what was said behind what was written. */
export function useComposerVoice({
  inputValueRef,
  textInputRef,
  isEditingMessage,
  ...options
}: ComposerVoiceOptions) {
  const { getTranslation, language } = useTranslation();
  const focusing = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Keeps a late focus from firing after the composer has gone.
  useEffect(() => () => clearTimeout(focusing.current), []);

  const { isVoiceMode, toggleVoiceMode } = useVoiceRecognition({
    disabled: !HAS_VOICE_INPUT || options.isInputDisabled || isEditingMessage,
    lang: speechLanguage(language),
    getTranslation,
    onBeforeStart: options.closeMenu,
    onTranscript(text) {
      // An empty field yields the spoken text alone, without a leading space: "Hi " and "there"
      // give "Hi there".
      inputValueRef.current = [inputValueRef.current.trim(), text].filter(Boolean).join(' ');
      options.changeFocus(true);
      // The field has to come back first.
      focusing.current = setTimeout(() => textInputRef.current?.focus(), 80);
    },
  });

  // Reads the mode of the latest render, so the effect below needs to run only when editing begins
  // or ends.
  const leaveVoiceMode = useEffectEvent(() => {
    if (isVoiceMode) toggleVoiceMode();
  });
  useEffect(() => {
    if (isEditingMessage) leaveVoiceMode();
  }, [isEditingMessage]);
}
