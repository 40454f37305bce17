/*
 * Checks the geometry behind two drawings, the pie and the discs around the day master, from
 * numbers alone. Angles and radii are compared instead of pictures, so a failure points to the
 * value that is off.
 */
import { getWuXingColor } from './elementColours';
import { layOutPie } from './pieGeometry';
import { strengthDiscs } from './strengthDiscs';

describe('a pie of radius 56 around (60, 60), with labels at 36', () => {
  const pie = (...amounts: number[]) => {
    // The looks play no part in the geometry and are filled in only to complete the slices.
    const looks = { bgColor: '', textColor: '', label: '', legendLabel: '' };
    const slices = amounts.map((percentage, index) => ({ key: String(index), percentage, ...looks }));
    return layOutPie(slices, 60, 56, 36);
  };
  /** Degrees from three o'clock, clockwise, as seen from the centre. */
  const angleOf = ({ x, y }: { x: number; y: number }) =>
    Math.round((Math.atan2(y - 60, x - 60) * 180) / Math.PI + 360) % 360;

  it('runs clockwise from twelve, and the larger part goes the long way round', () => {
    const [yang, yin] = pie(60, 40);
    // Labels sit in the middle of their slices. 60 percent is 216 degrees, so its middle lies 108
    // past twelve, which is 18 past three o'clock. The other slice has its middle at 216 + 72 =
    // 288, which is 198.
    expect([yang, yin].map((slice) => slice && [slice.percent, angleOf(slice.label)])).toEqual([
      [60, 18],
      [40, 198],
    ]);
    // Starts at the centre and goes up to y = 60 - 56 = 4. The first flag after the radii is 1
    // because 216 degrees is more than half a turn; the second means clockwise.
    expect(yang?.path).toMatch(/^M 60 60 L 60(\.0+\d*)? 4 A 56 56 0 1 1 /);
    expect(yin?.path).toMatch(/ A 56 56 0 0 1 60(\.0+\d*)?|59\.9\d* 4 Z$/);
  });

  it('is a full circle for one alone, and nothing when there is nothing', () => {
    expect(pie(5, 0)).toMatchObject([
      { isDrawn: true, isWhole: true, percent: 100, path: '' },
      { isDrawn: false, isWhole: false, percent: 0, path: '' },
    ]);
    // Half a turn from twelve, so the label is straight below the centre.
    expect(angleOf(pie(5)[0]!.label)).toBe(90);
    expect(pie(0, 0)).toMatchObject([
      { isDrawn: false, percent: 0 },
      { isDrawn: false, percent: 0 },
    ]);
    // Each percentage is rounded by itself, so the two add up to 101.
    expect(pie(62.5, 37.5).map(({ percent }) => percent)).toEqual([63, 38]);
  });
});

test('a stronger day master lights more discs, the largest drawn first', () => {
  // Discs that are not lit are still returned, in a fully transparent colour, and are filtered out
  // here.
  const lit = (element: string, level: string) =>
    strengthDiscs(element, level)
      .filter(({ color }) => color !== 'rgba(0,0,0,0)')
      .map(({ radius, color }) => `${radius} ${color}`);
  expect(lit('火', '极弱')).toEqual(['20 #e55a5a']);
  // The inner disc has the second shade of 水, the outer one the lightest.
  expect(lit('水', '较弱')).toEqual(['35 #9bb3e0', '20 #4b79cc']);
  // parseInt reads the radius in front of the colour. It is wrapped because map would otherwise
  // pass the index as the number base.
  expect(lit('木', '极旺').map((disc) => parseInt(disc))).toEqual([94, 75, 60, 50, 35, 20]);
  expect(lit('金', '均衡').at(-1)).toBe(`20 ${getWuXingColor('金')}`);
  // Without an element the discs are grey, but the level still decides how many are lit.
  expect(lit('', '均衡')).toEqual(['50 #999999', '35 #999999', '20 #999999']);
  expect(lit('土', '?')).toEqual([]);
});
