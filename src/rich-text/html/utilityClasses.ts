import type { TextStyle, ViewStyle } from 'react-native';
import { create } from 'twrnc';

export type ElementStyle = ViewStyle & TextStyle;

const tailwind = create();
const remembered = new Map<string, ElementStyle | null>();

/** The style of a list of utility classes; null when one of them can't be read. */
export function utilityStyle(classes: string): ElementStyle | null {
  let style = remembered.get(classes);
  if (style === undefined) {
    style = readStyle(classes);
    remembered.set(classes, style);
  }
  return style;
}

function readStyle(classes: string): ElementStyle | null {
  try {
    const names = classes.split(/\s+/).filter(Boolean);
    return names.length > 0 && names.every(isReadable) ? tailwind.style(classes) : null;
  } catch {
    return null;
  }
}

/** The resolver skips what it doesn't know. Some classes do something only beside others (`leading-loose`). */
function isReadable(name: string): boolean {
  if (Object.keys(tailwind.style(name)).length > 0) return true;
  const beside = 'text-base bg-black border-black';
  return JSON.stringify(tailwind.style(`${beside} ${name}`)) !== JSON.stringify(tailwind.style(beside));
}
