// The icons of the quick actions, under the addresses that the app also knows without a configuration.
import sharp from 'sharp';
import { moonFace } from '../../scripts/artwork/people';
import { place, WASHES } from '../../scripts/artwork/pen';
import { ELEMENTS, SPIRITS } from '../../scripts/artwork/symbols';

const WIDTH = 48;
const HEIGHT = 40;
/** For the densest screens. */
const DENSITY = 4;

const coin = (x: number, y: number) => place(SPIRITS.youqian, x, y, 0.62);
const blossom = (x: number, y: number, scale: number) => place(SPIRITS.taohua, x, y, scale);

const DRAWINGS = {
  '1786353104203_cs93v4': coin(14, 1) + coin(4, 19) + coin(24, 19),
  '1786353110695_l3ebpk': place(moonFace, 5, 1, 0.4),
  '1786350585068_fuiwtw': blossom(2, 9, 0.9) + blossom(25, 2, 0.7),
  '1786361220417_x0yw5q': place(ELEMENTS.mu, 5, 1, 0.8),
};
type IconName = keyof typeof DRAWINGS;

export const ICONS = {
  liuyao: '1786353104203_cs93v4',
  birthTime: '1786353110695_l3ebpk',
  baziMatch: '1786350585068_fuiwtw',
  xiYongShen: '1786361220417_x0yw5q',
} as const satisfies Record<string, IconName>;

export const isIcon = (name: string): name is IconName => Object.hasOwn(DRAWINGS, name);

export function drawIcon(name: IconName): Promise<Buffer> {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH * DENSITY}" height="${HEIGHT * DENSITY}" viewBox="0 0 ${WIDTH} ${HEIGHT}">${WASHES}${DRAWINGS[name]}</svg>`;
  return sharp(Buffer.from(svg)).webp().toBuffer();
}
