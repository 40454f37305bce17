import './lastLines.ios';

/** What the phone gets for a line height. */
const { process } = jest.requireActual<{ default: { lineHeight: { process(height: number): number } } }>(
  'react-native/Libraries/Components/View/ReactNativeStyleAttributes',
).default.lineHeight;

const PIXELS = 3;
const toPixels = (length: number) => Math.fround(Math.round(length * PIXELS) / PIXELS);

test('every paragraph has room for its last line, wherever on a long page it stands', () => {
  const lacking: number[][] = [];
  for (const lines of [1, 2, 3, 7, 20, 60]) {
    const height = lines * process(24);
    const measured = Math.ceil(height * PIXELS) / PIXELS;
    for (let top = 0; top < 20_000; top += 1 / PIXELS) {
      // The layout engine keeps the two edges, not the height, and neither of them exactly.
      const room = Math.fround(toPixels(top + measured) - toPixels(top));
      if (room < height) lacking.push([lines, top]);
    }
  }
  expect(lacking).toEqual([]);
});
