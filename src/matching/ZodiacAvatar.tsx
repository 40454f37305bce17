import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { AppImage } from '@/ui/media/AppImage';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';

interface ZodiacAvatarProps {
  zodiac?: string;
  /** Stands in for the picture of an unknown animal. */
  letter: string;
  size: number;
  letterColor: string;
  /** How far it grows with the texts. */
  maxLetterScale?: number;
  style?: StyleProp<ViewStyle>;
}

/** Somebody's animal in a circle. The name beside it says who it is. */
export function ZodiacAvatar({
  zodiac,
  letter,
  size,
  letterColor,
  maxLetterScale = 1.2,
  style,
}: ZodiacAvatarProps) {
  const icon = getZodiacIconSource(zodiac);
  return (
    <View aria-hidden style={[styles.circle, { width: size, height: size }, style]}>
      {icon === undefined ? (
        <Text
          maxFontSizeMultiplier={maxLetterScale}
          numberOfLines={1}
          style={{ color: letterColor, fontSize: size * (letter.length > 1 ? 0.24 : 0.4), fontWeight: '600' }}
        >
          {letter}
        </Text>
      ) : (
        <AppImage source={icon} contentFit="contain" style={styles.icon} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: 999, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  icon: { width: '82%', height: '82%' },
});
