/*
 * Drives ListScroll through its public calls, without drawing a list. openList starts one over a
 * fake list that records every requested movement and reports it back as a scroll at once. Time is
 * faked, so tests advance it by the frames and delays they need, then check movements, drawn state
 * and nearness to the end. The shared `stop` is set by openList and called after the test.
 */
import { moveKeyboard } from '@/platform/keyboard';
import { ListScroll } from './ListScroll';
import type { ScrolledTurn } from './scrolling';

const FRAME = 16;
let stop: (() => void) | undefined;

beforeEach(() => {
  jest.useFakeTimers();
  // Frames become fake timers of 16 ms, so advancing the clock plays them too.
  globalThis.requestAnimationFrame = (task) => Number(setTimeout(() => task(Date.now()), FRAME));
  globalThis.cancelAnimationFrame = (frame) => clearTimeout(frame);
});
afterEach(() => {
  // Comes before the keyboard is put down, so that the finished scroll no longer listens to it.
  stop?.();
  moveKeyboard(0);
  jest.useRealTimers();
});

/** A list 600 high with 2000 of content, whose user stands at the offset. */
function openList({ offset = 0, contentHeight = 2000 } = {}) {
  const scroll = new ListScroll();
  const moves: { offset: number; animated: boolean }[] = [];
  const nearBottom: boolean[] = [];
  // One object for all turns: ListScroll clears `current` in place, and the tests read it back.
  const forceStick = { current: false };
  let turn: ScrolledTurn = {
    focusKey: '1:old',
    rowCount: 2,
    isActive: false,
    hasSentMessage: false,
    isGrowing: false,
    isRowAwaited: false,
    isStill: false,
    forceStick,
    onIsNearBottomChange: (isNear) => nearBottom.push(isNear),
  };
  // Changes add up: a flag that is set by one draw holds until another draw resets it.
  const draw = (changes: Partial<ScrolledTurn>) => scroll.follow((turn = { ...turn, ...changes }));
  scroll.attach({
    scrollToOffset(to) {
      moves.push(to);
      // An animated scroll doesn't set the offset in ListScroll itself. This report does, and
      // arriving below 10 also ends the scroll of a send.
      scroll.onScroll(to.offset);
    },
  });
  stop = scroll.start();
  draw({});
  scroll.onContainerLayout(390, 600);
  scroll.onContentSizeChange(390, contentHeight);
  // Lets the sizes settle first: keepsPlace depends on the list being known as scrollable, and
  // pending sizes hold back all scrolls but a send's.
  jest.advanceTimersByTime(100);
  scroll.onScroll(offset);
  const isFocused = () => scroll.drawn.getState().isFocused;
  const keepsPlace = () => scroll.drawn.getState().keepsPlace;
  return { scroll, moves, nearBottom, forceStick, draw, isFocused, keepsPlace };
}

test('follows a growing answer only for those who are at its end', () => {
  // 20 is within the 30 that count as near the end, yet not below 10, where a movement isn't worth
  // it.
  const { scroll, moves, draw, keepsPlace } = openList({ offset: 20 });
  draw({ isActive: true, isGrowing: true });
  scroll.onContentSizeChange(390, 2100);
  jest.advanceTimersByTime(200);
  expect(moves).toEqual([{ offset: 0, animated: true }]);

  scroll.onDragBegin();
  // 400 is beyond 30 while the answer is still active, so the reader counts as away and further
  // growth moves nothing.
  scroll.onScroll(400);
  scroll.onDragEnd();
  scroll.onContentSizeChange(390, 2200);
  jest.advanceTimersByTime(1000);
  expect(moves).toHaveLength(1);
  expect(keepsPlace()).toBe(true);
});

test.each([
  ['a question', '2:new'],
  ['a question that is sent again', '1:old'],
])('brings %s into view from wherever it was asked, and follows its answer', (_case, focusKey) => {
  // The first turn has the key '1:old', so the second case covers a send whose key doesn't change.
  const { scroll, moves, forceStick, draw, isFocused, keepsPlace } = openList({ offset: 900 });
  scroll.prepareForSendScroll();
  forceStick.current = true;
  draw({ focusKey, rowCount: 1, isActive: true, hasSentMessage: true });
  expect(keepsPlace()).toBe(true);
  // The new size scrolls nothing while the send awaits its rows. Two frames after the draw the
  // send is brought in, and one more frame moves the list: 48 of the 100 ms below.
  scroll.onContentSizeChange(390, 2600);
  expect(isFocused()).toBe(true);
  jest.advanceTimersByTime(100);
  expect(moves).toEqual([{ offset: 0, animated: true }]);
  expect(forceStick.current).toBe(false);
  expect(keepsPlace()).toBe(false);
});

