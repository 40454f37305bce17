/*
 * Draws one day in English as a head with a framed stack of rows beneath it. The page loads the
 * English texts once and hands them down with the model, and the parts look up their wording there
 * by the engine's keys. The section switches decide which rows are built; the lucky names in red
 * over the date hang on the festivals switch, inside the head. The scroll callback passes straight
 * through to the hour strip, the one row here that scrolls sideways.
 */
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import { namedEvents } from '../../namedEvents';
import { useAlmanacText } from '../../useAlmanacText';
import type { DayPageProps, StripPageProps } from '../dayPage';
import { Badge } from '../parts/Badge';
import { Hero, RedNames } from '../parts/Hero';
import { Frame, Page } from '../parts/Page';
import { Cells, Headed, Rows } from '../parts/Table';
import { cycleNames, listText, tabooNames } from '../../termNames';
import { DayDetails } from './DayDetails';
import { EnglishHourLuck } from './EnglishHourLuck';
import { Stars } from './Stars';

/** A leaf of the Chinese almanac for readers of English. */
export function AlmanacEnglishDayView(props: StripPageProps) {
  const { model, minimumHeight, visibleSections: sections, onHorizontalScrollActiveChange } = props;
  const texts = useAlmanacText('en');
  // A switch that is false leaves false among the children, which React draws as nothing, so a row
  // can go without touching its neighbours. The order written here is the order on the page.
  return (
    <Page minimumHeight={minimumHeight}>
      <Head {...props} texts={texts} />
      <Frame>
        <Rows>
          {sections.hourLuck && (
            <EnglishHourLuck
              hours={model.hours}
              texts={texts}
              onScrollActiveChange={onHorizontalScrollActiveChange}
            />
          )}
          {sections.recommendations && <Activities {...model} texts={texts} />}
          {sections.directions && (
            <Cells>
              {DIRECTIONS.map((god) => (
                <Headed key={god} title={texts.text(`directions.${god}`)}>
                  {texts.term('directions', model.directions[god])}
                </Headed>
              ))}
            </Cells>
          )}
          {sections.dayMeta && <DayDetails model={model} texts={texts} />}
          {sections.gods && <Stars model={model} texts={texts} />}
        </Rows>
      </Frame>
    </Page>
  );
}

/**
 * Each name serves twice: as the end of a text key, as in 'directions.wealth', and as a field of
 * model.directions. A new name therefore needs both a title in the texts and a value in the model.
 * Without "as const" the names would widen to string and could no longer index the model by type.
 */
const DIRECTIONS = ['wealth', 'fortune', 'joy', 'yangNoble'] as const;

function Head({ model, visibleSections, texts }: DayPageProps & { texts: AlmanacText }) {
  const { STATUS } = useTheme().colors;
  const { text, term } = texts;
  const { lunar, solarTerm } = model;
  // The solar term comes before the events. A day with a term and two events gives three names;
  // with the festivals switch off the list is empty, even if the model holds a term.
  const names = visibleSections.festivals
    ? [
        ...(solarTerm === null ? [] : [term('solarTerms', solarTerm)]),
        ...namedEvents(model.events, texts).map(({ name }) => name),
      ]
    : [];
  // The line break inside the lunar text puts the month over the day in the narrow left side. The
  // two lines under the hero fill different templates from the same cycle names.
  return (
    <View style={styles.head}>
      <Hero
        day={model.date.day}
        sideWidth={78}
        left={
          <>
            <Typography
              variant="b3"
              color={STATUS.ERROR}
              style={[styles.pill, { borderColor: STATUS.ERROR }]}
            >
              {text('labels.lunar')}
            </Typography>
            <Typography variant="b2" color="PRIMARY" style={styles.centred}>
              {`${term('lunarMonths', lunar.monthName)}\n${term('lunarDays', lunar.dayName)}`}
            </Typography>
          </>
        }
        right={
          <Typography variant="h5" color="PRIMARY">
            {term('weekdaysLong', model.weekday)}
          </Typography>
        }
        above={<RedNames names={names} />}
      />
      <Typography variant="b2" color="SECONDARY" style={styles.centred}>
        {text('templates.dayGanzhiLine', cycleNames(model, texts))}
      </Typography>
      <Typography variant="b2" color="SECONDARY" style={styles.centred}>
        {text('templates.zodiacYearLine', cycleNames(model, texts))}
      </Typography>
    </View>
  );
}

/**
 * The page spreads the whole model into this part, so these two field names must stay the same as
 * the model's. The other fields of the model arrive too and are ignored.
 */
interface ActivitiesProps {
  recommends: readonly string[];
  avoids: readonly string[];
  texts: AlmanacText;
}

function Activities({ recommends, avoids, texts }: ActivitiesProps) {
  const { STATUS } = useTheme().colors;
  // The label is also the React key of its row, so the two texts have to differ.
  const rows = [
    { label: texts.text('luck.recommend'), color: STATUS.SUCCESS, taboos: recommends },
    { label: texts.text('luck.avoid'), color: STATUS.ERROR, taboos: avoids },
  ];
  return (
    <Rows>
      {rows.map(({ label, color, taboos }) => (
        <View key={label} style={styles.activities}>
          <Badge label={label} color={color} />
          <Typography variant="b2" color="PRIMARY" style={styles.list}>
            {listText(tabooNames(taboos, texts), texts)}
          </Typography>
        </View>
      ))}
    </Rows>
  );
}

/**
 * The list takes the width that the badge leaves, so a long run of activities wraps beside the
 * badge instead of running out of the row.
 */
const styles = StyleSheet.create({
  head: { paddingBottom: SPACE.M },
  pill: { paddingHorizontal: SPACE.S, borderWidth: 1, borderRadius: RADIUS.PILL },
  centred: { textAlign: 'center' },
  activities: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.M, padding: SPACE.M },
  list: { flex: 1, paddingVertical: 2 },
});
