import type { ReactElement } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { useAppSheetActionStyles } from './modalAppearance';
import { OncePressable } from './OncePressable';

interface SheetActionProps {
  label: string;
  icon?: ReactElement;
  /** It may return a pending operation: until that has settled, the action takes no other press. */
  onPress: () => unknown;
  tone?: 'primary' | 'secondary';
  disabled?: boolean;
  /** Shows a spinner in place of the icon, or else of the label. */
  busy?: boolean;
}

/** One of the actions at the foot of a sheet. Several stand in a `row` of `useAppSheetActionStyles`. */
export function SheetAction({
  label,
  icon,
  onPress,
  tone = 'primary',
  disabled = false,
  busy = false,
}: SheetActionProps) {
  const styles = useAppSheetActionStyles();
  const textStyle = tone === 'primary' ? styles.primaryText : styles.secondaryText;
  return (
    <OncePressable
      accessibilityLabel={label}
      accessibilityState={{ busy }}
      disabled={disabled || busy}
      onPress={onPress}
      style={[styles.rowAction, styles[tone]]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={textStyle.color} />
      ) : (
        icon && <View aria-hidden>{icon}</View>
      )}
      {(!busy || icon) && <Text style={textStyle}>{label}</Text>}
    </OncePressable>
  );
}
