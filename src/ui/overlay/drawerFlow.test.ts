import { drawerStep, initialDrawer, type DrawerCommand, type DrawerEvent } from './drawerFlow';

/** Plays events on a drawer that is open, and tells what it was made to do and whether it's still there. */
function play(...events: DrawerEvent[]) {
  let state = initialDrawer(true);
  const commands: DrawerCommand[] = [];
  for (const event of events) {
    const [next, ...wanted] = drawerStep(state, event);
    state = next;
    commands.push(...wanted);
  }
  return [state.isMounted, ...commands];
}

const hidden = (keyboardIsUp = false): DrawerEvent => ({ type: 'hidden', keyboardIsUp });
const swiped = (keyboardIsUp = false): DrawerEvent => ({ type: 'swiped', keyboardIsUp });
const swipedOut = (isFinished: boolean): DrawerEvent => ({ type: 'swiped-out', isFinished });

test.each<[string, DrawerEvent[], unknown[]]>([
  [
    'closed by its caller, it only tells that it has gone',
    [hidden(), { type: 'slid-out' }],
    [false, 'slide-out', 'call-closed'],
  ],
  [
    'swiped away, it tells of the wish first',
    [swiped(), swipedOut(true), hidden()],
    [false, 'swipe-out', 'call-dismiss', 'call-closed'],
  ],
  ['a swipe that is caught again leaves it open', [swiped(), swipedOut(false)], [true, 'swipe-out']],
  [
    'closed by its caller while it is swiped away, it tells once',
    [swiped(), hidden(), { type: 'slid-out' }, swipedOut(true)],
    [false, 'swipe-out', 'slide-out', 'call-closed'],
  ],
  [
    'the keyboard goes before the panel does',
    [hidden(true), { type: 'keyboard-gone' }, { type: 'slid-out' }],
    [false, 'hide-keyboard', 'slide-out', 'call-closed'],
  ],
  [
    'opened again before the keyboard has gone, it stays',
    [hidden(true), { type: 'shown' }, { type: 'keyboard-gone' }],
    [true, 'hide-keyboard', 'slide-in'],
  ],
  [
    'a swipe with the keyboard up is a wish: the panel returns until the caller decides',
    [swiped(true), { type: 'keyboard-gone' }],
    [true, 'swipe-back', 'hide-keyboard', 'call-dismiss'],
  ],
  [
    'wish and order that both wait for the keyboard are both served',
    [{ type: 'dismiss-asked', keyboardIsUp: true }, hidden(true), { type: 'keyboard-gone' }],
    [true, 'hide-keyboard', 'hide-keyboard', 'call-dismiss', 'slide-out'],
  ],
])('%s', (_, events, outcome) => {
  expect(play(...events)).toEqual(outcome);
});
