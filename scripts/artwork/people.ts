// Faces: the guide who greets newcomers, sun and moon, and the avatar of those who have none yet.
import { INK, around, circle, ellipse, medallion, outline, path, stroke, symmetric, twice } from './pen';

const W = 2.4;
const line = (fill: string, width = W) => outline(fill, width);
const SKIN = '#F6DDBF';
const HAIR = '#5A4130';
const lid = (x: number, y: number, s = 1) =>
  path(
    `M${x + 4.6 * s} ${y - s} C${x + 2.2 * s} ${y + 3 * s} ${x - 2.2 * s} ${y + 3 * s} ${x - 4.6 * s} ${y - s}`,
    stroke(2.1),
  );

/** The right lapel of a robe lies under the left one; the other way round is for the dead. */
const robe = (cloth: string, collar: string) =>
  path('M6 100 C8 82 22 74 40 69 L48 76 L56 69 C74 74 88 82 90 100Z', line(cloth)) +
  path('M39 67 L36 70 L46 84 L49.5 80Z', line(collar, 2)) +
  path('M57 67 L61 70.5 L42 100 H33Z', line(collar, 2));

/** In a box of 96. */
export const guide = medallion(
  INK.wood,
  circle(48, 43, 30, `fill="${INK.pale}" opacity="0.75"`) +
    path(symmetric('M48 20 C32 20 26 32 27 46 C27 58 24 66 21 74 C30 80 40 78 48 78', 48), line(HAIR)) +
    path('M41 56 V70 L48 78 L55 70 V56Z', line(SKIN)) +
    robe('#86AD97', INK.paper) +
    path(symmetric('M48 25 C36 25 32.5 34 33 44 C33.5 55 41 63 48 63', 48), line(SKIN)) +
    path('M48 23 C35 20 28 31 31 48 C34 42 45 40 48 28 C51 40 62 42 65 48 C68 31 61 20 48 23Z', line(HAIR)) +
    path('M33 13.5 H63', stroke(2.6, INK.ochre)) +
    circle(48, 14, 7.6, line(HAIR)) +
    circle(64.5, 13.5, 2.6, `fill="${INK.cinnabar}"`) +
    twice(
      lid(41, 47, 0.92) +
        path('M37 41.5 C39 39.8 42 39.8 44 41', stroke(1.4)) +
        ellipse(38, 53, 3, 1.9, `fill="${INK.cinnabar}" opacity="0.22"`),
      48,
    ) +
    path('M48 36 C49.6 38 49.6 39.8 48 41 C46.4 39.8 46.4 38 48 36Z', `fill="${INK.cinnabar}"`) +
    path('M47.4 50.5 C48.2 51.2 48.8 51.2 49.4 50.8', stroke(1.4)) +
    path('M45 56.2 C46.6 57.8 49.4 57.8 51 56.2', stroke(2, INK.cinnabar)),
);

export const avatar = (cloth: string, hair: string, skin: string) =>
  medallion(
    INK.ochre,
    path('M40 54 V70 L48 78 L56 70 V54Z', line(skin)) +
      robe(cloth, INK.paper) +
      circle(48, 42, 18, line(skin)) +
      path(
        'M30 44 C27 26 37 18 48 18 C59 18 69 26 66 44 C62 34 56 32 48 32 C40 32 34 34 30 44Z',
        line(hair),
      ) +
      circle(48, 14.5, 6.4, line(hair)),
  );

/** Light and dark, 96 by 96. */
export const sunFace =
  around(48, 48, 12, (index) =>
    index % 2
      ? path('M0 -31 V-37', stroke(3, INK.ochre))
      : path('M-5 -30 C-4 -36 3 -38 0 -45 C7 -41 7 -35 5 -30Z', line(INK.gold, 2.2)),
  ) +
  circle(48, 48, 25, line('#EFC27C')) +
  twice(lid(39, 46) + ellipse(34, 55, 4, 2.6, `fill="${INK.cinnabar}" opacity="0.3"`), 48) +
  path('M41 57 C44.5 61 51.5 61 55 57', stroke(2.2));

export const moonFace =
  path(
    'M60 10 C34 8 14 26 14 49 C14 72 34 88 58 86 C46 79 39 68 39 52 C39 34 47 18 60 10Z',
    line('#C9D3E4'),
  ) +
  lid(29, 50, 0.9) +
  path('M30 63 C32 65.5 36 65.5 38 63.5', stroke(2.2)) +
  ellipse(24, 58, 3.2, 2.2, `fill="${INK.cinnabar}" opacity="0.25"`) +
  path(
    'M58 66 H82 C88 66 89 59 84 57.5 C81 56.8 79.6 60 82 61.4 M76 60 C76 52 66 51 63.6 56.6 C62 60 66.6 62 68.4 59',
    stroke(2.2, INK.umber),
  ) +
  [
    [72, 26, 3.4],
    [84, 40, 2.2],
    [60, 38, 2],
  ]
    .map(([x = 0, y = 0, r = 0]) =>
      path(
        `M${x} ${y - r * 1.8} L${x + r * 0.5} ${y - r * 0.5} L${x + r * 1.8} ${y} L${x + r * 0.5} ${y + r * 0.5} L${x} ${y + r * 1.8} L${x - r * 0.5} ${y + r * 0.5} L${x - r * 1.8} ${y} L${x - r * 0.5} ${y - r * 0.5}Z`,
        `fill="${INK.gold}"`,
      ),
    )
    .join('');
