/*
 * Binds one VoiceCapture to a component: its store drives the texts and bars, and the pan gestures
 * drive its holds. A touch calls beginHold, movement updates the cancelling state, and the end of
 * the touch calls endHold. Transcripts, mode changes and toasts come back through the listener
 * connected on mount.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { PanResponder } from 'react-native';
import { useStore } from 'zustand';
import type { Lookup } from '@/i18n/textLookup';
import { keyboard } from '@/platform/keyboard';
import { speechRecognition } from '@/platform/speechRecognition';
import ToastManager from '@/ui/overlay/ToastManager';
import { VoiceCapture, voiceBars } from './VoiceCapture';

interface VoiceRecognitionOptions {
  /** Voice mode can only be left. */
  disabled: boolean;
  lang: string;
  getTranslation: Lookup;
  onTranscript: (text: string) => void;
  /** A hold begins. */
  onBeforeStart?: () => void;
  onModeChange?: (isVoiceMode: boolean) => void;
}

/** Hold-to-talk: what its talk button shows, and the gestures that belong on it. */
export function useVoiceRecognition({
  disabled,
  lang,
  getTranslation: t,
  onBeforeStart,
  ...options
}: VoiceRecognitionOptions) {
  // The initialiser runs once per mount, so the capture and its store outlast every render.
  const [capture] = useState(() => new VoiceCapture(speechRecognition));
  const { isVoiceMode, isHolding, isCanceling, isRecording, volume } = useStore(capture.store);

  // These wrappers reach the callbacks of the latest render, so new callbacks from the caller
  // don't force a reconnect, which would drop a running hold.
  const onTranscript = useEffectEvent(options.onTranscript);
  const onModeChange = useEffectEvent((next: boolean) => options.onModeChange?.(next));
  const toast = useEffectEvent((text: string) => void ToastManager.show(t(text)));
  // The effect returns what connect answers, so unmounting aborts the recording and stops
  // listening.
  useEffect(
    () =>
      capture.connect({
        onTranscript: (text) => onTranscript(text),
        onModeChange: (next) => onModeChange(next),
        toast: (text) => toast(text),
      }),
    [capture],
  );
  useEffect(() => {
    // Runs again when a hold or a recording starts or ends, in case the keyboard has come back in
    // voice mode.
    if (isVoiceMode) keyboard.hide();
  }, [isVoiceMode, isHolding, isRecording]);

  const isTouchable = () => isVoiceMode && !disabled;
  const voicePanResponder = PanResponder.create({
    onStartShouldSetPanResponder: isTouchable,
    onMoveShouldSetPanResponder: isTouchable,
    onPanResponderGrant() {
      if (disabled || isHolding) return;
      // The caller clears its own things away, such as an open menu, before recording starts.
      onBeforeStart?.();
      void capture.beginHold(lang);
    },
    onPanResponderMove: (_event, { dy }) => capture.move(dy),
    onPanResponderRelease: () => capture.endHold(),
    // A touch taken over by the system ends like a lifted finger: the speech is still delivered
    // unless the finger had slid up.
    onPanResponderTerminate: () => capture.endHold(),
  });

  const release = `${t('dashboard:chat.releaseToInput')}, ${t('dashboard:chat.slideUpToCancel')}`;
  const atRest = t('dashboard:chat.holdToTalk');
  const cancel = t('dashboard:chat.releaseToCancel');
  return {
    isVoiceMode,
    isVoiceHolding: isHolding,
    isVoiceCanceling: isCanceling,
    isVoiceRecording: isRecording,
    voiceVolume: volume,
    voiceBars: voiceBars(volume),
    voicePromptText: isHolding
      ? isCanceling
        ? cancel
        : release
      : isRecording
        ? t('dashboard:chat.recognizing')
        : atRest,
    voiceButtonText: isHolding ? (isCanceling ? cancel : t('dashboard:chat.releaseToInput')) : atRest,
    voicePanResponder,
    toggleVoiceMode() {
      // Entering needs the feature to be enabled; leaving works even when disabled, so nobody is
      // stuck without the text field.
      if (isVoiceMode || !disabled) capture.setVoiceMode(!isVoiceMode);
    },
  };
}
