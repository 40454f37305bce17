/**
 * What a drawer does next. Its caller, the user's finger, the soft keyboard and running animations all have a say,
 * in any order; here each of their events leads to one new state and to commands for the component.
 */
export interface DrawerState {
  /** Panel and mask exist. */
  isMounted: boolean;
  /** False as soon as an exit has ended, whoever asked for it. */
  isOpen: boolean;
  isSwipingAway: boolean;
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
  isOpen: visible,
  isSwipingAway: false,
  afterKeyboard: nothingPending,
});

export function drawerStep(state: DrawerState, event: DrawerEvent): Step {
  const { afterKeyboard } = state;
  switch (event.type) {
    case 'shown':
      return [
        { ...state, isMounted: true, isOpen: true, afterKeyboard: { ...afterKeyboard, close: false } },
        'slide-in',
      ];
    case 'hidden':
      if (event.keyboardIsUp) {
        return [{ ...state, afterKeyboard: { ...afterKeyboard, close: true } }, 'hide-keyboard'];
      }
      return close(state);
    case 'slid-out':
      return state.isOpen ? [gone(state), 'call-closed'] : [state];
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
      return state.isSwipingAway ? [state] : [{ ...state, isSwipingAway: true }, 'swipe-out'];
    }
    case 'swiped-out':
      // The caller may have closed it meanwhile.
      return event.isFinished && state.isOpen
        ? [gone(state), 'call-dismiss', 'call-closed']
        : [{ ...state, isSwipingAway: false }];
  }
}

const close = (state: DrawerState): Step => (state.isOpen ? [state, 'slide-out'] : [state]);
const gone = (state: DrawerState): DrawerState => ({
  ...state,
  isMounted: false,
  isOpen: false,
  isSwipingAway: false,
});
