import type { ReactNode } from 'react';
import type { PressableProps } from 'react-native';

/** Browsers know no `hitSlop`: an unseen part of the control reaches out instead, behind its content. */
export function withHitArea(
  children: PressableProps['children'],
  slop: PressableProps['hitSlop'],
): PressableProps['children'] {
  if (!slop) return children;
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop;
  const draw = (content: ReactNode) => (
    <>
      <div style={{ position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left }} />
      {content}
    </>
  );
  return typeof children === 'function' ? (state) => draw(children(state)) : draw(children);
}
