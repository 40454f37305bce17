/*
 * Draws one day in Japanese: holidays in red, the large date between weekday and six star, the
 * lunar date, then panels chosen by the section switches. The guidance is worked out from the
 * model once, and two panels read different lists of it. Texts are loaded here and passed down. No
 * part scrolls sideways, so the page takes the plain day props without a scroll callback.
 */
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import { getJapaneseCalendarGuidance, type AlmanacDayModel } from '../../engine';
import { namedEvents } from '../../namedEvents';
import { cycleNames } from '../../termNames';
import { useAlmanacText } from '../../useAlmanacText';
import type { DayPageProps } from '../dayPage';
import { Hero, RedNames, VerticalText } from '../parts/Hero';
import { Page } from '../parts/Page';
import { Cells, Headed } from '../parts/Table';
import { DayUse, SelectionDays } from './Guidance';
import { Panel } from './Panel';
import { Season } from './Season';
import { SixStar, SixStarHours } from './SixStar';

/** A leaf of a Japanese calendar: the six stars, what to do and to leave, selection days and the season. */
export function AlmanacJapaneseDayView({ model, minimumHeight, visibleSections: sections }: DayPageProps) {
  const texts = useAlmanacText('ja');
  // Worked out once for both DayUse and SelectionDays, so the two panels speak from the same
  // result.
  const guidance = getJapaneseCalendarGuidance(model);
  // The six star in the hero and the lunar lines stand whatever the switches say; hourLuck governs
  // just the panel with the star's hours.
  return (
    <Page minimumHeight={minimumHeight}>
      {sections.festivals && <Holidays events={model.events} texts={texts} />}
      <Hero
        day={model.date.day}
        left={<VerticalText>{texts.term('weekdaysLong', model.weekday)}</VerticalText>}
        right={<SixStar sixStar={model.sixStar} texts={texts} />}
      />
      <DateLines model={model} texts={texts} />
      <View style={styles.sections}>
        {sections.dayMeta && <DayNotes {...model} texts={texts} />}
        {sections.recommendations && <DayUse guidance={guidance} texts={texts} />}
        {sections.hourLuck && <SixStarHours sixStar={model.sixStar} texts={texts} />}
        {sections.gods && <SelectionDays guidance={guidance} texts={texts} />}
        {sections.seasonalCalendar && <Season {...model.seasonalCalendar} texts={texts} />}
      </View>
    </Page>
  );
}

/**
 * A part names the model fields it reads, and its props are those fields plus the texts. The page
 * may then spread the whole model into it, and the type still shows what the part depends on.
 */
type PartProps<Field extends keyof AlmanacDayModel> = Pick<AlmanacDayModel, Field> & { texts: AlmanacText };

/**
 * An event whose confidence is 'estimated' gets a suffix straight after its name, with no space
 * added here; other names stay as they are. The solar term is not put among these names, as the
 * season panel has a cell for it.
 */
function Holidays({ events, texts }: PartProps<'events'>) {
  const estimated = texts.text('labels.estimatedSuffix');
  return (
    <RedNames
      names={namedEvents(events, texts).map(({ name, confidence }) =>
        confidence === 'estimated' ? name + estimated : name,
      )}
    />
  );
}

/**
 * Month and day are looked up by their names in the model, not their numbers, and then set into
 * one template, so the texts decide the order and what stands between them.
 */
function DateLines({ model, texts }: { model: AlmanacDayModel; texts: AlmanacText }) {
  const { text, term } = texts;
  const { lunar } = model;
  return (
    <View style={styles.lines}>
      <Typography variant="b1" color="PRIMARY">
        {text('templates.japaneseLunarDate', {
          month: term('lunarMonths', lunar.monthName),
          day: term('lunarDays', lunar.dayName),
        })}
      </Typography>
      <Typography variant="b2" color="SECONDARY">
        {text('templates.japaneseGanzhiLine', cycleNames(model, texts))}
      </Typography>
    </View>
  );
}

/**
 * Three signs side by side, with red titles as in the season panel. The nine star sits on the
 * model itself, while the other two come from dayMeta, hence the two fields in the props.
 */
function DayNotes({ nineStar, dayMeta, texts: { text, term } }: PartProps<'nineStar' | 'dayMeta'>) {
  const titleColor = useTheme().colors.STATUS.ERROR;
  return (
    <Panel>
      <Cells>
        <Headed title={text('sections.nineStar')} titleColor={titleColor}>
          {term('nineStars', nineStar)}
        </Headed>
        <Headed title={text('sections.duty')} titleColor={titleColor}>
          {term('duty', dayMeta.duty)}
        </Headed>
        <Headed title={text('sections.star')} titleColor={titleColor}>
          {term('twentyEightStars', dayMeta.twentyEightStar)}
        </Headed>
      </Cells>
    </Panel>
  );
}

const styles = StyleSheet.create({
  lines: { alignItems: 'center', gap: 2 },
  sections: { gap: SPACE.L, marginTop: SPACE.M },
});
