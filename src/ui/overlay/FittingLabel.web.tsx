import { useLayoutEffect, useRef } from 'react';
import { Text } from 'react-native';
import type { FittingLabelProps } from './FittingLabel';
import { LEAST_LABEL_SCALE } from './modalMetrics';

/** Browsers don't shrink a text by themselves. */
export function FittingLabel({ children, style, mayWrap = false }: FittingLabelProps) {
  const label = useRef<Text>(null);
  const fit = () => {
    if (!mayWrap && label.current instanceof HTMLElement) shrinkToFit(label.current);
  };
  useLayoutEffect(fit);

  return (
    <Text ref={label} numberOfLines={mayWrap ? undefined : 1} onLayout={fit} style={style}>
      {children}
    </Text>
  );
}

function shrinkToFit(label: HTMLElement) {
  label.style.fontSize = '';
  if (label.scrollWidth <= label.clientWidth) return;
  // A little less than the share, for widths are told in whole pixels.
  const scale = (label.clientWidth - 1) / label.scrollWidth;
  const fullSize = parseFloat(getComputedStyle(label).fontSize);
  label.style.fontSize = `${fullSize * Math.max(scale, LEAST_LABEL_SCALE)}px`;
}
