/*
 * Draws the head card of the day: a seal with the zodiac animal, the title and motto beside it,
 * then the date line and the description. All content comes in through the props, and no state is
 * kept. The layers depend on the order of the children: the background picture first, a nearly
 * opaque tint over it so that the text stays readable, then the content. AvatarSealBorder is laid
 * over the round window in the same way.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import type { Profile } from '@/profiles/types';
import { AppImage } from '@/ui/media/AppImage';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { HOME_ICONS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import type { DailyDateMeta } from '../dateMeta';
import { GOLD } from './guidanceColours';

interface DailyWisdomCardProps {
  /** Whose guidance it is. */
  title: string;
  /**
   * The header for screen readers; it shrinks to as little as 0.76 of its size.
   */
  motto: string;
  /**
   * Wraps over as many lines as it needs, so the card grows with it.
   */
  description: string;
  /**
   * `dateKey` and `ganZhiText` are joined by three spaces. An empty part is filtered out first, so
   * it leaves no stray spaces behind.
   */
  meta: DailyDateMeta;
  /**
   * Only the zodiac is needed, to choose the picture in the seal.
   */
  profile: Pick<Profile, 'zodiac'> | undefined;
}

/** What the day comes down to. */
export function DailyWisdomCard({ title, motto, description, meta, profile }: DailyWisdomCardProps) {
  const { BORDER, TEXT } = useTheme().colors;
  // Decides source and fit together: an animal is shown whole with `contain`, while the background
  // picture that stands in for a missing one fills the window with `cover`.
  const animal = getZodiacIconSource(profile?.zodiac);
  return (
    <View style={[styles.card, { borderColor: BORDER.CHART }]}>
      <AppImage
        aria-hidden
        source={HOME_ICONS.DAILY_FORTUNE_BG}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, styles.tint]} />
      <View style={styles.top}>
        <View aria-hidden style={styles.seal}>
          <View style={styles.window}>
            <AppImage
              source={animal ?? HOME_ICONS.DAILY_FORTUNE_BG}
              contentFit={animal ? 'contain' : 'cover'}
              style={styles.fill}
            />
          </View>
          <AvatarSealBorder />
        </View>
        <View style={styles.fill}>
          <Text numberOfLines={1} style={[styles.title, { color: PAPER_TEXT }]}>
            {title}
          </Text>
          <ShrinkingText
            accessibilityRole="header"
            minimumFontScale={0.76}
            style={[styles.motto, { color: TEXT.PRIMARY }]}
          >
            {motto}
          </ShrinkingText>
        </View>
      </View>
      <ShrinkingText minimumFontScale={0.78} style={[styles.date, { color: PAPER_TEXT }]}>
        {[meta.dateKey, meta.ganZhiText].filter(Boolean).join('   ')}
      </ShrinkingText>
      <Text style={[styles.description, { color: TEXT.PRIMARY }]}>{description}</Text>
    </View>
  );
}

/** Two rings as a brush would draw them, each a little open. */
function AvatarSealBorder() {
  // The view box is as large as SEAL, so one unit is one point. The inner ring has a circumference
  // of 2π * 29.5, about 185.35, and its dashes add up to 150 + 6 + 24 + 5.4 = 185.4: the pattern
  // runs round just once and leaves two gaps. A new radius needs new dashes.
  return (
    <Svg width={SEAL} height={SEAL} viewBox="0 0 72 72" style={StyleSheet.absoluteFill}>
      <Path
        d="M 40 2.6 C 58 4.4 69.6 18.4 69 36.6 C 68.4 55.6 54 69.4 35.4 69 C 16.8 68.6 2.8 54.4 3 35.6 C 3.2 18.2 15.2 4.6 32.6 2.8"
        fill="none"
        stroke={GOLD}
        strokeWidth={2}
        strokeLinecap="round"
      />
      <Circle
        cx={36}
        cy={36}
        r={29.5}
        fill="none"
        stroke={GOLD}
        strokeOpacity={0.55}
        strokeWidth={1}
        strokeDasharray="150 6 24 5.4"
        strokeLinecap="round"
      />
    </Svg>
  );
}

/**
 * This and WINDOW must stay above `styles`, which reads them while the module loads; the
 * components read them only when they render.
 */
const SEAL = 72;
/**
 * A radius of 26 leaves 3 points free inside the inner ring, whose stroke begins at 29.
 */
const WINDOW = 52;

/**
 * `overflow: 'hidden'` cuts the background to the card's rounded corners, and the picture in the
 * seal to its circle.
 */
const styles = StyleSheet.create({
  card: {
    gap: SPACE.M,
    padding: SPACE.L,
    borderRadius: RADIUS.BOX,
    borderWidth: 1,
    overflow: 'hidden',
  },
  tint: { backgroundColor: 'rgba(255, 252, 247, 0.84)' },
  top: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M },
  seal: { width: SEAL, height: SEAL, alignItems: 'center', justifyContent: 'center' },
  window: {
    width: WINDOW,
    height: WINDOW,
    borderRadius: WINDOW / 2,
    backgroundColor: '#FFFCF7',
    overflow: 'hidden',
  },
  fill: { flex: 1 },
  title: { fontSize: 13, lineHeight: 20 },
  motto: { fontFamily: SERIF_BOLD, fontSize: 22, lineHeight: 32 },
  date: { fontSize: 13, lineHeight: 20, fontVariant: ['tabular-nums'] },
  description: { fontSize: 15, lineHeight: 24 },
});
