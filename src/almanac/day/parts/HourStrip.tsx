import { useEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import type { AlmanacHour } from '../../engine';
import { currentHourOffset } from '../currentHour';

interface HourStripProps {
  hours: readonly AlmanacHour[];
  cellWidth: number;
  renderHour: (hour: AlmanacHour) => ReactNode;
  /** Brings the double hour that contains this hour into view. */
  hourInView?: number;
  onScrollActiveChange?: (isActive: boolean) => void;
}

/** The twelve double hours, scrolled sideways where they find no room. A drag on them doesn't turn the day. */
export function HourStrip({
  hours,
  cellWidth,
  renderHour,
  hourInView,
  onScrollActiveChange,
}: HourStripProps) {
  const strip = useRef<ScrollView>(null);
  const showHour = () => {
    if (hourInView === undefined) return;
    const x = currentHourOffset(hours, hourInView, cellWidth);
    if (x !== undefined) strip.current?.scrollTo({ x });
  };
  useEffect(showHour, [hours, cellWidth, hourInView]);
  return (
    <ScrollView
      ref={strip}
      horizontal
      directionalLockEnabled
      nestedScrollEnabled
      showsHorizontalScrollIndicator={false}
      snapToInterval={cellWidth}
      decelerationRate="fast"
      // A phone can't scroll the strip before it has its width.
      onContentSizeChange={showHour}
      onTouchStart={() => onScrollActiveChange?.(true)}
      onTouchEnd={() => onScrollActiveChange?.(false)}
      onTouchCancel={() => onScrollActiveChange?.(false)}
      style={styles.strip}
      contentContainerStyle={styles.content}
    >
      {hours.map((hour) => (
        <View key={hour.startHour} style={{ width: cellWidth }}>
          {renderHour(hour)}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  content: { flexGrow: 1, justifyContent: 'center', paddingVertical: 2 },
});
