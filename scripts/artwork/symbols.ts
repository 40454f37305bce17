// Signs with fixed meaning: taiji, trigrams, the five elements, and the marks of the five spirit groups.
import {
  INK,
  PIGMENT,
  SEPIA,
  around,
  circle,
  fine,
  outline,
  painted,
  path,
  place,
  stroke,
  symmetric,
} from './pen';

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
  taiji(24, 20, 7.2, INK.paper, SEPIA, 0.9) + trigrams(24, 20, 12.4, 8.2, 2.9, 1.3, INK.ochre);

/** 44 by 44, in the middle of the yin and yang pie. */
export const emblem = taiji(22, 22, 21, INK.paper, INK.line, 1);

/** One turn of the taiji while an answer is on its way, 24 by 24; half a turn is not enough, for the sides differ. */
export const waitingMark = Array.from({ length: 24 }, (_, frame) =>
  place(taiji(0, 0, 10.4, INK.cream, INK.ochre, 1.2), 12, 12, 1, frame * 15),
);

/** Each in a box of 48. */
export const ELEMENTS = {
  huo:
    path(
      'M25 4 C26 13 38 18 38 30 C38 39 32 44 24 44 C16 44 10 39 10 30 C10 24 14 21 15 15 C18 17 20 19 20.5 22 C24 17 25 11 25 4Z',
      painted('vermilion'),
    ) +
    path(
      'M24.5 23 C26 28 31.5 30.5 31.5 36 C31.5 40 28 42 24 42 C20 42 17 40 17 36 C17 31 23 29 24.5 23Z',
      painted('gamboge', 0.8),
    ) +
    path('M33.5 22 C35 25 35.6 28 35 31 M14 25 C13 27 12.8 29 13.2 31', fine(0.8)),
  shui:
    path(symmetric('M24 4 C20 13 9 20 9 31 C9 39 16 44 24 44', 24), painted('indigo')) +
    path(
      'M13.4 30 C16 26.4 19 26.4 21.4 30 C23.8 33.6 27 33.6 29.6 30 C31 28 33 27.4 34.6 28.6 M15.6 35.4 C17.8 32.6 20 32.6 22 35.4 C24 38.2 27 38.2 29.2 35.4 M20 40 C21.6 38 23.4 38 25 40',
      fine(0.9, INK.paper),
    ),
  mu:
    path('M24 45 C24.6 36 23.6 30 24 18', fine()) +
    path(symmetric('M24 3 C17 9 16 19 24 25', 24), painted('jade')) +
    path('M24 34 C22 24 13 20 5 21 C7 31 15 36 24 34Z', painted('jade')) +
    path('M24 40 C26 30 35 26 43 27 C41 37 33 42 24 40Z', painted('leaf')) +
    path(
      'M24 8 V25 M24 15 L21 12.4 M24 19 L27 16.4 M10 24 C15 26.5 20 30 24 34 M15 27 L15 23.8 M38 29.6 C33 32.5 28 36 24 40 M33 32.4 L33.4 29.2',
      fine(0.7),
    ),
  jin:
    path(
      'M3 20 C8 22 12 21 15 18 C18 8 30 8 33 18 C36 21 40 22 45 20 C45 31 38 39 24 39 C10 39 3 31 3 20Z',
      painted('gamboge'),
    ) +
    path('M15 18 C15 26 33 26 33 18 M3 20 C7 26 14 28.6 24 28.6 C34 28.6 41 26 45 20', fine(0.8)) +
    path('M18.6 16 C20 12.6 23 11.6 25.6 12', fine(0.9, INK.paper)),
  tu:
    path(
      'M2 40 C8 36 10 24 15 17 C17 14 19 14 21 17 C23 21 24 23 26 26 C28 22 30 20 32 22 C36 27 40 37 46 40Z',
      painted('ochre'),
    ) +
    path(
      'M17.6 19 C17 24 14 26 14.4 31 M20 22 C20.6 26 19 29 20.6 33 M31 25 C31 29 29 31 30 35 M34 29 C34.4 32 33.8 34 35 36.4',
      fine(0.7),
    ) +
    path('M4 43.4 H27 M33 43.4 H44', fine(0.8)),
};

/** Drawn in a box of 32 and shown at 16 points, so each is one plain thing under a line of double width. */
const SMALL = 1.8;
export const SPIRITS = {
  /** Somebody with a light about them. */
  guiren:
    circle(16, 13.6, 12, painted('gamboge', 1.1)) +
    path('M4 31 C4 24.4 9.6 21.4 16 21.4 C22.4 21.4 28 24.4 28 31Z', painted('vermilion', SMALL)) +
    path('M11.8 21.8 L16 27.4 L20.2 21.8', outline(INK.paper, 1.4, SEPIA)) +
    circle(16, 15.4, 6, outline('#F8E4CC', SMALL, SEPIA)) +
    path(
      'M9.9 15.6 C9 9.4 12.4 8 16 8 C19.6 8 23 9.4 22.1 15.6 C20.4 12.8 18.4 12 16 12 C13.6 12 11.6 12.8 9.9 15.6Z',
      painted('bark', 1.2),
    ) +
    circle(16, 5.8, 2.6, painted('bark', 1.2)),
  youqian:
    circle(16, 16, 13.4, painted('gamboge', SMALL)) +
    circle(16, 16, 10.6, fine(0.9)) +
    path('M12 12 H20 V20 H12Z', outline(INK.paper, SMALL, SEPIA)),
  congming:
    path(
      'M16 10 C12 6.5 7 6 2 7 V25 C7 24 12 24.5 16 28 C20 24.5 25 24 30 25 V7 C25 6 20 6.5 16 10Z',
      painted('indigo', SMALL),
    ) +
    path('M16 10 C20 6.5 25 6 30 7 V25 C25 24 20 24.5 16 28Z', outline(INK.paper, SMALL, SEPIA)) +
    path('M20 14 L26 12.8 M20 19 L26 17.8', fine(1.3)),
  lingdao:
    path('M7 4 V30.6', fine(2.1)) +
    path(
      'M7 6 C13 3.6 17 9.6 29.6 7.6 L25 14.6 L29.6 21.6 C17 23.6 13 17.6 7 20Z',
      painted('vermilion', SMALL),
    ) +
    circle(15, 12.8, 3, outline(PIGMENT.gamboge, 1.1, SEPIA)),
  taohua: blossom(16, 16.5, 1, SMALL),
};

/** A peach blossom, 30 wide at its own size; the line keeps its width at every scale. */
export function blossom(x: number, y: number, scale: number, width: number): string {
  return place(
    around(0, 0, 5, () =>
      path(
        'M0 -2 C-8 -6 -7 -14 -3 -14.5 L0 -12.6 L3 -14.5 C7 -14 8 -6 0 -2Z',
        painted('rouge', width / scale),
      ),
    ) +
      around(0, 0, 5, () => path('M0 -2.6 V-7.4', fine((0.7 * width) / scale, INK.cinnabar))) +
      circle(0, 0, 2.6, painted('gamboge', (0.7 * width) / scale)),
    x,
    y,
    scale,
  );
}
