import { SvgXml } from 'react-native-svg';
import type { ForeignSvgProps } from './foreignSvg';

export const ForeignSvg = ({ svg, size, color, strokeWidth }: ForeignSvgProps) => (
  // What can't be read leaves nothing behind.
  <SvgXml xml={svg} width={size} height={size} color={color} strokeWidth={strokeWidth} onError={() => {}} />
);
