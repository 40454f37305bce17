import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { RADIUS } from '../theme/Measures';
import { useTheme } from '../theme/ThemeContext';
import { AppImage } from './AppImage';

interface PortraitProps {
  picture: string | undefined;
  cacheKey?: string;
  /** Its first letter stands in for a missing picture. */
  name: string;
  size: number;
  letterStyle?: StyleProp<TextStyle>;
}

/** Who speaks, in a circle. */
export function Portrait({ picture, cacheKey, name, size, letterStyle }: PortraitProps) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const circle = [styles.circle, { width: size, height: size }];
  if (picture) return <AppImage source={picture} cacheKey={cacheKey} contentFit="cover" style={circle} />;
  return (
    <View
      aria-hidden
      style={[circle, styles.letter, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.QUINARY }]}
    >
      <Text
        allowFontScaling={false}
        style={[{ fontSize: size * 0.45, lineHeight: size * 0.6, color: TEXT.QUATERNARY }, letterStyle]}
      >
        {[...name][0]}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: RADIUS.PILL },
  letter: { borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
});
