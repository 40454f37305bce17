import type { FieldText } from './fieldText';

/** React leaves a browser's field alone while it holds the expected text, so words in the making are safe. */
export const fieldTextProps = ({ text }: FieldText) => ({ value: text });

export const showsTextFromStart = true;
