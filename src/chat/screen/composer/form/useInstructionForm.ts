/*
 * Ties one InstructionForm to the chat composer and hands out callbacks that give it what the
 * current render knows. The default profile is worked out anew on each render, so both `open` and
 * `generate` see the latest props and home profile. Opening is refused here while the input is
 * disabled or a message is being edited, whereas generating passes that state on to the form.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import { useHomeProfile } from '@/profiles/HomeProfileContext';
import ToastManager from '@/ui/overlay/ToastManager';
import type { Skill } from '../../../engine/types';
import type { AgentChatBottomProps } from '../composerProps';
import { resolveInstructionDefaultProfile } from './defaultProfile';
import { InstructionForm } from './InstructionForm';
import type { SlotProfile } from './slots';

export interface InstructionFormOfComposer {
  form: InstructionForm;
  defaultProfile: SlotProfile | undefined;
  open: (skill: Skill) => void;
  generate: () => void;
}

/** The one form of a composer. It goes when people leave the chat. */
export function useInstructionForm(props: AgentChatBottomProps): InstructionFormOfComposer {
  // Built by an initializer, so that later renders keep the same instance and what it holds.
  const [form] = useState(() => new InstructionForm());
  const { getTranslation: translate, language } = useTranslation();
  const { profile: homeProfile } = useHomeProfile();
  const defaultProfile = resolveInstructionDefaultProfile({ ...props, homeProfile });
  const isDisabled = props.isInputDisabled || props.isEditingMessage;

  const isOnScreen = useIsFocused();
  // The cleanup does the work: it runs when the screen loses focus as well as on unmount.
  useEffect(() => {
    if (!isOnScreen) return;
    return () => form.closeInstructionForm();
  }, [form, isOnScreen]);

  return {
    form,
    defaultProfile,
    open(skill) {
      if (isDisabled) return;
      // Nothing is hidden when the press was refused above.
      keyboard.hide();
      form.openInstructionForm(skill, defaultProfile);
    },
    generate: () =>
      void form.generateInstructionNow({
        isDisabled,
        defaultProfile,
        threadTitleProfileName: props.threadTitleProfileName,
        language,
        translate,
        toast: (text) => ToastManager.show(text),
        generateInstruction: props.onInstructionGenerate,
      }),
  };
}
