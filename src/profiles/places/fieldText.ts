import type { TextInputProps } from 'react-native';

export interface FieldText {
  text: string;
  /** What the field was last told from outside. It knows by itself what was typed since. */
  told: string;
  /** Nothing was typed since. */
  isToldLast: boolean;
}

/**
 * While somebody types, a phone's field owns its text: one that is told what it just said interrupts input methods in
 * the middle of a word, and some of them then repeat it.
 */
export const fieldTextProps = ({
  told,
  isToldLast,
}: FieldText): Pick<TextInputProps, 'value' | 'defaultValue'> => ({
  // Only this writes what the field was told once before.
  value: isToldLast ? told : undefined,
  // Without this it would forget its text with the next change of font.
  defaultValue: told,
});

/** A phone's field shows the end of a long text, and can't be scrolled before it has the focus. */
export const showsTextFromStart = false;
