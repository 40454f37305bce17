import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PAGE_NAME, TRACKING_EVENTS, type PageName, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { extra } from '@/core/config/RuntimeConfig';
import { textOf } from '@/core/util/json';
import { useTranslation } from '@/i18n/useTranslation';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { WebPage } from '@/ui/media/WebPage';
import { useTheme } from '@/ui/theme/ThemeContext';
import { policyDocumentAddress } from '@/ui/util/policyDocuments';

export const AboutPolicyScreen = () => (
  <DocumentScreen
    titleKey="me:aboutUs.aboutPolicy"
    address={textOf(extra?.USER_ABOUT)}
    viewEvent={TRACKING_EVENTS.ME_ABOUT_QUILMAR_VIEW}
    page={PAGE_NAME.ME_SETTINGS_ABOUT_POLICY}
  />
);

/** Also for people who haven't signed in: the sign-in screens lead here before they ask for an agreement. */
export function PrivacyPolicyScreen() {
  const { language } = useTranslation();
  return (
    <DocumentScreen
      titleKey="me:aboutUs.privacyPolicy"
      address={policyDocumentAddress('privacy', language)}
      viewEvent={TRACKING_EVENTS.ME_PRIVATE_POLICY_VIEW}
      page={PAGE_NAME.ME_SETTINGS_PRIVACY_POLICY}
    />
  );
}

export function TermsPolicyScreen() {
  const { language } = useTranslation();
  return (
    <DocumentScreen
      titleKey="me:aboutUs.termsPolicy"
      address={policyDocumentAddress('terms', language)}
      viewEvent={TRACKING_EVENTS.ME_USER_POLICY_VIEW}
      page={PAGE_NAME.ME_SETTINGS_TERMS_POLICY}
    />
  );
}

interface DocumentScreenProps {
  titleKey: string;
  address: string;
  viewEvent: TrackingEvent;
  page: PageName;
}

/** Shows a document of the maker's web site, which picks its colours by the page's variable `theme`. */
function DocumentScreen({ titleKey, address, viewEvent, page }: DocumentScreenProps) {
  const { getTranslation } = useTranslation();
  const { colors, theme } = useTheme();
  const { trackEvent } = useEventTracking();
  const trackView = useEffectEvent(() => trackEvent(viewEvent, { page }));
  useEffect(() => trackView(), []);

  const title = getTranslation(titleKey);
  return (
    <SafeAreaView edges={['bottom']} style={[styles.screen, { backgroundColor: colors.BACKGROUND.ROOT }]}>
      <ScreenHeader title={title} backgroundColor={colors.BACKGROUND.ROOT} />
      <View style={styles.page}>
        <WebPage
          address={address}
          title={title}
          scriptBeforeContent={`window.theme = ${JSON.stringify(theme)}; true;`}
        />
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flex: 1, paddingHorizontal: 16 },
});
