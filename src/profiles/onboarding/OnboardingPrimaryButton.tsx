import { StyleSheet, Text } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { triggerButtonHaptic } from '@/ui/util/haptics';

interface OnboardingPrimaryButtonProps {
  children: string;
  onPress: () => void;
  /** Ticks under the finger first. */
  hasHaptic?: boolean;
}

export function OnboardingPrimaryButton({
  children,
  onPress,
  hasHaptic = false,
}: OnboardingPrimaryButtonProps) {
  const { colors } = useTheme();
  return (
    <NativePressable
      pressOpacity={0.85}
      onPress={() => {
        if (hasHaptic) triggerButtonHaptic();
        onPress();
      }}
      style={[styles.button, { backgroundColor: colors.BUTTON.PRIMARY.BACKGROUND }]}
    >
      <Text numberOfLines={1} style={[styles.label, { color: colors.TEXT.QUATERNARY }]}>
        {children}
      </Text>
    </NativePressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: '100%',
    height: 56,
    marginTop: 20,
    paddingHorizontal: 24,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 24 },
});
