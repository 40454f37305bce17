// Browsers tell by themselves in which column of a table a button stands.
import { Text, View, type GestureResponderEvent } from 'react-native';
import type { CellProps, CellWordProps } from './Cell';
import NativePressable, { type NativePressableProps } from './NativePressable';
import { pressLook } from './pressLook.web';

export const Cell = ({ column: _, ...view }: CellProps) => <View role="cell" {...view} />;

export const CellButton = (props: NativePressableProps) => <NativePressable hitSlop={4} {...props} />;

/** The text itself is the button: a table has a hundred of them. */
export function CellWord({ onPress, style, ...text }: CellWordProps) {
  const press = (event: GestureResponderEvent) => {
    event.stopPropagation();
    onPress();
  };
  return (
    <Text
      {...text}
      {...{ onClick: press, dataSet: look.dataSet }}
      accessibilityRole="button"
      style={[style, look.style]}
    />
  );
}

const look = pressLook({ pressOpacity: 0.72, pressScale: 0.985, hitSlop: 4 });
