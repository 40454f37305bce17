import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { outOfReach } from '@/ui/util/outOfReach';
import { SCENE_IN, SCENE_OUT } from './useOnboardingTransition';

export const HEADER_HEIGHT = 58;

interface OnboardingBackHeaderProps {
  isVisible: boolean;
  /** Takes touches. */
  isActive: boolean;
  reduceMotion: boolean;
  onBack: () => void;
}

/** The way back, above all scenes. The steps come and go under it, and only the introduction is without. */
export function OnboardingBackHeader({
  isVisible,
  isActive,
  reduceMotion,
  onBack,
}: OnboardingBackHeaderProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const opacity = useSharedValue(isVisible ? 1 : 0);
  useEffect(() => {
    const target = isVisible ? 1 : 0;
    opacity.set(reduceMotion ? target : withTiming(target, isVisible ? SCENE_IN : SCENE_OUT));
  }, [isVisible, opacity, reduceMotion]);
  const fadeStyle = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return (
    <Animated.View
      {...outOfReach(!isVisible)}
      style={[styles.header, { top, pointerEvents: isActive ? 'auto' : 'none' }, fadeStyle]}
    >
      <NativePressable onPress={onBack} hitSlop={8} style={styles.back}>
        <ChevronLeft size={24} color={colors.TEXT.QUATERNARY} />
        <Text style={[styles.label, { color: colors.TEXT.QUATERNARY }]}>
          {getTranslation('onboarding:back')}
        </Text>
      </NativePressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  /** Above the scenes, though it comes before them: for keyboards and screen readers the way back is the first. */
  header: {
    position: 'absolute',
    zIndex: 1,
    left: 14,
    height: HEADER_HEIGHT,
    justifyContent: 'center',
  },
  back: { flexDirection: 'row', alignItems: 'center', height: 44, paddingRight: 12 },
  label: { fontFamily: SERIF_REGULAR, fontSize: 16, lineHeight: 24 },
});
