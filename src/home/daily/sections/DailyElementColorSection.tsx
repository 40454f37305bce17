/*
 * Shows the day's elements as seals and its colours as swatches, in two columns with a description
 * under each. The section first works out how many rows the fuller column needs, and from that one
 * number derives the least height of both value areas and the sizes of seals and swatches. Column
 * only arranges what it is given. Element colours come from the key alone, while a swatch is
 * resolved from the whole colour entry.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isWrittenInLetters } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { ActionSupport } from '../dailyDetailData';
import { elementColour, swatchColour } from './guidanceColours';
import { GuidanceSection } from './GuidanceSection';
import { SealRing } from './SealRing';

/**
 * The height reserved for one row once there are several; it must hold a compact seal, which is
 * 56.
 */
const COMPACT_ROW = 58;
/**
 * Used both in the height calculation and as the `gap` of the values, so that the reserved height
 * matches the real layout.
 */
const ROW_GAP = 12;

/** The elements that carry the user through the day, and the colours that stand for them. */
export function DailyElementColorSection({ actionSupport }: { actionSupport: ActionSupport }) {
  const { getTranslation: t, language } = useTranslation();
  const { BORDER, TEXT } = useTheme().colors;
  const { elements, colors } = actionSupport;
  // Reckons with two values to a row and takes the fuller column, with one row as the least even
  // when both lists are empty. Three elements and five colours give max(1, 2, 3) = 3 rows, and so
  // a height of 3 * 58 + 2 * 12 = 198.
  const rows = Math.max(1, Math.ceil(elements.values.length / 2), Math.ceil(colors.values.length / 2));
  const isCompact = rows > 1;
  // Both texts begin on one line.
  const minHeight = isCompact ? rows * COMPACT_ROW + (rows - 1) * ROW_GAP : 72;
  // The larger size is for a single row only, where 62 fits within the 72 reserved.
  const seal = isCompact ? 56 : 62;
  const swatch = isCompact ? 28 : 32;

  return (
    <GuidanceSection title={t('home:dailyGuidance.elementColor.title')}>
      <View style={styles.columns}>
        <Column
          title={t('home:dailyGuidance.elementColor.elements')}
          minHeight={minHeight}
          text={elements.description}
        >
          {elements.values.map(({ key, name = '' }, index) => {
            // The spread counts code points, so a character outside the basic plane counts as one
            // and not as two. Names of up to two such characters are set large at a fixed size;
            // longer ones, and those of languages written in letters, may shrink to fit the ring.
            const isCharacter = !isWrittenInLetters(language) && [...name].length <= 2;
            const style = [isCharacter ? styles.character : styles.word, { color: elementColour(key) }];
            return (
              <View
                key={`${key}:${index}`}
                style={[styles.seal, !isCharacter && styles.wordSeal, { width: seal, height: seal }]}
              >
                <SealRing color={elementColour(key)} size={seal} />
                {isCharacter ? (
                  <Text style={style}>{name}</Text>
                ) : (
                  <ShrinkingText minimumFontScale={0.6} style={style}>
                    {name}
                  </ShrinkingText>
                )}
              </View>
            );
          })}
        </Column>
        <View style={[styles.line, { backgroundColor: BORDER.TERTIARY }]} />
        <Column
          title={t('home:dailyGuidance.elementColor.colors')}
          minHeight={minHeight}
          text={colors.description}
        >
          {colors.values.map((colour, index) => (
            <View key={`${colour.key}:${index}`} style={styles.chip}>
              <View
                style={[
                  styles.swatch,
                  { width: swatch, height: swatch, backgroundColor: swatchColour(colour) },
                  { borderColor: BORDER.MEDIUM },
                ]}
              />
              <Text style={[styles.colourName, { color: TEXT.PRIMARY }]}>{colour.name}</Text>
            </View>
          ))}
        </Column>
      </View>
    </GuidanceSection>
  );
}

interface ColumnProps {
  title: string;
  /**
   * A lower bound and not a fixed height: values that wrap onto more rows than reckoned still push
   * the text down instead of covering it.
   */
  minHeight: number;
  /** Under the values. */
  text: string;
  /**
   * Seals or chips, laid directly into the wrapping row, which centres them both ways.
   */
  children: ReactNode;
}

/**
 * An empty text is left out altogether, because even an empty element would add the column's gap
 * below the values.
 */
function Column({ title, minHeight, text, children }: ColumnProps) {
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.column}>
      <Text style={[styles.heading, { color: TEXT.SECONDARY }]}>{title}</Text>
      <View style={[styles.values, { minHeight }]}>{children}</View>
      {text !== '' && <Text style={[styles.text, { color: TEXT.SECONDARY }]}>{text}</Text>}
    </View>
  );
}

/**
 * `wordSeal` has to follow `seal` in the style list to override its padding: a compact seal then
 * leaves a word 56 - 14 = 42 points. The swatch radius of 16 is half of the larger swatch, so both
 * sizes come out round.
 */
const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: SPACE.M },
  column: { flex: 1, gap: SPACE.S },
  line: { width: StyleSheet.hairlineWidth },
  heading: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
  values: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    gap: ROW_GAP,
  },
  seal: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 2 },
  // The word stays inside the ring.
  wordSeal: { paddingHorizontal: 7 },
  character: { fontFamily: SERIF_BOLD, fontSize: 25, lineHeight: 34 },
  word: { maxWidth: '100%', fontFamily: SERIF_BOLD, fontSize: 21, lineHeight: 28 },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
  colourName: { flexShrink: 1, fontFamily: SERIF_REGULAR, fontSize: 14, lineHeight: 20 },
  text: { fontSize: 13, lineHeight: 19, textAlign: 'center' },
});
