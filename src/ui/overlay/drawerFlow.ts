/**
 * What a drawer does next. Its caller, the user's finger, the soft keyboard and running animations all have a say,
 * in any order; here each of their events leads to one new state and to commands for the component.
 */
export interface DrawerState {
  /** Panel and mask exist. */
  isMounted: boolean;
  /** The way on which it leaves: `slide` when its caller closes it, `swipe` when the user does. */
  exit: 'slide' | 'swipe' | null;
  /** What must wait until the keyboard has gone. */
  afterKeyboard: { dismiss: boolean; close: boolean };
}

export type DrawerEvent =
  | { type: 'shown' }
  | { type: 'hidden'; keyboardIsUp: boolean }
  | { type: 'slid-out' }
  | { type: 'dismiss-asked'; keyboardIsUp: boolean }
  | { type: 'keyboard-gone' }
  | { type: 'swiped'; keyboardIsUp: boolean }
  | { type: 'swiped-out'; isFinished: boolean };

export type DrawerCommand =
  'slide-in' | 'slide-out' | 'swipe-out' | 'swipe-back' | 'hide-keyboard' | 'call-dismiss' | 'call-closed';

type Step = [state: DrawerState, ...commands: DrawerCommand[]];

const nothingPending = { dismiss: false, close: false };

export const initialDrawer = (visible: boolean): DrawerState => ({
  isMounted: visible,
  exit: null,
  afterKeyboard: nothingPending,
});

export function drawerStep(state: DrawerState, event: DrawerEvent): Step {
  const { afterKeyboard } = state;
  switch (event.type) {
    case 'shown':
      return [{ isMounted: true, exit: null, afterKeyboard: { ...afterKeyboard, close: false } }, 'slide-in'];
    case 'hidden':
      // Of a closed drawer the keyboard isn't: somebody writes elsewhere.
      if (event.keyboardIsUp && state.isMounted) {
        return [{ ...state, afterKeyboard: { ...afterKeyboard, close: true } }, 'hide-keyboard'];
      }
      return close(state);
    case 'slid-out':
      // Opened again in the same moment, it stays.
      return state.exit === 'slide' ? [gone(state), 'call-closed'] : [state];
    case 'dismiss-asked':
      return event.keyboardIsUp
        ? [{ ...state, afterKeyboard: { ...afterKeyboard, dismiss: true } }, 'hide-keyboard']
        : [state, 'call-dismiss'];
    case 'keyboard-gone': {
      const [next, ...commands]: Step = afterKeyboard.close ? close(state) : [state];
      return [
        { ...next, afterKeyboard: nothingPending },
        ...(afterKeyboard.dismiss ? (['call-dismiss'] as const) : []),
        ...commands,
      ];
    }
    case 'swiped': {
      if (event.keyboardIsUp) {
        const [next, ...commands] = drawerStep(state, { ...event, type: 'dismiss-asked' });
        // The caller may refuse; then the panel must not hang where the finger left it.
        return [next, 'swipe-back', ...commands];
      }
      return state.exit ? [state] : [{ ...state, exit: 'swipe' }, 'swipe-out'];
    }
    case 'swiped-out':
      // The caller may have closed it, or opened it again, meanwhile.
      if (state.exit !== 'swipe') return [state];
      return event.isFinished ? [gone(state), 'call-dismiss', 'call-closed'] : [{ ...state, exit: null }];
  }
}

const close = (state: DrawerState): Step =>
  state.isMounted ? [{ ...state, exit: 'slide' }, 'slide-out'] : [state];
const gone = (state: DrawerState): DrawerState => ({ ...state, isMounted: false, exit: null });
