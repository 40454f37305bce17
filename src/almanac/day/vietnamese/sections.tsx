// The sections of the Vietnamese day page, in their order.
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel, VietnameseCalendarResult } from '../../engine';
import { listText, vietnameseActivityNames } from '../../termNames';
import type { AlmanacVisibleSections } from '../../visibleSections';
import { Cells, Headed } from '../parts/Table';
import { Card, Section } from './Card';

interface ModelProps {
  model: AlmanacDayModel;
  texts: AlmanacText;
}

interface AdviceProps {
  advice: VietnameseCalendarResult;
  texts: AlmanacText;
}

/** What rules the day, in short. */
export function TopNotes({ model, sections, texts }: ModelProps & { sections: AlmanacVisibleSections }) {
  // One red for all the titles, handed down as a colour value.
  const titleColor = useTheme().colors.STATUS.ERROR;
  const { text, term } = texts;
  const { dayMeta, seasonalCalendar } = model;
  // Each cell has its own condition, though three share one switch. Cells counts its direct
  // children and doesn't look into a fragment, so three notes wrapped in one would be squeezed
  // into a single cell. With both switches on there are four cells of a quarter each; with the
  // solar term alone, one cell takes the full width.
  return (
    <Cells>
      {sections.seasonalCalendar && (
        <Headed title={text('labels.solarTerm')} titleColor={titleColor}>
          {term('solarTerms', seasonalCalendar.solarTerm.name)}
        </Headed>
      )}
      {sections.dayMeta && (
        <Headed title={text('labels.duty')} titleColor={titleColor}>
          {term('duty', dayMeta.duty)}
        </Headed>
      )}
      {sections.dayMeta && (
        <Headed title={text('labels.star')} titleColor={titleColor}>
          {term('twentyEightStars', dayMeta.twentyEightStar)}
        </Headed>
      )}
      {sections.dayMeta && (
        <Headed title={text('labels.element')} titleColor={titleColor}>
          {term('sounds', dayMeta.sound)}
        </Headed>
      )}
    </Cells>
  );
}

/**
 * Both lists hold activity keys, which become names first and then one joined text, as Headed
 * accepts only a string.
 */
export function Advice({ advice, texts }: AdviceProps) {
  const { STATUS } = useTheme().colors;
  const { text } = texts;
  return (
    <Cells>
      <Headed title={text('luck.recommend')} titleColor={STATUS.SUCCESS} color="SECONDARY">
        {listText(vietnameseActivityNames(advice.recommends, texts), texts)}
      </Headed>
      <Headed title={text('luck.avoid')} titleColor={STATUS.ERROR} color="SECONDARY">
        {listText(vietnameseActivityNames(advice.avoids, texts), texts)}
      </Headed>
    </Cells>
  );
}

/**
 * Only the directions are taken from the model. The conflicts come from the advice, which the page
 * has already worked out.
 */
type DirectionsProps = AdviceProps & Pick<AlmanacDayModel, 'directions'>;

/** Where to set out for, and whose birth years the day goes against. */
export function DirectionsAndConflicts({ directions, advice, texts }: DirectionsProps) {
  const { STATUS } = useTheme().colors;
  const { text, term } = texts;
  // The two directions share a row as halves, while the conflicting ages get the full width below
  // them, as that text can be longer.
  return (
    <Section title={text('sections.vietnameseDirections')}>
      <View style={styles.pair}>
        <Card isHalf title={text('directions.joy')}>
          {term('directions', directions.joy)}
        </Card>
        <Card isHalf title={text('directions.wealth')}>
          {term('directions', directions.wealth)}
        </Card>
      </View>
      <Card title={text('labels.conflictingAges')} titleColor={STATUS.ERROR}>
        {conflictText(advice, texts)}
      </Card>
    </Section>
  );
}

/**
 * Chooses between two templates by whether the day has conflicting stems, so that the text without
 * stems has no empty place for them.
 */
function conflictText(advice: VietnameseCalendarResult, texts: AlmanacText): string {
  const { text, term } = texts;
  // The group names the vocabulary in which the keys are looked up, which lets one helper serve
  // branches and stems alike.
  const names = (group: string, terms: readonly string[]) =>
    listText(
      terms.map((name) => term(group, name)),
      texts,
    );
  const branches = names('earthBranches', advice.conflictingBranches);
  // Branches alone suffice here. With two branches and no stems, both branch names are joined and
  // passed to the short template; a single stem is enough to choose the longer one.
  if (advice.conflictingStems.length === 0) return text('templates.vietnameseConflictingAges', { branches });
  const stems = names('heavenlyStems', advice.conflictingStems);
  return text('templates.vietnameseConflictingAgesWithStems', { branches, stems });
}

/**
 * Element, duty and star also stand in the notes at the top. Here duty and star are looked up in
 * the groups with a prefix, so their wording can differ from the notes although the keys are the
 * same.
 */
export function DayInformation({ model: { dayMeta, minorRen }, texts: { text, term } }: ModelProps) {
  const { BACKGROUND } = useTheme().colors;
  // Pairs of label and value, in the order in which they are shown. The label is also the key of
  // its row, so no two labels may be equal.
  const rows = [
    [text('labels.element'), term('sounds', dayMeta.sound)],
    [text('labels.duty'), term('dutyWithPrefix', dayMeta.duty)],
    [text('labels.twentyEightStar'), term('twentyEightStarsWithPrefix', dayMeta.twentyEightStar)],
    [text('labels.minorRen'), term('minorRen', minorRen)],
  ] as const;
  // The labels have a fixed width of 120 and the values take the rest, which keeps the values
  // aligned from row to row.
  return (
    <Section title={text('sections.vietnameseDayInfo')}>
      <View style={[styles.information, { backgroundColor: BACKGROUND.QUATERNARY }]}>
        {rows.map(([label, value]) => (
          <View key={label} style={styles.row}>
            <Typography variant="b2" color="SECONDARY" style={styles.label}>
              {label}
            </Typography>
            <Typography variant="b2" color="PRIMARY" style={styles.value}>
              {value}
            </Typography>
          </View>
        ))}
      </View>
    </Section>
  );
}

/**
 * Shows the favourable and the unfavourable stars in two cards of equal width, both filled by the
 * same helper.
 */
export function Stars({ advice, texts }: AdviceProps) {
  const { STATUS } = useTheme().colors;
  const { text } = texts;
  // The type is taken from the favourable list, and the unfavourable one must fit it too. The key
  // of a star becomes part of a text path, so each star that can occur needs an entry under
  // vietnamese.stars.
  const names = (stars: VietnameseCalendarResult['auspiciousStars']) =>
    listText(
      stars.map(({ key }) => text(`vietnamese.stars.${key}`)),
      texts,
    );
  return (
    <Section title={text('sections.vietnameseGods')}>
      <View style={styles.pair}>
        <Card isHalf title={text('sections.auspiciousGods')} titleColor={STATUS.SUCCESS}>
          {names(advice.auspiciousStars)}
        </Card>
        <Card isHalf title={text('sections.inauspiciousGods')} titleColor={STATUS.ERROR}>
          {names(advice.inauspiciousStars)}
        </Card>
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: SPACE.S },
  information: { gap: SPACE.XS, padding: SPACE.M, borderRadius: RADIUS.CONTROL },
  row: { flexDirection: 'row' },
  label: { width: 120 },
  value: { flex: 1 },
});
