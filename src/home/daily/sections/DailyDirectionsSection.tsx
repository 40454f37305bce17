/*
 * Shows where four kinds of luck lie that day, as a grid of two by two cells with a small compass
 * in each. The section reads the direction for each key in CELLS and translates both the key and
 * the direction. Cell then decides from the length of those two texts and the window width whether
 * they share a line or stand one above the other. The compass is one drawing, turned by the angle
 * that TURNS holds for the direction.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { DirectionKey, LuckyDirections } from '../dateMeta';
import { isDirectionStacked } from './directionLayout';
import { GuidanceSection } from './GuidanceSection';

/**
 * Fills the grid row by row: wealth and joy above, fortune and yangNoble below. Each key serves
 * both to read `directions` and to find the label. The two dividing lines cross at the middle of
 * the grid, which fits two rows of two; another number of cells would need other lines.
 */
const CELLS = ['wealth', 'joy', 'fortune', 'yangNoble'] as const;

/** Where the gods of luck are that day. */
export function DailyDirectionsSection({ directions }: { directions: LuckyDirections }) {
  const { getTranslation: t } = useTranslation();
  const { BORDER } = useTheme().colors;
  const line = { backgroundColor: BORDER.TERTIARY };
  return (
    <GuidanceSection title={t('home:dailyGuidance.directions.title')}>
      <View style={[styles.grid, { borderColor: BORDER.TERTIARY }]}>
        {CELLS.map((cell) => (
          <Cell
            key={cell}
            direction={directions[cell]}
            label={t(`home:dailyGuidance.directions.${cell}`)}
            value={t(`home:dailyGuidance.directionPoints.${directions[cell]}`)}
          />
        ))}
        <View style={[styles.upright, line]} />
        <View style={[styles.level, line]} />
      </View>
    </GuidanceSection>
  );
}

/**
 * `accessible` and the joined label make a screen reader announce the cell as one item, such as
 * the label followed by its direction. The compass is hidden from it, since the value already says
 * the same.
 */
function Cell({ direction, label, value }: { direction: DirectionKey; label: string; value: string }) {
  const { TEXT } = useTheme().colors;
  const { width } = useWindowDimensions();
  // An estimate from character counts, made before anything is measured. At a window width of 390
  // the room is (390 - 38) / 2 - 82 = 94; "Yang Noble" with "Northeast" needs about 176 and is
  // stacked. The width comes from a hook, so turning the device decides anew.
  const isStacked = isDirectionStacked(label, value, width);
  const labelStyle = [styles.label, { color: TEXT.SECONDARY }];
  return (
    <View
      accessible
      accessibilityLabel={`${label} ${value}`}
      style={[styles.cell, isStacked && styles.stackedCell]}
    >
      <DailyDirectionCompass direction={direction} />
      <View style={isStacked ? styles.stack : styles.row}>
        {isStacked ? (
          <Text numberOfLines={2} style={labelStyle}>
            {label}
          </Text>
        ) : (
          <ShrinkingText minimumFontScale={0.9} style={labelStyle}>
            {label}
          </ShrinkingText>
        )}
        <ShrinkingText minimumFontScale={0.82} style={[styles.value, { color: TEXT.PRIMARY }]}>
          {value}
        </ShrinkingText>
      </View>
    </View>
  );
}

/** The needle is drawn to the upper right. */
const TURNS: Record<DirectionKey, number> = {
  north: -45,
  northeast: 0,
  east: 45,
  southeast: 90,
  south: 135,
  southwest: 180,
  west: 225,
  northwest: 270,
  center: 0,
};

/**
 * The red tip at (25, 9) lies up and right of the centre (17, 17), so northeast needs no turn.
 * Positive angles turn clockwise in SVG: east adds 45 and brings the tip to about (28.3, 17),
 * towards the mark on the right. The centre is repeated in `rotate`, as the needle would otherwise
 * swing about the corner of the drawing.
 */
function DailyDirectionCompass({ direction }: { direction: DirectionKey }) {
  return (
    <Svg aria-hidden width={34} height={34} viewBox="0 0 34 34">
      <Circle cx={17} cy={17} r={15} fill="none" stroke="#C79A58" strokeWidth={1.2} />
      <Path d="M 17 2 V 5 M 32 17 H 29 M 17 32 V 29 M 2 17 H 5" stroke="#C79A58" strokeWidth={1.2} />
      <G transform={`rotate(${TURNS[direction]} 17 17)`}>
        <Path d="M 25 9 L 18.9 18.9 L 15.1 15.1 Z" fill="#C85E4B" />
        <Path d="M 9 25 L 18.9 18.9 L 15.1 15.1 Z" fill="#8FA3B5" />
      </G>
      <Circle cx={17} cy={17} r={1.6} fill="#FFFCF7" />
    </Svg>
  );
}

/**
 * The two lines are positioned absolutely, so they take no place among the wrapping cells.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', borderWidth: 1, borderRadius: RADIUS.CARD },
  upright: { position: 'absolute', top: 0, bottom: 0, left: '50%', width: StyleSheet.hairlineWidth },
  level: { position: 'absolute', top: '50%', left: 24, right: 24, height: StyleSheet.hairlineWidth },
  cell: {
    width: '50%',
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'center',
    // The longest names just fit on the smallest phones.
    gap: SPACE.XS,
    paddingHorizontal: SPACE.XS,
    paddingVertical: SPACE.S,
  },
  stackedCell: { minHeight: 74 },
  row: { flex: 1, flexDirection: 'row', alignItems: 'baseline', gap: 9 },
  stack: { flex: 1 },
  label: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  value: { flexShrink: 1, fontFamily: SERIF_BOLD, fontSize: 18, lineHeight: 26 },
});
