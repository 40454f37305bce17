import { keyboard } from '@/platform/keyboard';
import { WaitingTask } from './WaitingTask';

interface OpenEdit {
  isOpen(): boolean;
  /** It is on its way to the server. */
  isSubmitting(): boolean;
  cancel(): void;
}

/** Who hides the keyboard while changing a question doesn't want to change it any more. Answers what ends the watch. */
export function endEditWithKeyboard(edit: OpenEdit): () => void {
  const frame = new WaitingTask();
  let isShown = keyboard.height() > 0;
  const end = () => {
    if (edit.isOpen()) edit.cancel();
  };
  const stopListening = keyboard.listen({
    onShown() {
      isShown = true;
    },
    onHidden() {
      if (!isShown) return;
      isShown = false;
      if (edit.isSubmitting()) end();
      else frame.afterFrames(1, end);
    },
  });
  return () => {
    stopListening();
    frame.cancel();
  };
}
