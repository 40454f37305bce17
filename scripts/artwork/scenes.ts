// Still lifes for empty places and good news, 138 by 138, each before the same pale moon.
import { INK, circle, ellipse, group, outline, path, place, stroke, symmetric } from './pen';
import { cloud, ripples } from './landscape';
import { SPIRITS } from './symbols';

const W = 1.8;
const line = (fill: string, width = W) => outline(fill, width);
const moon =
  `<defs><linearGradient id="moon" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FBEBD3"/><stop offset="1" stop-color="#FBEBD3" stop-opacity="0.25"/></linearGradient></defs>` +
  circle(69, 66, 56, 'fill="url(#moon)"');

/** A lotus on its centre line: open, or still a bud. */
export const lotus = (x: number, y: number, scale: number, open: boolean) =>
  place(
    open
      ? path(symmetric('M0 -4 C-12 -8 -24 -14 -34 -12 C-32 0 -16 10 0 10', 0), line('#F3C3B6', W / scale)) +
          path(symmetric('M0 6 C-14 4 -26 -10 -25 -24 C-14 -24 -4 -14 0 -4', 0), line('#EDAFA0', W / scale)) +
          path('M0 8 C-13 0 -15 -20 0 -34 C15 -20 13 0 0 8Z', line('#F6D0C4', W / scale))
      : path('M0 8 C-15 4 -15 -18 0 -34 C15 -18 15 4 0 8Z', line('#EDAFA0', W / scale)) +
          path('M-9 2 C-13 -8 -8 -18 0 -26 C-3 -14 -2 -2 0 8 M9 2 C12 -6 9 -16 4 -22', stroke(W / scale)),
    x,
    y,
    scale,
  );

export const teapot = (x: number, y: number, scale = 1) =>
  place(
    path('M22 -14 C36 -20 36 4 20 2', stroke(4.4)) +
      path('M22 -14 C36 -20 36 4 20 2', stroke(1.4, INK.ochre)) +
      path('M-20 -8 C-28 -8 -28 -18 -36 -19 L-33 -23 C-24 -22 -22 -14 -16 -16Z', line(INK.ochre)) +
      path(symmetric('M0 -20 C-14 -20 -24 -12 -24 -2 C-24 8 -16 13 0 13', 0), line(INK.ochre)) +
      path('M-12 -19 C-8 -25 8 -25 12 -19Z', line(INK.umber)) +
      circle(0, -26, 2.6, line(INK.umber)) +
      path('M-15 -4 C-13 2 -9 5 -4 6', stroke(1.6, INK.pale)),
    x,
    y,
    scale,
  );

export const cup = (x: number, y: number, scale = 1) =>
  place(
    path('M-2 -12 C-6 -16 3 -18 -1 -24 M5 -13 C2 -16 8 -18 5 -21', stroke(1.3, INK.clay)) +
      path('M-12 -7 H12 C12 3 7 8 0 8 C-7 8 -12 3 -12 -7Z', line(INK.paper)) +
      ellipse(0, -7, 12, 3.2, line(INK.ochre)),
    x,
    y,
    scale,
  );

/** A covered river boat. */
export const boat = (x: number, y: number, scale = 1) =>
  place(
    path('M-14 -6 C-14 -22 18 -22 18 -6Z', line(INK.umber)) +
      path('M-6 -6 V-16 M2 -6 V-18 M10 -6 V-16.5', stroke(1.2)) +
      path('M-42 -10 C-30 -4 26 -4 42 -12 C38 2 30 7 18 7 H-22 C-32 7 -38 0 -42 -10Z', line(INK.ochre)) +
      path('M-34 -2 C-20 2 18 2 35 -3', stroke(1.2)),
    x,
    y,
    scale,
  );

export const emptyScroll =
  moon +
  cloud(104, 34, 0.62, INK.gold) +
  path('M31 46 H107 V92 H31Z', line(INK.paper)) +
  path(
    'M40 82 C50 78 54 64 60 58 C63 55 66 57 69 62 C73 68 75 72 79 74 C83 68 87 68 90 72 C93 77 96 80 100 82',
    `${stroke(1.6, INK.clay)} stroke-dasharray="3 4.5"`,
  ) +
  circle(88, 58, 4, `${stroke(1.6, INK.clay)} stroke-dasharray="3 3.4"`) +
  [26, 102]
    .map((x) => path(`M${x + 5} 36 V102`, stroke(6)) + path(`M${x} 41 H${x + 10} V97 H${x}Z`, line(INK.gold)))
    .join('') +
  path('M58 116 L104 108', stroke(5.4)) +
  path('M60 115.6 L103 108.2', stroke(2.4, INK.ochre)) +
  path('M59 112.6 L60 119 C54 122 46 121 40 118 C46 116 50 113 59 112.6Z', line(INK.line));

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
  circle(92, 38, 9, line(INK.pale)) +
  boat(70, 93, 0.9) +
  ripples(70, 106, 92, INK.umber, 0.7);

export const letter =
  moon +
  path('M24 62 L69 34 L114 62 V108 H24Z', line(INK.sand)) +
  path('M36 40 H102 V90 H36Z', line(INK.paper)) +
  path('M46 52 H84 M46 60 H92 M46 68 H76', stroke(W, INK.clay)) +
  path('M24 62 L60 88 H78 L114 62 V105 C114 107 113 108 111 108 H27 C25 108 24 107 24 105Z', line(INK.pale)) +
  path('M25 107 L60 82 C66 78.6 72 78.6 78 82 L113 107', line(INK.pale)) +
  circle(69, 93, 8.4, line(INK.cinnabar)) +
  path(
    'M69 89 C70 92 71 93 73.6 93 C71 94 70 95 69 97.6 C68 95 67 94 64.4 93 C67 93 68 92 69 89Z',
    `fill="${INK.paper}"`,
  ) +
  place(SPIRITS.taohua, 90, 24, 0.95, 0);

export const lotusBud =
  moon +
  path('M72 118 C76 96 66 84 70 62', stroke(2.6, '#5F8A72')) +
  path('M46 118 C44 106 44 100 42 92', stroke(2.6, '#5F8A72')) +
  path('M10 92 C14 80 30 78 42 84 C54 76 70 80 74 92 C66 102 20 102 10 92Z', line('#86AD97')) +
  path('M42 85 V99 M42 85 L22 90 M42 85 L62 90', stroke(1.3, '#5F8A72')) +
  lotus(71, 58, 0.92, false) +
  group(
    path(
      'M0 0 C-12 -12 -26 -12 -27 -7 C-26 -2 -12 0 0 0Z M0 0 C12 -12 26 -12 27 -7 C26 -2 12 0 0 0Z',
      outline('#FDF8EF', 1.4),
    ) +
      path(
        'M0 2 C-10 2 -20 6 -20 10 C-16 13 -6 8 0 2Z M0 2 C10 2 20 6 20 10 C16 13 6 8 0 2Z',
        outline('#FDF8EF', 1.4),
      ) +
      path('M0 0 L1 24', stroke(3)) +
      circle(0, -4, 3.4, line(INK.cinnabar, 1.4)),
    'transform="translate(84 19) rotate(38) scale(0.78)"',
  ) +
  ripples(70, 116, 96, '#5F8A72', 0.6);

export const teaForTwo =
  moon +
  path('M14 114 H124', stroke(W, INK.umber)) +
  teapot(54, 100, 1.05) +
  cup(98, 106, 0.85) +
  cup(118, 106, 0.85);
