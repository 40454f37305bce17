import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Easing, useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { keyboard } from '@/platform/keyboard';
import { useLatest } from '../util/useLatest';
import { drawerStep, initialDrawer, type DrawerCommand, type DrawerEvent } from './drawerFlow';

const SLIDE = { duration: 250, easing: Easing.out(Easing.cubic) };

interface DrawerWishes {
  visible: boolean;
  onDismiss?: () => void;
  onCloseComplete?: () => void;
  /** The height of the panel's room: a panel swiped away goes as far. */
  maxHeight: SharedValue<number>;
}

/** Runs a drawer: its animations on the UI thread, its decisions in `drawerFlow`. */
export function useDrawerMotion({ visible, maxHeight, ...callbacks }: DrawerWishes) {
  const latest = useLatest(callbacks);
  /** From 0 (closed) to 1 (open). */
  const progress = useSharedValue(0);
  /** How far a swipe has pulled the panel down. */
  const pulled = useSharedValue(0);
  const state = useRef(initialDrawer(visible));
  const [isMounted, setIsMounted] = useState(visible);

  const tell = useCallback(
    function tell(event: DrawerEvent) {
      const run: Record<DrawerCommand, () => void> = {
        'slide-in': () => {
          pulled.set(0);
          progress.set(withTiming(1, SLIDE));
        },
        'slide-out': () =>
          progress.set(
            withTiming(0, SLIDE, (isFinished) => {
              if (isFinished) scheduleOnRN(tell, { type: 'slid-out' });
            }),
          ),
        'swipe-out': () =>
          pulled.set(
            withTiming(maxHeight.get(), SLIDE, (isFinished) =>
              scheduleOnRN(tell, { type: 'swiped-out', isFinished: isFinished === true }),
            ),
          ),
        'swipe-back': () => pulled.set(withTiming(0, SLIDE)),
        'hide-keyboard': () => keyboard.hide(),
        'call-dismiss': () => latest.current.onDismiss?.(),
        'call-closed': () => latest.current.onCloseComplete?.(),
      };
      const [next, ...commands] = drawerStep(state.current, event);
      state.current = next;
      setIsMounted(next.isMounted);
      if (!next.isMounted) progress.set(0);
      commands.forEach((command) => run[command]());
    },
    [latest, maxHeight, progress, pulled],
  );

  useLayoutEffect(() => {
    tell(visible ? { type: 'shown' } : { type: 'hidden', keyboardIsUp: keyboardIsUp() });
  }, [visible, tell]);
  useEffect(() => keyboard.listen({ onHidden: () => tell({ type: 'keyboard-gone' }) }), [tell]);

  return {
    isMounted,
    progress,
    pulled,
    askToDismiss: () => tell({ type: 'dismiss-asked', keyboardIsUp: keyboardIsUp() }),
    swipeAway: () => tell({ type: 'swiped', keyboardIsUp: keyboardIsUp() }),
    swipeBack: () => {
      'worklet';
      pulled.set(withTiming(0, SLIDE));
    },
  };
}

const keyboardIsUp = () => keyboard.height() > 0;

export type DrawerMotion = ReturnType<typeof useDrawerMotion>;
