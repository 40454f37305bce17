/*
 * Shows signed-in users their invite code with a button that copies it, and tells guests that they
 * have to sign in to see it. The code is spread out for reading, while the clipboard gets it as it
 * came. Each copy that is tried ends in a toast, for success or for failure.
 */
import Copy from 'lucide-react-native/icons/copy';
import QrCode from 'lucide-react-native/icons/qr-code';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import { clipboard } from '@/platform/clipboard';
import Button from '@/ui/controls/Button';
import ToastManager from '@/ui/overlay/ToastManager';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { InviteCard } from './InviteCard';

interface InviteCodeCardProps {
  isAuthenticated: boolean;
  /**
   * Falls back to an empty text while the record isn't there, so that the box can render without a
   * check: it is just blank then.
   */
  inviteCode?: string;
}

/** The user's own code, for friends who type it. */
export function InviteCodeCard({ isAuthenticated, inviteCode = '' }: InviteCodeCardProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();

  // Takes the code itself and not the text on the screen: for "ab12" the box shows "A B 1 2", but
  // "ab12" is copied.
  const copy = async () => {
    // A press before the code is there does nothing, and leaves what the clipboard holds.
    if (!inviteCode) return;
    try {
      // Awaited, so that success is told only once the write is through, and a rejected write ends
      // in the catch below.
      await clipboard.set(inviteCode);
      ToastManager.show(t('gift:copySuccessText'));
    } catch (error) {
      logFailure('复制邀请码失败:', error);
      ToastManager.show(t('gift:copyFailText'));
    }
  };

  return (
    <InviteCard
      title={t('gift:inviteTitle')}
      icon={<QrCode aria-hidden size={20} color={colors.TEXT.QUATERNARY} />}
    >
      {isAuthenticated ? (
        <View style={styles.row}>
          <View style={[styles.box, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
            <ShrinkingText
              selectable
              minimumFontScale={0.6}
              style={[styles.code, { color: colors.TEXT.QUATERNARY }]}
            >
              {[...inviteCode.toUpperCase()].join(' ')}
            </ShrinkingText>
          </View>
          <Button
            variant="secondary"
            leftIcon={<Copy size={16} color={colors.TEXT.QUATERNARY} />}
            onPress={copy}
          >
            {t('gift:copyText')}
          </Button>
        </View>
      ) : (
        <Typography variant="b2" color={PAPER_TEXT} style={styles.guest}>
          {t('gift:needLoginToView')}
        </Typography>
      )}
    </InviteCard>
  );
}

/**
 * The box takes the width that the button leaves, and a long code shrinks inside it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  box: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.S,
    paddingVertical: SPACE.S,
    borderRadius: RADIUS.CONTROL,
  },
  code: { maxWidth: '100%', fontFamily: SERIF_BOLD, fontSize: 18, lineHeight: 26 },
  guest: { textAlign: 'center', paddingVertical: SPACE.S },
});
