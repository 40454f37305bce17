/*
 * Shows the invitation's headline over a picture, with a button that passes a link to the system's
 * share sheet. The screen hands in the sign-in state and the code, and a press decides by them:
 * guests are sent to sign in, a user whose code isn't there gets a toast, and otherwise the link
 * goes out.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import { StyleSheet, View } from 'react-native';
import { InviteLinkUrl } from '@/core/config/RuntimeConfig';
import ShareService, { DISMISSED } from '@/creations/share/ShareService';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { AppImageBackground } from '@/ui/media/AppImage';
import ToastManager from '@/ui/overlay/ToastManager';
import { BACKGROUNDS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface InviteBannerProps {
  isAuthenticated: boolean;
  /**
   * Missing as long as there is no user record that holds one.
   */
  inviteCode?: string;
  onSignIn: () => void;
}

/** Hands a link with the user's code to other apps. */
export function InviteBanner({ isAuthenticated, inviteCode, onSignIn }: InviteBannerProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();

  // The order counts: a guest has no code either, and would get the failure toast instead of the
  // sign-in if the code were checked first.
  const share = async () => {
    if (!isAuthenticated) return onSignIn();
    // Without this the link would end in "inviteCode=undefined".
    if (!inviteCode) return void ToastManager.show(t('gift:copyInviteCodeFail'));
    const link = `${InviteLinkUrl}?inviteCode=${inviteCode}`;
    const { success, error } = await ShareService.shareToSystem(link, t('gift:title'), 'invitation');
    // Failures come back as a result here. Closing the share sheet counts as no success either,
    // but it was the user's own choice, so it brings no toast.
    if (!success && error !== DISMISSED) ToastManager.show(t('gift:copyInviteCodeFail'));
  };

  // One element drawn twice, above and below the tagline.
  const rule = <View style={[styles.rule, { backgroundColor: colors.BORDER.SELECT_CARD }]} />;
  return (
    <AppImageBackground
      source={BACKGROUNDS.INVITE_BANNER_BG}
      contentFit="cover"
      imageStyle={styles.picture}
      style={styles.banner}
    >
      <Typography variant="b2" color="QUATERNARY" style={styles.text}>
        {t('gift:title')}
      </Typography>
      <Typography variant="heading" accessibilityRole="header" color="QUATERNARY" style={styles.subtitle}>
        {t('gift:subtitle')}
      </Typography>
      <View style={styles.tagline}>
        {rule}
        <Typography variant="b2" color="QUATERNARY" style={styles.text}>
          {t('gift:description')}
        </Typography>
        {rule}
      </View>
      <Button leftIcon={<ExternalLink size={18} color={colors.TEXT.QUATERNARY} />} onPress={share}>
        {t('gift:buttonText')}
      </Button>
    </AppImageBackground>
  );
}

const styles = StyleSheet.create({
  banner: {
    minHeight: 240,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.M,
    padding: SPACE.L,
    borderRadius: RADIUS.CONTROL,
    overflow: 'hidden',
  },
  picture: { borderRadius: RADIUS.CONTROL },
  text: { textAlign: 'center' },
  subtitle: { fontSize: 26, lineHeight: 34, fontWeight: 'bold', textAlign: 'center' },
  tagline: { gap: SPACE.S },
  rule: { height: StyleSheet.hairlineWidth },
});
