import { createContext, useContext } from 'react';
import { Text, View, type StyleProp, type TextStyle, type ViewProps } from 'react-native';
import NativePressable, { type NativePressableProps } from './NativePressable';

const Column = createContext('');

export interface CellProps extends ViewProps {
  /** What stands above it. */
  column: string;
}

/** A cell of a table, with things to press in it. */
export const Cell = ({ column, ...view }: CellProps) => (
  <Column value={column}>
    <View role="cell" {...view} />
  </Column>
);

/** Phones know no tables: a button in one tells in which column it stands. */
export function CellButton(props: NativePressableProps) {
  return <NativePressable hitSlop={4} accessibilityValue={{ text: useContext(Column) }} {...props} />;
}

export interface CellWordProps {
  onPress: () => void;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
  children: string;
}

/** A word in a cell. A tap explains it. */
export const CellWord = ({ onPress, ...text }: CellWordProps) => (
  <CellButton onPress={onPress}>
    <Text {...text} />
  </CellButton>
);
