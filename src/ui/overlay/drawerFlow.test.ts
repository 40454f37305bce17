import { drawerStep, initialDrawer, type DrawerCommand, type DrawerEvent } from './drawerFlow';

/** Plays events on a drawer, and tells whether it's there then and what it was made to do. */
function play(events: DrawerEvent[], isOpen = true) {
  let state = initialDrawer(isOpen);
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
    'opened again in the moment in which it has slid out, it stays',
    [hidden(), { type: 'shown' }, { type: 'slid-out' }],
    [true, 'slide-out', 'slide-in'],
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
  expect(play(events)).toEqual(outcome);
});

test('a drawer that is closed leaves the keyboard to whoever writes', () => {
  expect(play([hidden(true), { type: 'keyboard-gone' }], false)).toEqual([false]);
});
