import type { StyleProp, ViewStyle } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { isDrawable } from '../text/inlineSvg';

interface SvgMarkupProps {
  markup: string;
  width?: number | string;
  height?: number | string;
  style?: StyleProp<ViewStyle>;
}

/** A drawing that an agent wrote. What can't be drawn leaves nothing behind. */
export const SvgMarkup = ({ markup, width, height, style }: SvgMarkupProps) => (
  <PartBoundary resetKey={markup}>
    {isDrawable(markup) && <SvgXml xml={markup} width={width} height={height} style={[fitting, style]} />}
  </PartBoundary>
);

/** What it stands in may be narrower than the text. */
const fitting = { maxWidth: '100%' } as const;
