import { useIsFocused } from 'expo-router';
import Volume1 from 'lucide-react-native/icons/volume-1';
import { useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { useTheme } from '@/ui/theme/ThemeContext';

interface ScrollingTextProps {
  text: string;
  style?: StyleProp<ViewStyle>;
  iconName?: keyof typeof ICONS;
  iconColor?: string;
  iconSize?: number;
  textColor?: string;
  /** Milliseconds for each pixel of the text's width. */
  speed?: number;
}

const ICONS = { 'volume-medium': Volume1 };
const GAP = 4;

/** A one-line banner whose text runs past without end, while its screen is in front. */
export default function ScrollingText({
  text,
  style,
  iconName = 'volume-medium',
  iconColor,
  iconSize = 20,
  textColor,
  speed = 20,
}: ScrollingTextProps) {
  const { colors } = useTheme();
  const Icon = ICONS[iconName];
  const [width, setWidth] = useState(0);
  const isFocused = useIsFocused();
  const isStill = useReducedMotion();
  const passing = {
    animationName: {
      from: { transform: [{ translateX: 0 }] },
      to: { transform: [{ translateX: -(width + GAP) }] },
    },
    animationDuration: width * speed,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
    animationPlayState: isFocused && !isStill ? 'running' : 'paused',
  } as const;
  const textStyle = [styles.text, { color: textColor ?? colors.TEXT.BANNER }];

  return (
    <View
      accessible
      accessibilityLabel={text}
      role="marquee"
      style={[styles.banner, { backgroundColor: colors.BACKGROUND.BANNER }, style]}
    >
      <Icon size={iconSize} color={iconColor ?? colors.ICON.BANNER} style={styles.icon} />
      <View aria-hidden style={styles.window}>
        <View style={styles.measure}>
          <Text
            numberOfLines={1}
            onLayout={({ nativeEvent: { layout } }) =>
              setWidth((known) => (known === 0 || Math.abs(layout.width - known) > 1 ? layout.width : known))
            }
            style={styles.text}
          >
            {text}
          </Text>
        </View>
        {width > 0 && (
          <Animated.View key={text} style={[styles.strip, { width: 3 * width + iconSize }, passing]}>
            {[0, 1, 2].map((copy) => (
              <Text key={copy} numberOfLines={1} style={textStyle}>
                {text}
              </Text>
            ))}
          </Animated.View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 15,
    borderRadius: 20,
    overflow: 'hidden',
  },
  icon: { marginRight: 10 },
  window: { flex: 1, height: 20, overflow: 'hidden' },
  // Wide enough that no text is squeezed into the banner while it is measured.
  measure: { position: 'absolute', width: 100_000, flexDirection: 'row', opacity: 0 },
  text: { fontSize: 12, lineHeight: 20 },
  strip: { flexDirection: 'row', gap: GAP },
});
