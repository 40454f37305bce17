import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffect, useEffectEvent } from 'react';
import { Platform, Text, type TextProps } from 'react-native';
import { announce } from '@/platform/announce';

/** A text that appears or changes by itself, and is read out then. */
export const LiveText = ({ children, ...props }: TextProps & { children: string }) => (
  <Text {...useLiveText(children)} {...props}>
    {children}
  </Text>
);

/**
 * For the view around such a text. Browsers read out what changes in the region that this makes of it. iOS knows no such
 * regions, so phones are told the text.
 */
export function useLiveText(text: string | undefined) {
  const navigation = useContext(NavigationContext);
  const say = useEffectEvent((words: string) => {
    // Another screen may lie over this one.
    if (navigation?.isFocused() ?? true) announce(words);
  });
  useEffect(() => {
    if (text) say(text);
  }, [text]);
  return liveRegion;
}

const liveRegion = Platform.OS === 'web' ? ({ 'aria-live': 'polite' } as const) : undefined;
