import { placeAfterPull, placeDuringPull } from './rowPull';

test('a row follows its finger at a distance, between its place and the edge of its action', () => {
  const places = [-1000, -66, 0, 100].map((translationX) => placeDuringPull({ from: 0, translationX }));
  expect(places).toEqual([-80, -40, 0, 0]);
  expect(placeDuringPull({ from: -80, translationX: 66 })).toBe(-40);
});

test.each([
  ['a little', 0, -52, 0, 0],
  ['far enough', 0, -54, 0, -80],
  ['a little, but with a swing', 0, -30, -600, -80],
  ['back a little', -80, 52, 0, -80],
  ['back far enough', -80, 54, 0, 0],
])('pulled %s, it comes to rest', (_, from, translationX, velocityX, place) => {
  expect(placeAfterPull({ from, translationX, velocityX })).toBe(place);
});
