import { useEffect, useRef, useState, type RefObject } from 'react';
import type { TextInput, View } from 'react-native';
import { keyboard } from '@/platform/keyboard';
import type { Anchor } from '@/ui/overlay/popoverPlace';

interface AttachMenuOptions {
  attachButtonRef: RefObject<View | null>;
  textInputRef: RefObject<TextInput | null>;
  isDisabled: boolean;
}

/** Opens the menu at its button, once the keyboard is out of the way and the button has come to rest. */
export function useAttachMenu({ attachButtonRef, textInputRef, isDisabled }: AttachMenuOptions) {
  const [anchor, setAnchor] = useState<Anchor | null>(null);
  const [isOpen, setIsOpen] = useState(false);
  const cancelOpening = useRef(() => {});
  useEffect(() => () => cancelOpening.current(), []);
  if (isDisabled && isOpen) setIsOpen(false);

  const measure = () => {
    const frame = requestAnimationFrame(() =>
      attachButtonRef.current?.measureInWindow((x, y, width, height) => {
        setAnchor({ x, y, width, height });
        setIsOpen(true);
      }),
    );
    cancelOpening.current = () => cancelAnimationFrame(frame);
  };

  return {
    anchor,
    isOpen,
    toggle() {
      cancelOpening.current();
      if (isDisabled) return;
      if (isOpen) return setIsOpen(false);
      const isKeyboardUp = keyboard.height() > 0;
      if (isKeyboardUp) cancelOpening.current = afterKeyboard(measure);
      textInputRef.current?.blur();
      keyboard.hide();
      if (!isKeyboardUp) measure();
    },
    close() {
      cancelOpening.current();
      setIsOpen(false);
    },
    /** It has gone from the screen. */
    forget: () => setAnchor(null),
  };
}

/** Some keyboards never tell that they have gone. */
const KEYBOARD_GOES_MS = 280;

/** Answers what calls it off. */
function afterKeyboard(task: () => void): () => void {
  let timer = setTimeout(run, KEYBOARD_GOES_MS);
  // Told at the beginning of the movement where the system says how long it takes.
  const unlisten = keyboard.listen({
    onHidden(duration) {
      clearTimeout(timer);
      timer = setTimeout(run, Math.min(duration, KEYBOARD_GOES_MS));
    },
  });
  function stop() {
    clearTimeout(timer);
    unlisten();
  }
  function run() {
    stop();
    task();
  }
  return stop;
}