test('a hand on the list wins over the scroll of a send', () => {
  const { scroll, moves, forceStick, draw } = openList({ offset: 900 });
  scroll.prepareForSendScroll();
  forceStick.current = true;
  // Clears forceStick and ends the send, so the draw and the new size that follow find nothing
  // left to bring into view.
  scroll.onDragBegin();
  draw({ focusKey: '2:new', isActive: true, hasSentMessage: true });
  scroll.onContentSizeChange(390, 2600);
  jest.advanceTimersByTime(1000);
  expect(moves).toEqual([]);
});

test('whoever was at the end counts as being there until the question has arrived', () => {
  const { scroll, nearBottom } = openList();
  scroll.prepareForSendScroll();
  scroll.onScroll(500);
  expect(nearBottom).toEqual([]);
  // Arriving below 10 ends the send's protection, so the same 500 that was ignored before is now
  // reported as leaving the end.
  scroll.onScroll(5);
  scroll.onScroll(500);
  expect(nearBottom).toEqual([false]);
});

test('a question has the screen to itself until shortly after its answer; an opened one never had', () => {
  const { scroll, draw, isFocused } = openList();
  draw({ focusKey: '5:reloaded' });
  expect(isFocused()).toBe(false);

  draw({ isActive: true });
  draw({ isActive: false });
  // The hold outlasts the answer: it is still there after 180 ms and gone by 212.
  jest.advanceTimersByTime(180);
  expect(isFocused()).toBe(true);
  jest.advanceTimersByTime(2 * FRAME);
  expect(isFocused()).toBe(false);

  // A drag takes the room back at once, wherever it begins.
  for (const offset of [0, 100]) {
    draw({ isActive: true });
    scroll.onScroll(offset);
    draw({ isActive: false });
    expect(isFocused()).toBe(true);
    scroll.onDragBegin();
    // No time has passed since the answer ended, so it is the drag that ends the hold, not its
    // timer.
    expect(isFocused()).toBe(false);
    scroll.onDragEnd();
  }
});

test('what comes last with an answer leaves it in place, and is then brought into view', () => {
  const { scroll, moves, draw, keepsPlace, nearBottom } = openList();
  draw({ isActive: true, isGrowing: true });
  expect(keepsPlace()).toBe(false);
  draw({ isActive: false, isGrowing: false });
  expect(keepsPlace()).toBe(true);
  scroll.onQuestionsWillShow();
  // 168 is beyond 30, but while a finished answer is held, whoever was near the end stays so. No
  // change is reported, and the questions may still scroll.
  scroll.onScroll(168);
  expect(moves).toEqual([]);
  scroll.onQuestionsShown();
  jest.advanceTimersByTime(1000);
  expect(moves).toEqual([{ offset: 0, animated: true }]);
  expect(keepsPlace()).toBe(false);
  expect(nearBottom).toEqual([]);
});

test.each([
  ['a list that does not scroll', { contentHeight: 300 }],
  ['somebody 5 px from the end', { offset: 5 }],
])('spares %s any movement, but for a send', (_case, place) => {
  const { scroll, moves } = openList(place);
  // Refused because the content of 300 fits into 600, or because 5 is below 10. A send skips both
  // checks.
  scroll.requestSmoothScrollToBottom();
  scroll.requestSmoothScrollToBottom({ reason: 'streaming' });
  jest.advanceTimersByTime(500);
  expect(moves).toEqual([]);
  scroll.requestSmoothScrollToBottom({ reason: 'send' });
  jest.advanceTimersByTime(FRAME);
  expect(moves).toHaveLength(1);
});

test('quick questions come into view for those at the end, after the keyboard', () => {
  const { scroll, moves, draw } = openList();
  // A still turn is moved without animation, hence `animated: false` below.
  draw({ isStill: true });
  scroll.onQuestionsWillShow();
  scroll.onScroll(25);
  scroll.onQuestionsShown();
  jest.advanceTimersByTime(FRAME);
  expect(moves).toEqual([{ offset: 0, animated: false }]);

  // From 200 the reader is away when the questions are announced, so their arrival asks for no
  // scroll.
  scroll.onScroll(200);
  scroll.onQuestionsWillShow();
  scroll.onQuestionsShown();
  jest.advanceTimersByTime(500);
  expect(moves).toHaveLength(1);
});

test('counts seen rows from the newest of the whole conversation', () => {
  const { scroll, draw } = openList();
  const onViewableItemsChanged = jest.fn();
  draw({ rowCount: 3, onViewableItemsChanged });
  scroll.onVisibleRows([0, 1]);
  // Places start at 0 with the newest row of the history. The turn's 3 rows are counted before it,
  // so 0 and 1 become 3 and 4.
  expect(onViewableItemsChanged).toHaveBeenCalledWith({ viewableItems: [{ index: 3 }, { index: 4 }] });
});
