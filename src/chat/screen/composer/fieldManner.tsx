import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

export interface GrowingFieldProps {
  /** What the field shows. */
  text: string;
  /** Of the field. */
  textStyle: StyleProp<TextStyle>;
  style: StyleProp<ViewStyle>;
  /** Gets the style with which the field fits in. */
  children: (fieldStyle: StyleProp<TextStyle>) => ReactNode;
}

/** A phone's field grows with its text by itself. */
export const GrowingField = ({ textStyle, style, children }: GrowingFieldProps) =>
  children([textStyle, style as StyleProp<TextStyle>]);

/** The keyboard on the screen has a key for new lines, and the button beside the field sends. */
export const isSendKey = (_event: unknown): boolean => false;

/** For buttons beside the field: on a phone a press on them leaves the keyboard where it is. */
export const keepsFocus = {};
