import type { BackButton } from './backButton';
import { createBackListeners } from './backListeners';

export const backButton: BackButton = createBackListeners();

const onKeyDown = (event: KeyboardEvent) => {
  // While a word is being composed, Escape belongs to the input method.
  if (event.key !== 'Escape' || event.isComposing || event.repeat) return;
  if (!backButton.press()) return;
  event.preventDefault();
  event.stopPropagation();
};

// Early, because modal windows keep key presses to themselves.
document.addEventListener('keydown', onKeyDown, true);
