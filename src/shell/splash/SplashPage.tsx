import { useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getAppVersionDisplay } from '@/core/config/VersionUtils';
import { useTranslation } from '@/i18n/useTranslation';
import { useLatest } from '@/ui/util/useLatest';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { SPLASH } from '@/ui/theme/Images';
import { readLaunchRoute } from './launchRoute';
import { runSplash } from './runSplash';
import { SplashBackdrop } from './SplashBackdrop';
import { CAROUSEL_INTERVAL_MS, logoStyle, SplashCarouselLogo } from './SplashCarouselLogo';
import { preloadStartupImageAssets } from './startupImages';

const CAROUSEL_DELAY_MS = 3000;
const FRAMES = [
  SPLASH.SPLASH_LOGO_2,
  SPLASH.SPLASH_LOGO_3,
  SPLASH.SPLASH_LOGO_4,
  SPLASH.SPLASH_LOGO_5,
  SPLASH.SPLASH_LOGO_6,
];

/** The first screen of a start: the logo, while the app gets ready behind it. */
export function SplashPage() {
  const { language } = useTranslation();
  const { next } = useLocalSearchParams<{ next?: string }>();
  const latest = useLatest({ language, launchRoute: readLaunchRoute(next) });
  // Each time that it comes to the front: a link may cover it for a moment, and the way back must not end here.
  useFocusEffect(
    useCallback(() => {
      void preloadStartupImageAssets();
      return runSplash({
        language: () => latest.current.language,
        launchRoute: () => latest.current.launchRoute,
      });
    }, [latest]),
  );

  return (
    <SplashBackdrop>
      <Logo />
      <Text style={styles.version}>{getAppVersionDisplay()}</Text>
      <SerifFonts />
    </SplashBackdrop>
  );
}

/** A browser fetches a font when a text is set in it. The next screen has such texts. */
function SerifFonts() {
  const { getTranslation } = useTranslation();
  return (
    <View aria-hidden style={styles.unseen}>
      {[SERIF_BOLD, SERIF_REGULAR].map((fontFamily) => (
        <Text key={fontFamily} style={{ fontFamily }}>
          {getTranslation('onboarding:brandTitle')}
        </Text>
      ))}
    </View>
  );
}

/** Stands still at first, then runs through its other pictures until the screen goes. */
function Logo() {
  const { getTranslation } = useTranslation();
  const carouselStarted = useSharedValue(false);
  const currentIndex = useSharedValue(-1);
  useEffect(() => {
    let stepping: ReturnType<typeof setInterval>;
    const starting = setTimeout(() => {
      const step = () => currentIndex.set((index) => (index + 1) % FRAMES.length);
      carouselStarted.set(true);
      step();
      stepping = setInterval(step, CAROUSEL_INTERVAL_MS);
    }, CAROUSEL_DELAY_MS);
    return () => {
      clearTimeout(starting);
      clearInterval(stepping);
    };
  }, [carouselStarted, currentIndex]);
  const firstFrame = useAnimatedStyle(() => ({
    opacity: withTiming(carouselStarted.value ? 0 : 1, { duration: CAROUSEL_INTERVAL_MS }),
  }));

  return (
    <View role="img" aria-label={getTranslation('onboarding:brandTitle')} style={styles.logo}>
      <Animated.Image source={SPLASH.SPLASH_LOGO_1} resizeMode="contain" style={[logoStyle, firstFrame]} />
      {FRAMES.map((source, index) => (
        <SplashCarouselLogo key={index} {...{ source, index, currentIndex, carouselStarted }} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  logo: { width: 80, height: 80 },
  unseen: { position: 'absolute', opacity: 0 },
  version: { position: 'absolute', bottom: 32, fontSize: 14, lineHeight: 20, color: '#817F72' },
});
