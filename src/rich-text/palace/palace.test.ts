/*
 * Builds report HTML with small makers, sends it through the transforms and decodes the resulting
 * element, so writing and reading are checked together. Other cases call the scoring, the block
 * search, the text readers, the decoder and the colours directly. The makers' styles must match
 * those that the cell extractors search for, or the cells say nothing and no element is made.
 */
import { applyPalaceTransforms, findNinePalaceTable, scoreTable } from './applyPalaceTransforms';
import { childBlocks, extractTagBlock } from './blocks';
import { decodeNinePalace } from './NinePalaceData';
import { starColor, tintOf } from './palaceColors';
import { extractFirstDigits, extractFontSizeFromStyle, extractStyledDigits, toPlainText } from './readHtml';

const repeat = (count: number, part: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => part(index)).join('');

/**
 * Directions count from 0 and numbers from 1, so the centre cell reads D4 and 5.
 */
const divCell = (index: number) => `
  <div style="position:relative; background:#FFF8EC">
    <div style="display:flex; justify-content:space-between">
      <div style="font-size:14px; color:#999">D${index}</div><div style="color:#53c694">吉</div>
    </div>
    <div style="position:absolute; transform:translate(-50%, -50%)">
      <span style="font-size:3rem; color:#A17041">${index + 1}</span>
    </div>
    <div style="margin-top:auto"><span style="font-weight:bold">Star</span><span style="opacity:0.6">Type<br></span></div>
  </div>`;
const divChart = (frame = '', cell = divCell) =>
  `<div style="aspect-ratio: 1/1; display:grid; ${frame}">${repeat(9, cell)}</div>`;

const table = (rows: number, columns: number, style = '', cell = (index: number) => `${index}`) =>
  `<table style="${style}">${repeat(
    rows,
    (row) => `<tr>${repeat(columns, (column) => `<td>${cell(row * columns + column)}</td>`)}</tr>`,
  )}</table>`;
/**
 * The line-height is one of the signs of a number block in a table cell; without it num would be
 * null.
 */
const starCell = (index: number) => `<div style="line-height:1.6">${index + 1}</div>`;

const chartIn = (html: string) =>
  decodeNinePalace(/<nine-palace data="([^"]*)"><\/nine-palace>/.exec(html)?.[1] ?? '');

describe('charts drawn with blocks', () => {
  it('carries over all that the cells say, and leaves the text around', () => {
    const html = applyPalaceTransforms(
      `<p>before</p>${divChart('gap:2px; border:1px solid #C9A063')}<p>after</p>`,
    );
    expect(html).toMatch(/^<p>before<\/p><nine-palace data="[^"]*"><\/nine-palace><p>after<\/p>$/);
    const chart = chartIn(html);
    expect(chart?.grid.map((row) => row.map(({ num }) => num))).toEqual([
      [1, 2, 3],
      [4, 5, 6],
      [7, 8, 9],
    ]);
    // The luck colour travels behind a separator in the same text; 3rem is 3 * 16 = 48, bold
    // becomes '700', and the break after Type is trimmed.
    expect(chart?.grid[1]?.[1]).toEqual({
      dir: 'D4',
      luck: '吉\u001f#53c694',
      num: 5,
      starLine: 'Star',
      typeLine: 'Type',
      cellBg: '#FFF8EC',
      dirStyle: { fontSize: 14, color: '#999' },
      numStyle: { fontSize: 48, color: '#A17041' },
      starStyle: { fontWeight: '700' },
      typeStyle: { opacity: 0.6 },
    });
    expect(chart?.containerStyle).toMatchObject({ gap: 2, borderWidth: 1, borderColor: '#C9A063' });
  });

  it('fills the frame with its background, else with the colour of its border', () => {
    const plainCell = (index: number) => `<div><div style="text-shadow:none">${index}</div></div>`;
    const fillOf = (frame: string) =>
      chartIn(applyPalaceTransforms(divChart(frame, plainCell)))?.containerStyle?.backgroundColor;
    expect(fillOf('background:#eee; border:1px solid #ccc')).toBe('#eee');
    expect(fillOf('border-color:#ccc')).toBe('#ccc');
    expect(fillOf('')).toBeUndefined();
  });

  it('chooses the block that looks most like a grid, the first of equals', () => {
    const named = (name: string) => (index: number) =>
      `<div><div style="text-shadow:none">${index}</div><div style="margin-top:auto"><span>${name}</span></div></div>`;
    const square = (name: string) => `<div style="aspect-ratio:1">${repeat(9, named(name))}</div>`;
    const chosen = (html: string) => chartIn(applyPalaceTransforms(html))?.grid[0]?.[0]?.starLine;
    // Both have nine children, but display:grid adds 4, so b wins by 13 to 9. Two plain squares
    // tie at 9, and only a higher score replaces the first.
    expect(chosen(square('a') + divChart('', named('b')))).toBe('b');
    expect(chosen(square('a') + square('b'))).toBe('a');
  });

  it('looks for a table when the cells say nothing', () => {
    const empty = divChart('', () => '<div><p>text</p></div>');
    const html = applyPalaceTransforms(empty + table(3, 3, '', starCell));
    expect(html.startsWith(empty)).toBe(true);
    expect(chartIn(html)?.grid[2]?.[2]?.num).toBe(9);
    expect(chartIn(html)?.containerStyle).toEqual({});
  });
});

