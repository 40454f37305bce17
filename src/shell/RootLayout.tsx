import { useSegments } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { AuthProvider } from '@/auth/AuthContext';
import { LanguageProvider } from '@/i18n/LanguageContext';
import { KeyboardProvider } from '@/platform/keyboard';
import { HomeProfileProvider } from '@/profiles/HomeProfileContext';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { WithoutStrayPresses } from '@/ui/controls/WithoutStrayPresses';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import { registerRichTip } from '@/ui/overlay/richTip';
import { loadSerifFonts } from '@/ui/theme/loadSerifFonts';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { ErrorBoundary } from './ErrorBoundary';
import { PrivacyAgreementModal } from './privacy/PrivacyAgreementModal';
import { createAppStart, prepareApp } from './startup';
import { ThemedLayout } from './ThemedLayout';
import { useDeepLinks } from './useDeepLinks';

prepareApp();
registerRichTip((text) => <MarkdownCustom type={TextEnum.H6}>{text}</MarkdownCustom>);

/** Everything on the screen: the question for the user's agreement while it is open, then the app itself. */
export function RootLayout() {
  const [start] = useState(createAppStart);
  const { privacyGatePassed, appInitialized } = start.useProgress();
  useEffect(() => {
    loadSerifFonts().catch((error: unknown) => console.warn('加载字体失败:', error));
    start.begin();
    return start.end;
  }, [start]);
  useDeepLinks();
  useScreenTracking(appInitialized);

  return (
    <GestureHandlerRootView style={styles.root}>
      <LanguageProvider>
        <ErrorBoundary>
          {appInitialized ? (
            <AuthProvider>
              <ThemeProvider>
                <HomeProfileProvider>
                  <WithoutStrayPresses>
                    <OverlayHost>
                      <KeyboardProvider preload={false}>
                        <ThemedLayout />
                      </KeyboardProvider>
                    </OverlayHost>
                  </WithoutStrayPresses>
                </HomeProfileProvider>
              </ThemeProvider>
            </AuthProvider>
          ) : (
            <SafeAreaProvider>
              <ThemeProvider>
                {/* Only with the question: an alert that comes during the start waits for the app itself. */}
                {privacyGatePassed === false && (
                  <AppModalProvider>
                    <PrivacyAgreementModal
                      visible
                      onAccept={start.handleAcceptPrivacyAgreement}
                      onDecline={handleDeclinePrivacyAgreement}
                    />
                  </AppModalProvider>
                )}
              </ThemeProvider>
            </SafeAreaProvider>
          )}
        </ErrorBoundary>
      </LanguageProvider>
    </GestureHandlerRootView>
  );
}

/** The dialog itself says what that means, and stays. */
const handleDeclinePrivacyAgreement = () => {};

function useScreenTracking(isStarted: boolean): void {
  const path = useSegments().join('/');
  useEffect(() => {
    // The index route only leads on, and would count as the home screen.
    if (isStarted && path) void firebaseAnalytics.trackScreen(path);
  }, [isStarted, path]);
}

const styles = StyleSheet.create({ root: { flex: 1 } });
