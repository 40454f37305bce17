/*
 * Draws a card with a title and one button, whose press is first reported to the analytics and
 * then opens the invitation route. The card keeps no state and takes no props: texts, colours,
 * tracking and navigation all come from hooks.
 */
import { useRouter } from 'expo-router';
import SmilePlus from 'lucide-react-native/icons/smile-plus';
import { StyleSheet, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

/** Leads to the invitation. It fits into the column of the home screen. */
export function InviteFriendsCard() {
  const { getTranslation: t } = useTranslation();
  // BUTTON serves only the icon, which is created here and has to be given the text colour of a
  // primary button.
  const { BACKGROUND, BORDER, BUTTON } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  // Nothing here stops a second press. That two quick presses push one route, as the test expects,
  // rests on the press handling beneath `Button`.
  const invite = () => {
    trackEvent(TRACKING_EVENTS.HOME_CLICK_INVITE_FRIENDS, { page: PAGE_NAME.INDEX });
    router.push('/me/invite');
  };
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.TERTIARY }]}>
      <Typography variant="h5" color="PRIMARY" style={styles.title}>
        {t('newHome:inviteFriends.title')}
      </Typography>
      <Button size="large" leftIcon={<SmilePlus size={20} color={BUTTON.PRIMARY.TEXT} />} onPress={invite}>
        {t('newHome:inviteFriends.button')}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: SPACE.L, padding: SPACE.L, borderRadius: RADIUS.CARD, borderWidth: 1 },
  title: { textAlign: 'center' },
});
