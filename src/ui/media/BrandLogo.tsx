import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_BOLD } from '../theme/Fonts';
import { APP_ICONS, ONBOARDING } from '../theme/Images';
import { ShrinkingText } from '../theme/ShrinkingText';
import { useTheme } from '../theme/ThemeContext';
import { AppImage } from './AppImage';

interface BrandLogoProps {
  style?: StyleProp<ViewStyle>;
  /** The mark has become visible. */
  onReady?: () => void;
}

/** The brand mark: a faint ring, the name, and a seal at its right shoulder. It appears only when it is complete. */
export default function BrandLogo({ style, onReady }: BrandLogoProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const [isTitleLaidOut, setIsTitleLaidOut] = useState(false);
  const [ringDone, setRingDone] = useState(false);
  const [sealDone, setSealDone] = useState(false);

  const sealText = (getTranslation('onboarding:sealTop') + getTranslation('onboarding:sealBottom')).trim();
  const hasSeal = sealText !== '';
  const isReady = isTitleLaidOut && ringDone && (sealDone || !hasSeal);

  useEffect(() => {
    if (isReady) onReady?.();
  }, [isReady, onReady]);

  return (
    <View style={[styles.mark, !isReady && styles.hidden, style]}>
      <AppImage
        source={ONBOARDING.RING}
        contentFit="contain"
        transition={0}
        onLoad={() => setRingDone(true)}
        onError={() => setRingDone(true)}
        style={styles.ring}
      />
      <View
        onLayout={({ nativeEvent }) => {
          if (nativeEvent.layout.width > 0) setIsTitleLaidOut(true);
        }}
        style={[styles.title, hasSeal && styles.titleBesideSeal]}
      >
        <ShrinkingText role="heading" style={[styles.titleText, { color: colors.TEXT.QUATERNARY }]}>
          {getTranslation('onboarding:brandTitle')}
        </ShrinkingText>
        {hasSeal && (
          <AppImage
            source={APP_ICONS.BRAND_SEAL}
            accessibilityLabel={sealText}
            contentFit="contain"
            transition={0}
            onLoad={() => setSealDone(true)}
            onError={() => setSealDone(true)}
            style={styles.seal}
          />
        )}
      </View>
    </View>
  );
}

const MARK = { width: 250, height: 124 };
const RING_SIZE = 154;
const TITLE = { top: 44, lineHeight: 48 };
const SEAL = { top: 32, width: 21, height: 36, gap: 6 };

const styles = StyleSheet.create({
  mark: { ...MARK, alignItems: 'center' },
  hidden: { opacity: 0 },
  ring: {
    position: 'absolute',
    top: TITLE.top + TITLE.lineHeight / 2 - RING_SIZE / 2,
    left: (MARK.width - RING_SIZE) / 2,
    width: RING_SIZE,
    height: RING_SIZE,
    opacity: 0.3,
  },
  title: { marginTop: TITLE.top, maxWidth: MARK.width },
  /** The title stays in the middle, and the seal inside the mark. */
  titleBesideSeal: { maxWidth: MARK.width - 2 * (SEAL.width + SEAL.gap) },
  titleText: { fontFamily: SERIF_BOLD, fontSize: 38, lineHeight: TITLE.lineHeight, textAlign: 'center' },
  seal: {
    position: 'absolute',
    top: SEAL.top - TITLE.top,
    right: -SEAL.width - SEAL.gap,
    width: SEAL.width,
    height: SEAL.height,
  },
});
