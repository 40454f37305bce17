/*
 * Sets the day's double hours side by side in equal widths, each with its cycle, its range of time
 * and a mark on the current one.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacHour } from '../../engine';
import { isCurrentDoubleHour, useCurrentHour } from '../currentHour';
import { branchColor, HourCell, stemColor, timeRange } from '../parts/HourCell';

interface HoursProps {
  hours: readonly AlmanacHour[];
  texts: AlmanacText;
  isCompact: boolean;
}

/** The twelve double hours at a glance. */
export function Hours({ hours, texts, isCompact }: HoursProps) {
  // Read from the clock again every minute, so the mark moves on by itself while the page stays
  // open.
  const currentHour = useCurrentHour();
  const isNarrow = useWindowDimensions().width < 360;
  // A cycle such as 甲子 splits into stem 甲 and branch 子. Its localized form loses its spaces, and
  // then the first character takes the stem's colour and the rest the branch's.
  return (
    <View style={[styles.hours, { minHeight: isCompact ? 74 : 82 }]}>
      {hours.map(({ startHour, sixtyCycle: [stem = '', branch = ''] }) => (
        <View key={startHour} style={styles.hour}>
          <HourCell
            words={[...texts.sixtyCycle(stem + branch).replace(/\s/g, '')].map((character, index) => ({
              text: character,
              color: index === 0 ? stemColor(stem) : branchColor(branch),
            }))}
            range={timeRange(startHour, texts)}
            rangeSize={isNarrow ? 8 : 9}
            isCurrent={isCurrentDoubleHour(startHour, currentHour)}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  hours: { flexDirection: 'row' },
  hour: { flex: 1 },
});
