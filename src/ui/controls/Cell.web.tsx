// Browsers tell by themselves in which column of a table a button stands.
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { unstable_createElement as drawElement } from 'react-native-web';
import type { CellProps, CellWordProps } from './Cell';
import NativePressable, { type NativePressableProps } from './NativePressable';
import { pressLook } from './pressLook.web';

export const Cell = ({ column: _, ...view }: CellProps) => <View role="cell" {...view} />;

export const CellButton = (props: NativePressableProps) => <NativePressable hitSlop={4} {...props} />;

/** A single element of the page: a table has a hundred of them. */
export const CellWord = ({ onPress, numberOfLines, style, children }: CellWordProps) =>
  drawElement('button', {
    role: 'button',
    type: 'button',
    dataSet: look.dataSet,
    onClick(event: GestureResponderEvent) {
      event.stopPropagation();
      onPress();
    },
    style: [styles.word, numberOfLines === 1 && styles.oneLine, style, look.style],
    children,
  });

const look = pressLook({ pressOpacity: 0.72, pressScale: 0.985, hitSlop: 4 });

const styles = StyleSheet.create({
  word: {
    position: 'relative',
    margin: 0,
    padding: 0,
    borderWidth: 0,
    backgroundColor: 'transparent',
    fontFamily: 'System',
  },
  oneLine: { maxWidth: '100%', overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' } as object,
});
