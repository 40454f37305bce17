/*
 * Draws one day in Korean: names in red, the large date between lunar date and weekday, the
 * cycles, folk references, then a framed stack of hours, details and spirits. Section switches
 * choose the parts, and some switches reach further down: the list of red names and the details
 * each look at two of them. The scroll callback goes on to the hour strip. The disclaimer closes
 * the page whatever is switched on.
 */
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import { KoreanReferences } from '../../KoreanReferences';
import { namedEvents } from '../../namedEvents';
import { cycleNames } from '../../termNames';
import { useAlmanacText } from '../../useAlmanacText';
import type { AlmanacVisibleSections } from '../../visibleSections';
import type { StripPageProps } from '../dayPage';
import { Hero, RedNames, VerticalText } from '../parts/Hero';
import { Frame, Page } from '../parts/Page';
import { Rows, Rule } from '../parts/Table';
import { DayDetails, Spirits } from './DayDetails';
import { Hours } from './Hours';

/** A leaf of a Korean almanac: folk sayings on choosing the day, its hours, and what rules it. */
export function AlmanacKoreanDayView(props: StripPageProps) {
  const { model, minimumHeight, visibleSections: sections, onHorizontalScrollActiveChange } = props;
  const texts = useAlmanacText('ko');
  const { text, term } = texts;
  // The details hold the moon, which belongs to the seasonal switch, along with signs that belong
  // to dayMeta. Either switch is enough to build them, and DayDetails sorts out which to show.
  const hasDetails = sections.dayMeta || sections.seasonalCalendar;
  // The frame is built when at least one of its rows will be; without that test a page with these
  // sections off would show an empty frame.
  return (
    <Page minimumHeight={minimumHeight}>
      <RedNames names={dayNames(model, sections, texts)} />
      <Hero
        day={model.date.day}
        left={<LunarDate {...model.lunar} texts={texts} />}
        right={<VerticalText>{term('weekdaysLong', model.weekday)}</VerticalText>}
      />
      <Typography variant="b2" color="SECONDARY" style={styles.cycles}>
        {text('templates.koreanGanzhiLine', cycleNames(model, texts))}
      </Typography>
      {sections.recommendations && <References korean={model.korean} texts={texts} />}
      {(sections.hourLuck || hasDetails || sections.gods) && (
        <Frame>
          <Rows>
            {sections.hourLuck && (
              <Hours
                hours={model.hours}
                texts={texts}
                onScrollActiveChange={onHorizontalScrollActiveChange}
              />
            )}
            {hasDetails && <DayDetails model={model} sections={sections} texts={texts} />}
            {sections.gods && <Spirits gods={model.gods} texts={texts} />}
          </Rows>
        </Frame>
      )}
      <Typography variant="b3" color="TERTIARY" style={styles.disclaimer}>
        {text('descriptions.koreanDisclaimer')}
      </Typography>
    </Page>
  );
}

/** Terms and dog days are named on the day that they begin. */
function dayNames(model: AlmanacDayModel, sections: AlmanacVisibleSections, texts: AlmanacText): string[] {
  const { solarTerm, events, seasonalCalendar } = model;
  const { dogDay } = seasonalCalendar;
  const names: string[] = [];
  // The names stand in the order they are pushed: solar term, dog day, events. The term is null on
  // days without one.
  if (sections.festivals && solarTerm !== null) names.push(texts.term('solarTerms', solarTerm));
  // The model may carry a dog day on later days of the same period, so the count is tested: day 1
  // adds the name, day 2 does not. This name follows the seasonal switch, not the festivals one,
  // and a missing dog day fails the test quietly.
  if (sections.seasonalCalendar && dogDay?.day === 1) names.push(texts.term('dogDays', dogDay.name));
  if (sections.festivals) names.push(...namedEvents(events, texts).map(({ name }) => name));
  return names;
}

function LunarDate({
  month,
  day,
  monthName,
  isLeapMonth,
  texts,
}: AlmanacDayModel['lunar'] & { texts: AlmanacText }) {
  const { STATUS } = useTheme().colors;
  // A leap month is written by its name, since the bare number would look like the ordinary month.
  // Otherwise the number is used, and Math.abs keeps a minus sign out of the text. Month 6 and day
  // 15 give '6월' over '15일'.
  const monthText = isLeapMonth ? texts.term('lunarMonths', monthName) : `${Math.abs(month)}월`;
  return (
    <View style={styles.lunar}>
      <Typography variant="b3" color={STATUS.ERROR}>
        {texts.text('labels.lunar')}
      </Typography>
      <Typography variant="b1" color="PRIMARY" style={styles.centred}>
        {`${monthText}\n${day}일`}
      </Typography>
    </View>
  );
}

/**
 * The model may have no Korean part; the list of references is then empty, and the title and the
 * two rules are still drawn. Titles are red for the status 'caution' and green for other statuses.
 */
function References({ korean, texts }: Pick<AlmanacDayModel, 'korean'> & { texts: AlmanacText }) {
  const { STATUS } = useTheme().colors;
  return (
    <View style={styles.references}>
      <Rule />
      <SectionTitle color="PRIMARY">{texts.text('sections.koreanSelectionReference')}</SectionTitle>
      <KoreanReferences
        references={korean?.selectionReferences ?? []}
        texts={texts}
        titleColor={(status) => (status === 'caution' ? STATUS.ERROR : STATUS.SUCCESS)}
      />
      <Rule />
    </View>
  );
}

const styles = StyleSheet.create({
  cycles: { textAlign: 'center' },
  lunar: { alignItems: 'center', gap: 2 },
  centred: { textAlign: 'center' },
  references: { gap: SPACE.S, marginVertical: SPACE.M },
  disclaimer: { marginTop: SPACE.M, textAlign: 'center' },
});
