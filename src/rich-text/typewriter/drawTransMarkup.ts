import { cloneElement, type ReactElement, type ReactNode } from 'react';
import { splitMarkup } from './transMarkup';

/** Puts the texts of a translation into copies of the elements that its tags name. */
export function drawTransMarkup(markup: string, components: Record<string, ReactElement>): ReactNode {
  const top: ReactNode[] = [];
  const open: { name: string | undefined; children: ReactNode[] }[] = [];
  let drawn = 0;
  const add = (...nodes: ReactNode[]) => (open.at(-1)?.children ?? top).push(...nodes);
  const draw = (name: string | undefined, children: ReactNode[]) => {
    const component = name === undefined ? undefined : components[name];
    add(...(component ? [cloneElement(component, { key: drawn++ }, ...children)] : children));
  };
  const closeInnermost = () => {
    const closed = open.pop();
    if (closed) draw(closed.name, closed.children);
  };

  for (const piece of splitMarkup(markup)) {
    if (piece.kind === 'text') add(piece.source);
    else if (piece.kind === 'break') add('\n');
    else if (piece.kind === 'single') draw(piece.name, []);
    else if (piece.kind === 'open') open.push({ name: piece.name, children: [] });
    else {
      const depth = open.findLastIndex(({ name }) => name === piece.name);
      while (depth >= 0 && open.length > depth) closeInnermost();
    }
  }
  while (open.length > 0) closeInnermost();
  return top.length === 1 ? top[0] : top;
}
