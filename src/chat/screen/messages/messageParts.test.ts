/*
 * Checks the plain functions behind the menu and the share card: where the menu stands, how a date
 * is read, and which picture addresses a message yields. They need no rendering and no mocks,
 * since window, clock and message are passed in.
 */
import { menuPlace } from './menuPlace';
import { messageDate } from './messageDate';
import { collectImageUrlsFromMessage, looksLikeImageUrl, pickImageUrlsFromText } from './messageImages';

const phone = { width: 390, height: 844 };

// With a menu of 100 by 200, x 200 gives left 200 - 50 = 150. At x 389 that would be 339, so it is
// held at 390 - 100 - 8 = 282. Without a finger y is 422, exactly the middle, which counts as the
// upper half: 422 + 8 = 430.
test.each([
  ['below a finger in the upper half', { x: 200, y: 100 }, { left: 150, top: 108 }],
  ['above one in the lower half', { x: 200, y: 700 }, { left: 150, top: 492 }],
  ['8 px from the edge', { x: 389, y: 100 }, { left: 282, top: 108 }],
  ['in the middle without a finger', null, { left: 145, top: 430 }],
])('the menu stands %s', (_case, finger, place) => {
  expect(menuPlace(finger, { width: 100, height: 200 }, phone)).toEqual(place);
});

test('a date is read from seconds, milliseconds and texts; without one it is today', () => {
  // Noon in local time, and the month counts from 0, so this is the 6th of May. In the first check
  // the fallback is 0, so a date that was not read would show up as one around 1970.
  const noon = new Date(2026, 4, 6, 12).getTime();
  const dates = [noon, noon / 1000, String(noon), new Date(noon).toISOString()];
  expect(dates.map((date) => messageDate(date, 0))).toEqual(Array(4).fill('2026-05-06'));
  expect([undefined, 'soon', ' '].map((date) => messageDate(date, noon))).toEqual(
    Array(3).fill('2026-05-06'),
  );
});

test('finds the first eight pictures of a message: tags, then markdown, then bare links', () => {
  // Twelve are more than fit: the tag and the markdown picture are found first, though they stand
  // last in the text, and leave room for six of these.
  const bare = Array.from({ length: 12 }, (_, index) => `https://a.b/${index}.png`);
  const text = `(${bare.join(', ')}). ![x](https://a.b/m.jpg) <img alt="" src='https://a.b/t.webp?a=1&amp;b=2'>`;
  const found = ['https://a.b/t.webp?a=1&b=2', 'https://a.b/m.jpg', ...bare.slice(0, 6)];
  expect([...pickImageUrlsFromText(text)]).toEqual(found);
  expect(collectImageUrlsFromMessage({ text })).toEqual(found);
  expect(
    ['https://a.b/c?format=image/png', 'https://a.b/page.html', 'file:///a.png'].map(looksLikeImageUrl),
  ).toEqual([true, false, false]);
  // None of the dots may be taken for the last one, and followed to the end.
  expect(looksLikeImageUrl(`https://a.b/${'.'.repeat(1e6)}a.png).`)).toBe(true);
});

test('looks for pictures in what a card shows, but not endlessly deep', () => {
  // The data itself is at depth 0, so c is at 3 and still read, while e is at 4 and left out. The
  // downloadUrl is added after the walk and comes last.
  const data = {
    cover: 'https://a.b/1.png',
    a: { b: { c: 'https://a.b/3.png', d: { e: 'https://a.b/4.png' } } },
  };
  const resource = { type: 'ASSET' as const, data, downloadUrl: 'https://a.b/5.png' };
  expect(collectImageUrlsFromMessage({ resource })).toEqual([
    'https://a.b/1.png',
    'https://a.b/3.png',
    'https://a.b/5.png',
  ]);
});
