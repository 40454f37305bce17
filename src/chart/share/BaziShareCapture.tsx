/*
 * Renders the poster that BasicInfoShare photographs and reports through the caller's refs when it
 * may be taken. The outer view is the page that gets measured, and the poster inside fills it as
 * its only band. The footer's QR code decides readiness: its loading or failing sets the status
 * that the share code polls before it measures anything.
 */
import { useLayoutEffect } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { FOUR_PILLAR_KEYS, getPillarDisplayText } from '@/bazi/pillars';
import { AssetShareFooter } from '@/creations/share/AssetShareFooter';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import { SERIF_REGULAR } from '@/ui/theme/Fonts';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShengChenBazi } from '../pillars/ShengChenBazi';
import type { Capture } from './BasicInfoShare';
import { offScreen } from './offScreen';

/**
 * The refs belong to the caller; this component only fills them.
 */
interface BaziShareCaptureProps extends Capture {
  profile: Profile;
}

/** The chart as the picture shows it: name, four pillars, and where it comes from. It lies off the screen. */
export function BaziShareCapture({
  profile,
  contentRef,
  sectionRefs: sectionsRef,
  contentStatusRef,
}: BaziShareCaptureProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const window = useWindowDimensions();
  // Keeps the poster between 320 and 380 points: a window of 360 gives 328, one of 340 is raised
  // from 308 to 320, and a tablet stops at 380.
  const width = Math.min(380, Math.max(320, window.width - 32));
  useLayoutEffect(
    () => () => {
      // Without this reset, a later capture through the same ref would find the old "ready" and
      // could be taken before its own QR code has loaded.
      contentStatusRef.current = { ready: false };
    },
    [contentStatusRef],
  );

  return (
    <View ref={contentRef} {...offScreen} style={[offScreen.style, { width }]}>
      <View
        ref={(poster) => {
          // On unmount React passes null, which leaves [null], an empty place that the capture
          // skips.
          sectionsRef.current = [poster];
        }}
        collapsable={false}
        style={[styles.poster, { backgroundColor: colors.BACKGROUND.ROOT }]}
      >
        <View style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD_LIGHT }]}>
          <Text style={[styles.name, { color: colors.TEXT.QUATERNARY }]}>{profile.nickname}</Text>
          <ShengChenBazi layout="share" pillarValues={pillarsOf(profile)} />
        </View>
        <AssetShareFooter
          disclaimerText={getTranslation('agent:agentchat.aiDisclaimer')}
          disclaimerColor={colors.TEXT.QUATERNARY}
          horizontalPadding={0}
          paddingTop={24}
          paddingBottom={0}
          onQrLoad={() => {
            // Replacing the whole object also drops an error left by an earlier attempt.
            contentStatusRef.current = { ready: true };
          }}
          onQrError={() => {
            // The waiting capture throws this message at its next look, instead of running into
            // its time limit.
            contentStatusRef.current = { ready: false, error: 'Cannot load bazi share QR code' };
          }}
        />
      </View>
    </View>
  );
}

function pillarsOf(profile: Profile) {
  // A profile without basicInfo still yields an entry for each pillar, with undefined handed to
  // getPillarDisplayText.
  const pillars = profile.basicInfo?.八字各柱信息;
  // Both rows follow FOUR_PILLAR_KEYS, so the same index in tian and zhi belongs to the same
  // pillar.
  const valuesOf = (part: '天干' | '地支') =>
    FOUR_PILLAR_KEYS.map((key) => getPillarDisplayText(profile, key, pillars?.[key]?.[part]));
  return { tian: valuesOf('天干'), zhi: valuesOf('地支') };
}

const styles = StyleSheet.create({
  poster: { padding: SPACE.L },
  card: { borderRadius: RADIUS.CONTROL, padding: SPACE.M, gap: SPACE.XS, boxShadow: SHADOW.LOW },
  name: { fontFamily: SERIF_REGULAR, fontSize: 10, lineHeight: 20, textAlign: 'center' },
});
