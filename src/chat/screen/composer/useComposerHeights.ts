/*
 * Keeps the rounded-up heights of three parts, fed by the layout handlers that measure makes. The
 * base and accessory heights are reported after the first render, still as zeros, and on each
 * later change; the prelude's height is only returned.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import type { ComposerMetrics } from './composerProps';

/** Measures the parts of the composer, and tells the screen whenever it takes another room. */
export function useComposerHeights(reserveAccessory: boolean, onChange: (metrics: ComposerMetrics) => void) {
  const [heights, setHeights] = useState({ base: 0, accessory: 0, prelude: 0 });
  const report = useEffectEvent(onChange);
  const { base: baseHeight, accessory: accessoryHeight } = heights;
  useEffect(
    () => report({ baseHeight, accessoryHeight, reserveAccessory }),
    [baseHeight, accessoryHeight, reserveAccessory],
  );

  const measure =
    (part: keyof typeof heights) =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      const height = Math.ceil(nativeEvent.layout.height);
      // Handing back the same object spares a render when a layout repeats the known height.
      setHeights((last) => (last[part] === height ? last : { ...last, [part]: height }));
    };
  return { preludeHeight: heights.prelude, measure };
}
