import { StyleSheet } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { EmptyState } from '@/ui/loading/EmptyState';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { AI_ICONS } from '@/ui/theme/Images';
import { MemoryOfUser } from './MemoryOfUser';

/** What the agents remember of the user, who can change it and switch it off. */
export default function MemorySettingsScreen() {
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated, isLoading, userInfo } = useAuth();
  const authVersion = useAuthStore((state) => state.authVersion);
  const signIn = useSignIn();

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
        <EmptyState
          picture={AI_ICONS.HISTORY_EMPTY}
          title={t('me:memory.loginTitle')}
          text={t('me:memory.loginMessage')}
          action={{ label: t('me:memory.loginAction'), onPress: () => signIn('/me/settings/memory') }}
        />
      </Screen>
    );
  }
  // With another user everything begins anew: nothing of the last one may be shown or stored.
  return <MemoryOfUser key={`${authVersion}:${userInfo?.id ?? ''}`} />;
}

const styles = StyleSheet.create({ centred: { alignItems: 'center', justifyContent: 'center' } });
