/*
 * Draws the steps of an invitation as a row of badges with labels, joined by a dashed line behind
 * them. The columns divide the width by the shares in the step list, and the ends of the line are
 * computed from the same shares, so that it runs from the middle of the first badge to the middle
 * of the last.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import Keyboard from 'lucide-react-native/icons/keyboard';
import UserPlus from 'lucide-react-native/icons/user-plus';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { useTranslation } from '@/i18n/useTranslation';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { InviteCard } from './InviteCard';

/** With their shares of the width: the last label is the longest. */
const STEPS = [
  { text: 'gift:activityProcess1', Icon: ExternalLink, share: 86 },
  { text: 'gift:activityProcess2', Icon: UserPlus, share: 86 },
  { text: 'gift:activityProcess3', Icon: Keyboard, share: 100 },
];

/** How a friend comes to the app. */
export function ActivityFlow() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  return (
    <InviteCard title={t('gift:activityProcess')}>
      <View style={[styles.divider, { backgroundColor: colors.BORDER.TERTIARY }]} />
      <View style={styles.steps}>
        <Svg aria-hidden width="100%" height={BADGE} style={styles.line}>
          <Line
            x1={FIRST_BADGE}
            x2={LAST_BADGE}
            y1={BADGE / 2}
            y2={BADGE / 2}
            stroke={colors.BORDER.INPUT}
            strokeDasharray="4 6"
          />
        </Svg>
        {STEPS.map(({ text, Icon, share }) => (
          <View key={text} style={[styles.step, { flexGrow: share }]}>
            <View style={[styles.badge, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
              <Icon aria-hidden size={18} color={colors.TEXT.QUATERNARY} />
            </View>
            <Typography variant="b3" color="SECONDARY" style={styles.label}>
              {t(text)}
            </Typography>
          </View>
        ))}
      </View>
    </InviteCard>
  );
}

/**
 * Both the badge's size and the height of the line's canvas, so that half of it is the middle of
 * the badges for the line too.
 */
const BADGE = 36;
/**
 * 86 + 86 + 100 = 272.
 */
const WHOLE = STEPS.reduce((sum, { share }) => sum + share, 0);
/**
 * 43 is half the first share, so the line starts at 43 / 272, about 15.8% of the width. It must
 * change along with that share.
 */
const FIRST_BADGE = `${(43 / WHOLE) * 100}%`;
/**
 * 50 is half the last share: (272 - 50) / 272 is about 81.6%. It must change along with that
 * share.
 */
const LAST_BADGE = `${((WHOLE - 50) / WHOLE) * 100}%`;

const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth },
  steps: { flexDirection: 'row' },
  line: { position: 'absolute', top: 0, left: 0 },
  step: { flexBasis: 0, alignItems: 'center', gap: SPACE.S, paddingHorizontal: SPACE.XS },
  badge: {
    width: BADGE,
    height: BADGE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE / 2,
  },
  label: { textAlign: 'center' },
});
