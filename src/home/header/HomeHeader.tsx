/*
 * Lays out the top row of the home screen: the menu with a greeting or the logo, the swinging
 * gift, and the button to the chart. The profile and the width of the window together decide where
 * the logo goes and whether the chart button has words. Each press gives a haptic tick first, then
 * runs the caller's callback; for the gift and the chart the header changes the route itself
 * afterwards.
 */
import { useRouter } from 'expo-router';
import Menu from 'lucide-react-native/icons/menu';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import type { MainProfile } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { withNarrowApostrophes } from '@/ui/theme/Fonts';
import { HOME_ICONS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { triggerButtonHaptic } from '@/ui/util/haptics';
import { SwingingGift } from './SwingingGift';

interface HomeHeaderProps {
  /** Who is greeted; without one the logo shows. */
  profile?: MainProfile;
  /**
   * The header only reports this press: opening the menu is up to the caller.
   */
  onMenuPress: () => void;
  /**
   * Runs before the route changes, as onInvitePress does. Callers must not navigate here, or two
   * screens would be pushed.
   */
  onChartPress?: () => void;
  onInvitePress?: () => void;
}

/**
 * Without a profile, a window 400 wide has the logo in the middle, and one 360 wide has it beside
 * the menu. With a profile, 360 shows both greeting and chart text, while 340 keeps just the
 * sparkles on the chart button, whose accessibility label still names it.
 */
export function HomeHeader({ profile, onMenuPress, onChartPress, onInvitePress }: HomeHeaderProps) {
  const { getTranslation: t } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  const router = useRouter();
  // Follows the window, so turning the phone or splitting the screen chooses the layout anew.
  const { width } = useWindowDimensions();
  // In the middle it would lie under the buttons.
  const isNarrow = width < 380;
  // The smallest phones have room for one text: the name of who is greeted.
  const hasChartText = !profile || width >= 350;
  // Made once and placed in one of two spots below, never in both.
  const logo = <AppImage source={HOME_ICONS.LOGO} contentFit="contain" style={styles.logo} />;
  // Builds the handler while drawing. The press event isn't passed on, and a missing callback
  // still gives the tick.
  const pressing = (action?: () => void) => () => {
    triggerButtonHaptic();
    action?.();
  };

  return (
    <View style={styles.header}>
      {!profile && !isNarrow && <View style={styles.middle}>{logo}</View>}
      <NativePressable
        hitSlop={REACH}
        accessibilityLabel={t('newHome:openMenu')}
        onPress={pressing(onMenuPress)}
        style={styles.greeting}
      >
        <View style={[styles.menu, { backgroundColor: BACKGROUND.CARD }]}>
          <Menu size={20} color={TEXT.PRIMARY} />
        </View>
        {!profile && isNarrow && logo}
        {profile && (
          <Typography variant="h6" numberOfLines={1} style={styles.words}>
            {withNarrowApostrophes(t('newHome:greeting', { nickname: profile.nickname || '' }))}
          </Typography>
        )}
      </NativePressable>
      <NativePressable
        hitSlop={REACH}
        accessibilityLabel={t('newHome:inviteFriends.entryLabel')}
        onPress={pressing(() => {
          onInvitePress?.();
          router.push('/me/invite');
        })}
      >
        <SwingingGift />
      </NativePressable>
      <NativePressable
        hitSlop={REACH}
        accessibilityLabel={t('newHome:viewChart')}
        onPress={pressing(() => {
          onChartPress?.();
          router.push('/ai/home');
        })}
        style={[styles.chart, { backgroundColor: BACKGROUND.CARD }]}
      >
        <AppImage source={HOME_ICONS.SPARKLES} contentFit="contain" style={styles.sparkles} />
        {hasChartText && (
          <Text numberOfLines={1} style={[styles.chartText, { color: TEXT.QUATERNARY }]}>
            {t('newHome:viewChart')}
          </Text>
        )}
      </NativePressable>
    </View>
  );
}

/**
 * Widens the area that takes a touch on each side, without moving the layout.
 */
const REACH = 8;

/**
 * The greeting takes all room the two buttons leave, and a long name is cut within it. The middle
 * layer lies over the whole row, so it must let touches through.
 */
const styles = StyleSheet.create({
  header: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.S,
    paddingHorizontal: SPACE.L,
  },
  greeting: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  menu: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.PILL,
  },
  words: { flexShrink: 1 },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  logo: { width: 44, height: 34 },
  chart: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.XS,
    height: 34,
    paddingHorizontal: 10,
    borderRadius: RADIUS.PILL,
  },
  sparkles: { width: 16, height: 16 },
  chartText: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
});
