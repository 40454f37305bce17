import {
  bottomSheetMaxHeight,
  drawerMaxHeight,
  roomAboveKeyboard,
  sheetPlace,
  swipeCloses,
  swipeOffset,
} from './drawerGeometry';

const window = { width: 390, height: 800 };
const insets = { top: 40, bottom: 34, left: 0, right: 0 };

test.each([
  ['80%', true, 640],
  [300, true, 300],
  ['100%', true, 718],
  ['100%', false, 800],
  ['much', false, 640],
])('a greatest height of %s, as a sheet: %s', (maxHeight, isSheet, expected) => {
  expect(drawerMaxHeight(maxHeight, window, insets, isSheet)).toBe(expected);
});

test.each([
  ['50%', 416],
  [300, 316],
  ['300', 316],
  // Texts that say nothing leave the usual share.
  ['high', 704],
  ['200%', 752],
  [5000, 752],
])('with a greatest height of %s the whole draggable sheet takes %d', (maxHeight, expected) => {
  expect(bottomSheetMaxHeight(maxHeight, window, { ...insets, bottom: 0 })).toBe(expected);
});

test('a sheet stands in the middle of what the insets leave', () => {
  const place = sheetPlace({ width: 1024, height: 768 }, { ...insets, left: 44 });
  expect(place).toEqual({ left: 214, width: 640 });
});

test.each([
  ['covers the window', 334, 800, { lift: 300, maxHeight: 452 }],
  ['shrinks the window', 334, 500, { lift: 0, maxHeight: 640 }],
  ['leaves hardly any room', 700, 800, { lift: 666, maxHeight: 240 }],
  ['is hidden', 0, 800, { lift: 0, maxHeight: 640 }],
])('the room above a keyboard that %s', (_, keyboardHeight, height, room) => {
  const now = { width: 390, height };
  expect(roomAboveKeyboard({ keyboardHeight, window: now, freeHeight: 800, insets, maxHeight: 640 })).toEqual(
    room,
  );
});

test('a panel closes when it is let go beyond a quarter of its height, or thrown', () => {
  const still = { translationX: 0, translationY: 0, velocityX: 0, velocityY: 0 };
  const down = { ...still, direction: 'down' as const };
  const sideways = { ...still, direction: 'sideways' as const };
  expect(swipeCloses(down, 160, 640)).toBe(false);
  expect(swipeCloses(down, 161, 640)).toBe(true);
  expect(swipeCloses({ ...down, velocityY: 1300 }, 10, 640)).toBe(true);
  expect(swipeCloses({ ...down, velocityY: -1300 }, 10, 640)).toBe(false);
  expect(swipeCloses({ ...sideways, velocityX: -1300 }, 10, 640)).toBe(true);

  // A short one needn't be thrown.
  expect(swipeCloses(down, 57, 200, 0.28)).toBe(true);

  expect(swipeOffset({ ...down, translationY: -50 }, 640, window)).toBe(0);
  expect(swipeOffset({ ...sideways, translationX: -39 }, 640, window)).toBe(80);
  expect(swipeOffset({ ...sideways, translationX: 390 }, 640, window)).toBe(640);
});
