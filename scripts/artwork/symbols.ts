// Signs with fixed meaning: taiji, trigrams, the five elements, and the marks of the five spirit groups.
import { INK, around, circle, ellipse, outline, path, place, stroke, symmetric } from './pen';

/** Yang holds the top with its head, yin the bottom. */
export function taiji(
  x: number,
  y: number,
  r: number,
  yang: string = INK.paper,
  yin: string = INK.line,
  width = 1.5,
): string {
  const h = r / 2;
  return (
    circle(x, y, r, `fill="${yang}"`) +
    path(
      `M${x} ${y - r} A${r} ${r} 0 0 1 ${x} ${y + r} A${h} ${h} 0 0 1 ${x} ${y} A${h} ${h} 0 0 0 ${x} ${y - r}Z`,
      `fill="${yin}"`,
    ) +
    circle(x, y - h, r * 0.15, `fill="${yin}"`) +
    circle(x, y + h, r * 0.15, `fill="${yang}"`) +
    circle(x, y, r, stroke(width, yin))
  );
}

/** The eight trigrams clockwise from heaven; each lists its lines from the centre outwards, 1 for an unbroken one. */
const TRIGRAMS = ['111', '011', '010', '001', '000', '100', '101', '110'];

export function trigrams(
  x: number,
  y: number,
  inner: number,
  length: number,
  gap: number,
  width: number,
  colour: string,
): string {
  const cap = `stroke="${colour}" stroke-width="${width}"`;
  return around(x, y, 8, (index) =>
    [...(TRIGRAMS[index] ?? '')]
      .map((unbroken, line) => {
        const at = -inner - line * gap;
        const half = length / 2;
        const split = length * 0.11;
        return unbroken === '1'
          ? path(`M${-half} ${at} H${half}`, cap)
          : path(`M${-half} ${at} H${-split} M${split} ${at} H${half}`, cap);
      })
      .join(''),
  );
}

/** 48 by 40: it stands in the icon row of the home screen. */
export const bagua =
  taiji(24, 20, 7.2, INK.paper, INK.line, 1.2) + trigrams(24, 20, 12.4, 8.2, 2.9, 1.7, INK.ochre);

/** 44 by 44, in the middle of the yin and yang pie. */
export const emblem = taiji(22, 22, 20.5, INK.paper, INK.line, 1.5);

/** One turn of the taiji while an answer is on its way, 24 by 24; half a turn is not enough, for the sides differ. */
export const waitingMark = Array.from({ length: 24 }, (_, frame) =>
  place(taiji(0, 0, 10.4, INK.cream, INK.ochre, 1.2), 12, 12, 1, frame * 15),
);

const W = 2;
const line = (fill: string) => outline(fill, W);

/** Each in a box of 48. */
export const ELEMENTS = {
  huo:
    path(
      'M25 4 C26 13 38 18 38 30 C38 39 32 44 24 44 C16 44 10 39 10 30 C10 24 14 21 15 15 C18 17 20 19 20.5 22 C24 17 25 11 25 4Z',
      line(INK.fire),
    ) +
    path(
      'M24.5 24 C26 29 31 31 31 36 C31 40 28 42 24 42 C20 42 17.5 40 17.5 36 C17.5 31 23 30 24.5 24Z',
      `fill="${INK.pale}"`,
    ),
  shui:
    path(symmetric('M24 4 C20 13 9 20 9 31 C9 39 16 44 24 44', 24), line(INK.water)) +
    path(
      'M15 31 C18 27.5 21 27.5 24 31 C27 34.5 30 34.5 33 31 M18 37.5 C20 35.5 22 35.5 24 37.5 C26 39.5 28 39.5 30 37.5',
      stroke(W, INK.paper),
    ),
  mu:
    path('M24 45 V20', stroke(W)) +
    path(symmetric('M24 3 C17 9 16 19 24 25', 24), line(INK.wood)) +
    path('M24 34 C22 24 13 20 5 21 C7 31 15 36 24 34Z', line(INK.wood)) +
    path('M24 40 C26 30 35 26 43 27 C41 37 33 42 24 40Z', line(INK.wood)) +
    path('M24 12 V22 M11 24.5 C15 26.5 20 30 24 34 M37 30.5 C33 32.5 28 36 24 40', stroke(1.4)),
  jin:
    path(
      'M3 20 C8 22 12 21 15 18 C18 8 30 8 33 18 C36 21 40 22 45 20 C45 31 38 39 24 39 C10 39 3 31 3 20Z',
      line(INK.metal),
    ) +
    path('M15 18 C15 26 33 26 33 18', stroke(W)) +
    path('M10 29 C12 32 15 34 19 35', stroke(W, INK.paper)),
  tu:
    path(
      'M2 40 C8 36 10 24 15 17 C17 14 19 14 21 17 C23 21 24 23 26 26 C28 22 30 20 32 22 C36 27 40 37 46 40Z',
      line(INK.earth),
    ) + path('M12 31 C16 28 19 34 23 31 M29 34 C32 31 34 35 37 33', stroke(W, INK.pale)),
};

