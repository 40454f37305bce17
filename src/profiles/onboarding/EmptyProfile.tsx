import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { AppImage } from '@/ui/media/AppImage';
import { HOME_ICONS } from '@/ui/theme/Images';
import Typography from '@/ui/theme/Typography';
import { OnboardingIntro } from './OnboardingIntro';

const ONBOARDING_FROM_HOME = '/onboarding?transition=intro';

/** What the home screen shows without a profile: to guests the way into the onboarding, to others the way to a chart. */
export default function EmptyProfile() {
  const { isAuthenticated } = useAuth();
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  const isLeaving = useRef(false);

  useFocusEffect(
    useCallback(() => {
      isLeaving.current = false;
      // Its first scene looks like this one and must not be waited for.
      if (!isAuthenticated) router.prefetch(ONBOARDING_FROM_HOME);
    }, [isAuthenticated, router]),
  );

  const handlePressStart = () => {
    if (isLeaving.current) return;
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
      feature: 'chart_create',
      entry_point: 'home_empty_profile',
    });
    trackEvent(TRACKING_EVENTS.HOME_CLICK_ADD_PROFILE, { page: PAGE_NAME.INDEX });
    if (isAuthenticated) {
      router.push('/ai/home');
    } else {
      isLeaving.current = true;
      router.push(ONBOARDING_FROM_HOME);
    }
  };

  if (isAuthenticated) return <CreateProfilePrompt onStart={handlePressStart} />;
  return (
    <OnboardingIntro
      onStart={handlePressStart}
      onLogin={() => {
        trackEvent(TRACKING_EVENTS.ME_CLICK_LOGIN, { page: PAGE_NAME.INDEX });
        router.push('/(auth)/login');
      }}
      onSettings={() => router.push('/me')}
    />
  );
}

function CreateProfilePrompt({ onStart }: { onStart: () => void }) {
  const { getTranslation } = useTranslation();
  // One span of the title is marked: "… <1>AI</1> …".
  const [before, marked, after] = getTranslation('newHome:emptyProfile.title').split(/<\/?1>/);
  return (
    <View style={styles.prompt}>
      <Typography variant="h3" role="heading" style={styles.centered}>
        {before}
        <Text style={styles.marked}>{marked}</Text>
        {after}
      </Typography>
      <AppImage source={HOME_ICONS.EMPTY_STATE} contentFit="contain" style={styles.picture} />
      <Typography variant="b1" style={styles.centered}>
        {getTranslation('newHome:emptyProfile.subTitle')}
      </Typography>
      <Button size="large" onPress={onStart} style={styles.button}>
        {getTranslation('newHome:emptyProfile.button')}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  prompt: { alignItems: 'center', gap: 20, paddingHorizontal: 24, paddingVertical: 24 },
  centered: { textAlign: 'center' },
  marked: { color: '#F7D7A9' },
  picture: { width: 294, height: 289 },
  button: { width: '100%', maxWidth: 340 },
});
