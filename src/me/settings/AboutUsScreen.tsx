import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { isDomesticAndroidStoreChannel } from '@/core/config/RuntimeConfig';
import { getAppVersionDisplay } from '@/core/config/VersionUtils';
import { useTranslation } from '@/i18n/useTranslation';
import { Screen } from '@/ui/controls/Screen';
import { SettingsList, SettingsRow } from '@/ui/controls/SettingsRow';
import { AppImage } from '@/ui/media/AppImage';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { APP_ICONS } from '@/ui/theme/Images';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';
import { useAppUpdateAvailability } from '@/updates/useVersionCheck';
import { goToNewestVersion } from './goToNewestVersion';

/** What this app is, in which version, and by which rules. */
export default function AboutUsScreen() {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { hasUpdate, updateConfig } = useAppUpdateAvailability();
  const router = useRouter();
  const track = (event: TrackingEvent) => trackEvent(event, { page: PAGE_NAME.ME_SETTINGS_ABOUT_US });

  return (
    <Screen title={t('me:aboutUs.title')} ground="landscape">
      <View style={styles.app}>
        <AppImage source={APP_ICONS.LOGO} style={styles.logo} />
        <Typography variant="h3" accessibilityRole="header" color="PRIMARY">
          {t('me:aboutUs.appName')}
        </Typography>
        <Typography variant="b2" color={PAPER_TEXT}>
          {getAppVersionDisplay(t('me:menu.versionPrefix'))}
        </Typography>
      </View>
      <SettingsList>
        <SettingsRow
          title={t('me:aboutUs.aboutPolicy')}
          onPress={() => {
            track(TRACKING_EVENTS.ME_CLICK_ABOUT_QUILMAR);
            // push leaves this screen on the stack, so going back from a policy returns to it.
            router.push('/me/settings/aboutPolicy');
          }}
        />
        <SettingsRow
          title={t('me:aboutUs.privacyPolicy')}
          onPress={() => {
            // The events use other words than the routes: PRIVATE_POLICY belongs to privacyPolicy,
            // and USER_POLICY below to termsPolicy.
            track(TRACKING_EVENTS.ME_CLICK_PRIVATE_POLICY);
            router.push('/me/settings/privacyPolicy');
          }}
        />
        <SettingsRow
          title={t('me:aboutUs.termsPolicy')}
          onPress={() => {
            track(TRACKING_EVENTS.ME_CLICK_USER_POLICY);
            router.push('/me/settings/termsPolicy');
          }}
        />
        <SettingsRow
          title={t('me:aboutUs.checkUpdate')}
          hasDot={hasUpdate}
          onPress={() => {
            track(TRACKING_EVENTS.ME_CLICK_CHECK_UPDATE);
            // The row can be pressed without a known update too, and as long as there is no
            // config, goToNewestVersion gets undefined for the address. The promise is dropped, so
            // nothing here waits for it.
            void goToNewestVersion(updateConfig?.updateUrl);
          }}
        />
      </SettingsList>
      {isDomesticAndroidStoreChannel && (
        <View style={styles.legal}>
          {['copyrightYears', 'copyrightCompany'].map((line) => (
            <Typography key={line} selectable variant="b3" color={PAPER_TEXT} style={styles.legalLine}>
              {t(`me:aboutUs.${line}`)}
            </Typography>
          ))}
        </View>
      )}
    </Screen>
  );
}

/**
 * flexGrow takes what height the rows leave over, and flex-end puts the legal lines at its lower
 * edge. When nothing is left over, the 40 above them still keeps them apart from the rows.
 */
const styles = StyleSheet.create({
  app: { alignItems: 'center', gap: SPACE.XS, paddingVertical: SPACE.XL },
  logo: { width: 106, height: 106, borderRadius: 12, marginBottom: SPACE.S },
  // At the foot of the page, and never close to the rows.
  legal: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 40 },
  legalLine: { textAlign: 'center' },
});
