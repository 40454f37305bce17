// The one hand behind all pictures: palette, line width and a few shapes that SVG lacks.
// Drawings are SVG text, measured in the points at which the app shows them.

export const INK = {
  paper: '#FEFBF6',
  cream: '#F8F0E3',
  sand: '#E9DCCA',
  clay: '#CDB595',
  line: '#4B3424',
  brown: '#6B440D',
  umber: '#95703A',
  gold: '#E1B577',
  ochre: '#C18542',
  pale: '#F7D7A9',
  cinnabar: '#BF4632',
  white: '#FFFFFF',
  wood: '#53C694',
  fire: '#DF4848',
  earth: '#A17041',
  metal: '#ECC058',
  water: '#5778BF',
} as const;

/** Mineral colours, as on old scrolls. */
export const PIGMENT = {
  paper: INK.paper,
  tan: '#E2C08F',
  ochre: '#C9955F',
  umber: '#8C6446',
  bark: '#6A4A35',
  ash: '#B7AA9A',
  jade: '#86AD97',
  leaf: '#9DB27E',
  gamboge: '#E7B866',
  vermilion: '#CB6E57',
  rouge: '#DE9C88',
  blossom: '#F0CDBB',
  indigo: '#7F97B2',
} as const;
export type Pigment = keyof typeof PIGMENT;

/** Colour and width of the line around things, in points as people see it. Only faces have a bolder and darker one. */
export const SEPIA = '#6B4E38';
const FINE_LINE = 1.1;

type Point = readonly [x: number, y: number];

/** Attributes of an outlined shape. */
export const outline = (fill: string, width: number, colour: string = INK.line) =>
  `fill="${fill}" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;

export const stroke = (width: number, colour: string = INK.line) => outline('none', width, colour);

/** Attributes of a thing: a fine line, and a wash that thins towards the light as the mountains do towards the mist. */
export const painted = (pigment: Pigment, width = FINE_LINE) => outline(`url(#${pigment})`, width, SEPIA);

export const fine = (width = FINE_LINE, colour: string = SEPIA) => outline('none', width, colour);

/** What `painted` refers to; every picture begins with it. */
export const WASHES = `<defs>${Object.entries(PIGMENT)
  .map(
    ([name, colour]) =>
      `<linearGradient id="${name}" x1="0.3" y1="0" x2="0.5" y2="1"><stop offset="0" stop-color="${thinned(colour)}"/><stop offset="0.9" stop-color="${colour}"/></linearGradient>`,
  )
  .join('')}</defs>`;

/** Half colour, half paper. */
function thinned(colour: string): string {
  const channels = [colour, INK.paper].map((code) =>
    [1, 3, 5].map((at) => parseInt(code.slice(at, at + 2), 16)),
  );
  return `rgb(${[0, 1, 2].map((at) => ((channels[0]?.[at] ?? 0) + (channels[1]?.[at] ?? 0)) / 2).join(' ')})`;
}

export const path = (d: string, attributes: string) => `<path d="${d}" ${attributes}/>`;

export const circle = (x: number, y: number, radius: number, attributes: string) =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(radius)}" ${attributes}/>`;

export const ellipse = (x: number, y: number, rx: number, ry: number, attributes: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${attributes}/>`;

export const group = (content: string, attributes: string) => `<g ${attributes}>${content}</g>`;

export const place = (content: string, x: number, y: number, scale = 1, turn = 0) =>
  group(
    content,
    `transform="translate(${round(x)} ${round(y)}) rotate(${round(turn)}) scale(${round(scale)})"`,
  );

/** The paper disc on which heads are drawn, with two washed hills. In a box of 96. */
export const medallion = (wash: string, content: string) =>
  `<defs><clipPath id="disc"><circle cx="48" cy="48" r="48"/></clipPath></defs>` +
  group(
    circle(48, 48, 48, 'fill="#F9F0E2"') +
      path(
        'M0 58 C14 46 26 50 38 58 C52 66 66 44 82 48 C90 50 94 54 96 58 V96 H0Z',
        `fill="${wash}" opacity="0.16"`,
      ) +
      path('M0 74 C16 66 30 66 46 74 C62 82 80 66 96 70 V96 H0Z', `fill="${wash}" opacity="0.2"`) +
      content,
    'clip-path="url(#disc)"',
  );

/** The drawing and its mirror image about the vertical line through `axis`. */
export const twice = (content: string, axis: number) =>
  content + group(content, `transform="translate(${2 * axis} 0) scale(-1 1)"`);

/**
 * A closed outline from its left half. The half runs from the top of the axis to its bottom and is written
 * with absolute M and C commands only.
 */
export function symmetric(half: string, axis: number): string {
  const numbers = (half.match(/-?\d+(\.\d+)?/g) ?? []).map(Number);
  const points: Point[] = [];
  for (let i = 0; i + 1 < numbers.length; i += 2) points.push([numbers[i] ?? 0, numbers[i + 1] ?? 0]);
  const back = points
    .slice(0, -1)
    .reverse()
    .map(([x, y]) => `${round(2 * axis - x)} ${y}`);
  return `${half} C${back.join(' ')}Z`;
}

/** The point at `degrees` clockwise from twelve o'clock. */
export function polar(x: number, y: number, radius: number, degrees: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return [round(x + radius * Math.sin(angle)), round(y - radius * Math.cos(angle))];
}

/** `count` copies of a drawing that points up from the origin, spread evenly around a centre. */
export const around = (x: number, y: number, count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => place(draw(index), x, y, 1, (index * 360) / count)).join('');

export const round = (value: number) => Math.round(value * 100) / 100;
