/*
 * Builds the Chinese page from one day model: a head with the date, and below it a frame with rows
 * for the visible sections. Texts and compactness are determined once at the top and handed down,
 * so that all parts agree on them. The details have no row of their own. They go into `Activities`
 * as children, which sets them between its columns or, with recommendations hidden, returns them
 * alone.
 */
import { StyleSheet, View } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import { namedEvents } from '../../namedEvents';
import { useAlmanacText } from '../../useAlmanacText';
import { useIsCompact } from '../../useIsCompact';
import { cycleNames } from '../../termNames';
import type { DayPageProps } from '../dayPage';
import { Hero, VerticalText } from '../parts/Hero';
import { Frame, Page } from '../parts/Page';
import { Rows } from '../parts/Table';
import { Activities } from './Activities';
import { DayDetails } from './DayDetails';
import { Gods } from './Gods';
import { Hours } from './Hours';

interface AlmanacChineseDayViewProps extends DayPageProps {
  locale: LanguageEnum;
}

/** A leaf of the yellow almanac: the day in large figures, and below it everything that is said of it. */
export function AlmanacChineseDayView(props: AlmanacChineseDayViewProps) {
  const { model, locale, minimumHeight, visibleSections: sections } = props;
  const texts = useAlmanacText(locale);
  const isCompact = useIsCompact();
  // `DayDetails` draws both of these sections, so either one is enough to call for it.
  const hasDetails = sections.directions || sections.dayMeta;
  // Festivals are left out here because they are printed in the head. If they are the one visible
  // section, the page is a head without an empty frame below it.
  const hasFrame = hasDetails || sections.recommendations || sections.hourLuck || sections.gods;
  // Without details the children of `Activities` are false, not an empty element, and that is how
  // it knows to widen its columns.
  return (
    <Page minimumHeight={minimumHeight}>
      <Head {...props} texts={texts} isCompact={isCompact} />
      {hasFrame && (
        <Frame isFilling>
          <Rows>
            {sections.hourLuck && <Hours hours={model.hours} texts={texts} isCompact={isCompact} />}
            {(sections.recommendations || hasDetails) && (
              <Activities model={model} texts={texts} sections={sections}>
                {hasDetails && <DayDetails model={model} texts={texts} sections={sections} />}
              </Activities>
            )}
            {sections.gods && <Gods model={model} texts={texts} isCompact={isCompact} />}
          </Rows>
        </Frame>
      )}
    </Page>
  );
}

interface HeadProps extends DayPageProps {
  texts: AlmanacText;
  isCompact: boolean;
}

function Head({ model, visibleSections, texts, isCompact }: HeadProps) {
  // The error colour serves as the second printing colour here, for the lunar label and the names
  // of the events.
  const { STATUS } = useTheme().colors;
  const { text, term } = texts;
  const { lunar } = model;
  // Empty when festivals are hidden as well as on a day without events. The line above the figure
  // is then false; testing the bare length would pass on the number 0, which React Native can't
  // draw outside a text.
  const events = visibleSections.festivals ? namedEvents(model.events, texts) : [];
  // Figure, side columns and head shrink together in a compact window: 104 to 76, 72 to 56, and
  // 182 to 150. Month and day of the lunar date are joined to one string, so that they run down
  // the side as a single vertical line.
  return (
    <View style={isCompact ? styles.lowHead : styles.head}>
      <Hero
        day={model.date.day}
        figureSize={isCompact ? 76 : 104}
        sideWidth={isCompact ? 56 : 72}
        left={
          <>
            <Typography
              variant="b3"
              color={STATUS.ERROR}
              style={[styles.label, { borderColor: STATUS.ERROR }]}
            >
              {text('labels.lunar')}
            </Typography>
            <VerticalText color="SECONDARY">
              {term('lunarMonths', lunar.monthName) + term('lunarDays', lunar.dayName)}
            </VerticalText>
          </>
        }
        right={<VerticalText>{term('weekdaysLong', model.weekday)}</VerticalText>}
        above={
          events.length > 0 && (
            <Typography variant="b2" color={STATUS.ERROR} numberOfLines={1}>
              {events.map(({ name }) => name).join(' · ')}
            </Typography>
          )
        }
        below={
          <Typography variant="b3" color="SECONDARY" style={styles.cycles}>
            {text('templates.dayGanzhiLine', cycleNames(model, texts))}
          </Typography>
        }
      />
    </View>
  );
}

/**
 * The usual head may grow beyond its minimum, while the low one keeps its height whatever it
 * holds.
 */
const styles = StyleSheet.create({
  head: { minHeight: 182, justifyContent: 'center' },
  lowHead: { height: 150, justifyContent: 'center' },
  label: { paddingHorizontal: SPACE.XS, borderWidth: 1, borderRadius: RADIUS.CONTROL / 2 },
  // In a narrow window the line reaches into the free space of the side columns.
  cycles: { marginHorizontal: -SPACE.M, textAlign: 'center' },
});
