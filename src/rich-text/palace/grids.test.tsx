/*
 * Renders both grids and checks the flattened styles and the serialised tree, where the computed
 * sizes, colours and lines can be seen.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { LIGHT_THEME as colors } from '@/ui/theme/Colors';
import { MiniPalaceGrid, readPalacePosition } from './MiniPalaceGrid';
import type { PalaceContainerStyle } from './NinePalaceData';
import { NinePalaceGrid } from './NinePalaceGrid';

const cell = {
  dir: 'SE',
  luck: '吉',
  num: 5,
  starLine: 'Star',
  typeLine: 'Type',
  dirStyle: { fontSize: 14 },
};
/**
 * A text can stand in several cells, so the first match speaks for them.
 */
const styleOf = (text: string) => StyleSheet.flatten(screen.getAllByText(text)[0]?.props.style);

function drawChart(containerWidth: number, containerStyle?: PalaceContainerStyle) {
  // The middle cell has no number, to show the fallback to the base colour.
  const row = [cell, { ...cell, num: null, starLine: 'None' }, cell];
  render(
    <NinePalaceGrid
      grid={[row, row, row]}
      containerWidth={containerWidth}
      colors={colors}
      baseTextColor="#123456"
      containerStyle={containerStyle}
    />,
  );
  return JSON.stringify(screen.toJSON());
}

it('sets the written sizes for the width there is, and colours by the star', () => {
  drawChart(343);
  // 14 * 343 / 600 is 8.003; an unscaled 14 would fail.
  expect(styleOf('SE').fontSize).toBeCloseTo(8, 1);
  expect(styleOf('5').color).toBe('#a17041');
  expect(styleOf('Star').color).toBe('#a17041');
  expect(styleOf('None').color).toBe('#123456');
  expect(styleOf('吉').color).toBe('#123456');
});

it('draws lines between the cells, or distances in a frame', () => {
  expect(drawChart(343, { borderRadius: 8 })).toContain('"borderRightWidth":1');
  // The gap of 2 is doubled, and the padding is cut to 343 / 20 = 17.15.
  const framed = drawChart(343, { gap: 2, padding: 9999 });
  expect(framed).toContain('"gap":4');
  expect(framed).not.toMatch(/borderRightWidth|9999/);
});

it('fills the one cell that a locator is about', () => {
  render(<MiniPalaceGrid pos={{ r: 0, c: 2 }} colors={colors} />);
  // The slice drops what stands before the first cell, so index 2 is row 0, column 2.
  const cells = JSON.stringify(screen.toJSON()).split('"flex":1,"borderWidth":1').slice(1);
  expect(cells.map((drawn) => drawn.includes('#C5A065')).indexOf(true)).toBe(2);
  // An empty row counts as 0, while a missing or third value, row 3 or letters give null.
  expect(['0,2', ',1', '1', '3,0', '1,1,1', 'a,b'].map(readPalacePosition)).toEqual([
    { r: 0, c: 2 },
    { r: 0, c: 1 },
    null,
    null,
    null,
    null,
  ]);
});
