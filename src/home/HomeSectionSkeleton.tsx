import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Skeleton } from '@/ui/loading/Skeleton';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

interface HomeSectionSkeletonProps {
  height: number;
  borderRadius?: number;
  /** Sets the width, a share of the row, or margins. */
  style?: StyleProp<ViewStyle>;
}

/** A block that keeps the place of a card of the home screen while its data is on its way. */
export function HomeSectionSkeleton({ height, borderRadius = RADIUS.CARD, style }: HomeSectionSkeletonProps) {
  const { BORDER } = useTheme().colors;
  return (
    <Skeleton isCard style={[styles.block, { height, borderRadius, borderColor: BORDER.TERTIARY }, style]} />
  );
}

const styles = StyleSheet.create({ block: { borderWidth: 1, pointerEvents: 'none' } });
