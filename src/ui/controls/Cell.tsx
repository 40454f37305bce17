import { createContext, useContext } from 'react';
import { Platform, View, type ViewProps } from 'react-native';
import NativePressable, { type NativePressableProps } from './NativePressable';

const Column = createContext('');

interface CellProps extends ViewProps {
  /** What stands above it. */
  column: string;
}

/** A cell of a table, with things to press in it. */
export const Cell = ({ column, ...view }: CellProps) => (
  <Column value={column}>
    <View role="cell" {...view} />
  </Column>
);

/** Browsers tell by themselves in which column a button stands. Phones know no tables: there the button does. */
export function CellButton(props: NativePressableProps) {
  const column = { text: useContext(Column) };
  return (
    <NativePressable hitSlop={4} accessibilityValue={Platform.OS === 'web' ? undefined : column} {...props} />
  );
}
