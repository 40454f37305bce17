import { StyleSheet, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';

interface SegmentedControlProps<Value extends string> {
  /** What is chosen here, for screen readers. */
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

export function SegmentedControl<Value extends string>({
  label,
  options,
  value,
  onChange,
}: SegmentedControlProps<Value>) {
  const { colors } = useTheme();
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={[styles.track, { backgroundColor: colors.BACKGROUND.OCTONARY }]}
    >
      {options.map((option) => {
        const isActive = option.value === value;
        return (
          <NativePressable
            key={option.value}
            accessibilityRole="radio"
            accessibilityState={{ checked: isActive }}
            onPress={() => onChange(option.value)}
            style={[styles.segment, isActive && styles.raised]}
          >
            <ShrinkingText
              minimumFontScale={0.86}
              style={[
                styles.label,
                isActive
                  ? { color: colors.TEXT.QUATERNARY, fontFamily: SERIF_BOLD }
                  : { color: colors.TEXT.QUINARY, fontFamily: SERIF_REGULAR },
              ]}
            >
              {option.label}
            </ShrinkingText>
          </NativePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: {
    width: 192,
    height: 44,
    alignSelf: 'center',
    flexDirection: 'row',
    padding: 4,
    borderRadius: 22,
  },
  segment: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 18,
  },
  raised: {
    backgroundColor: '#FFFFFF',
    boxShadow: '0 1px 4px rgba(107, 68, 13, 0.16)',
  },
  label: { width: '100%', fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
