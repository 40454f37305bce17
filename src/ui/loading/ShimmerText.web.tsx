import { StyleSheet, Text, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { useTheme } from '../theme/ThemeContext';
import { shimmerBoxStyle, shimmerTextStyle, type ShimmerTextProps } from './shimmer';

/**
 * As on phones, with the means of a browser: the letters are windows onto a background three times as wide as they
 * are, whose middle third is the band.
 */
export default function ShimmerText({
  text,
  style,
  textStyle,
  duration = 2000,
  baseColor,
  shimmerColor = '#fff',
}: ShimmerTextProps) {
  const { colors } = useTheme();
  const isStill = useReducedMotion();
  const color = String(StyleSheet.flatten(textStyle)?.color ?? baseColor ?? colors.TEXT.SECONDARY);
  if (isStill) {
    return (
      <View style={[shimmerBoxStyle, style]}>
        <Text style={[shimmerTextStyle, textStyle, { color }]}>{text}</Text>
      </View>
    );
  }
  return (
    <View style={[shimmerBoxStyle, style]}>
      <style href="shimmer-text" precedence="default">
        {
          '@keyframes shimmer-text { from { background-position-x: 75%, 0 } to { background-position-x: -25%, 0 } }'
        }
      </style>
      <div
        style={{
          display: 'inline-block',
          backgroundImage: `linear-gradient(90deg, transparent 33.3%, ${shimmerColor} 50%, transparent 66.7%), linear-gradient(${color}, ${color})`,
          backgroundSize: '300% 100%, 100% 100%',
          backgroundClip: 'text',
          WebkitBackgroundClip: 'text',
          animation: `shimmer-text ${duration}ms linear infinite`,
        }}
      >
        <Text style={[shimmerTextStyle, textStyle, styles.windows]}>{text}</Text>
      </div>
    </View>
  );
}

const styles = StyleSheet.create({
  windows: { color: 'transparent' },
});
