import { Stack, useFocusEffect } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useCallback, useEffect, useState, useSyncExternalStore, type ReactElement } from 'react';
import { ImageBackground, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { getOnboardingRouteId } from '@/auth/onboardingEntry';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import { logFailure } from '@/core/logs/logFailure';
import { router } from '@/platform/router';
import { routerCore } from '@/platform/routerCore';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import { AUTH_BACKGROUND_COLOR } from '@/ui/theme/Colors';
import { BACKGROUNDS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { MainLandmark } from '@/ui/util/MainLandmark';
import { loadStartupUpdateConfig } from '@/updates/getVersion';
import { getVersionCheckResult } from '@/updates/useVersionCheck';
import { ErrorBoundary } from './ErrorBoundary';
import { ForcedUpdateModal } from './ForcedUpdateModal';
import { splashBefore } from './splash/launchRoute';
import { SPLASH_COLOR } from './splash/SplashBackdrop';

/** Holds the screens of the app, and closes it while its version is no longer served. */
export function ThemedLayout() {
  const { colors, isDarkMode } = useTheme();
  const forcedUpdate = useForcedUpdate();
  return (
    <SafeAreaProvider>
      <AlmanacBackgroundPreloader />
      <AppModalProvider>
        {forcedUpdate && <ForcedUpdateModal updateUrl={forcedUpdate.updateUrl} />}
        <StatusBar style={isDarkMode ? 'light' : 'dark'} />
        <Stack
          screenLayout={({ route, children }) => (
            // Of its own for each screen: the way back stays open.
            <ErrorBoundary>
              <LaunchGate screen={route.name}>
                {HOLDS_SCREENS.test(route.name) ? children : <MainLandmark>{children}</MainLandmark>}
              </LaunchGate>
            </ErrorBoundary>
          )}
          screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.BACKGROUND.ROOT } }}
        >
          <Stack.Screen name="splash" options={splashOptions} />
          <Stack.Screen
            name="(home)"
            options={{ headerBackVisible: false, gestureEnabled: false, animation: 'none' }}
          />
          <Stack.Screen name="index" options={splashOptions} />
          <Stack.Screen
            name="(auth)"
            options={{ contentStyle: { backgroundColor: AUTH_BACKGROUND_COLOR } }}
          />
          <Stack.Screen
            name="onboarding"
            dangerouslySingular={getOnboardingRouteId}
            options={{ animation: 'none' }}
          />
          <Stack.Screen name="+not-found" />
        </Stack>
      </AppModalProvider>
    </SafeAreaProvider>
  );
}

const splashOptions = { animation: 'none', contentStyle: { backgroundColor: SPLASH_COLOR } } as const;

/** The groups and the matches are navigators, which mark the main part of each of their own screens. */
const HOLDS_SCREENS = /^(\(.*|relationship)$/;

/** These come before the start is over, or have no need of it. */
const SCREENS_OF_THE_START = ['splash', 'index', 'gallery', 'texts', 'conversation'];

/** Whoever opens the app at another screen gets there by way of the splash screen, which finishes the start. */
function LaunchGate({ screen, children }: { screen: string; children: ReactElement }) {
  const hasStarted = useBootstrapStore(({ preprocessingComplete }) => preprocessingComplete);
  const launchRoute = useLaunchRoute();
  if (hasStarted || SCREENS_OF_THE_START.includes(screen)) return children;
  return launchRoute && <SplashFirst launchRoute={launchRoute} />;
}

/** A link may come while the splash screen is still there: that one then goes on there, not a second one above it. */
function SplashFirst({ launchRoute }: { launchRoute: string }) {
  useFocusEffect(useCallback(() => router.dismissTo(splashBefore(launchRoute)), [launchRoute]));
  return null;
}

/** Where the app was opened, whatever follows. Android's router learns it only after the first drawing. */
function useLaunchRoute(): string | undefined {
  const current = useSyncExternalStore(routerCore.onChange, readKnownRoute, readKnownRoute);
  const [launchRoute, setLaunchRoute] = useState(current);
  if (!launchRoute && current) setLaunchRoute(current);
  return launchRoute;
}

function readKnownRoute(): string | undefined {
  const { globalHref, pathname, pathnameWithParams } = routerCore.currentRoute();
  // A link that comes during the start may be drawn while the router still names the splash screen.
  return globalHref && pathname !== '/splash' ? pathnameWithParams : undefined;
}

/** Asks once in each run which versions are still served. */
function useForcedUpdate(): { updateUrl?: string } | null {
  const [forcedUpdate, setForcedUpdate] = useState<{ updateUrl?: string } | null>(null);
  useEffect(() => {
    loadStartupUpdateConfig().then(
      ({ forceVersion, updateUrl }) => {
        if (getVersionCheckResult(forceVersion).shouldUpdate) setForcedUpdate({ updateUrl });
      },
      (error: unknown) => logFailure('检查版本失败:', error),
    );
  }, []);
  return forcedUpdate;
}

/** Holds the paper of the almanac in memory: the first look at a day would otherwise show it without. */
const AlmanacBackgroundPreloader = () => (
  <View pointerEvents="none" aria-hidden style={styles.preloader}>
    <ImageBackground source={BACKGROUNDS.ALMANAC_BG} resizeMode="repeat" style={styles.fill} />
  </View>
);

const styles = StyleSheet.create({
  preloader: { position: 'absolute', inset: 0, opacity: 0 },
  fill: { flex: 1 },
});
