import type { KeyboardEvent, MouseEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { GrowingFieldProps } from './fieldManner';

/** A browser's field keeps its height. The same text, unseen behind it, makes room. */
export const GrowingField = ({ text, textStyle, style, children }: GrowingFieldProps) => (
  <View style={style}>
    <Text aria-hidden style={[textStyle, styles.unseen]}>
      {/* An empty last line has its height too. */}
      {`${text}\u200B`}
    </Text>
    {children([textStyle, StyleSheet.absoluteFill])}
  </View>
);

/** Enter, but neither for a new line nor to choose a character while one is being written. */
export function isSendKey(event: unknown): boolean {
  const { key, shiftKey, nativeEvent } = event as KeyboardEvent;
  const isWriting = nativeEvent.isComposing || nativeEvent.keyCode === 229;
  return key === 'Enter' && !shiftKey && !isWriting;
}

/** A browser's press would take the focus away from whoever goes on writing. */
export const keepsFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };

const styles = StyleSheet.create({ unseen: { visibility: 'hidden' } as object });
