import { StyleSheet, View } from 'react-native';

interface MarkerStrokesProps {
  /** Of the title. */
  lineHeight: number;
  /** Of a stroke, and its distance from the foot of the line. */
  height: number;
  bottom: number;
}

/** Before a title in the same box: as if a marker had been drawn through the foot of each of its lines. */
export const MarkerStrokes = ({ lineHeight, height, bottom }: MarkerStrokesProps) => (
  <View style={styles.lines}>
    {LINES.map((line) => (
      <View key={line} style={[styles.stroke, { top: line * lineHeight - bottom - height, height }]} />
    ))}
  </View>
);

/** No title has more, and where there is one only, the box cuts off the second. */
const LINES = [1, 2];

const styles = StyleSheet.create({
  lines: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  stroke: { position: 'absolute', left: 0, right: 0, backgroundColor: '#F8DAAF' },
});
