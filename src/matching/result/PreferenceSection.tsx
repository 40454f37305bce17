/*
 * Compares the elements of the participants in three steps: a chart of each person's distribution,
 * a table of favourable and unfavourable elements, and a card with the texts about them. The
 * distributions come ready from the caller, while the preferences are read here from the signals.
 * The three lists are joined by position and not by an id, so participants, elements and
 * preferences must have the same order. Missing data ends in a left-out chart or in a dash.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { elementCharacter, elementColour } from '../elements';
import { useMatchLayout } from '../useMatchLayout';
import { formatFiveElementPercentage, type FiveElementDistributionItem } from '../signals';
import { termText } from '../terms';
import { ElementPie } from './ElementPie';
import { preferencesOf, preferenceTexts } from './reportData';
import { KnowledgeCard, ReportCard, ReportSection, ReportTable } from './ReportParts';
import type { ReportProps } from './ResultReport';

type Items = readonly FiveElementDistributionItem[];

/** The elements that people have, those that do them good, and what each brings to the other. */
export function PreferenceSection({
  participants,
  signals,
  elements,
}: ReportProps & { elements: readonly Items[] }) {
  const { getTranslation: t } = useTranslation();
  const { isWide } = useMatchLayout();
  // The table puts the first preference under the first name and so on, so this list has to follow
  // the order of the participants. The relations of all of them together supply the texts of the
  // card at the end.
  const preferences = preferencesOf(signals, participants);
  const texts = preferenceTexts(preferences.map(({ relation }) => relation));
  const label = (name: string) => t(`relationship_match:result.preferenceParameters.${name}`);
  // Makes one table row: a cell for each preference, filled from the list that is asked for.
  const cellsOf = (list: 'favourable' | 'harmful') =>
    preferences.map((preference, index) => <ElementNames key={index} elements={preference[list]} />);
  return (
    <ReportSection title={t('relationship_match:result.preferences')}>
      <View style={[styles.cards, isWide && styles.cardsInRow]}>
        {participants.map(({ profileId, profileName }, index) => {
          // A person without a distribution gets no chart card but keeps the column in the table
          // below, so the indexes there do not shift.
          const items = elements[index] ?? [];
          return items.length === 0 ? null : (
            <View key={profileId} style={isWide && styles.column}>
              <ElementCard name={profileName} items={items} />
            </View>
          );
        })}
      </View>
      <ReportTable
        names={participants.map(({ profileName }) => profileName)}
        rows={[
          { label: label('favorable'), cells: cellsOf('favourable') },
          { label: label('unfavorable'), cells: cellsOf('harmful') },
        ]}
      />
      <KnowledgeCard
        title={t('relationship_match:result.preferenceInterpretation')}
        texts={texts.length > 0 ? texts : ['—']}
      />
    </ReportSection>
  );
}

/**
 * Returns a bare string or several Texts without a container, and therefore has to be placed
 * inside a Text. ReportTable does that with its cells; directly in a View, React Native would
 * reject the string.
 */
function ElementNames({ elements }: { elements: readonly string[] }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  if (elements.length === 0) return '—';
  // The separator comes before each name except the first, so two elements read like "木、火" in
  // Chinese. It lies outside the coloured Text and keeps the colour of the cell.
  return elements.map((element, index) => (
    <Text key={index}>
      {index > 0 && '、'}
      <Text style={{ color: elementColour(element) ?? colors.TEXT.QUATERNARY, fontWeight: '600' }}>
        {termText(elementCharacter(element), 'wuxing', t)}
      </Text>
    </Text>
  ));
}

/**
 * The pie and the legend are drawn from the same items, so a legend entry exists for each item
 * that the pie receives. The dot takes its colour from the key, the name beside it comes from the
 * label. With large text the legend moves under the pie and takes the full width.
 */
function ElementCard({ name, items }: { name: string; items: Items }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { isLargeText } = useMatchLayout();
  return (
    <ReportCard>
      <Text numberOfLines={isLargeText ? undefined : 2} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
        {name}
      </Text>
      <Text style={styles.caption}>{t('relationship_match:result.natalFiveElementDistribution')}</Text>
      <View style={isLargeText ? styles.stacked : styles.beside}>
        <ElementPie items={items} />
        <View style={[styles.legend, isLargeText && styles.fullWidth]}>
          {items.map(({ key, label, percentage }) => (
            <View key={key} style={styles.entry}>
              <View style={[styles.dot, { backgroundColor: elementColour(key) }]} />
              <Text style={[styles.element, { color: colors.TEXT.PRIMARY }]}>
                {termText(label, 'wuxing', t)}
              </Text>
              <Text style={[styles.share, { color: colors.TEXT.PRIMARY }]}>
                {formatFiveElementPercentage(percentage)}
              </Text>
            </View>
          ))}
        </View>
      </View>
    </ReportCard>
  );
}

/**
 * The legend needs at least 130, and where that doesn't fit beside the pie, flexWrap moves it to
 * the next line. Digits of equal width keep the percentages in line below each other.
 */
const styles = StyleSheet.create({
  cards: { gap: SPACE.M },
  cardsInRow: { flexDirection: 'row' },
  column: { flex: 1, minWidth: 0 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  caption: { fontSize: 12, lineHeight: 18, color: PAPER_TEXT },
  beside: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.XL },
  stacked: { alignItems: 'center', gap: SPACE.L },
  legend: { flexGrow: 1, minWidth: 130, maxWidth: 240, gap: SPACE.XS },
  fullWidth: { width: '100%', maxWidth: '100%' },
  entry: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  dot: { width: 9, height: 9, borderRadius: 5 },
  element: { flex: 1, fontSize: 13, lineHeight: 19 },
  share: { fontSize: 13, lineHeight: 19, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
