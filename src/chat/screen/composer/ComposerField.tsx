/*
 * Shows the text of the holder in a growing input and writes back what is typed. Text goes two
 * ways: typing sets the local state and then the holder, and a write from elsewhere reaches the
 * state through the subscription. Comparing the two texts keeps the first way from coming back as
 * the second.
 */
import { useLayoutEffect, useState, type RefObject } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { fieldTextProps, type FieldText } from '@/profiles/places/fieldText';
import { PAPER_PLACEHOLDER } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import { GrowingField, isSendKey } from './fieldManner';
import type { TextHolder } from './TextHolder';

interface ComposerFieldProps {
  holder: TextHolder;
  fieldRef: RefObject<TextInput | null>;
  placeholder: string;
  accessibilityLabel: string;
  isEditing: boolean;
  isEditable: boolean;
  minHeight: number;
  maxHeight: number;
  onFocusChange: (isFocused: boolean) => void;
  /** Left out: nothing may be sent now. */
  onSend?: () => void;
}

/** The field of the composer. Only this is drawn anew while somebody types. */
export function ComposerField({ holder, fieldRef, isEditing, isEditable, ...props }: ComposerFieldProps) {
  const { colors } = useTheme();
  const [shown, setShown] = useState<FieldText>(() => told(holder.current));
  // A layout effect subscribes before ordinary effects run, so a text that one of them writes
  // right after mounting is heard. The function returned by `subscribe` is the cleanup.
  useLayoutEffect(
    // What was typed is in the field already.
    () =>
      holder.subscribe(() =>
        setShown((last) => (last.text === holder.current ? last : told(holder.current))),
      ),
    [holder],
  );
  const textStyle = [styles.text, isEditing && styles.editing, { color: colors.TEXT.PRIMARY }];

  // An empty field is measured by its placeholder, so a long placeholder gets the room it needs.
  return (
    <GrowingField
      text={shown.text || props.placeholder}
      textStyle={textStyle}
      style={[styles.box, { minHeight: props.minHeight, maxHeight: props.maxHeight }]}
    >
      {(style) => (
        <TextInput
          {...fieldTextProps(shown)}
          ref={fieldRef}
          multiline
          scrollEnabled
          disableFullscreenUI
          editable={isEditable}
          accessibilityLabel={props.accessibilityLabel}
          maxFontSizeMultiplier={1.35}
          placeholder={props.placeholder}
          placeholderTextColor={PAPER_PLACEHOLDER}
          onChangeText={(text) => {
            // The state must be set before the holder, whose listener runs at once. Typing 'ab'
            // after a told 'a' gives text 'ab' and told 'a', and the listener then finds equal
            // texts and keeps that. The other way round, told would become 'ab' as well.
            setShown((last) => ({ text, told: last.told, isToldLast: false }));
            holder.current = text;
          }}
          onPressIn={() => {
            // Reports focus at the press already, ahead of the focus event; a locked field reports
            // nothing.
            if (isEditable) props.onFocusChange(true);
          }}
          onFocus={() => props.onFocusChange(true)}
          onBlur={() => {
            // On leaving, the typed text counts as told: 'ab' with told 'a' becomes 'ab' with told
            // 'ab'.
            setShown((last) => ({ ...last, told: last.text }));
            props.onFocusChange(false);
          }}
          onKeyPress={(event) => {
            // The default is prevented even when `onSend` is missing, so Enter then neither sends
            // nor adds a line.
            if (!isSendKey(event)) return;
            event.preventDefault();
            props.onSend?.();
          }}
          style={style}
        />
      )}
    </GrowingField>
  );
}

/**
 * For text that comes from outside: both texts agree, and the flag marks it as told last.
 */
const told = (text: string): FieldText => ({ text, told: text, isToldLast: true });

/**
 * One line is 24 + 10 + 6 = 40 high, and 24 + 8 + 8 = 40 while editing, so the mode shifts the
 * text but not the height.
 */
const styles = StyleSheet.create({
  box: { flex: 1, minWidth: 0 },
  text: {
    fontSize: 16,
    lineHeight: 24,
    paddingTop: 10,
    paddingBottom: 6,
    paddingHorizontal: 4,
    textAlignVertical: 'top',
    // The box around it shows the focus.
    outlineWidth: 0,
  },
  editing: { paddingVertical: 8, paddingTop: 8, paddingBottom: 8 },
});
