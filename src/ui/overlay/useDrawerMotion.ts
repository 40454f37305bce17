import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Easing, useSharedValue, withSpring, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { keyboard } from '@/platform/keyboard';
import { useLatest } from '../util/useLatest';
import { drawerStep, initialDrawer, type DrawerCommand, type DrawerEvent } from './drawerFlow';
import { WINDOW_GOES_MS } from './ModalFrame';

/**
 * A drawer waits for the keyboard to go, and a swipe takes it away. A sheet springs open and leaves every decision to
 * its caller: let go far enough down, it asks, and stays there until the answer comes.
 */
export type PanelManner = 'drawer' | 'sheet';

const SLIDE = { duration: 250, easing: Easing.out(Easing.cubic) };
const SHEET_OPEN_SPRING = { damping: 28, stiffness: 300, mass: 0.9, overshootClamping: true };
const SHEET_CLOSE = { duration: 220, easing: Easing.in(Easing.cubic) };

interface PanelWishes {
  visible: boolean;
  manner: PanelManner;
  onRequestClose?: () => void;
  onDismiss?: () => void;
  /** How far the panel is from its place while closed. */
  travel: SharedValue<number>;
}

/** Runs a panel: its animations on the UI thread, its decisions in `drawerFlow`. */
export function useDrawerMotion({ visible, manner, travel, ...callbacks }: PanelWishes) {
  const latest = useLatest(callbacks);
  /** From 0 (closed) to 1 (open). */
  const progress = useSharedValue(0);
  /** How far a swipe has pulled the panel down. */
  const pulled = useSharedValue(0);
  const state = useRef(initialDrawer(visible));
  const [isMounted, setIsMounted] = useState(visible);
  const frame = useRef(0);
  const isSheet = manner === 'sheet';

  const tell = useCallback(
    function tell(event: DrawerEvent) {
      const run: Record<DrawerCommand, () => void> = {
        'slide-in': () => {
          pulled.set(0);
          if (isSheet) progress.set(0);
          cancelAnimationFrame(frame.current);
          // A new window needs two frames until it shows anything, and the panel shouldn't move unseen.
          frame.current = requestAnimationFrame(() => {
            frame.current = requestAnimationFrame(() => progress.set(moveTo(1, isSheet)));
          });
        },
        'slide-out': () => {
          cancelAnimationFrame(frame.current);
          progress.set(
            withTiming(0, isSheet ? SHEET_CLOSE : SLIDE, (isFinished) => {
              if (isFinished) scheduleOnRN(tell, { type: 'slid-out' });
            }),
          );
        },
        'swipe-out': () =>
          pulled.set(
            withTiming(travel.get(), SLIDE, (isFinished) =>
              scheduleOnRN(tell, { type: 'swiped-out', isFinished: isFinished === true }),
            ),
          ),
        'swipe-back': () => pulled.set(moveTo(0, isSheet)),
        'hide-keyboard': () => keyboard.hide(),
        'call-dismiss': () => latest.current.onRequestClose?.(),
        'call-closed': () => void setTimeout(() => latest.current.onDismiss?.(), WINDOW_GOES_MS),
      };
      const [next, ...commands] = drawerStep(state.current, event);
      state.current = next;
      setIsMounted(next.isMounted);
      if (!next.isMounted) progress.set(0);
      commands.forEach((command) => run[command]());
    },
    [isSheet, latest, progress, pulled, travel],
  );

  const mustWaitForKeyboard = useCallback(() => !isSheet && keyboard.height() > 0, [isSheet]);
  useLayoutEffect(() => {
    tell(visible ? { type: 'shown' } : { type: 'hidden', keyboardIsUp: mustWaitForKeyboard() });
  }, [visible, tell, mustWaitForKeyboard]);
  useEffect(() => keyboard.listen({ onHidden: () => tell({ type: 'keyboard-gone' }) }), [tell]);
  useEffect(() => () => cancelAnimationFrame(frame.current), []);

  const askToClose = () => {
    if (isSheet) keyboard.hide();
    tell({ type: 'dismiss-asked', keyboardIsUp: mustWaitForKeyboard() });
  };
  return {
    isMounted,
    progress,
    pulled,
    askToClose,
    swipeAway: isSheet ? askToClose : () => tell({ type: 'swiped', keyboardIsUp: mustWaitForKeyboard() }),
    swipeBack: () => {
      'worklet';
      pulled.set(moveTo(0, isSheet));
    },
  };
}

function moveTo(place: number, springs: boolean): number {
  'worklet';
  return springs ? withSpring(place, SHEET_OPEN_SPRING) : withTiming(place, SLIDE);
}

export type DrawerMotion = ReturnType<typeof useDrawerMotion>;
