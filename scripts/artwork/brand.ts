// The mark: a mountain in mist, held in balance by sun above and moon below; with seal, compass ring and loading ring.
import { INK, around, circle, group, path, polar, round, stroke } from './pen';
import { trigrams } from './symbols';

const scenery = (growth: number) =>
  `<defs><linearGradient id="peak" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${INK.line}"/><stop offset="1" stop-color="#8A5A1E"/></linearGradient>` +
  `<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FCF3E4"/><stop offset="1" stop-color="${INK.pale}"/></linearGradient></defs>` +
  '<rect x="4" y="4" width="72" height="72" fill="url(#sky)"/>' +
  circle(55.5, 53 - 17 * growth, 6.4, `fill="${INK.cinnabar}"`) +
  path(
    'M3 50 C11 46 16 35 21 25.5 C23 21.6 24.6 19.4 26 17.4 C27.2 15.8 28.8 15.8 30 17.4 C38 28 42.5 53 56 53 C66 53 71 45 78 36 V80 H3Z',
    'fill="url(#peak)"',
  ) +
  circle(27.5, 42, 4.6, `fill="${INK.pale}" opacity="${round(growth)}"`) +
  path(
    'M3 59 C18 53 28 57 39 61 C50 65 60 64 77 56 C62 68.5 48 69 37 65 C27 61.5 18 58 3 59Z',
    `fill="${INK.gold}"`,
  ) +
  path('M22 70 C32 67 42 72.5 58 69 C48 76 34 74.5 22 70Z', `fill="${INK.gold}" opacity="0.65"`);

/** `growth` from 0 (a mountain before sunrise) to 1 (the whole mark). Drawn in a box of 80. */
export function mark(growth = 1): string {
  const ring =
    growth === 1
      ? circle(40, 40, 38, stroke(1.8, INK.ochre))
      : growth > 0
        ? path(brushArc(40, 40, 38, 1.8, 360 * growth), `fill="${INK.ochre}"`)
        : '';
  return (
    '<defs><clipPath id="mark"><circle cx="40" cy="40" r="35.5"/></clipPath></defs>' +
    group(scenery(growth), 'clip-path="url(#mark)"') +
    ring
  );
}

/** The same scenery to all four edges, in a box of 64. */
export const markInSquare = group(scenery(1), 'transform="translate(-8 -8)"');

/** 嵐 and 衡, cut in straight strokes as on a seal; each in a box of 100. */
const LAN =
  'M50 0 V30 M16 10 V30 H84 V10 M12 98 V42 H88 V98 M32 55 H68 M34 66 H66 V80 H34Z M50 55 V94 M28 94 H72';
const HENG =
  'M16 2 L4 18 M18 24 L4 42 M11 36 V98 M44 0 L33 13 M41 7 H58 L53 19 M34 21 H67 V53 H34Z M50.5 21 V53 M34 37 H67 M28 65 H73 M50.5 53 V65 L46 80 L28 97 M51 68 L57 82 L73 97 M80 10 H98 M77 36 H100 M89 36 V95 L81 90';

/** Drawn in a box of 21 by 36. */
export const seal =
  path(
    'M2.6 0.5 C7 0.2 14 0.7 18.6 0.4 C20.2 0.4 20.7 1.2 20.6 2.8 C20.4 12 20.8 24 20.6 33.4 C20.6 35 20 35.7 18.4 35.6 C13 35.4 8 35.8 2.6 35.6 C1 35.6 0.4 35 0.4 33.2 C0.6 24 0.2 12 0.4 2.6 C0.4 1.2 1 0.5 2.6 0.5Z',
    `fill="${INK.cinnabar}"`,
  ) +
  [LAN, HENG]
    .map((character, index) =>
      group(
        path(character, `fill="none" stroke="${INK.paper}" stroke-width="7.2" stroke-linejoin="round"`),
        `transform="translate(3.2 ${3 + index * 16}) scale(0.146 0.14)"`,
      ),
    )
    .join('');

/**
 * The compass ring behind the name, in a box of 154: 24 solar terms, eight trigrams. It fades where the name crosses it,
 * so that no line runs through a letter.
 */
export const compassRing =
  '<defs><linearGradient id="clearing" x1="0" y1="0" x2="0" y2="1">' +
  [
    [0.3, 1],
    [0.37, 0],
    [0.63, 0],
    [0.7, 1],
  ]
    .map(([at, light = 0]) => `<stop offset="${at}" stop-color="${light ? '#FFFFFF' : '#000000'}"/>`)
    .join('') +
  '</linearGradient><mask id="name"><rect width="154" height="154" fill="url(#clearing)"/></mask></defs>' +
  group(
    circle(77, 77, 75.5, stroke(1.5, INK.brown)) +
      circle(77, 77, 71, stroke(0.75, INK.brown)) +
      around(77, 77, 24, (index) => path(index % 3 ? 'M0 -71 V-68' : 'M0 -71 V-65.5', stroke(1, INK.brown))) +
      trigrams(77, 77, 53, 13, 3.6, 1.5, INK.brown) +
      circle(77, 77, 49, stroke(0.75, INK.brown)),
    'mask="url(#name)"',
  );

/** An arc that grows out of nothing, as a brush does; clockwise from twelve o'clock. */
function brushArc(x: number, y: number, radius: number, width: number, degrees: number): string {
  const steps = 48;
  const side = (sign: number) =>
    Array.from({ length: steps + 1 }, (_, index) => {
      const part = index / steps;
      const half = (width / 2) * Math.sin((Math.min(1, part * 1.05) * Math.PI) / 2) ** 0.8;
      return polar(x, y, round(radius + sign * half), part * degrees).join(' ');
    });
  return `M${side(1).join(' L')} L${side(-1).reverse().join(' L')}Z`;
}

/** In a box of 48; the app turns it. */
export const loadingRing =
  circle(24, 24, 19, stroke(2, INK.sand)) +
  path(brushArc(24, 24, 19, 5, 285), `fill="${INK.gold}"`) +
  circle(...polar(24, 24, 19, 285), 3.6, `fill="${INK.ochre}"`);
