/*
 * Checks on fake timers when changed sizes count as settled and where the list should jump
 * afterwards. The observe helper feeds an observer and collects its reports, which then go to the
 * function that picks the offset. The last test covers the render window, which has its own delay
 * for widths.
 */
import {
  createChatListGeometryObserver,
  getChatListScrollability,
  getChatListSettledOffset,
  type ChatListGeometryReport,
} from './chatListGeometry';
import { createChatRenderWindow } from './chatRenderWindow';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const size = (width: number, height: number) => ({ width, height });

// Both limits are exclusive: more than 1 px for a list that scrolled before, more than 2 px
// otherwise. So 502 - 500 = 2 keeps either state.
test.each([
  ['content as high as the view', 500, undefined, false],
  ['2 px more, from a list that did not scroll', 502, false, false],
  ['2 px more, from one that did', 502, true, true],
  ['1 px more, from one that did', 501, true, false],
  ['3 px more', 503, false, true],
])('scrolls with %s: %p %p %p', (_case, height, before, expected) => {
  expect(getChatListScrollability(size(390, 500), size(390, height), before)).toBe(expected);
});

test("can't tell before the content has the width of the view", () => {
  expect(getChatListScrollability(size(390, 500), size(388, 900))).toBeUndefined();
  expect(getChatListScrollability(size(0, 0), size(390, 900))).toBeUndefined();
});

function observe() {
  const place = { isNearBottom: true };
  const reports: ChatListGeometryReport[] = [];
  const observer = createChatListGeometryObserver({
    isNearBottom: () => place.isNearBottom,
    onSettled: (report) => reports.push(report),
  });
  // The viewport comes first and starts the 80 ms timer; the content then finds it running and
  // doesn't restart it. Without a new report this returns the previous one.
  const resize = (width: number, viewHeight: number, contentHeight: number) => {
    observer.updateViewport(width, viewHeight);
    observer.updateContent(width, contentHeight);
    jest.advanceTimersByTime(80);
    return reports.at(-1);
  };
  return { observer, place, reports, resize };
}

describe('after the phone was turned', () => {
  test.each([
    ['the end stays in view', { before: 900, isNearBottom: true, now: 1500, offset: 300 }, 0],
    [
      'a reader of older messages is left alone',
      { before: 900, isNearBottom: false, now: 1500, offset: 300 },
      undefined,
    ],
    [
      'a conversation that fitted shows its beginning',
      { before: 400, isNearBottom: true, now: 900, offset: 0 },
      600,
    ],
    ['one that fits now stands still', { before: 900, isNearBottom: false, now: 250, offset: 40 }, 0],
  ])('%s', (_case, { before, isNearBottom, now, offset }, target) => {
    const { place, resize } = observe();
    resize(390, 700, before);
    // The anchor reads this at the first change after settling, so it has to be set before the
    // second resize. There, content of 400 that fitted into 700 and grows to 900 in a view of 300
    // gives 900 - 300 = 600.
    place.isNearBottom = isNearBottom;
    const report = resize(800, 300, now);
    expect(report && getChatListSettledOffset(report, offset)).toBe(target);
  });

  test('a scroll meanwhile wins, but one before the turn changes nothing', () => {
    const { observer, resize } = observe();
    resize(390, 700, 900);
    // Nothing is pending here, so the call leaves no mark on the next report.
    observer.interrupt();
    expect(resize(800, 300, 900)?.interrupted).toBe(false);
    observer.updateViewport(390, 700);
    observer.interrupt();
    const report = resize(390, 700, 900);
    expect(report?.interrupted).toBe(true);
    expect(report && getChatListSettledOffset(report, 300)).toBeUndefined();
  });
});

test('sizes settle once, after the keyboard', () => {
  const { observer, reports, resize } = observe();
  resize(390, 700, 900);
  observer.beginTransition();
  // No timer runs during a transition, so even 1000 ms bring no report. The invalid size is
  // dropped and 400 stays the last height.
  for (const height of [650, 500, 400]) observer.updateViewport(390, height);
  observer.updateViewport(NaN, 0);
  jest.advanceTimersByTime(1000);
  expect(reports).toHaveLength(1);
  expect(observer.read()).toMatchObject({ viewport: size(390, 400), pending: true });
  // Settles at once, without the 80 ms.
  observer.endTransition();
  expect(reports).toHaveLength(2);
  // The height alone moves nobody.
  expect(reports[1] && getChatListSettledOffset(reports[1], 200)).toBeUndefined();
});

test('a growing answer is never waited for', () => {
  const { observer, resize } = observe();
  resize(390, 700, 900);
  // With the width unchanged, pending stays false although a settle timer starts.
  observer.updateContent(390, 1000);
  expect(observer.read()).toMatchObject({ scrollable: true, pending: false });
});

test('the drawn rows are chosen by the height without a keyboard', () => {
  const heights: number[] = [];
  const window = createChatRenderWindow((height) => heights.push(height));
  window.updateViewport(390, 700);
  window.begin(true);
  for (const height of [650, 400]) window.updateViewport(390, height);
  window.finish();
  expect(heights).toEqual([700]);
  // The phone is turned with the keyboard up: at once, and again when the width has come to rest.
  window.updateViewport(800, 200);
  // The new width committed 200 at once; 180 has the same width and is held back, but restarts the
  // 100 ms wait that commits it.
  window.updateViewport(800, 180);
  expect(heights).toEqual([700, 200]);
  jest.advanceTimersByTime(100);
  expect(heights).toEqual([700, 200, 180]);
  // While the keyboard moves, 300 is only remembered; finish commits it. The zero width is
  // ignored, or 900 would be committed instead.
  window.begin(false);
  window.updateViewport(800, 300);
  window.updateViewport(0, 900);
  expect(window.read()).toBe(180);
  window.finish();
  expect(heights).toEqual([700, 200, 180, 300]);
});
