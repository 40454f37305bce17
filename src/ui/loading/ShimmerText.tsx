import MaskedView from '@react-native-masked-view/masked-view';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { useTheme } from '../theme/ThemeContext';
import { shimmerBoxStyle, shimmerTextStyle, type ShimmerTextProps } from './shimmer';

/** A text with a band of light wandering over its letters. */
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
  const [textWidth, setTextWidth] = useState(0);
  const lettering = [shimmerTextStyle, { color: baseColor ?? colors.TEXT.SECONDARY }, textStyle];
  const [start, end] = textWidth > 0 ? [-0.5 * textWidth, 1.5 * textWidth] : [-100, 100];
  if (isStill) {
    return (
      <View style={[shimmerBoxStyle, style]}>
        <Text style={lettering}>{text}</Text>
      </View>
    );
  }
  return (
    <View style={[shimmerBoxStyle, style]}>
      <Text
        style={lettering}
        onLayout={({ nativeEvent }) => {
          if (nativeEvent.layout.width > 0) setTextWidth(nativeEvent.layout.width);
        }}
      >
        {text}
      </Text>
      <MaskedView
        aria-hidden
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
        maskElement={<Text style={lettering}>{text}</Text>}
      >
        <Animated.View
          style={{
            width: textWidth || '100%',
            height: '100%',
            animationName: {
              from: { transform: [{ translateX: start }] },
              to: { transform: [{ translateX: end }] },
            },
            animationDuration: duration,
            animationTimingFunction: 'linear',
            animationIterationCount: 'infinite',
          }}
        >
          <LinearGradient
            colors={['transparent', shimmerColor, 'transparent']}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.band}
          />
        </Animated.View>
      </MaskedView>
    </View>
  );
}

const styles = StyleSheet.create({ band: { flex: 1 } });
