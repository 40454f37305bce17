import { useLayoutEffect, useRef } from 'react';
import { Text, type TextProps } from 'react-native';
import { shrinkToFit } from '@/platform/textFit';

interface ShrinkingTextProps extends TextProps {
  /** Beyond this share of its size the text is cut. */
  minimumFontScale: number;
}

/** One line that shrinks when its place is too narrow. */
export function ShrinkingText(props: ShrinkingTextProps) {
  const text = useRef<Text>(null);
  useLayoutEffect(() => shrinkToFit(text.current, props.minimumFontScale));
  return <Text {...props} ref={text} numberOfLines={1} adjustsFontSizeToFit />;
}
