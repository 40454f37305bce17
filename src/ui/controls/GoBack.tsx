import { useNavigation } from 'expo-router';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { useRef } from 'react';
import { Platform, Pressable, StyleSheet, type GestureResponderEvent } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import { pressDelay } from './pressDelay';

interface GoBackProps {
  /** Replaces the step back in the navigator that holds the button. */
  backHandle?: () => void;
}

/** The back chevron. It acts as soon as it is touched, at most once in each animation frame. */
export default function GoBack({ backHandle }: GoBackProps) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const navigation = useNavigation();
  const wasPressedInThisFrame = useRef(false);

  const goBack = () => {
    if (wasPressedInThisFrame.current) return;
    wasPressedInThisFrame.current = true;
    requestAnimationFrame(() => {
      wasPressedInThisFrame.current = false;
    });
    if (backHandle) backHandle();
    else navigation.goBack();
  };

  return (
    <Pressable
      {...pressDelay()}
      accessibilityLabel={getTranslation('global:buttons.back')}
      accessibilityRole="button"
      hitSlop={14}
      onPress={(event) => {
        if (!isTouch(event)) goBack();
      }}
      onPressIn={(event) => {
        if (!isTouch(event)) return;
        if (Platform.OS === 'web') endTouchHere(event);
        goBack();
      }}
      style={styles.target}
    >
      <ChevronLeft size={28} color={colors.TEXT.PRIMARY} />
    </Pressable>
  );
}

/**
 * When the finger is lifted, another screen may already lie under it. The browser would then click on that screen,
 * unless the touch ends without a click.
 */
function endTouchHere({ target }: GestureResponderEvent): void {
  const touched = target as unknown as HTMLElement;
  touched.addEventListener('touchend', (end) => end.preventDefault(), { once: true, passive: false });
}

/** Keyboards and screen readers click from nowhere, with or without a press-in before. */
function isTouch({ nativeEvent }: GestureResponderEvent): boolean {
  const { pageX, detail } = nativeEvent as { pageX?: number; detail?: number };
  return pageX !== undefined && detail !== 0;
}

const styles = StyleSheet.create({
  target: {
    width: 44,
    height: 44,
    alignItems: 'flex-start',
    justifyContent: 'center',
    // For the browser's focus mark, which the edge of the screen would cut off outside.
    borderRadius: 8,
    outlineOffset: -2,
  },
});
