/*
 * Lays out a month as a row of weekday names, a grid of day cells and, where the sections allow
 * it, a summary of the selected day. It holds no selection of its own: a press in a cell goes out
 * through `onSelect`, and the choice comes back as `value` and `selectedModel`. Texts, tightness
 * and the size of the notes are settled here once and handed down, so that the cells and the
 * summary agree.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';
import { isSameAlmanacDate, type AlmanacDate, type AlmanacDayModel, type AlmanacMonthCell } from '../engine';
import { useAlmanacText } from '../useAlmanacText';
import { useIsCompact } from '../useIsCompact';
import type { AlmanacVisibleSections } from '../visibleSections';
import { weekdayTone, weeksOf } from './cellFace';
import { MonthCell, SonlessDot } from './MonthCell';
import { MonthSummary } from './MonthSummary';
import { useTones } from './useTones';

interface AlmanacMonthViewProps {
  /** Six weeks, beginning with the day that the week begins with. */
  cells: readonly AlmanacMonthCell[];
  /** The selected day. */
  value: AlmanacDate;
  /**
   * Has to be the model of `value`: the grid marks the day by `value` while the summary reads this
   * model, and nothing here compares the two.
   */
  selectedModel: AlmanacDayModel;
  locale: LanguageEnum;
  visibleSections: AlmanacVisibleSections;
  onSelect: (date: AlmanacDate) => void;
}

/** A month at a glance, with the selected day in a few lines under it. */
export function AlmanacMonthView({
  cells,
  value,
  selectedModel,
  locale,
  visibleSections,
  onSelect,
}: AlmanacMonthViewProps) {
  const texts = useAlmanacText(locale);
  const tones = useTones();
  // Vietnamese alone is tightened, and only on a compact screen.
  const isTight = useIsCompact() && locale === 'vi';
  // A window 359 wide gives 9 and one of 360 gives 10. Asked for here, so that the 42 cells need
  // not each follow the window.
  const noteSize = useWindowDimensions().width < 360 ? 9 : 10;
  // The heading is read off the first seven cells, so it follows whichever weekday the grid begins
  // with. It is hidden from screen readers, for which each cell gives its own full date.
  return (
    <View style={[styles.month, isTight && styles.tightMonth]}>
      <View aria-hidden style={styles.row}>
        {cells.slice(0, 7).map(({ model: { weekday } }) => (
          <Typography
            key={weekday}
            variant="b3"
            color={tones[weekdayTone(weekday, locale)]}
            style={styles.weekday}
          >
            {texts.term('weekdaysShort', weekday)}
          </Typography>
        ))}
      </View>
      <View>
        {weeksOf(cells, locale).map((week, row) => (
          <View key={row} style={styles.row}>
            {week.map((cell, column) => (
              // By its place: the next month then changes 42 cells instead of making them.
              <MonthCell
                key={column}
                cell={cell}
                isSelected={isSameAlmanacDate(cell.date, value)}
                language={locale}
                sections={visibleSections}
                texts={texts}
                onSelect={onSelect}
                isTight={isTight}
                noteSize={noteSize}
              />
            ))}
          </View>
        ))}
      </View>
      {locale === 'ko' && visibleSections.recommendations && (
        <View style={styles.legend}>
          <SonlessDot />
          <Typography variant="b3" color="SECONDARY">
            {texts.text('labels.sonlessDay')}
          </Typography>
        </View>
      )}
      {visibleSections.monthSummary && (
        <MonthSummary
          model={selectedModel}
          language={locale}
          sections={visibleSections}
          texts={texts}
          isTight={isTight}
        />
      )}
    </View>
  );
}

/**
 * `row` serves the heading and the weeks alike, and a weekday name takes `flex: 1` as a cell does.
 * Both have to stay so, or the names no longer stand above their columns.
 */
const styles = StyleSheet.create({
  month: { gap: SPACE.S, paddingHorizontal: SPACE.S, paddingTop: SPACE.M, paddingBottom: SPACE.L },
  tightMonth: { gap: SPACE.XS, paddingTop: SPACE.S },
  row: { flexDirection: 'row' },
  weekday: { flex: 1, textAlign: 'center' },
  legend: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: SPACE.XS,
    paddingHorizontal: SPACE.S,
  },
});
