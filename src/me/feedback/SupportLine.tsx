import { StyleSheet } from 'react-native';
import { SupportEmail } from '@/core/config/RuntimeConfig';
import { useTranslation } from '@/i18n/useTranslation';
import { links } from '@/platform/links';
import { TextLink } from '@/ui/controls/TextLink';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import Typography from '@/ui/theme/Typography';

/** The address for whatever the form isn't made for. It may take two lines: cut off, an address is worth nothing. */
export function SupportLine() {
  const { getTranslation: t } = useTranslation();
  // Not every device has a mail app.
  const write = () => void links.open(`mailto:${SupportEmail}`).catch(() => {});
  if (!SupportEmail) return null;
  return (
    <Typography variant="b2" color={PAPER_TEXT} style={styles.line}>
      {t('me:feedback.orderSupportTipBefore')}
      <TextLink onPress={write} style={styles.address}>
        {SupportEmail}
      </TextLink>
      {t('me:feedback.orderSupportTipAfter')}
    </Typography>
  );
}

const styles = StyleSheet.create({
  line: { textAlign: 'center' },
  address: { fontWeight: 'bold' },
});
