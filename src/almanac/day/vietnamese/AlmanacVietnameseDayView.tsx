/*
 * Composes the Vietnamese day page from one day model and a set of switches for its sections. The
 * head comes first and takes its own share of the switches; below it the chosen sections stand as
 * ruled rows. Texts, current hour and advice are obtained once at the top and handed down, so that
 * the sections agree with each other.
 */
import { StyleSheet, View } from 'react-native';
import { padZero } from '@/bazi/dates/padZero';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import { namedEvents } from '../../namedEvents';
import { adviseVietnamese, cycleNames } from '../../termNames';
import { useAlmanacText } from '../../useAlmanacText';
import { useCurrentHour } from '../currentHour';
import type { DayPageProps, StripPageProps } from '../dayPage';
import { Hero, RedNames } from '../parts/Hero';
import { HourStrip } from '../parts/HourStrip';
import { Page } from '../parts/Page';
import { StemBranchHour } from '../parts/StemBranchHour';
import { Rows, Rule } from '../parts/Table';
import { Advice, DayInformation, DirectionsAndConflicts, Stars, TopNotes } from './sections';

/** A leaf of a Vietnamese block calendar: what to do and to avoid, good hours, directions and stars. */
export function AlmanacVietnameseDayView(props: StripPageProps) {
  const { model, minimumHeight, visibleSections: sections, onHorizontalScrollActiveChange } = props;
  // The language is fixed here and doesn't come from the props.
  const texts = useAlmanacText('vi');
  // One value both scrolls the strip and marks the cell, so the hour brought into view is the hour
  // that is highlighted.
  const currentHour = useCurrentHour();
  // Worked out once for three sections: the advice, the conflicting ages and the stars.
  const advice = adviseVietnamese(model);
  // A section that is switched off leaves false among the children, which Rows drops together with
  // its rule. The notes at the top need their own test for both switches: Rows sees the element
  // and not what it draws, so an empty one would still be given a rule. The outer two rules close
  // the table above and below, since Rows draws rules only between its children. At 48 a cell,
  // twelve hours need a width of 576 before they must scroll.
  return (
    <Page minimumHeight={minimumHeight}>
      <Head {...props} texts={texts} />
      <View>
        <Rule />
        <Rows>
          {(sections.dayMeta || sections.seasonalCalendar) && (
            <TopNotes model={model} sections={sections} texts={texts} />
          )}
          {sections.recommendations && <Advice advice={advice} texts={texts} />}
          {sections.hourLuck && (
            <HourStrip
              hours={model.hours}
              cellWidth={48}
              hourInView={currentHour}
              onScrollActiveChange={onHorizontalScrollActiveChange}
              renderHour={(hour) => <StemBranchHour hour={hour} currentHour={currentHour} texts={texts} />}
            />
          )}
          {sections.directions && (
            <DirectionsAndConflicts directions={model.directions} advice={advice} texts={texts} />
          )}
          {sections.dayMeta && <DayInformation model={model} texts={texts} />}
          {sections.gods && <Stars advice={advice} texts={texts} />}
        </Rows>
        <Rule />
      </View>
    </Page>
  );
}

/**
 * The large figure is the Gregorian day, with the lunar date on its left and the weekday on its
 * right. The weekday is looked up twice by the same key, once for its prefix and once for its
 * name, because the two are set in different sizes. The line of cycle names is shown whatever the
 * switches say.
 */
function Head({ model, visibleSections, texts }: DayPageProps & { texts: AlmanacText }) {
  const { STATUS } = useTheme().colors;
  const { text, term } = texts;
  const { dayMeta } = model;
  // With festivals switched off the list is empty, and RedNames then draws nothing.
  const events = visibleSections.festivals ? namedEvents(model.events, texts) : [];
  return (
    <View style={styles.head}>
      <RedNames names={events.map(({ name }) => name)} />
      <Hero
        day={model.date.day}
        sideWidth={80}
        left={<LunarDate {...model.vietnameseLunar} texts={texts} />}
        right={
          <View style={styles.side}>
            <Typography variant="b3" color={STATUS.ERROR}>
              {term('weekdaysPrefix', model.weekday)}
            </Typography>
            <Typography variant="h5" color="PRIMARY">
              {term('weekdaysDayName', model.weekday)}
            </Typography>
          </View>
        }
      />
      <Typography variant="b2" color="SECONDARY" style={styles.centred}>
        {text('templates.vietnameseGanzhiLine', cycleNames(model, texts))}
      </Typography>
      {visibleSections.dayMeta && (
        <Typography variant="h6" color={STATUS.ERROR} style={styles.centred}>
          {text('templates.vietnameseEclipticDay', {
            twelveStar: term('twelveStars', dayMeta.twelveStar),
            ecliptic: term('ecliptic', dayMeta.ecliptic),
          })}
        </Typography>
      )}
    </View>
  );
}

/**
 * Takes the whole lunar date of the model, so that Head can spread it, though only day and month
 * are shown.
 */
type LunarDateProps = AlmanacDayModel['vietnameseLunar'] & { texts: AlmanacText };

function LunarDate({ day, month, texts }: LunarDateProps) {
  const { STATUS } = useTheme().colors;
  return (
    <View style={styles.side}>
      <Typography variant="b3" color={STATUS.ERROR}>
        {texts.text('labels.lunar')}
      </Typography>
      <Typography variant="h5" color="PRIMARY">
        {texts.text('templates.vietnameseLunarNumeric', { day: padZero(day), month: padZero(month) })}
      </Typography>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { gap: 2, paddingBottom: SPACE.M },
  side: { alignItems: 'center', gap: 2 },
  centred: { textAlign: 'center' },
});
