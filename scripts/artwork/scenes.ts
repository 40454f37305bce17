// Still lifes for empty places and good news, 138 by 138, each before the same pale moon.
import { cloud, ripples } from './landscape';
import { INK, PIGMENT, circle, ellipse, fine, group, painted, path, place, symmetric } from './pen';
import { blossom } from './symbols';

const W = 1.1;
export const STEM = '#6F8F7A';
const VEIN = '#B5705E';
const moon =
  `<defs><linearGradient id="moon" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FBEBD3"/><stop offset="1" stop-color="#FBEBD3" stop-opacity="0.25"/></linearGradient></defs>` +
  circle(69, 66, 56, 'fill="url(#moon)"');

/** A lotus on its centre line: open, or still a bud. */
export function lotus(x: number, y: number, scale: number, open: boolean): string {
  const line = W / scale;
  const vein = 0.6 / scale;
  return place(
    open
      ? path(symmetric('M0 -4 C-12 -8 -24 -14 -34 -12 C-32 0 -16 10 0 10', 0), painted('blossom', line)) +
          path(symmetric('M0 6 C-14 4 -26 -10 -25 -24 C-14 -24 -4 -14 0 -4', 0), painted('rouge', line)) +
          path('M0 8 C-13 0 -15 -20 0 -34 C15 -20 13 0 0 8Z', painted('blossom', line)) +
          path(
            'M0 -28 V4 M-4.6 -22 C-7 -12 -6 -4 -2 3 M4.6 -22 C7 -12 6 -4 2 3 M-22 -20 C-20 -10 -14 -2 -8 2 M22 -20 C20 -10 14 -2 8 2 M-29 -9 C-24 0 -16 5 -8 7 M29 -9 C24 0 16 5 8 7',
            fine(vein, VEIN),
          )
      : path('M0 8 C-15 4 -15 -18 0 -34 C15 -18 15 4 0 8Z', painted('rouge', line)) +
          path('M-9 2 C-13 -8 -8 -18 0 -26 C-3 -14 -2 -2 0 8 M9 2 C12 -6 9 -16 4 -22', fine(0.8 / scale)) +
          path('M-5 -2 C-7 -8 -5 -14 -2 -18 M4 0 C6 -6 5 -12 3 -16', fine(vein, VEIN)),
    x,
    y,
    scale,
  );
}

export const teapot = (x: number, y: number, scale = 1) =>
  place(
    path('M21 -13 C38 -21 38 6 18 3 L19 -0.6 C32 1 32 -14 22.6 -9.4Z', painted('ochre', W)) +
      path('M-20 -8 C-28 -8 -28 -18 -36 -19 L-33 -23 C-24 -22 -22 -14 -16 -16Z', painted('ochre', W)) +
      path(symmetric('M0 -20 C-14 -20 -24 -12 -24 -2 C-24 8 -16 13 0 13', 0), painted('ochre', W)) +
      path('M-13 -18.6 C-8 -25 8 -25 13 -18.6 C6 -16.4 -6 -16.4 -13 -18.6Z', painted('umber', W)) +
      circle(0, -25.6, 2.4, painted('umber', W)) +
      path('M-22.6 -7 C-12 -3.6 12 -3.6 22.6 -7 M-16 10 H16', fine(0.7)) +
      path('M-6 5 C-3 0 2 0 3 3.4 C3.6 6 0 6.6 0 4.4 M3 3.4 C6 0.6 10 2 9 5', fine(0.8, INK.paper)),
    x,
    y,
    scale,
  );

export const cup = (x: number, y: number, scale = 1) =>
  place(
    path('M-2 -12 C-6 -16 3 -18 -1 -24 M5 -13 C2 -16 8 -18 5 -21', fine(0.9, INK.clay)) +
      path('M-12 -7 H12 C12 3 7 8 0 8 C-7 8 -12 3 -12 -7Z', painted('paper', W)) +
      ellipse(0, -7, 12, 3, painted('ochre', W)) +
      path('M-9.6 1 C-4 3.4 4 3.4 9.6 1', fine(0.7, PIGMENT.indigo)),
    x,
    y,
    scale,
  );

/** A covered river boat. */
export const boat = (x: number, y: number, scale = 1) =>
  place(
    path('M-14 -6 C-14 -22 18 -22 18 -6Z', painted('umber', W)) +
      path('M-9 -6 V-14 M-4 -6 V-17 M1 -6 V-18 M6 -6 V-17.6 M11 -6 V-15.6 M-13 -11 H17', fine(0.7)) +
      path('M-42 -10 C-30 -4 26 -4 42 -12 C38 2 30 7 18 7 H-22 C-32 7 -38 0 -42 -10Z', painted('ochre', W)) +
      path('M-36 -3 C-20 2 20 2 37 -4 M-30 2.6 C-16 5 16 5 30 2', fine(0.7)),
    x,
    y,
    scale,
  );

