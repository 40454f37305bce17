/*
 * Renders one centred sentence with the support address in its middle, and a press on the address
 * asks the device to open a mail to it. A failure to open is swallowed, so nothing is told then.
 */
import { StyleSheet } from 'react-native';
import { SupportEmail } from '@/core/config/RuntimeConfig';
import { useTranslation } from '@/i18n/useTranslation';
import { links } from '@/platform/links';
import { TextLink } from '@/ui/controls/TextLink';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { TypographyStyles } from '@/ui/theme/Fonts';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';

/** The address for whatever the form isn't made for. */
export function SupportLine() {
  const { getTranslation: t } = useTranslation();
  // Not every device has a mail app.
  const write = () => void links.open(`mailto:${SupportEmail}`).catch(() => {});
  // Without a configured address there is no sentence at all. The check comes after the hook,
  // since hooks must run on each render.
  if (!SupportEmail) return null;
  return (
    <ShrinkingText minimumFontScale={0.8} style={styles.line}>
      {t('me:feedback.orderSupportTipBefore')}
      <TextLink onPress={write} style={styles.address}>
        {SupportEmail}
      </TextLink>
      {t('me:feedback.orderSupportTipAfter')}
    </ShrinkingText>
  );
}

const styles = StyleSheet.create({
  line: { ...TypographyStyles.b2, color: PAPER_TEXT, textAlign: 'center' },
  address: { fontWeight: 'bold' },
});