describe('charts drawn as tables', () => {
  // 76 is 50 + 20 for exactly nine cells + 6 for the width; twelve cells give 50 + 11 = 61; at
  // sixteen the bonus stops at 0; two rows are too few.
  it.each([
    ['three rows of three', table(3, 3, 'width:33.3333%'), 76],
    ['four rows of three', table(4, 3), 61],
    ['sixteen cells', table(4, 4), 50],
    ['two rows of nine', table(2, 9), -1],
  ])('scores %s', (_name, html, score) => expect(scoreTable(html)).toBe(score));

  it('takes a square table when no other fits', () => {
    const square = table(2, 9, 'aspect-ratio:1', starCell);
    // Both tables score -1, so the aspect ratio in the opening tag decides.
    expect(findNinePalaceTable(table(2, 2) + square)).toBe(square);
    // The first nine cells count, here the whole first row, so the seventh opens the last row of
    // the grid.
    expect(chartIn(applyPalaceTransforms(square))?.grid[2]?.[0]?.num).toBe(7);
  });

  it('tries the best table only', () => {
    // The first table wins by 76 to 70 but has nothing to say, and the second isn't tried in its
    // place.
    const html = table(3, 3, 'table-layout:fixed', () => 'text') + table(3, 3, '', starCell);
    expect(applyPalaceTransforms(html)).toBe(html);
  });
});

describe('lists of palaces', () => {
  // All nine cells stand in one table row, as the position comes from the index alone. With 9 no
  // cell is filled.
  const locator = (filled: number, style = 'width:60px; height:60px;', fill = 'background: #c5a065') =>
    `<table style="${style}"><tr>${repeat(9, (i) => `<td style="${i === filled ? fill : ''}"></td>`)}</tr></table>`;

  it('turns each small table with a filled cell into a locator', () => {
    // The outer table isn't 60 by 60 and is passed over without skipping its content, so both
    // inner ones are found. Index 4 gives row 1 (4 / 3 rounded down) and column 1 (the remainder).
    const layout = `<table><tr><td>${locator(4)}</td><td>${locator(2)}</td></tr></table>`;
    expect(applyPalaceTransforms(layout)).toBe(
      '<table><tr><td><mini-palace data="1,1"></mini-palace></td><td><mini-palace data="0,2"></mini-palace></td></tr></table>',
    );
    // In turn: no filled cell, no semicolon after the height, and background-color in place of
    // background.
    for (const other of [
      locator(9),
      locator(4, 'width:60px; height:60px'),
      locator(4, undefined, 'background-color:#C5A065'),
    ]) {
      expect(applyPalaceTransforms(other)).toBe(other);
    }
  });

  it('names the rows, the lines and the texts', () => {
    const row = '<div style="display:flex; gap:12px;\n align-items:flex-start; margin-bottom:20px">';
    // Only the first row gets the second class, and the last div keeps its style because an id
    // follows.
    const html = `${row}${row}<div style="display: flex; align-items:center; gap:6px"><div style=" flex:1; "><div style="flex:1" id="a">`;
    expect(applyPalaceTransforms(html)).toBe(
      '<div class="palace-row palace-row-first"><div class="palace-row"><div class="palace-meta-row"><div class="palace-content"><div style="flex:1" id="a">',
    );
  });
});

