import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

export interface ShimmerTextProps {
  text: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Milliseconds for one sweep. */
  duration?: number;
  baseColor?: string;
  shimmerColor?: string;
}

export const shimmerTextStyle = { fontSize: 14, fontWeight: '500' } as const;

/** The box lies close around the text, or the band would be as wide as the screen. */
export const shimmerBoxStyle = { alignItems: 'flex-start' } as const;
