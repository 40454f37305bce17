import { useLayoutEffect, useRef } from 'react';
import { Text, type TextProps } from 'react-native';
import { keepFitting } from '@/platform/textFit';

/** One line that shrinks when its place is too narrow. Beyond the share `minimumFontScale` of its size it is cut. */
export function ShrinkingText(props: TextProps) {
  const text = useRef<Text>(null);
  useLayoutEffect(() => keepFitting(text.current, props.minimumFontScale));
  return <Text {...props} ref={text} numberOfLines={1} adjustsFontSizeToFit />;
}
