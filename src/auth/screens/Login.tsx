import { useIsFocused, useRouter } from 'expo-router';
import Mail from 'lucide-react-native/icons/mail';
import Phone from 'lucide-react-native/icons/phone';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { AppImage } from '@/ui/media/AppImage';
import ToastManager from '@/ui/overlay/ToastManager';
import { useBackPress } from '@/ui/overlay/useBackPress';
import { AUTH_BACKGROUND_COLOR, PAPER_TEXT } from '@/ui/theme/Colors';
import { ME_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { goOnAfterSignIn } from '../postSignInDestination';
import { signInVisit } from '../session/signInScreens';
import { useAuth } from '../useAuth';
import { AuthScreen } from './AuthScreen';
import ContinueAgreementNotice from './ContinueAgreementNotice';
import { describeProviderFailure } from './failureTexts';

const PROVIDERS = [
  { method: 'google', label: 'Google', logo: ME_ICONS.GOOGLE, event: TRACKING_EVENTS.LOGIN_CLICK_GOOGLE },
  { method: 'naver', label: 'Naver', logo: ME_ICONS.NAVER, event: TRACKING_EVENTS.LOGIN_CLICK_NAVER },
  { method: 'apple', label: 'Apple', logo: ME_ICONS.APPLE, event: TRACKING_EVENTS.LOGIN_CLICK_APPLE },
] as const;
type Provider = (typeof PROVIDERS)[number];

const page = PAGE_NAME.LOGIN;

/** Where every sign-in begins: the user chooses how. */
export default function Login() {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  const { signIn, isLoading } = useAuth();
  useLeaveWhenSignedIn();
  // After the end of a session nothing lies below: Android's way back leads home too, not out of the app.
  useBackPress(useIsFocused() && !router.canGoBack(), () => router.replace('/(home)/(tabs)'));

  const trackView = useEffectEvent(() => trackEvent(TRACKING_EVENTS.LOGIN_VIEW, { page }));
  useEffect(() => trackView(), []);

  const open = (entry: 'email' | 'phone') => {
    trackEvent(TRACKING_EVENTS.LOGIN_CLICK_EMAIL, { page, entry });
    router.push(`/(auth)/${entry}Login`);
  };

  const signInWith = async ({ method, event }: Provider) => {
    trackEvent(event, { page });
    try {
      await signIn(method);
    } catch (error) {
      logFailure(`${method} 登录失败:`, error);
      const failure = describeProviderFailure(method, error);
      if (failure) ToastManager.show(getTranslation(...failure));
    }
  };

  if (isLoading) {
    return (
      <View style={styles.waiting}>
        <LoadingIndicator isLoading size={40} />
      </View>
    );
  }
  const brown = colors.TEXT.QUATERNARY;
  return (
    <AuthScreen>
      <Typography accessibilityRole="header" variant="h4" style={[styles.centred, { color: brown }]}>
        {getTranslation('global:loginPage.title')}
      </Typography>
      <Typography variant="b2" color={PAPER_TEXT} style={[styles.centred, styles.subtitle]}>
        {getTranslation('me:login.chooseMethod')}
      </Typography>
      <View style={styles.buttons}>
        <Button
          leftIcon={<Mail size={20} color={brown} />}
          onPress={() => open('email')}
          style={styles.button}
        >
          {getTranslation('me:login.entryEmail')}
        </Button>
        <Button
          leftIcon={<Phone size={20} color={brown} />}
          onPress={() => open('phone')}
          style={styles.button}
        >
          {getTranslation('me:login.entryPhone')}
        </Button>
        <Text style={[styles.centred, { color: PAPER_TEXT }]}>{getTranslation('me:login.or')}</Text>
        {PROVIDERS.map((provider) => (
          <Button
            key={provider.method}
            variant="secondary"
            leftIcon={
              <AppImage aria-hidden source={provider.logo} contentFit="contain" style={styles.logo} />
            }
            onPress={() => signInWith(provider)}
            style={styles.button}
          >
            {provider.label}
          </Button>
        ))}
      </View>
      <ContinueAgreementNotice page={page} scene="login" />
    </AuthScreen>
  );
}

/** Nobody needs this screen who is signed in already, whether before it opened or on a screen above it. */
function useLeaveWhenSignedIn(): void {
  const isFocused = useIsFocused();
  const { isAuthenticated, isLoading } = useAuth();
  const isSignedIn = isAuthenticated && !isLoading;
  useEffect(() => {
    if (!isSignedIn) return;
    const visit = signInVisit();
    // The next screen is on its way, and may be another: a new account is asked for a password first.
    const { isLedOn } = visit;
    visit.isLedOn = false;
    if (isFocused && !isLedOn) goOnAfterSignIn();
  }, [isFocused, isSignedIn]);
}

const styles = StyleSheet.create({
  waiting: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AUTH_BACKGROUND_COLOR,
  },
  centred: { textAlign: 'center' },
  subtitle: { marginTop: 8 },
  buttons: { gap: 14, marginTop: 32, marginBottom: 24 },
  button: { height: 56, width: '100%' },
  logo: { width: 20, height: 20 },
});
