/*
 * Turns presses in the composer into messages, edits, chips or forms, and counts the presses on
 * skills. A CHIP skill is held in state until the next send, where it is joined to the typed text;
 * an INSTRUCTION skill goes to the form, and other skills are sent at once. The text itself stays
 * in the ref owned by the caller, so it is read at the moment of the press.
 */
import { useState } from 'react';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { getFirebaseSkillId } from '@/analytics/FirebaseCoreEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { mapSupportedLangsToLocale } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import ToastManager from '@/ui/overlay/ToastManager';
import { triggerButtonHaptic } from '@/ui/util/haptics';
import type { Skill } from '../../engine/types';
import type { AgentChatBottomProps } from './composerProps';
import { messageWithChip, skillName, skillText } from './sending';

type EntryPoint = 'chat_skill_menu' | 'chat_quick_skill';

/** What becomes of a press on send or on a skill. */
export function useComposerActions(props: AgentChatBottomProps, openInstructionForm: (skill: Skill) => void) {
  const { handleSend, isInputDisabled, isEditingMessage, selectedProfilesForChat } = props;
  const { getTranslation, language } = useTranslation();
  const { trackEvent } = useEventTracking();
  const locale = mapSupportedLangsToLocale[language];
  // Stricter than the check in send: during an edit skills can't be pressed, but send must still
  // work to submit the edit.
  const isDisabled = isInputDisabled || isEditingMessage;
  /** A CHIP skill begins the next message. */
  const [chip, setChip] = useState<Skill>();

  const send = () => {
    if (isInputDisabled || props.editingMessageSubmitting) return;
    const text = props.inputValueRef.current.trim();
    // Selected profiles can go without text, but an edit can't be empty. A chip alone isn't enough
    // either.
    if (text === '' && (isEditingMessage || selectedProfilesForChat.length === 0)) {
      ToastManager.show(getTranslation('dashboard:chat.sendEmpty'));
      return;
    }
    if (isEditingMessage) {
      // An unchanged edit is dropped without a word; outer spaces don't count as a change.
      if (text === props.editingMessageOriginalText.trim()) return;
      triggerButtonHaptic();
      props.onSubmitMessageEdit(text);
      return;
    }
    triggerButtonHaptic();
    const sent = handleSend(messageWithChip(chip, text, locale), {
      analyticsSkillId: chip && getFirebaseSkillId(chip.id),
    });
    // The chip goes at once, before the outcome is known, so that it can't begin a second message.
    setChip(undefined);
    void Promise.resolve(sent).then((isSent) => {
      // Where no message was made the text is still there, and needs its beginning.
      const isKept = text !== '' && props.inputValueRef.current.trim() === text;
      // Only an explicit false brings the chip back; a handler that answers nothing leaves it
      // cleared. A chip chosen in the meantime wins over the old one.
      if (isSent === false && isKept) setChip((newer) => newer ?? chip);
    });
  };

  const countPress = (skill: Skill, entry_point: EntryPoint) => {
    const skill_id = getFirebaseSkillId(skill.id);
    // An item without an analytics skill id is counted as a prompt.
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
      feature: skill_id ? 'skill' : 'chat_prompt',
      skill_id,
      agent_id: props.agentChatUserId.id,
      entry_point,
    });
  };

  const pressSkill = (skill: Skill, entryPoint?: EntryPoint) => {
    if (isDisabled) return;
    if (entryPoint) countPress(skill, entryPoint);
    // A second CHIP skill replaces the first; nothing is sent yet.
    if (skill.type === 'CHIP') setChip(skill);
    else if (skill.type === 'INSTRUCTION') openInstructionForm(skill);
    else handleSend(skillName(skill, locale), { analyticsSkillId: getFirebaseSkillId(skill.id) });
  };

  return {
    locale,
    isDisabled,
    chip,
    placeholder:
      skillText(chip?.placeholder, locale) ||
      skillText(chip?.label, locale) ||
      getTranslation('dashboard:chat.chatPlaceholder'),
    send,
    pressSkill,
    /** Skills that are sent at once say here what the rail shows, not their name. */
    pressQuickItem(item: Skill, text: string) {
      if (isDisabled) return;
      trackEvent('CHAT_CLICK_QUICK_SKILL', { page: '/ai/reports/chat', promptText: text });
      // pressSkill does the counting for these, while DIRECT items are counted below, so no press
      // is counted twice.
      if (item.type !== 'DIRECT') return pressSkill(item, 'chat_quick_skill');
      countPress(item, 'chat_quick_skill');
      handleSend(text, { analyticsSkillId: getFirebaseSkillId(item.id) });
    },
    closeChip: () => setChip(undefined),
  };
}
