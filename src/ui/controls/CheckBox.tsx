import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { PRIMARY } from '@/ui/theme/Colors';
import NativePressable, { type NativePressableProps } from './NativePressable';

export interface CheckBoxProps {
  isChecked?: boolean;
  onChange?: (isChecked: boolean) => void;
  label?: ReactNode;
  labelPosition?: 'left' | 'right';
  size?: number;
  checkedColor?: string;
  uncheckedColor?: string;
  shape?: 'circle' | 'square';
  /** Replaces the tick. */
  checkmarkComponent?: ReactNode;
  /** Only the box takes presses: the label may hold links of its own. */
  onlyBox?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** For a box without a label, or one that takes the presses alone. */
  accessibilityLabel?: string;
}

export default function CheckBox({
  isChecked = false,
  onChange,
  label,
  labelPosition = 'right',
  size = 20,
  checkedColor = PRIMARY,
  uncheckedColor = PRIMARY,
  shape = 'circle',
  checkmarkComponent,
  onlyBox = false,
  disabled = false,
  style,
  accessibilityLabel,
}: CheckBoxProps) {
  const target: NativePressableProps = {
    accessibilityLabel,
    accessibilityRole: 'checkbox',
    accessibilityState: { checked: isChecked },
    disabled,
    disabledOpacity: null,
    hitSlop: 8,
    onPress: () => onChange?.(!isChecked),
    pressOpacity: 0.7,
    pressScale: 1,
  };
  const box = (
    <View
      aria-hidden
      style={[
        styles.box,
        labelPosition === 'left' && styles.boxAfterLabel,
        {
          width: size,
          height: size,
          borderRadius: shape === 'circle' ? size / 2 : 4,
          borderColor: isChecked ? checkedColor : uncheckedColor,
          backgroundColor: isChecked ? checkedColor : 'transparent',
        },
      ]}
    >
      {isChecked &&
        (checkmarkComponent ?? (
          <Text style={[styles.tick, { fontSize: size * 0.6, lineHeight: size - 2 }]}>✓</Text>
        ))}
    </View>
  );
  const content = (
    <>
      {labelPosition === 'left' && label}
      {onlyBox ? <NativePressable {...target}>{box}</NativePressable> : box}
      {labelPosition === 'right' && label}
    </>
  );

  if (onlyBox) return <View style={[styles.row, style]}>{content}</View>;
  return (
    <NativePressable {...target} style={[styles.row, style]}>
      {content}
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  box: { marginRight: 6, borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
  boxAfterLabel: { marginLeft: 6 },
  tick: { color: '#fff', textAlign: 'center' },
});
