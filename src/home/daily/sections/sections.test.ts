/*
 * Checks the pure helpers behind the sections without rendering anything: the choice of a swatch
 * colour, the arc of a band and the stacking of a direction.
 */
import { bandArc } from './bandArc';
import { isDirectionStacked } from './directionLayout';
import { swatchColour } from './guidanceColours';

// The rows follow the order of precedence, from a written colour down to the last resort.
test.each([
  [{ hex: ' abc ' }, '#abc'],
  [{ hex: '#98CF9F' }, '#98CF9F'],
  [{ hex: 'rgb(1, 2, 3)' }, 'rgb(1, 2, 3)'],
  [{ hex: 'coral', key: 'mist_blue', name: '墨' }, '#8FB1CF'],
  [{ key: 'constructor', name: '墨' }, '#333333'],
  [{ elementKey: 'wood' }, '#5F8F6D'],
  [{}, '#D8A13B'],
])('the colour %j is drawn as %s', (colour, drawn) => {
  expect(swatchColour(colour)).toBe(drawn);
});

test('a band that nobody knows is drawn as the third', () => {
  expect([7, NaN, 2.5].map(bandArc)).toEqual([bandArc(3), bandArc(3), bandArc(3)]);
  expect(bandArc(2)).toBe('M 19 5.5 A 13.5 13.5 0 0 1 28.5 28.5');
});

// At 390 the room is 94, and the Chinese pair needs 28 + 9 + 36 = 73.
test('a direction stands under its name where both are too long for one line', () => {
  expect(isDirectionStacked('财神', '正西', 390)).toBe(false);
  expect(isDirectionStacked('Yang Noble', 'Northeast', 390)).toBe(true);
  expect(isDirectionStacked('Yang Noble', 'Northeast', 1024)).toBe(false);
});
