import type { ReactNode } from 'react';

/** The keyboard that slides over the screen. Browsers and plain Node have none: theirs moves only when a test says so. */
export interface SoftKeyboard {
  /** How much of the screen it covers now; 0 while it is hidden. */
  height(): number;
  hide(): void;
  /** Durations are those of its own movement, in milliseconds; 0 where the system doesn't tell. */
  listen(listener: SoftKeyboardListener): () => void;
}

export interface SoftKeyboardListener {
  onShown?(height: number, duration: number): void;
  onHidden?(duration: number): void;
}

const listeners = new Set<SoftKeyboardListener>();
let height = 0;

export const keyboard: SoftKeyboard = {
  height: () => height,
  hide: () => moveKeyboard(0),
  listen(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** Plays a keyboard that comes up (or goes, with 0). */
export function moveKeyboard(newHeight: number, duration = 0): void {
  if (newHeight === height) return;
  height = newHeight;
  for (const listener of [...listeners]) {
    if (height > 0) listener.onShown?.(height, duration);
    else listener.onHidden?.(duration);
  }
}

export interface KeyboardProviderProps {
  children: ReactNode;
  /** Opens it once, unseen, so that it is quick the first time. */
  preload?: boolean;
}

/** Around everything that moves with it. */
export const KeyboardProvider = ({ children }: KeyboardProviderProps): ReactNode => children;

/** The covered height, frame by frame, to be read inside animated styles. */
export const useKeyboardHeight = (): { get(): number } => stillKeyboard;

/** Whether it is on its way up or down, to be read there as well. */
export const useKeyboardMovement = (): { get(): boolean } => restingKeyboard;

const stillKeyboard = { get: () => 0 };
const restingKeyboard = { get: () => false };
