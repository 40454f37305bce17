/*
 * Draws the year, month, day and hour pillars side by side, the stem above the branch, each in the
 * colour of its element. The characters come from pillarValues or, failing that, are worked out
 * from the birth date; they are then translated and coloured into columns before anything is
 * drawn. This first pass is needed because the height of every cell depends on whether any one of
 * the texts has a line break. With neither source the columns remain, with empty values.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { UNKNOWN_TIME_PILLAR_TEXT } from '@/bazi/pillars';
import type { BirthDateTime } from '@/bazi/types';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_REGULAR } from '@/ui/theme/Fonts';
import { getWuXingColor } from '../cards/elementColours';
import { pillarsOfBirth, type PillarValues } from './pillarsOfBirth';
import { UnknownTimePlaceholder } from './UnknownTimePlaceholder';

/**
 * Sizes in points. The line height also sets the height of an unknown pillar's cell, so the two
 * stay level.
 */
const LAYOUTS = {
  default: { gap: 22, size: 14, line: 26 },
  compact: { gap: 14, size: 12, line: 22 },
  share: { gap: 8, size: 14, line: 26 },
};

interface ShengChenBaziProps {
  agent?: { birthDate?: BirthDateTime | null } | null;
  layout?: keyof typeof LAYOUTS;
  /** Shown as they are, in place of those of the birth date. */
  pillarValues?: PillarValues;
}

/** The four pillars of a chart in one line. */
export function ShengChenBazi({ agent, layout = 'default', pillarValues }: ShengChenBaziProps) {
  const { getTranslation } = useTranslation();
  // Values that are passed in win even when there is a birth date, which then isn't read.
  const pillars = pillarValues ?? pillarsOfBirth(agent?.birthDate);
  const { gap, size, line } = LAYOUTS[layout];
  const isShared = layout === 'share';

  // The position in COLUMNS picks the character in tian and zhi, so all three must run year,
  // month, day, hour.
  const columns = COLUMNS.map(({ label, fallback }, index) => {
    const stem = pillars?.tian[index] ?? '';
    const branch = pillars?.zhi[index] ?? '';
    // The stem alone decides for the whole column: an unknown hour has the mark in both places.
    const isUnknown = stem === UNKNOWN_TIME_PILLAR_TEXT;
    // An empty name or the mark of an unknown hour yields no text, so neither is ever looked up as
    // a translation key.
    const text = (table: string, name: string) =>
      name && !isUnknown ? getTranslation(`global:bazi.${table}.${name}`) : '';
    return {
      label: getTranslation(`home:baziSelect.${label}`) || fallback,
      isUnknown,
      values: [
        { text: text('tiangan', stem), color: getWuXingColor(getWuXingFromTiangan(stem)) },
        { text: text('dizhi', branch), color: getWuXingColor(getWuXingFromDiZhi(branch)) },
      ],
    };
  });
  // One text with a break gives all cells two lines. In the default layout an unknown hour's cell
  // is then 26 * 2 = 52 high, as much as two lines of text beside it.
  const lines = columns.some(({ values }) => values.some(({ text }) => text.includes('\n'))) ? 2 : 1;

  return (
    <View style={[styles.columns, { gap }, isShared && styles.fullWidth]}>
      {columns.map(({ label, isUnknown, values }) => (
        <View key={label} style={[styles.column, isShared && styles.equalShare]}>
          {layout !== 'compact' && (
            <Text numberOfLines={1} style={styles.label}>
              {label}
            </Text>
          )}
          {values.map(({ text, color }, row) =>
            isUnknown ? (
              <View key={row} style={[styles.unknown, { height: line * lines }]}>
                <UnknownTimePlaceholder color={GREY} />
              </View>
            ) : (
              <Text
                key={row}
                numberOfLines={lines}
                ellipsizeMode="tail"
                adjustsFontSizeToFit={isShared}
                minimumFontScale={0.8}
                style={[styles.value, { fontSize: size, lineHeight: line, color }]}
              >
                {text}
              </Text>
            ),
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * A constant declared below the component is fine here, as it is read only when the component
 * renders, after the module has loaded.
 */
const GREY = '#AEAEB0';

const COLUMNS = [
  { label: 'year', fallback: '年' },
  { label: 'month', fallback: '月' },
  { label: 'day', fallback: '日' },
  { label: 'hour', fallback: '时' },
];

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', alignSelf: 'center' },
  fullWidth: { width: '100%' },
  column: { alignItems: 'center' },
  equalShare: { flex: 1, minWidth: 0 },
  label: { fontSize: 8, lineHeight: 14, color: GREY, fontFamily: SERIF_REGULAR, textAlign: 'center' },
  value: { fontFamily: SERIF_REGULAR, textAlign: 'center' },
  unknown: { alignItems: 'center', justifyContent: 'center' },
});
