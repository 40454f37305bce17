import type { BackButton } from './backButton';
import { createBackListeners } from './backListeners';

export const backButton: BackButton = { ...createBackListeners(), leavesApp: false };

let isUsedUp = false;

const onKeyDown = (event: KeyboardEvent) => {
  // While a word is being composed, Escape belongs to the input method.
  if (event.key !== 'Escape' || event.isComposing || event.repeat) return;
  isUsedUp = backButton.press();
  if (!isUsedUp) return;
  event.preventDefault();
  event.stopPropagation();
};

// The router's drawer closes when the key is let go: not by the press that has closed a dialog over it.
const onKeyUp = (event: KeyboardEvent) => {
  if (event.key === 'Escape' && isUsedUp) event.stopPropagation();
};

// Early, because modal windows keep key presses to themselves.
document.addEventListener('keydown', onKeyDown, true);
document.addEventListener('keyup', onKeyUp, true);
