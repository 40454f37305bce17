/*
 * Shows a bottom sheet with a list of radio options and a tick at the chosen one. It holds no
 * state: the caller decides on `visible` and `value`, and learns of a press through `onChange`
 * followed by `onClose`. The same component thus serves sort orders and statuses alike.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, Text, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import ModalHeader from '@/ui/overlay/ModalHeader';
import SmoothBottomSheet from '@/ui/overlay/SmoothBottomSheet';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

/**
 * `Value` ties the options, the chosen value and the callback together, so `onChange` hands back
 * the caller's own union type and not a plain string.
 */
interface AssetOptionSheetProps<Value extends string> {
  visible: boolean;
  title: string;
  /**
   * The values serve as React keys as well, so they have to be distinct.
   */
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
  onClose: () => void;
}

/** One of several choices. Choosing closes the sheet. */
export function AssetOptionSheet<Value extends string>({
  visible,
  title,
  options,
  value,
  onChange,
  onClose,
}: AssetOptionSheetProps<Value>) {
  const { TEXT, BORDER } = useTheme().colors;
  return (
    <SmoothBottomSheet
      visible={visible}
      onRequestClose={onClose}
      keyboardAvoidBehavior="none"
      header={<ModalHeader variant="sheet" title={title} />}
      contentStyle={styles.content}
    >
      <View role="radiogroup" aria-label={title}>
        {options.map((option, index) => {
          const isSelected = option.value === value;
          return (
            <NativePressable
              key={option.value}
              accessibilityRole="radio"
              accessibilityState={{ checked: isSelected }}
              onPress={() => {
                // Pressing the option that is already chosen comes through here too, and closes
                // the sheet like any other. In `MyContent` this costs no request, because `filter`
                // stops when the query key stays the same.
                onChange(option.value);
                onClose();
              }}
              style={[styles.option, index > 0 && styles.divided, { borderColor: BORDER.TERTIARY }]}
            >
              <Text style={[styles.label, { color: isSelected ? TEXT.QUATERNARY : TEXT.PRIMARY }]}>
                {option.label}
              </Text>
              {isSelected && <Check size={20} color={TEXT.QUATERNARY} />}
            </NativePressable>
          );
        })}
      </View>
    </SmoothBottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20 },
  option: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.M,
    paddingVertical: SPACE.S,
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  label: { flexShrink: 1, fontSize: 16, lineHeight: 24 },
});
