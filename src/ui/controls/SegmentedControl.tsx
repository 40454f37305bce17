import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { getFontName, SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { SHADOW } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import NativePressable from './NativePressable';

interface SegmentedControlProps<Value extends string> {
  /** What is chosen here, for screen readers. */
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
  /** Among serif texts. */
  isSerif?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A few choices side by side, of which one holds. */
export function SegmentedControl<Value extends string>({
  label,
  options,
  value,
  onChange,
  isSerif = false,
  style,
}: SegmentedControlProps<Value>) {
  const { colors } = useTheme();
  const { language } = useTranslation();
  const sans = getFontName(language);
  const look = {
    active: {
      color: colors.TEXT.QUATERNARY,
      ...(isSerif ? { fontFamily: SERIF_BOLD } : { fontFamily: sans, fontWeight: '600' as const }),
    },
    rest: { color: PAPER_TEXT, fontFamily: isSerif ? SERIF_REGULAR : sans },
  };
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={[styles.track, { backgroundColor: colors.BACKGROUND.OCTONARY }, style]}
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
            <ShrinkingText minimumFontScale={0.86} style={[styles.label, isActive ? look.active : look.rest]}>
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
  raised: { backgroundColor: '#FFFFFF', boxShadow: SHADOW.LOW },
  label: { width: '100%', fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
