/*
 * Draws a pie with words on its slices, an emblem over its middle and a legend with percentages.
 * The data goes through layOutPie once, and both the drawing and the legend read that result.
 * Within the drawing the order is ring, slices, words, emblem, so that later parts lie on top.
 * Screen readers skip the drawing and get the legend.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, G, Path, Text as SvgText } from 'react-native-svg';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { layOutPie, type PieSlice } from './pieGeometry';

interface PieChartProps {
  /**
   * The keys must differ from slice to slice, since they identify the shapes, the words and the
   * legend entries.
   */
  data: readonly PieSlice[];
  /**
   * Side of the square drawing. The centre and the radius follow from it.
   */
  size?: number;
  /**
   * Passed on as it is, without scaling, so another size may call for another value here.
   */
  labelRadius?: number;
}

/** A small pie around the taiji emblem, with its legend beside it. */
export default function PieChart({ data, size = 120, labelRadius = 36 }: PieChartProps) {
  const { BORDER, TEXT } = useTheme().colors;
  const center = size / 2;
  // The ring is 8 wide and centred on this radius, so it reaches 4 further out and just touches
  // the edge. At size 120 the radius is 56 and the ring covers 52 to 60. The slices then hide its
  // inner half.
  const radius = center - 4;
  const slices = layOutPie(data, center, radius, labelRadius);
  // Slices left out here still appear in the legend, which runs over the full list. A whole pie is
  // drawn as a circle below, because an SVG arc that ends where it began draws nothing. Words of a
  // label are stacked 12 apart around its point: two sit at -6 and +6, a single one at 0.
  const drawn = slices.filter(({ isDrawn }) => isDrawn);

  return (
    <View style={styles.row}>
      {/* The legend says it all in words. */}
      <View aria-hidden style={{ width: size, height: size }}>
        <Svg width={size} height={size}>
          <Circle cx={center} cy={center} r={radius} stroke={BORDER.CHART} strokeWidth={8} fill="none" />
          {drawn.map(({ slice, isWhole, path }) =>
            isWhole ? (
              <Circle key={slice.key} cx={center} cy={center} r={radius} fill={slice.bgColor} />
            ) : (
              <Path key={slice.key} d={path} fill={slice.bgColor} />
            ),
          )}
          <G>
            {drawn.map(({ slice, label }) =>
              // A reading in brackets would lie under the emblem.
              slice.label.split(' ').map((line, index, { length }) => (
                <SvgText
                  key={`${slice.key} ${index}`}
                  x={label.x}
                  y={label.y + (index - (length - 1) / 2) * 12}
                  fill={slice.textColor}
                  fontSize={10}
                  textAnchor="middle"
                  alignmentBaseline="central"
                >
                  {line}
                </SvgText>
              )),
            )}
          </G>
        </Svg>
        <AppImage source={AI_ICONS.TAIJI} style={styles.emblem} />
      </View>
      <View style={styles.legend}>
        {slices.map(({ slice, percent }) => (
          <View key={slice.key} style={styles.entry}>
            <View
              style={[
                styles.dot,
                { backgroundColor: slice.bgColor, borderColor: slice.borderColor ?? 'transparent' },
              ]}
            />
            <Text
              style={[styles.text, { color: TEXT.QUATERNARY }]}
            >{`${slice.legendLabel} ${percent}%`}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The emblem's offset of 38 plus half its width of 44 makes 60, the centre of the default 120.
 * These numbers are fixed and do not follow the size.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  emblem: { position: 'absolute', left: 38, top: 38, width: 44, height: 44 },
  legend: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1 },
  text: { fontSize: 14 },
});
