// How pressable things look and reach in browsers: by rules of the page, which cost nothing until the first press. A long
// page has a hundred of them.
import type { Insets, PressableProps, ViewStyle } from 'react-native';
import './focusRing';

const sheet = document.createElement('style');
sheet.textContent = `
  :where([data-pressable]) {
    touch-action: manipulation;
    /* A double click on a control isn't meant to mark its text. */
    -webkit-user-select: none;
    user-select: none;
    transition: opacity 90ms, transform 90ms;
  }
  :where([data-pressable]:enabled) { cursor: pointer; }
  [data-pressable]:enabled:active:not(:has([data-pressable]:active)) {
    opacity: var(--pressed-opacity) !important;
    transform: scale(var(--pressed-scale)) !important;
  }
  /* Browsers know no hitSlop: an unseen part of the control reaches out instead, behind its content. */
  [data-reaching]::before { content: ''; position: absolute; inset: var(--reach); }
  /* Such a control has no margin of its own: inside its edge, the focus mark would lie on the letters. */
  :where([data-reaching]) { outline-offset: 2px; }
`;
document.head.append(sheet);

interface Press {
  pressOpacity: number;
  pressScale?: number;
  hitSlop?: PressableProps['hitSlop'];
}

/** For an element that is to look pressable. */
export function pressLook({ pressOpacity, pressScale = 1, hitSlop }: Press) {
  // As texts: numbers would be taken for pixels.
  const values = { '--pressed-opacity': `${pressOpacity}`, '--pressed-scale': `${pressScale}` };
  return {
    dataSet: hitSlop ? REACHING : PRESSABLE,
    style: (hitSlop ? { ...values, '--reach': reachOf(hitSlop) } : values) as ViewStyle,
  };
}

const PRESSABLE = { pressable: '' };
const REACHING = { ...PRESSABLE, reaching: '' };

function reachOf(slop: number | Insets): string {
  if (typeof slop === 'number') return `${-slop}px`;
  const { top = 0, right = 0, bottom = 0, left = 0 } = slop;
  return [top, right, bottom, left].map((side) => `${-side}px`).join(' ');
}
