import type { ImageSourcePropType } from 'react-native';
import Animated, { useAnimatedStyle, withTiming, type SharedValue } from 'react-native-reanimated';

/** The time from one picture of the logo to the next, and of each fade. */
export const CAROUSEL_INTERVAL_MS = 200;

interface SplashCarouselLogoProps {
  source: ImageSourcePropType;
  index: number;
  currentIndex: SharedValue<number>;
  carouselStarted: SharedValue<boolean>;
}

/** One picture of the logo, seen while it is its turn. */
export function SplashCarouselLogo({
  source,
  index,
  currentIndex,
  carouselStarted,
}: SplashCarouselLogoProps) {
  const fade = useAnimatedStyle(() => {
    const isSeen = carouselStarted.value && currentIndex.value === index;
    return { opacity: withTiming(isSeen ? 1 : 0, { duration: CAROUSEL_INTERVAL_MS }) };
  });
  return <Animated.Image source={source} resizeMode="contain" style={[logoStyle, fade]} />;
}

export const logoStyle = { position: 'absolute', width: 80, height: 80 } as const;
