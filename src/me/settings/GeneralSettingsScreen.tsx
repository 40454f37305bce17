/*
 * Offers signed-in users the switch for recent conversations on the home page, whose value lives
 * in the home preferences store.
 */
import { useAuth } from '@/auth/useAuth';
import { useHomePreferencesStore } from '@/home/useHomePreferencesStore';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { SettingsList, SettingsSpacer, SettingsSwitch } from '@/ui/controls/SettingsRow';

/** How the app behaves on this device. What there is to choose concerns signed-in people alone. */
export default function GeneralSettingsScreen() {
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated } = useAuth();
  // The switch is locked until the store has been initialized and again during a save, so a second
  // change can't start from here before the first is done.
  const home = useHomePreferencesStore();
  return (
    <Screen title={t('me:menu.generalSettings')} ground="landscape">
      <SettingsList>
        <SettingsSpacer />
        {isAuthenticated && (
          <SettingsSwitch
            title={t('me:menu.homeRecentConversations')}
            isOn={home.showRecentConversations}
            disabled={!home.isInitialized || home.isSaving}
            onChange={(isOn) => void home.setShowRecentConversations(isOn)}
          />
        )}
      </SettingsList>
    </Screen>
  );
}
