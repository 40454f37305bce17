/*
 * Introduces matches to a guest and ends in a button that starts the sign-in. The page is one
 * scrolling column: a picture with texts over it, a tile for each entry of RELATION_TILES, the
 * numbered steps, then the button. It holds no state and loads no match; what changes its layout
 * is the window's width and the system's font scale. The wording comes from translation keys, some
 * of them built from the step numbers.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSignIn } from '@/auth/useSignIn';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { AppImage } from '@/ui/media/AppImage';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { BACKGROUNDS } from '@/ui/theme/Images';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import { RELATION_TILES } from '../relationTiles';

/**
 * Each number is the React key, the figure in the circle and a part of the translation keys, as in
 * guest.steps.2.title. They have to run from 1 without gaps, because the connecting line is drawn
 * while the step is below the length: under 1, 2 and 3, but not under 4. A fifth step would need
 * its title and description in the translations.
 */
const STEPS = [1, 2, 3, 4];

/** What matches are, for those who haven't signed in, and the way to them. */
export function GuestView() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // The hook runs at each render, but the function it returns is called only when the button is
  // pressed.
  const signIn = useSignIn();
  // Both values are live: turning the device or changing the font size renders the page anew.
  const { width, fontScale } = useWindowDimensions();
  // Three tiles to a row take 93% and leave 7% for the two gaps; two take 96% and leave 4%. Either
  // condition is enough for the wide tiles: a width of 360 gets two to a row even with normal
  // fonts, and 400 gets them from a font scale of 1.35. From that scale on the description below
  // also loses its limit of four lines.
  const tileWidth = width <= 360 || fontScale >= 1.35 ? '48%' : '31%';

  // In the hero the order of children is the order of painting: picture, fade, texts. The first
  // two fill the box absolutely and take no room, so the texts alone give the hero its height.
  return (
    <NoScrollBarScrollView contentContainerStyle={styles.content}>
      <View style={[styles.hero, { borderColor: colors.BORDER.PRIMARY }]}>
        <AppImage
          aria-hidden
          source={BACKGROUNDS.RELATIONSHIP_HERO}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
        <LinearGradient
          colors={HERO_FADE}
          locations={FADE_STOPS}
          start={LEFT}
          end={RIGHT}
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.heroTexts}>
          <View style={styles.subtitleRow}>
            <Sparkles aria-hidden size={14} color={PAPER_TEXT} />
            <Text style={styles.subtitle}>{t('relationship_match:guest.subtitle')}</Text>
          </View>
          <Text accessibilityRole="header" style={[styles.title, { color: colors.TEXT.QUATERNARY }]}>
            {t('relationship_match:guest.title')}
          </Text>
          <Text
            numberOfLines={fontScale < 1.35 ? 4 : undefined}
            style={[styles.description, { color: colors.TEXT.PRIMARY }]}
          >
            {t('relationship_match:guest.description')}
          </Text>
        </View>
      </View>

      <SectionTitle>{t('relationship_match:guest.relationsTitle')}</SectionTitle>
      <View style={styles.tiles}>
        {RELATION_TILES.map(({ type, relationKey, Icon }) => (
          <View
            key={type}
            style={[styles.tile, { width: tileWidth, backgroundColor: colors.BACKGROUND.CARD }]}
          >
            <View style={styles.tileIcon}>
              <Icon aria-hidden size={20} color={colors.TEXT.QUATERNARY} />
            </View>
            <Text style={[styles.tileText, { color: colors.TEXT.PRIMARY }]}>{t(relationKey)}</Text>
          </View>
        ))}
      </View>

      <SectionTitle>{t('relationship_match:guest.stepsTitle')}</SectionTitle>
      <View>
        {STEPS.map((step) => (
          <View key={step} style={styles.step}>
            <View style={styles.stepMark}>
              <View style={[styles.stepNumber, { backgroundColor: colors.TEXT.QUATERNARY }]}>
                <Text maxFontSizeMultiplier={1.2} style={styles.stepNumberText}>
                  {step}
                </Text>
              </View>
              {step < STEPS.length && (
                <View style={[styles.stepLine, { backgroundColor: colors.BORDER.PRIMARY }]} />
              )}
            </View>
            <View style={styles.stepTexts}>
              <Text style={[styles.stepTitle, { color: colors.TEXT.PRIMARY }]}>
                {t(`relationship_match:guest.steps.${step}.title`)}
              </Text>
              <Text style={styles.stepText}>{t(`relationship_match:guest.steps.${step}.description`)}</Text>
            </View>
          </View>
        ))}
      </View>

      <Button
        size="large"
        leftIcon={<Sparkles size={18} color={colors.TEXT.QUATERNARY} />}
        onPress={() => signIn('/relationship')}
      >
        {t('relationship_match:actions.start')}
      </Button>
    </NoScrollBarScrollView>
  );
}

/**
 * One colour at three opacities: nearly solid behind the texts, almost clear where the picture
 * should be seen. Each entry belongs to the stop at the same place in FADE_STOPS, so both lists
 * must stay equally long. Between the last two stops the opacity falls from 0.82 to 0.08, and is
 * about 0.45 halfway.
 */
const HERO_FADE = [
  'rgba(254, 250, 243, 0.97)',
  'rgba(254, 250, 243, 0.82)',
  'rgba(254, 250, 243, 0.08)',
] as const;
/** The second one is about as far as the texts reach. */
const FADE_STOPS = [0, 0.75, 1] as const;
/**
 * Start and end are fractions of the box, not points. With the same y in both, the fade runs
 * straight across.
 */
const LEFT = { x: 0, y: 0.5 };
/**
 * At a hero width of 320 the middle stop lies at 240.
 */
const RIGHT = { x: 1, y: 0.5 };

/**
 * The space between steps is padding below the texts, not a gap between the rows. The column with
 * the circle is as high as its row, so the line, which takes the height left over, reaches down to
 * the next circle; a gap would interrupt it.
 */
const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: 760, alignSelf: 'center', gap: SPACE.L, padding: SPACE.L },
  hero: { padding: 20, borderWidth: 1, borderRadius: RADIUS.BOX, overflow: 'hidden' },
  // Wide enough for the four lines of the description, in wide fonts too. The smallest phones have no more.
  heroTexts: { gap: SPACE.S, width: '66%', minWidth: 246 },
  subtitleRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  subtitle: { flexShrink: 1, fontSize: 12, lineHeight: 18, color: PAPER_TEXT },
  title: { fontFamily: SERIF_BOLD, fontSize: 24, lineHeight: 32 },
  description: { fontSize: 14, lineHeight: 21 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: SPACE.M },
  tile: {
    alignItems: 'center',
    gap: SPACE.S,
    paddingVertical: SPACE.M,
    paddingHorizontal: 6,
    borderRadius: RADIUS.CARD,
  },
  tileIcon: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F8EBD6',
  },
  tileText: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
  step: { flexDirection: 'row', gap: SPACE.M },
  stepMark: { alignItems: 'center' },
  stepNumber: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  stepNumberText: { fontSize: 13, fontWeight: '600', color: '#FFFFFF' },
  stepLine: { flex: 1, width: 1, minHeight: SPACE.L },
  stepTexts: { flex: 1, paddingBottom: SPACE.L, gap: 2 },
  stepTitle: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  stepText: { fontSize: 13, lineHeight: 19, color: PAPER_TEXT },
});
