import { Children, Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { SERIF_BOLD, withNarrowApostrophes } from '@/ui/theme/Fonts';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface RuledProps {
  /** What is absent takes its rule along. */
  children: ReactNode;
  isDashed?: boolean;
}

/** Rows with rules between them. Those that can grow share the height that is left. */
export function Rows({ children, isDashed = false }: RuledProps) {
  return (
    <View style={styles.rows}>
      {Children.toArray(children).map((row, index) => (
        <Fragment key={index}>
          {index > 0 && <Rule isDashed={isDashed} />}
          {row}
        </Fragment>
      ))}
    </View>
  );
}

interface CellsProps extends RuledProps {
  /** Low cells stand in the middle beside a high one, and not at its top. */
  isCentred?: boolean;
}

/** Cells of one width, side by side, with rules between them. */
export function Cells({ children, isDashed = false, isCentred = false }: CellsProps) {
  return (
    <View style={styles.cells}>
      {Children.toArray(children).map((cell, index) => (
        <Fragment key={index}>
          {index > 0 && <Rule isVertical isDashed={isDashed} />}
          <View style={[styles.cellPlace, isCentred && styles.centred]}>{cell}</View>
        </Fragment>
      ))}
    </View>
  );
}

export function Rule({ isVertical = false, isDashed = false }: { isVertical?: boolean; isDashed?: boolean }) {
  const color = useTheme().colors.BORDER.PRIMARY;
  const line = isVertical ? styles.upright : styles.level;
  if (!isDashed) return <View style={[line, { backgroundColor: color }]} />;
  // Phones draw dashes only for a border on all four sides.
  return (
    <View pointerEvents="none" style={[line, isVertical ? styles.shorter : styles.narrower]}>
      <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
        <Line
          x2={isVertical ? 0 : '100%'}
          y2={isVertical ? '100%' : 0}
          stroke={color}
          strokeWidth={2}
          strokeDasharray="4 3"
        />
      </Svg>
    </View>
  );
}

interface HeadedProps {
  title: string;
  titleColor?: string;
  color?: string;
  children: string;
}

/** A small heading over what it names, centred. */
export function Headed({ title, titleColor = 'QUATERNARY', color = 'PRIMARY', children }: HeadedProps) {
  return (
    <View style={styles.headed}>
      <Heading color={titleColor}>{title}</Heading>
      <Typography variant="b3" color={color} style={styles.value}>
        {children}
      </Typography>
    </View>
  );
}

export function Heading({ color = 'QUATERNARY', children }: { color?: string; children: string }) {
  return (
    <Typography accessibilityRole="header" color={color} style={styles.heading}>
      {withNarrowApostrophes(children)}
    </Typography>
  );
}

const styles = StyleSheet.create({
  rows: { flexGrow: 1 },
  cells: { flexDirection: 'row', flexGrow: 1 },
  cellPlace: { flex: 1 },
  centred: { justifyContent: 'center' },
  level: { height: 1, alignSelf: 'stretch' },
  upright: { width: 1, alignSelf: 'stretch' },
  narrower: { marginHorizontal: SPACE.S },
  shorter: { marginVertical: SPACE.S },
  headed: { gap: 2, paddingHorizontal: SPACE.XS, paddingVertical: SPACE.S },
  heading: { fontFamily: SERIF_BOLD, fontSize: 12, lineHeight: 16, textAlign: 'center' },
  value: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
