import { createBackListeners } from './backListeners';

/** The system's way back: the button or gesture of Android, the Escape key of a browser. Nothing in plain Node. */
export interface BackButton {
  /** The newest listener is asked first. It answers whether it took the press; if not, the next one is asked. */
  listen(onBack: () => boolean): () => void;
  /** Passes on a press that the system delivered elsewhere, as a modal window of Android does. */
  press(): boolean;
  /** A press that nobody takes closes the app. */
  readonly leavesApp: boolean;
}

export const backButton: BackButton = { ...createBackListeners(), leavesApp: true };
