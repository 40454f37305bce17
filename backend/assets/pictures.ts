// Landscapes for documents and thumbnails: one of its own for each name.
import sharp from 'sharp';
import { birds, cloud, dice, mist, pine, ridge, ripples, sheet, sun } from '../../scripts/artwork/landscape';

const SHAPES = { square: [480, 480], wide: [1200, 675], tall: [1080, 1620] } as const;
export type Shape = keyof typeof SHAPES;
/**
 * Looks at own keys only, so inherited names such as toString are no shapes. Text from an address
 * has to pass this before drawPicture, which looks the size up without a check.
 */
export const isShape = (text: string): text is Shape => Object.hasOwn(SHAPES, text);

const MOODS = [
  ['#FDF3E3', '#F3D9B4', '#A98A5F'],
  ['#EAF3EF', '#BFD8CE', '#5E8D80'],
  ['#FBEDE4', '#F3CFC0', '#B97C66'],
  ['#EDF1F6', '#C9D5E4', '#5F7899'],
] as const;

export function drawPicture(name: string, shape: Shape): Promise<Buffer> {
  // Turns the name into a number to seed the dice: "a" gives 7 * 31 + 97 = 314. Every call of
  // between takes the next roll, so adding, removing or moving one changes whatever is drawn after
  // it.
  const roll = dice([...name].reduce((sum, sign) => sum * 31 + sign.charCodeAt(0), 7));
  const between = (least: number, most: number) => Math.round(least + roll() * (most - least));
  const [top, bottom, ink] = MOODS[between(0, MOODS.length - 1)]!;
  const [width, height] = SHAPES[shape];
  // Drawn on a sheet 240 wide, whatever the size in the end.
  const w = 240;
  // Keeps the proportions of the shape: 240 high for square, 135 for wide and 360 for tall. The
  // viewBox then scales the sheet to the full size.
  const h = (w * height) / width;
  // Three groups of numbers, placed around 24, 108 and 204 across and shifted by up to 12 either
  // way.
  const peaks = (highest: number) =>
    [0.1, 0.45, 0.85].map((at) => `${at * w + between(-12, 12)},${between(highest / 2, highest)},${between(26, 48)}`).join(' ');
  const drawing =
    sheet(w, h, top, bottom) +
    sun(between(50, 190), h * 0.28, between(12, 22), undefined, 0.8) +
    ridge(w, h * 0.78, peaks(h * 0.4), ink, 0.4, h * 0.4) +
    mist(w / 2, h * 0.7, w * 0.6, 14, 0.7) +
    ridge(w, h * 0.9, peaks(h * 0.26), ink, 0.75, h * 0.3) +
    mist(w / 2, h * 0.84, w * 0.6, 10, 0.6) +
    pine(between(24, 210), h * 0.88, 0.7) +
    cloud(between(50, 190), h * 0.14, 0.5) +
    birds(between(60, 180), h * 0.36, 0.9) +
    ripples(w / 2, h * 0.92, w * 0.7);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${w} ${h}">${drawing}</svg>`;
  return sharp(Buffer.from(svg)).png().toBuffer();
}
