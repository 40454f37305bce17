/*
 * Decides what the memory page shows: a spinner while the session is still loading, an invitation
 * to sign in for guests, or the user's list. Loading and changing that list are left to
 * MemoryOfUser, which is mounted for signed-in users alone. The view is tracked from here,
 * whichever of the three is drawn.
 */
import Brain from 'lucide-react-native/icons/brain';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { SettingsCard } from '@/ui/controls/SettingsRow';
import { EmptyState } from '@/ui/loading/EmptyState';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { MemoryOfUser } from './MemoryOfUser';

/** What the agents remember of the user, who can change it and switch it off. */
export default function MemorySettingsScreen() {
  const { getTranslation: t, language } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { colors } = useTheme();
  const { isAuthenticated, isLoading, userInfo } = useAuth();
  // Part of the key below, next to the user's id. When either changes, say from 3:42 to 4:42,
  // React unmounts MemoryOfUser and mounts a new one with fresh state.
  const authVersion = useAuthStore((state) => state.authVersion);
  const signIn = useSignIn();

  // An effect event calls the trackEvent of the latest render, so that function needn't be a
  // dependency, and a new one alone doesn't report another view.
  const trackView = useEffectEvent(() =>
    trackEvent(TRACKING_EVENTS.ME_MEMORY_VIEW, { page: PAGE_NAME.ME_SETTINGS_MEMORY }),
  );
  useEffect(() => void trackView(), [isAuthenticated, language]);

  // Comes before the question of who is signed in, or the invitation could show up while that is
  // still open.
  if (isLoading) {
    return (
      <Screen title={t('me:memory.title')} contentStyle={styles.centred}>
        <LoadingIndicator isLoading size={30} />
      </Screen>
    );
  }
  if (!isAuthenticated) {
    return (
      <Screen title={t('me:memory.title')} ground="landscape">
        <SettingsCard>
          <Brain aria-hidden size={28} color={colors.TEXT.QUATERNARY} style={styles.icon} />
          <EmptyState
            title={t('me:memory.loginTitle')}
            text={t('me:memory.loginMessage')}
            action={{ label: t('me:memory.loginAction'), onPress: () => signIn('/me/settings/memory') }}
          />
        </SettingsCard>
      </Screen>
    );
  }
  // With another user everything begins anew: nothing of the last one may be shown or stored.
  return <MemoryOfUser key={`${authVersion}:${userInfo?.id ?? ''}`} />;
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  icon: { alignSelf: 'center', marginTop: SPACE.XL },
});
