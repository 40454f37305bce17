import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS, type PageName } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PolicyText } from './PolicyText';

interface ContinueAgreementNoticeProps {
  page?: PageName;
  scene: string;
  style?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
}

/** Says that whoever goes on agrees to the policies. */
export default function ContinueAgreementNotice({
  page = PAGE_NAME.LOGIN,
  scene,
  style,
  linkStyle,
}: ContinueAgreementNoticeProps) {
  const { colors } = useTheme();
  const { trackEvent } = useEventTracking();
  return (
    <PolicyText
      i18nKey="global:continueAgreement"
      onOpen={(document) => trackEvent(OPENED[document], { page, scene })}
      style={[styles.notice, { color: PAPER_TEXT }, style]}
      linkStyle={[styles.link, { color: colors.TEXT.QUATERNARY }, linkStyle]}
    />
  );
}

const OPENED = {
  terms: TRACKING_EVENTS.LOGIN_CLICK_USER_AGREEMENT,
  privacy: TRACKING_EVENTS.LOGIN_CLICK_PRIVACY_POLICY,
};

const styles = StyleSheet.create({
  notice: { fontSize: 13, lineHeight: 22, textAlign: 'center' },
  link: { fontWeight: '600' },
});