export const emptyScroll =
  moon +
  cloud(104, 34, 0.62, INK.gold) +
  path('M31 46 H107 V92 H31Z', painted('paper', W)) +
  path('M34 49 H104 V89 H34Z', fine(0.6, INK.clay)) +
  path(
    'M40 82 C50 78 54 64 60 58 C63 55 66 57 69 62 C73 68 75 72 79 74 C83 68 87 68 90 72 C93 77 96 80 100 82',
    `${fine(1.1, INK.clay)} stroke-dasharray="2.4 3.4"`,
  ) +
  circle(88, 58, 4, `${fine(1.1, INK.clay)} stroke-dasharray="2.4 2.6"`) +
  [26, 102]
    .map(
      (x) =>
        path(`M${x + 3.4} 35 H${x + 6.6} V103 H${x + 3.4}Z`, painted('umber', W)) +
        path(`M${x} 41 H${x + 10} V97 H${x}Z`, painted('tan', W)) +
        path(`M${x} 45 H${x + 10} M${x} 93 H${x + 10}`, fine(0.7)),
    )
    .join('') +
  path('M59.4 113.6 L103.4 106.6 L104 109.6 L60 117Z', painted('ochre', W)) +
  path('M63 113 L63.6 116.4 M67 112.4 L67.6 115.8', fine(0.7)) +
  path('M59.4 112.4 L60.4 118.4 C54 121.4 46 120.8 39 117.6 C46 116 51 113 59.4 112.4Z', painted('bark', W));

export const farewell =
  moon +
  path(
    'M16 86 C30 82 40 60 50 50 C53 47 56 48 59 52 C68 66 78 80 92 86Z',
    `fill="${INK.clay}" opacity="0.55"`,
  ) +
  path(
    'M66 86 C80 82 88 68 96 62 C99 60 102 61 105 65 C110 74 116 82 124 86Z',
    `fill="${INK.clay}" opacity="0.35"`,
  ) +
  circle(92, 38, 9, painted('gamboge', W)) +
  boat(70, 93, 0.9) +
  ripples(70, 106, 92, INK.umber, 0.7);

export const letter =
  moon +
  path('M24 62 L69 34 L114 62 V108 H24Z', painted('tan', W)) +
  path('M36 40 H102 V90 H36Z', painted('paper', W)) +
  path('M46 50 H88 M46 57 H92 M46 64 H78 M46 71 H88', fine(0.9, INK.clay)) +
  path(
    'M24 62 L60 88 H78 L114 62 V105 C114 107 113 108 111 108 H27 C25 108 24 107 24 105Z',
    painted('tan', W),
  ) +
  path('M25 107 L60 82 C66 78.6 72 78.6 78 82 L113 107Z', painted('tan', W)) +
  circle(69, 94, 7.6, painted('vermilion', W)) +
  path(
    'M69 89.8 C70 93 71 94 73.4 94 C71 95 70 96 69 98.4 C68 96 67 95 64.6 94 C67 94 68 93 69 89.8Z',
    `fill="${INK.paper}"`,
  ) +
  blossom(106, 40, 0.9, W);

/** It rests on the bud; seen from above, 54 wide. */
const dragonfly = group(
  path(
    'M0 0 C-12 -12 -26 -12 -27 -7 C-26 -2 -12 0 0 0Z M0 0 C12 -12 26 -12 27 -7 C26 -2 12 0 0 0Z M0 2 C-10 2 -20 6 -20 10 C-16 13 -6 8 0 2Z M0 2 C10 2 20 6 20 10 C16 13 6 8 0 2Z',
    painted('paper', 1),
  ) +
    path(
      'M-3 -2 C-12 -6 -18 -8 -24 -7.6 M3 -2 C12 -6 18 -8 24 -7.6 M-3 3.6 C-9 5 -13 7 -17 9.6 M3 3.6 C9 5 13 7 17 9.6',
      fine(0.5),
    ) +
    path('M0 0 L1 24', fine(2, INK.umber)) +
    circle(0, -3, 2.8, painted('vermilion', 1)),
  'transform="translate(84 19) rotate(38) scale(0.78)"',
);

export const lotusBud =
  moon +
  path('M72 118 C76 96 66 84 70 62 M46 118 C44 106 44 100 42 92', fine(1.8, STEM)) +
  path('M10 92 C14 80 30 78 42 84 C54 76 70 80 74 92 C66 102 20 102 10 92Z', painted('jade', W)) +
  path(
    'M42 85 V98.6 M42 86 L20 89 M42 86 L64 89 M42 86 L26 95.6 M42 86 L58 95.6 M42 86 L30 83.6 M42 86 L54 82.8',
    fine(0.7, STEM),
  ) +
  lotus(71, 58, 0.92, false) +
  dragonfly +
  ripples(70, 116, 96, STEM, 0.6);

export const teaForTwo =
  moon +
  path('M14 114 H124', fine(W, INK.umber)) +
  teapot(54, 100, 1.05) +
  cup(98, 106, 0.85) +
  cup(118, 106, 0.85);
