import { Text, type StyleProp, type TextStyle } from 'react-native';
import { LEAST_LABEL_SCALE } from './modalMetrics';

export interface FittingLabelProps {
  children: string;
  style?: StyleProp<TextStyle>;
  /** Takes further lines at full size. */
  mayWrap?: boolean;
}

/** A label of one line that shrinks when its place is too narrow. */
export function FittingLabel({ children, style, mayWrap = false }: FittingLabelProps) {
  return (
    <Text
      adjustsFontSizeToFit={!mayWrap}
      minimumFontScale={LEAST_LABEL_SCALE}
      numberOfLines={mayWrap ? undefined : 1}
      style={style}
    >
      {children}
    </Text>
  );
}
