import type { PressableProps } from 'react-native';

/** Phones widen a control by its `hitSlop` themselves. */
export const withHitArea = (children: PressableProps['children'], _slop: PressableProps['hitSlop']) =>
  children;
