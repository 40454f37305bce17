/*
 * Draws the block about the day that stands in the middle of the Chinese page: a grid of
 * directions, then the clash and two lines of cells. The directions have a switch of their own,
 * while `dayMeta` governs the other three rows together. `AlmanacChineseDayView` renders the block
 * only if at least one of the two is on.
 */
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import type { AlmanacVisibleSections } from '../../visibleSections';
import { Clash } from '../parts/Clash';
import { Cells, Headed, Rows } from '../parts/Table';
import { fetusText } from '../../termNames';

interface DayDetailsProps {
  model: AlmanacDayModel;
  texts: AlmanacText;
  sections: AlmanacVisibleSections;
}

/** Where the gods stand, whom the day clashes with, and what rules it. */
export function DayDetails({ model, texts, sections }: DayDetailsProps) {
  // `text` finds labels and templates by key, `term` the reader's word for a value of the model.
  // Often one goes into the other: the term for the sound fills the template
  // `templates.soundValue`.
  const { text, term } = texts;
  const { clash, dayMeta } = model;
  // For the luck of the star only 吉 counts as good; any other value is shown as bad.
  return (
    <Rows>
      {sections.directions && <Directions {...model} texts={texts} />}
      {sections.dayMeta && <Clash {...clash} texts={texts} />}
      {sections.dayMeta && (
        <Cells isDashed isCentred>
          <Headed title={text('sections.dayMeta')}>
            {text('templates.eclipticDay', { ecliptic: term('ecliptic', dayMeta.ecliptic) })}
          </Headed>
          <Headed title={text('labels.sound')}>
            {text('templates.soundValue', { sound: term('sounds', dayMeta.sound) })}
          </Headed>
          <Headed title={text('sections.twelveStar')}>{term('twelveStars', dayMeta.twelveStar)}</Headed>
        </Cells>
      )}
      {sections.dayMeta && (
        <Cells isCentred>
          <Headed title={text('sections.star')}>
            {`${term('twentyEightStars', dayMeta.twentyEightStar)} · ${text(dayMeta.twentyEightStarLuck === '吉' ? 'luck.good' : 'luck.bad')}`}
          </Headed>
          <Headed title={text('sections.fetus')}>{fetusText(dayMeta.fetus, texts)}</Headed>
        </Cells>
      )}
    </Rows>
  );
}

/**
 * The order here is the order on the page, two to a line: wealth and fortune, then joy and
 * yangNoble. Each name serves twice, as part of the label's key and as the field read from the
 * model, so a new one needs both.
 */
const DIRECTIONS = ['wealth', 'fortune', 'joy', 'yangNoble'] as const;

function Directions({
  directions,
  texts: { text, term },
}: Pick<AlmanacDayModel, 'directions'> & { texts: AlmanacText }) {
  // Label and direction are separate texts in a row that wraps, so a long direction moves below
  // its label.
  return (
    <View style={styles.directions}>
      {DIRECTIONS.map((god) => (
        <View key={god} style={styles.direction}>
          <Typography color="SECONDARY" style={styles.value}>
            {text(`directions.${god}`)}
          </Typography>
          <Typography color="PRIMARY" style={styles.value}>
            {term('directions', directions[god])}
          </Typography>
        </View>
      ))}
    </View>
  );
}

/**
 * Two cells of 50% fill a line exactly. A column gap on `directions` would push the second cell
 * onto the next line, which is why it sets a row gap alone.
 */
const styles = StyleSheet.create({
  value: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
  directions: {
    flexGrow: 1,
    alignContent: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: SPACE.XS,
    paddingVertical: SPACE.S,
  },
  direction: { width: '50%', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 6 },
});
