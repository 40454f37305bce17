import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { useTheme } from '../theme/ThemeContext';
import { Sweep } from './Sweep';

interface SkeletonProps {
  /** Size, place and corners of what is awaited. */
  style?: StyleProp<ViewStyle>;
  /** In paler shades: a whole card would weigh heavily in those of a line. */
  isCard?: boolean;
}

/** A shape that stands in for a text or a picture while it loads, with a light that passes over it. */
export function Skeleton({ style, isCard = false }: SkeletonProps) {
  const { BACKGROUND, SKELETON } = useTheme().colors;
  const [shade, light] = isCard
    ? [BACKGROUND.QUINARY, BACKGROUND.CARD_LIGHT]
    : [SKELETON.BACKGROUNDCOLOR, SKELETON.FOREGROUNDCOLOR];
  const isStill = useReducedMotion();
  return (
    <View style={[styles.bar, { backgroundColor: shade }, style]}>
      {!isStill && <Sweep shade={shade} light={light} />}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 14, borderRadius: 3, overflow: 'hidden' },
});
