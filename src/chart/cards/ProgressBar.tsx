/*
 * Draws a progress bar in one of two forms, lying or standing, each a grey track around a coloured
 * fill whose length is a percentage of the track. Only the lying form announces its progress to
 * screen readers.
 */
import {
  StyleSheet,
  View,
  type DimensionValue,
  type StyleProp,
  type ViewProps,
  type ViewStyle,
} from 'react-native';

interface ProgressBarProps extends ViewProps {
  vertical?: boolean;
  /**
   * This and the width are read only by the standing bar.
   */
  height?: number;
  width?: number;
  /**
   * Styles the standing bar only; the lying one takes style.
   */
  containerStyle?: StyleProp<ViewStyle>;
  /** 0 to 1 */
  progress?: number;
  color?: string;
}

/** Lying, it is as wide as its place. Standing, it fills from its foot. */
export function ProgressBarCustom({
  vertical = false,
  height = 200,
  width = 20,
  containerStyle,
  style,
  progress = 0,
  color = 'tomato',
  ...rest
}: ProgressBarProps) {
  // 0.25 becomes "25%". Nothing here limits the value, so the caller has to keep it between 0 and
  // 1.
  const share: DimensionValue = `${progress * 100}%`;
  if (!vertical) {
    return (
      <View
        accessibilityRole="progressbar"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(progress * 100)}
        {...rest}
        style={[styles.lying, style]}
      >
        <View style={{ width: share, height: '100%', backgroundColor: color }} />
      </View>
    );
  }
  // Half the width turns the ends into half circles.
  const borderRadius = width / 2;
  return (
    <View {...rest} style={[styles.standing, { height, width, borderRadius }, containerStyle]}>
      <View style={{ height: share, backgroundColor: color, borderRadius }} />
    </View>
  );
}

/**
 * The standing track pushes its fill to the end of the column, which is the bottom.
 */
const styles = StyleSheet.create({
  lying: { height: 4, width: '100%', borderRadius: 2, overflow: 'hidden', backgroundColor: '#eee' },
  standing: { justifyContent: 'flex-end', backgroundColor: '#eee' },
});
