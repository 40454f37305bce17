/*
 * Draws a track of three segments and highlights the one that matches the chart's climate level.
 * The parent works out the texts and the selection; each segment then animates its own highlight
 * through one shared value between 0 and 1. To a screen reader the track is a single image, named
 * after the selected segment.
 */
import { useEffect } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import { getWuXingColor } from './elementColours';

/**
 * The order here is the order on screen, from cold to warm. The colours need to be six-digit hex,
 * because Segment appends two digits for transparency.
 */
const LEVELS = [
  { level: '寒湿', label: 'hanShi', color: getWuXingColor('水') },
  { level: '中和', label: 'zhongHe', color: getWuXingColor('木') },
  { level: '暖燥', label: 'nuanZao', color: getWuXingColor('火') },
];

interface TiaoHouLevelProps {
  /**
   * Compared with the Chinese names in LEVELS. Without a match no segment lights up and the track
   * has no spoken label.
   */
  level?: string;
  className?: StyleProp<ViewStyle>;
}

/** Where the chart stands between cold and damp, and warm and dry. */
export function TiaoHouLevel({ level, className }: TiaoHouLevelProps) {
  const { getTranslation } = useTranslation();
  const segments = LEVELS.map((entry) => ({
    ...entry,
    text: getTranslation(`dashboard:tiaoHou.level.${entry.label}`),
    isSelected: entry.level === level,
  }));
  return (
    <View
      accessible
      accessibilityRole="image"
      aria-label={segments.find(({ isSelected }) => isSelected)?.text}
      style={[styles.track, className]}
    >
      {segments.map((segment) => (
        <Segment key={segment.level} {...segment} />
      ))}
    </View>
  );
}

function Segment({ text, color, isSelected }: { text: string; color: string; isSelected: boolean }) {
  // Starting at the final value shows the first selection at once, without a fade.
  const selection = useSharedValue(isSelected ? 1 : 0);
  // Runs when the selection changes and takes 300 ms, so the old segment fades out while the new
  // one fades in.
  useEffect(() => {
    selection.set(withTiming(isSelected ? 1 : 0, { duration: 300 }));
  }, [isSelected, selection]);
  // The range starts from the same colour at zero opacity, so the fade keeps its hue. Halfway, at
  // 0.5, the shadow has an opacity of 0.075 and the elevation is 2.
  const ground = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(selection.get(), [0, 1], [`${color}00`, color]),
    shadowOpacity: 0.15 * selection.get(),
    elevation: 4 * selection.get(),
  }));
  // Runs off the same value as the ground, so the letters turn white in step with it.
  const letters = useAnimatedStyle(() => ({
    color: interpolateColor(selection.get(), [0, 1], ['#777777', '#FFFFFF']),
  }));
  return (
    <Animated.View style={[styles.segment, ground]}>
      <Animated.Text style={[styles.label, letters]}>{text}</Animated.Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  track: { height: 56, flexDirection: 'row', borderRadius: 12, backgroundColor: '#f4f1eb' },
  segment: {
    flex: 1,
    marginHorizontal: 6,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    shadowColor: '#000000',
    shadowOffset: { width: 0, height: 4 },
    shadowRadius: 12,
  },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
