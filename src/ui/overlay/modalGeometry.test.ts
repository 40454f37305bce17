import { dialogBounds, sheetMaxHeight, sheetMaxWidth } from './modalGeometry';

const none = { top: 0, bottom: 0, left: 0, right: 0 };

test.each([
  [{ width: 360, height: 800 }, { ...none, top: 24 }, 'default', { minWidth: 280, maxWidth: 312 }],
  [{ width: 320, height: 640 }, none, 'default', { minWidth: 272, maxWidth: 272 }],
  [{ width: 400, height: 800 }, none, 'default', { minWidth: 280, maxWidth: 320 }],
  [{ width: 400, height: 800 }, none, 'wide', { width: 352, maxWidth: 352 }],
  [{ width: 1024, height: 1366 }, none, 'wide', { width: 420, maxWidth: 420 }],
  // A phone on its side, with a notch: the dialog keeps clear of the bars.
  [{ width: 700, height: 320 }, { ...none, left: 44, bottom: 100 }, 'default', { maxHeight: 220 }],
] as const)('a dialog on %j with insets %j, %s', (window, insets, size, bounds) => {
  expect(dialogBounds(window, insets, size)).toMatchObject(bounds);
});

test('sheets are held to their share of the window and its width', () => {
  const phone = { width: 360, height: 800 };
  expect(sheetMaxHeight(phone, { ...none, top: 24 }, 'standard')).toBe(688);
  expect(sheetMaxHeight(phone, { ...none, top: 24 }, 'standard', 1)).toBe(768);
  expect(sheetMaxHeight(phone, { ...none, bottom: 34 }, 'custom', 0.1)).toBe(294);
  expect(sheetMaxWidth({ width: 1024, height: 768 }, none)).toBe(640);
});
