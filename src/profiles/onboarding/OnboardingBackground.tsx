import { StyleSheet, View } from 'react-native';
import { AppImageBackground } from '@/ui/media/AppImage';
import { ONBOARDING } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';

/** Misty mountains, faint enough to be written on. `onReady` also when the picture can't be had. */
export function OnboardingBackground({ onReady }: { onReady?: () => void }) {
  const { colors } = useTheme();
  return (
    <View
      aria-hidden
      style={[StyleSheet.absoluteFill, styles.ground, { backgroundColor: colors.BACKGROUND.ROOT }]}
    >
      <AppImageBackground
        source={ONBOARDING.BG}
        contentFit="cover"
        // On a wide window, too, the mountains rise only in its lower third.
        contentPosition={{ top: '70%' }}
        transition={0}
        onDisplay={onReady}
        onError={onReady}
        style={styles.picture}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { pointerEvents: 'none' },
  picture: { flex: 1, opacity: 0.64 },
});
