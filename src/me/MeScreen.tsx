/*
 * Shows the account header, the menu and the logout button, and carries out the sign-out. Until
 * the session has loaded and the user's record is known, there is only a loading or failure state.
 * A Logout object holds the user who is leaving; while it does, the screen goes on showing that
 * user as signed in and takes no touches. The same object goes to useMemorySummary, which then
 * leaves the summary as it was.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { createSignedOutNavigationState } from '@/auth/onboardingEntry';
import { useAuth } from '@/auth/useAuth';
import { useUserRecord } from '@/auth/useUserRecord';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { Screen } from '@/ui/controls/Screen';
import { ListState } from '@/ui/loading/ListState';
import { AppImage } from '@/ui/media/AppImage';
import { confirm } from '@/ui/overlay/confirm';
import ToastManager from '@/ui/overlay/ToastManager';
import { PAPER } from '@/ui/theme/Colors';
import { ME_ICONS } from '@/ui/theme/Images';
import { AccountHeader } from './account/AccountHeader';
import { Logout } from './account/Logout';
import { useMemorySummary } from './account/useMemorySummary';
import { MeMenu } from './MeMenu';

/** The navigator of all screens. */
interface AppStack {
  /**
   * Typed for the one call made here, and with the signed-out state as the only one it accepts.
   */
  reset(state: ReturnType<typeof createSignedOutNavigationState>): void;
}

/** Where people find what is theirs: their account, their invitation, and every setting. Guests find what needs no account. */
export default function MeScreen() {
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated, isLoading, userInfo } = useAuth();
  const record = useUserRecord();
  const { trackEvent } = useEventTracking();
  const navigation = useNavigation<AppStack>();
  // Created once per mount, so that its running state survives new renders.
  const [logout] = useState(() => new Logout());
  const { leaving, isSlow } = useStore(logout.state);
  const shownUser = leaving ?? userInfo;
  const memory = useMemorySummary(shownUser?.id, logout);
  const isSignedIn = leaving !== null || isAuthenticated;

  const leave = async () => {
    if (!userInfo || logout.isRunning) return;
    const isSure = await confirm({
      title: t('me:logoutConfirm.title'),
      message: t('me:logoutConfirm.message'),
      confirmText: t('me:logoutConfirm.confirm'),
      cancelText: t('me:logoutConfirm.cancel'),
      destructive: true,
    });
    // Asked again because the dialog takes time: after two quick presses, the other confirmation
    // may have started the sign-out meanwhile.
    if (!isSure || logout.isRunning) return;
    // Reported after the confirmation, so cancelled dialogs don't count, and before the session is
    // closed.
    trackEvent(TRACKING_EVENTS.ME_CLICK_LOGOUT, { page: PAGE_NAME.ME_SETTINGS });
    // Both callbacks can run in one go: a sign-out that fails with the session already closed
    // shows the toast and then still resets the navigator.
    await logout.run(userInfo, {
      onGone: () => navigation.reset(createSignedOutNavigationState()),
      onFailure: () => ToastManager.show(t('me:memory.toast.failed')),
    });
  };

  // Skipped during the sign-out, when the emptied stores could otherwise swap the screen for a
  // loading state. A failed record shows as failed even if isLoading is still true.
  if (!leaving && (isLoading || record !== 'known')) {
    return (
      <Screen>
        <ListState state={record === 'failed' ? 'failed' : 'loading'} />
      </Screen>
    );
  }
  return (
    <View pointerEvents={leaving ? 'none' : 'auto'} style={styles.screen}>
      {isSignedIn && <Sky />}
      <Screen ground="clear">
        {isSignedIn && shownUser && <AccountHeader userInfo={shownUser} />}
        <MeMenu isSignedIn={isSignedIn} memory={memory} />
        {isSignedIn && (
          <Button
            variant="secondary"
            disabled={isLoading || leaving !== null}
            loading={isSlow}
            onPress={leave}
            style={styles.logout}
          >
            {t('me:logout')}
          </Button>
        )}
      </Screen>
    </View>
  );
}

/** Behind the account, fading into the paper. */
const Sky = () => (
  <View aria-hidden pointerEvents="none" style={styles.sky}>
    <AppImage source={ME_ICONS.ACCOUNT_HEADER_BG} contentFit="cover" style={StyleSheet.absoluteFill} />
    <LinearGradient colors={FADE} style={styles.fade} />
  </View>
);

/**
 * Appending 00 gives the paper colour with no opacity, so only the opacity changes along the
 * gradient. PAPER has to be a six-digit hex colour for this.
 */
const FADE = [`${PAPER}00`, PAPER] as const;

/**
 * The fade covers the lower 140 of the sky's 260, which leaves the upper 120 of the picture as it
 * is.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAPER },
  sky: { position: 'absolute', top: 0, left: 0, right: 0, height: 260 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 140 },
  logout: { alignSelf: 'center', minWidth: 200 },
});
