import { useState } from 'react';
import { View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import { APP_ICONS } from '../theme/Images';

interface LoadingIndicatorProps {
  isLoading: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  /** Milliseconds for a full turn, taken once. */
  duration?: number;
}

/** The turning ring that stands wherever the app waits. */
export default function LoadingIndicator({
  isLoading,
  size = 24,
  style,
  iconStyle,
  duration = 1000,
}: LoadingIndicatorProps) {
  const { getTranslation } = useTranslation();
  const [turning] = useState({
    animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
    animationDuration: duration,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  } as const);
  if (!isLoading) return null;
  return (
    <View accessible role="progressbar" aria-busy aria-label={getTranslation('global:loading')} style={style}>
      <Animated.Image
        source={APP_ICONS.LOADING}
        resizeMode="contain"
        style={[{ width: size, height: size }, iconStyle, turning]}
      />
    </View>
  );
}
