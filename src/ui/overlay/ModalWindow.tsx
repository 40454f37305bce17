import { createContext, useCallback, useContext, useEffect, useState, type ReactNode } from 'react';
import { Modal, Platform } from 'react-native';
import { backButton } from '@/platform/backButton';

export interface ModalWindowProps {
  visible: boolean;
  children: ReactNode;
  animationType: 'fade' | 'slide' | 'none';
  transparent: boolean;
  /** The id of the text that names the dialog in a browser. */
  titleId: string;
  /** The window has gone. Android doesn't tell. */
  onDismiss?: () => void;
  hardwareAccelerated?: boolean;
  statusBarTranslucent?: boolean;
}

/** The platform's window over all others. */
export function ModalWindow({
  visible,
  children,
  onDismiss,
  titleId: _titleId,
  ...settings
}: ModalWindowProps) {
  const { isCarrying, carry, onGone } = useWindowsAbove(visible);

  return (
    <Modal
      {...settings}
      visible={visible || isCarrying}
      onRequestClose={() => void backButton.press()}
      onDismiss={() => {
        onGone();
        onDismiss?.();
      }}
    >
      <WindowBelow value={carry}>{children}</WindowBelow>
    </Modal>
  );
}

type Carry = (change: 1 | -1) => void;

const WindowBelow = createContext<Carry | null>(null);

/**
 * iOS takes away only the uppermost window. One that is told to go while it still carries another stays, frozen: so
 * it waits until the other has gone.
 */
function useWindowsAbove(visible: boolean) {
  const carryThis = useContext(WindowBelow);
  const [windowsAbove, setWindowsAbove] = useState(0);
  const carry = useCallback<Carry>((change) => setWindowsAbove((count) => count + change), []);
  const [isUp, setIsUp] = useState(visible);
  if (visible && !isUp) setIsUp(true);

  useEffect(() => {
    if (!isUp) return;
    carryThis?.(1);
    return () => carryThis?.(-1);
  }, [isUp, carryThis]);

  return {
    isCarrying: Platform.OS === 'ios' && windowsAbove > 0,
    carry,
    onGone: () => setIsUp(false),
  };
}