/** Shown at 16 points, so each is one plain thing. Drawn in a box of 32. */
export const SPIRITS = {
  /** An official: the one whose word opens doors. */
  guiren:
    path('M5 31 C5 23 10 20 16 20 C22 20 27 23 27 31Z', line(INK.cinnabar)) +
    path('M12.5 20.5 L16 25 L19.5 20.5', outline(INK.paper, 1.6)) +
    circle(16, 14, 6.2, line('#F6DDBF')) +
    path(
      'M9.4 12.4 V8.5 C9.4 6.6 11 6 12.4 6 C12.4 2.8 14 1.6 16 1.6 C18 1.6 19.6 2.8 19.6 6 C21 6 22.6 6.6 22.6 8.5 V12.4Z',
      outline(INK.line, 1.4),
    ) +
    path('M9 10.5 H7 M23 10.5 H25', stroke(1.6)) +
    ellipse(4.4, 10.5, 3, 1.9, outline(INK.line, 1)) +
    ellipse(27.6, 10.5, 3, 1.9, outline(INK.line, 1)) +
    path('M12.2 15 C12.8 15.9 13.8 15.9 14.4 15 M17.6 15 C18.2 15.9 19.2 15.9 19.8 15', stroke(1.1)),
  youqian:
    circle(16, 16, 13.5, line(INK.metal)) +
    path('M11 11 H21 V21 H11Z', line(INK.paper)) +
    path('M16 5 V7.4 M16 24.6 V27 M5 16 H7.4 M24.6 16 H27', stroke(W, INK.earth)),
  congming:
    path(
      'M16 10 C12 6.5 7 6 2 7 V25 C7 24 12 24.5 16 28 C20 24.5 25 24 30 25 V7 C25 6 20 6.5 16 10Z',
      line(INK.paper),
    ) +
    path('M16 10 C12 6.5 7 6 2 7 V25 C7 24 12 24.5 16 28Z', line(INK.water)) +
    path('M20.5 13.5 L26 12.3 M20.5 18.5 L26 17.3', stroke(W)),
  lingdao:
    path('M7 6 V30', stroke(2.4)) +
    path('M7 7.5 L30 15.5 L7 23.5Z', line(INK.cinnabar)) +
    path('M10.5 12.4 L19.5 15.5 L10.5 18.6Z', `fill="${INK.metal}"`) +
    path('M7 0.8 L9.2 5 L7 7.4 L4.8 5Z', outline(INK.metal, 1.4)),
  taohua:
    around(16, 16.5, 5, () =>
      path('M0 -2 C-8 -6 -7 -14 -3 -14.5 L0 -12.5 L3 -14.5 C7 -14 8 -6 0 -2Z', outline('#EFA9A0', 1.8)),
    ) +
    circle(16, 16.5, 3.2, `fill="${INK.metal}"`) +
    around(16, 16.5, 5, () => path('M0 -3 V-7', stroke(1.2, INK.cinnabar))),
};
