/*
 * Draws one day of the month as a button: its number, the note under it and the marks for an
 * event, a work schedule or a sonless day. What to say and in which tone is settled by `cellFace`;
 * here the tones become colours, which selection overrides with a single light one on a filled
 * ground. The parts are also joined into one label, so that a screen reader gets the dot as words.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { PlainButton } from '@/ui/controls/PlainButton';
import { getFontName, SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { WholeWords } from '@/ui/theme/WholeWords';
import type { AlmanacText } from '../almanacText';
import type { AlmanacDate, AlmanacMonthCell } from '../engine';
import type { AlmanacVisibleSections } from '../visibleSections';
import { cellFace, type CellFace, type Tone } from './cellFace';
import { useTones } from './useTones';

interface MonthCellProps {
  cell: AlmanacMonthCell;
  isSelected: boolean;
  language: LanguageEnum;
  sections: AlmanacVisibleSections;
  texts: AlmanacText;
  /**
   * Takes the vertical padding from 6 to 3; the least height of the cell stays as it is.
   */
  isTight: boolean;
  /** Of the type under the number. */
  noteSize: number;
  /**
   * Called for days of the neighbouring months too, and for the day already selected: nothing here
   * holds a press back.
   */
  onSelect: (date: AlmanacDate) => void;
}

export function MonthCell({
  cell,
  isSelected,
  language,
  sections,
  texts,
  isTight,
  noteSize,
  onSelect,
}: MonthCellProps) {
  const { TEXT } = useTheme().colors;
  const tones = useTones();
  // Selection beats the tone: holidays, Saturdays and faded days alike turn light, to stand out
  // from the filled ground. The schedule mark has a ground of its own and doesn't go through here.
  const colorOf = (tone: Tone) => (isSelected ? TEXT.LIGHT : tones[tone]);
  // A cell keeps its place when the month changes, so its face is worked out from the props at
  // each render and nothing of the former day is held.
  const face = cellFace(cell, language, sections, texts);
  const { note, event, schedule } = face;
  // The line height is 13 for either size of note, so a smaller note doesn't make the rows lower.
  const noteStyle = { fontFamily: getFontName(language), fontSize: noteSize, lineHeight: 13 };
  // Parts that are absent come as `undefined` or `false` and are filtered out before joining: in
  // Japanese, 10 February 2024 reads "2024-02-10, 先勝". The full date comes first because the
  // number alone doesn't tell a day of this month from one of the next.
  return (
    <PlainButton
      accessibilityLabel={[
        cell.dateKey,
        note,
        event,
        schedule?.label,
        face.isSonless && texts.text('labels.sonlessDay'),
      ]
        .filter(Boolean)
        .join(', ')}
      accessibilityState={{ selected: isSelected }}
      aria-pressed={isSelected}
      onPress={() => onSelect(cell.date)}
      pressOpacity={0.72}
      style={[
        styles.cell,
        { minHeight: LEAST_HEIGHTS[language] ?? 62 },
        isTight && styles.tight,
        isSelected && { backgroundColor: TEXT.QUATERNARY },
      ]}
    >
      <Typography
        style={[
          styles.day,
          { color: colorOf(face.dayTone), fontFamily: face.isHoliday ? SERIF_BOLD : SERIF_REGULAR },
        ]}
      >
        {cell.date.day}
      </Typography>
      <WholeWords numberOfLines={3} style={[noteStyle, { color: colorOf(face.noteTone) }]}>
        {note}
      </WholeWords>
      {event !== undefined && (
        <WholeWords numberOfLines={3} style={[noteStyle, { color: colorOf('holiday') }]}>
          {event}
        </WholeWords>
      )}
      {schedule && <ScheduleMark {...schedule} />}
      {face.isSonless && <SonlessDot color={colorOf('holiday')} style={styles.dotPlace} />}
    </PlainButton>
  );
}

/**
 * `form` is used as the name of a style, so each form needs an entry in `styles`. A badge lies in
 * the corner, outside the flow; a pill takes a line of its own under the notes.
 */
function ScheduleMark({ status, label, form }: NonNullable<CellFace['schedule']>) {
  const { STATUS, TEXT } = useTheme().colors;
  const backgroundColor = status === 'rest' ? STATUS.SUCCESS : STATUS.ERROR;
  return (
    <View style={[styles[form], { backgroundColor }]}>
      <Typography color={TEXT.LIGHT} style={styles.mark}>
        {label}
      </Typography>
    </View>
  );
}

/** Marks a day on which, in Korean custom, no evil spirit is abroad. */
export function SonlessDot({ color, style }: { color?: string; style?: ViewStyle }) {
  // Without a colour from the caller, as in the legend under the grid, the dot takes the one of
  // errors.
  const { STATUS } = useTheme().colors;
  return <View style={[styles.dot, { backgroundColor: color ?? STATUS.ERROR }, style]} />;
}

/**
 * Languages that aren't listed get 62. These are least heights: notes of up to three lines can
 * still make a cell taller.
 */
const LEAST_HEIGHTS: Partial<Record<LanguageEnum, number>> = { en: 66, vi: 76 };

/**
 * `badge` and `dot` are circles because the radius is half the side, 7 of 14 and 2 of 4, so the
 * numbers have to change together.
 */
const styles = StyleSheet.create({
  cell: {
    flex: 1,
    alignItems: 'center',
    paddingHorizontal: 1,
    paddingVertical: 6,
    borderRadius: RADIUS.CONTROL,
    userSelect: 'none',
  },
  tight: { paddingVertical: 3 },
  day: { fontSize: 18, lineHeight: 24 },
  badge: {
    position: 'absolute',
    top: 2,
    right: 2,
    width: 14,
    height: 14,
    borderRadius: 7,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: { marginTop: 1, paddingHorizontal: 5, borderRadius: RADIUS.PILL },
  mark: { fontSize: 9, lineHeight: 13 },
  dot: { width: 4, height: 4, borderRadius: 2 },
  // At the bottom, and under a name that takes two lines.
  dotPlace: { marginTop: 'auto', marginBottom: -2 },
});