describe('reading pieces of HTML', () => {
  it('finds balanced elements', () => {
    const text = '<div><DIV>a</DIV><span><div>b<div>c</div></div></span></div></div>';
    expect(extractTagBlock(text, 5, 'div')).toEqual({ block: '<DIV>a</DIV>', end: 17 });
    expect(extractTagBlock(text, 6, 'div')).toBeNull();
    expect(childBlocks(text.slice(0, -6), 'div')).toEqual(['<DIV>a</DIV>', '<div>b<div>c</div></div>']);
    // The outer end is missing, so the middle div counts as open and is left out, but the closed
    // one within it is kept.
    expect(childBlocks('<div><div><div>x</div></div>', 'div')).toEqual(['<div>x</div>']);
  });

  it('reads plain text', () => {
    // The doubly escaped quote is decoded to its end, a br with its own closing tag gives no
    // break, and an unfinished tag stays as text.
    expect(toPlainText('a<br />b<br></br><b>c</b></span>&lt;&nbsp;&amp;quot;\r <open')).toBe(
      'a\nbc\n< " <open',
    );
  });

  // A rem counts 16 pixels: 3 * 16 = 48 and 2.5 * 16 = 40, the latter taken over the 60px bound. A
  // size without digits gives undefined.
  it.each([
    ['font-size:clamp(1.5rem, 5vw, 3rem)', 48],
    ['font-size:clamp(10px, 2.5rem, 60px)', 40],
    ['font-size:1.2rem; font-size : 14px', 14],
    ['font-size:.px', undefined],
  ])('reads the size of %s', (style, size) => expect(extractFontSizeFromStyle(style)).toBe(size));

  it('reads star numbers', () => {
    expect(extractFirstDigits('<div> 12 </div>')).toBe(12);
    expect(extractFirstDigits('<div>123</div>')).toBeNull();
    // The first number has no font size and is passed over; the second counts although its closing
    // tag is of another kind.
    expect(
      extractStyledDigits(
        '<span style="color:#111">1</span><div style="font-size:20px;color:#222"> 2 </span>',
      ),
    ).toEqual({ value: 2, fontSize: 20, color: '#222' });
  });
});

describe('reading a chart back', () => {
  const row = (cell: unknown) => [cell, cell, cell];
  const read = (data: unknown) => decodeNinePalace(encodeURIComponent(JSON.stringify(data)));

  it('takes a bare list of rows', () => {
    expect(read(row(row({ num: 5 })))?.grid[0]?.[0]).toMatchObject({ num: 5, dir: '', luck: '' });
  });

  // One bad value refuses the whole chart, even when the grid is good and only the style is
  // broken.
  it.each([
    ['no rows', []],
    ['rows of two', row([{}, {}])],
    ['records for texts', row(row({ dir: { a: 1 } }))],
    ['a text for a number', row(row({ num: '5' }))],
    ['a broken style', { grid: row(row({})), containerStyle: { gap: 'wide' } }],
    ['a text', 'chart'],
  ])('refuses %s', (_name, data) => expect(read(data)).toBeNull());

  // The last escape is cut short, on which decodeURIComponent throws; the caller gets null
  // instead.
  it('refuses what can’t be decoded', () => expect(decodeNinePalace('%E0%A4%A')).toBeNull());
});

// 10 and null have no colour, so the caller can use its own. #0f0 is read with doubled digits as
// 0, 255, 0, while the four digits of #12ab end as black.
it('colours stars by their elements, and luck marks by a breath of their own colour', () => {
  expect([5, 9, 10, null].map(starColor)).toEqual(['#a17041', '#df4848', undefined, undefined]);
  expect(['#0f0', '#53c694', '#12ab'].map(tintOf)).toEqual([
    'rgba(0,255,0,0.06)',
    'rgba(83,198,148,0.06)',
    'rgba(0,0,0,0.06)',
  ]);
});
