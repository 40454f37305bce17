/*
 * Draws one text field per slot key and copies what is typed into the form. The text itself lives
 * in a draft, kept under the skill's id and the slot key, so equal slots of two skills don't share
 * it. On mount a draft that already has text is told to the form, which would otherwise know
 * nothing of it until the next key press.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { TextField } from '@/ui/controls/TextField';
import { SPACE } from '@/ui/theme/Measures';
import { useDraft } from '@/ui/util/useDraft';
import type { SlotsProps } from './InstructionField';
import { localizeSkillText } from './slots';

export const TextSlots = ({ slots, ...props }: SlotsProps) => (
  <View style={{ gap: SPACE.S }}>
    {slots.map((slot) => (
      <TextSlot key={slot} slot={slot} {...props} />
    ))}
  </View>
);

/** It keeps its own text: the form only listens. */
function TextSlot({ slot, component, form, title }: Omit<SlotsProps, 'slots'> & { slot: string }) {
  const { getTranslation, language } = useTranslation();
  const [text, setText] = useDraft(`skill ${form.store.getState().skill?.id} ${slot}`);
  // An effect event reads the current text, so the effect below can leave it out of its
  // dependencies and run on mount alone.
  const tellOfDraft = useEffectEvent(() => {
    if (text) form.setSlotValue(slot, text);
  });
  useEffect(() => tellOfDraft(), []);
  const isLong = component.type === 'TEXTAREA';
  const placeholder =
    localizeSkillText(component.placeHolder ?? component.placeholder, language) ||
    getTranslation('agent:agentchat.instructionInputPlaceholder');
  return (
    <TextField
      value={text}
      onChangeText={(next) => {
        setText(next);
        form.setSlotValue(slot, next);
      }}
      accessibilityLabel={title || placeholder}
      placeholder={placeholder}
      maxLength={component.maxLength || undefined}
      multiline={isLong}
      autoCapitalize="sentences"
      style={isLong ? { minHeight: 115 } : { minHeight: 56 }}
    />
  );
}
