import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
  type ReactNode,
} from 'react';
import { Modal, Platform } from 'react-native';
import { backButton } from '@/platform/backButton';

export interface ModalWindowProps {
  visible: boolean;
  /** To be seen for a moment more, but no longer in use. */
  isLeaving?: boolean;
  children: ReactNode;
  animationType: 'fade' | 'slide' | 'none';
  transparent: boolean;
  /** The id of the text that names the dialog in a browser. */
  titleId: string;
  /** The window has gone. */
  onDismiss?: () => void;
  hardwareAccelerated?: boolean;
  statusBarTranslucent?: boolean;
}

/** The platform's window over all others. */
export function ModalWindow({
  visible,
  children,
  onDismiss,
  isLeaving: _isLeaving,
  titleId: _titleId,
  ...settings
}: ModalWindowProps) {
  const { isUp, isCarrying, carry, onGone } = useWindowsAbove(visible);
  const isShown = visible || isCarrying;
  const leave = () => {
    if (!isUp || isShown) return;
    onGone();
    onDismiss?.();
  };
  // Android never tells when a window has gone, and iOS not every time.
  const leaveAtLast = useEffectEvent(leave);
  useEffect(() => {
    if (isShown) return;
    const timer = setTimeout(() => leaveAtLast(), LONGEST_EXIT_MS);
    return () => clearTimeout(timer);
  }, [isShown]);

  return (
    <Modal {...settings} visible={isShown} onRequestClose={() => void backButton.press()} onDismiss={leave}>
      <WindowBelow value={carry}>{children}</WindowBelow>
    </Modal>
  );
}

/** The system's own fading and sliding are over by then. */
const LONGEST_EXIT_MS = 350;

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
    isUp,
    isCarrying: Platform.OS === 'ios' && windowsAbove > 0,
    carry,
    onGone: () => setIsUp(false),
  };
}
