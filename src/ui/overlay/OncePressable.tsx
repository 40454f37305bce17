import type { ComponentProps } from 'react';
import NativePressable from '../controls/NativePressable';
import { usePressLock } from '../controls/usePressLock';

interface OncePressableProps extends Omit<ComponentProps<typeof NativePressable>, 'onPress'> {
  /** It may return a pending operation: until that has settled, further presses are ignored. */
  onPress?: () => unknown;
}

/** What the buttons of dialogs and sheets are made of: a double tap counts once, and so does a press that is still handled. */
export function OncePressable({ onPress, ...props }: OncePressableProps) {
  const lock = usePressLock();
  return <NativePressable {...props} onPress={() => lock.press(() => onPress?.())} />;
}
