// The charts of the year's report, in the HTML that its writers produce: written for a wide page, in styles that no
// phone lays out by itself.

/** Direction, star line and type line of a palace; South is at the top. */
export type PalaceWords = readonly [direction: string, star: string, theme: string];
/** One character each. */
export interface LuckMarks {
  good: string;
  calm: string;
  care: string;
}

type Luck = keyof LuckMarks;

/** How the nine stars stand in 2026: One White has the middle, and the others follow in the order of the Luo Shu. */
const STARS: readonly (readonly [star: number, luck: Luck])[] = [
  [9, 'good'],
  [5, 'care'],
  [7, 'care'],
  [8, 'good'],
  [1, 'good'],
  [3, 'care'],
  [4, 'good'],
  [6, 'good'],
  [2, 'calm'],
];
const LUCK_COLORS: Record<Luck, string> = { good: '#53c694', calm: '#a17041', care: '#df4848' };

/** A grid of blocks in a frame. */
export function blockPalace(palaces: readonly PalaceWords[], marks: LuckMarks): string {
  const cells = palaces.map(([direction, star, theme], index) => {
    const [number, luck] = STARS[index] ?? [0, 'calm'];
    return (
      '<div style="position:relative; display:flex; flex-direction:column; padding:8px; background:#FFFBF5">' +
      '<div style="display:flex; justify-content:space-between">' +
      `<div style="font-size:20px; color:#95703A">${direction}</div>` +
      `<div style="font-size:14px; color:${LUCK_COLORS[luck]}">${marks[luck]}</div></div>` +
      `<div style="position:absolute; top:50%; left:50%; transform:translate(-50%, -50%); font-size:4.5rem">${number}</div>` +
      '<div style="margin-top:auto; text-align:center">' +
      `<span style="font-size:22px; font-weight:bold">${star}</span>` +
      `<span style="font-size:20px; color:#6B6B6B">${theme}</span></div></div>`
    );
  });
  return (
    '<div style="display:grid; grid-template-columns:repeat(3, 1fr); gap:2px; padding:3px; aspect-ratio:1 / 1; ' +
    'width:min(92vw, 480px); margin:0 auto; background-color:#E7D2AE; border:1px solid #C9A063; border-radius:8px">' +
    `${cells.join('')}</div>`
  );
}

/** The same square as a table between lines. */
export function tablePalace(palaces: readonly PalaceWords[]): string {
  const cells = palaces.map(
    ([direction, name, advice], index) =>
      '<td style="position:relative; width:33.3333%; border:1px solid #E1B577">' +
      `<div style="display:flex; justify-content:space-between"><div style="font-size:20px; color:#95703A">${direction}</div></div>` +
      `<div style="line-height:1.6; text-align:center"><span style="font-size:clamp(2rem, 8vw, 3rem); color:#C18542">${index + 1}</span></div>` +
      '<div style="position:absolute; bottom:6px; width:100%">' +
      `<div style="font-size:22px; font-weight:700; color:#6B440D">${name}</div>` +
      `<div style="font-size:20px; color:#6B6B6B">${advice}</div></div></td>`,
  );
  const rows = [0, 3, 6].map((from) => `<tr>${cells.slice(from, from + 3).join('')}</tr>`);
  return `<table style="width:100%; aspect-ratio:1/1; table-layout:fixed; border-collapse:collapse"><tbody>${rows.join('')}</tbody></table>`;
}

/** A locator beside each text: `place` counts the nine palaces from the top left. */
export const palaceList = (
  entries: readonly { place: number; name: string; star: string; color: string; text: string }[],
): string =>
  entries
    .map(
      ({ place, name, star, color, text }) =>
        `<div style="display:flex; gap:12px; align-items:flex-start; margin-bottom:20px">${locator(place)}` +
        '<div style="flex:1"><div style="display:flex; align-items:center; gap:6px">' +
        `<strong>${name}</strong> <span style="font-size:13px; color:${color}">${star}</span></div>` +
        `<div style="font-size:15px; line-height:1.6">${text}</div></div></div>`,
    )
    .join('\n');

function locator(place: number): string {
  const cell = (index: number) =>
    `<td style="border:1px solid #ddd;${index === place ? ' background:#C5A065;' : ''}"></td>`;
  const row = (first: number) => `<tr>${[first, first + 1, first + 2].map(cell).join('')}</tr>`;
  return `<table style="width:60px; height:60px; border-collapse:collapse;">${[0, 3, 6].map(row).join('')}</table>`;
}

/** The sun of a fire year over three hills, as wide as any column. */
export const FIRE_SUN =
  '<svg width="800" height="320" viewBox="0 0 300 120" xmlns="http://www.w3.org/2000/svg">' +
  '<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">' +
  '<stop offset="0" stop-color="#FFF2DF"/><stop offset="1" stop-color="#F7D7A9"/></linearGradient></defs>' +
  '<rect width="300" height="120" rx="12" fill="url(#sky)"/>' +
  '<circle cx="196" cy="52" r="34" fill="#df4848" opacity="0.14"/><circle cx="196" cy="52" r="24" fill="#df4848" opacity="0.9"/>' +
  '<path d="M0 92 Q52 50 112 88 T300 74 V108 Q300 120 288 120 H12 Q0 120 0 108 Z" fill="#C18542" opacity="0.45"/>' +
  '<path d="M0 104 Q84 74 160 102 T300 94 V108 Q300 120 288 120 H12 Q0 120 0 108 Z" fill="#6B440D" opacity="0.75"/></svg>';

/** A diagram's source as reports carry it; without a language it is told by its first word. */
export const fence = (source: string, language = '') => `\`\`\`${language}\n${source}\n\`\`\``;
