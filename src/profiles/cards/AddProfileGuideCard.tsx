import { useRouter } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { triggerButtonHaptic } from '@/ui/util/haptics';
import { HillsAndSun } from './HillsAndSun';

/** Invites people without a profile to make their first chart. */
export default function AddProfileGuideCard() {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  const size = useWindowDimensions().width < 360 ? COMPACT : REGULAR;
  const title = t('newHome:profilePrompt.title');
  const subtitle = t('newHome:profilePrompt.subtitle');

  const start = () => {
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
      feature: 'chart_create',
      entry_point: 'home',
    });
    triggerButtonHaptic();
    trackEvent(TRACKING_EVENTS.HOME_CLICK_ADD_PROFILE, { page: PAGE_NAME.INDEX });
    router.push('/ai/home');
  };

  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={[styles.sectionTitle, { color: colors.TEXT.QUATERNARY }]}>
        {t('newHome:profilePrompt.sectionTitle')}
      </Text>
      <NativePressable
        accessibilityLabel={title}
        accessibilityHint={subtitle}
        onPress={start}
        style={[
          styles.card,
          {
            paddingHorizontal: size.padding,
            backgroundColor: colors.BACKGROUND.CARD_LIGHT,
            borderColor: colors.BORDER.PRIMARY,
          },
        ]}
      >
        <View aria-hidden pointerEvents="none" style={[styles.landscape, size.landscape]}>
          <HillsAndSun />
        </View>
        <View style={[styles.texts, { paddingRight: size.free }]}>
          <Text style={[styles.title, { color: colors.TEXT.PRIMARY }]}>{title}</Text>
          <Text style={[styles.subtitle, { color: colors.TEXT.SECONDARY }]}>{subtitle}</Text>
        </View>
        <View style={[styles.link, { borderBottomColor: colors.TEXT.QUATERNARY }]}>
          <Text style={[styles.linkText, { color: colors.TEXT.QUATERNARY }]}>
            {t('newHome:profilePrompt.button')}
          </Text>
          <ChevronRight size={14} color={colors.TEXT.QUATERNARY} />
        </View>
      </NativePressable>
    </View>
  );
}

/** `free`: how much of the card's right side the texts leave to the landscape. */
const REGULAR = { padding: 18, free: 64, landscape: { width: 184, height: 148 } };
const COMPACT = { padding: 16, free: 42, landscape: { width: 144, height: 120 } };

const styles = StyleSheet.create({
  section: { gap: 12 },
  sectionTitle: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  card: {
    minHeight: 170,
    justifyContent: 'space-between',
    gap: 16,
    paddingVertical: 20,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  landscape: { position: 'absolute', right: 0, bottom: 0 },
  texts: { gap: 8 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '600' },
  subtitle: { fontSize: 14, lineHeight: 21 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingBottom: 3,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  linkText: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
});
