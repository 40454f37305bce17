/*
 * Puts the invitation's sections together and runs the exchange of a friend's code. The user
 * record feeds the banner, the code card and the count, and it is loaded again on focus and after
 * a code was accepted. The header's button opens the code dialog for users and the sign-in for
 * guests. The dialog hands its code to the function that applies it, closes the dialog and tells
 * the outcome.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import { useUserRecord } from '@/auth/useUserRecord';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { Screen } from '@/ui/controls/Screen';
import ToastManager from '@/ui/overlay/ToastManager';
import { useOpening } from '@/ui/overlay/useOpening';
import Typography from '@/ui/theme/Typography';
import { ActivityFlow } from './ActivityFlow';
import { applyInviteCode, CODE_APPLIED } from './applyInviteCode';
import { InviteBanner } from './InviteBanner';
import { InviteCodeCard } from './InviteCodeCard';
import { InviteCodeModal } from './InviteCodeModal';
import { InviteNotes } from './InviteNotes';
import { InviteStats } from './InviteStats';

/** A toast would lie under the dialog until that has gone. */
const TOAST_DELAY_MS = 350;

/** Invites friends, and takes a friend's invitation. */
export default function InviteScreen() {
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated, userInfo, getUserInfo } = useAuth();
  const askToSignIn = useSignIn();
  // The path is where the user lands after signing in.
  const signIn = () => askToSignIn('/me/invite');
  const [isEntering, setIsEntering] = useState(false);
  const watchOpening = useOpening(isEntering);
  // Asks for it where it is missing.
  useUserRecord();

  // Friends may have come since the record was loaded.
  useFocusEffect(
    useCallback(() => {
      // Runs again too when somebody signs in while the screen has focus. The callback is
      // memoized, as a new one on each render would load the record each time.
      if (isAuthenticated) void getUserInfo();
    }, [isAuthenticated, getUserInfo]),
  );

  const accept = async (inviteCode: string) => {
    // Taken before the wait, so that it stands for the opening in which the code was sent. An
    // answer that comes late must not close a dialog opened anew since.
    const isStillOpen = watchOpening();
    const outcome = await applyInviteCode(inviteCode);
    if (isStillOpen()) setIsEntering(false);
    // Told even if the dialog was closed in the meantime. The outcome is itself a text key.
    setTimeout(() => ToastManager.show(t(outcome)), TOAST_DELAY_MS);
    // Reads the store as it is now: the value from the render is older than the wait, and the user
    // may have signed out during it.
    if (outcome === CODE_APPLIED && useAuthStore.getState().isAuthenticated) void getUserInfo();
  };

  const invitation = { isAuthenticated, inviteCode: userInfo?.inviteCode };
  return (
    <Screen
      allowTitleWrap
      title={t('me:menu.inviteFriends')}
      right={
        <NativePressable
          hitSlop={8}
          onPress={() => (isAuthenticated ? setIsEntering(true) : signIn())}
          style={styles.enter}
        >
          <Typography variant="b2" color="QUATERNARY" style={styles.enterText}>
            {t('gift:inputInviteCode')}
          </Typography>
        </NativePressable>
      }
      contentStyle={styles.sections}
    >
      <InviteBanner {...invitation} onSignIn={signIn} />
      <InviteCodeCard {...invitation} />
      <ActivityFlow />
      <InviteStats invitedCount={userInfo?.invitedUserIds?.length ?? 0} />
      <InviteNotes />
      <InviteCodeModal
        visible={isEntering}
        onClose={() => setIsEntering(false)}
        onConfirm={(code) => void accept(code)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  sections: { gap: 14 },
  enter: { minHeight: 32, maxWidth: 132, justifyContent: 'center', borderRadius: 8 },
  enterText: { textAlign: 'right' },
});
