// Distance is drawn as in ink painting: ridges that are dark at the crest and dissolve into mist below.
import { INK, circle, ellipse, fine, group, path, place, round } from './pen';

/** The same numbers for the same seed, so that each run draws the same picture. */
export function dice(seed: number): () => number {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

/**
 * A range on the line `base`. Each peak is written as its place, its height and how far its slope runs out. `ink` is the
 * opacity at the highest crest; `fade` below that crest nothing is left.
 */
export function ridge(width: number, base: number, peaks: string, colour: string, ink: number, fade: number) {
  const mountains = peaks.split(' ').map((peak) => {
    const [at = 0, height = 0, spread = 1] = peak.split(',').map(Number);
    return { at, height, spread };
  });
  const seed = mountains.reduce((sum, { at, height }) => sum * 31 + at + height, base);
  const roll = dice(seed);
  const waves = [0, 1, 2, 3].map((octave) => ({
    length: width / (5 * 2.1 ** octave),
    size: 0.055 / 1.8 ** octave,
    shift: roll() * 7,
  }));
  const crest = (x: number) => {
    const heights = mountains.map(
      ({ at, height, spread }) => height * Math.exp(-((Math.abs(x - at) / spread) ** 1.35)),
    );
    const highest = Math.max(...heights);
    // Where slopes meet they lift each other a little, so that valleys are round.
    const rise = highest + 0.12 * (heights.reduce((sum, height) => sum + height, 0) - highest);
    return (
      rise *
      waves.reduce((rough, wave) => rough + wave.size * Math.sin((x / wave.length) * 6.28 + wave.shift), 1)
    );
  };
  const step = width / 160;
  const outline = Array.from({ length: 163 }, (_, index) => {
    const x = (index - 1) * step;
    return `${round(x)} ${round(base - crest(x))}`;
  });
  const top = base - Math.max(...mountains.map(({ height }) => height));
  const bottom = top + fade;
  const id = `ridge${seed}`;
  return (
    `<defs><linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="0" y1="${top}" x2="0" y2="${bottom}">` +
    `<stop offset="0" stop-color="${colour}" stop-opacity="${ink}"/>` +
    `<stop offset="0.45" stop-color="${colour}" stop-opacity="${round(ink * 0.62)}"/>` +
    `<stop offset="1" stop-color="${colour}" stop-opacity="0"/></linearGradient></defs>` +
    path(`M${outline.join(' L')} V${bottom + 2} H${-step}Z`, `fill="url(#${id})"`)
  );
}

/** Paper that grows darker or lighter towards its lower edge. */
export const sheet = (width: number, height: number, top: string, bottom: string) =>
  `<defs><linearGradient id="sheet" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient></defs>` +
  `<rect width="${width}" height="${height}" fill="url(#sheet)"/>`;

export function mist(
  x: number,
  y: number,
  rx: number,
  ry: number,
  opacity = 0.8,
  colour: string = INK.paper,
): string {
  const id = `mist${colour.slice(1)}${Math.round(opacity * 100)}`;
  return (
    `<defs><radialGradient id="${id}"><stop offset="0" stop-color="${colour}" stop-opacity="${opacity}"/>` +
    `<stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient></defs>` +
    ellipse(x, y, rx, ry, `fill="url(#${id})"`)
  );
}

/** Geese far away. */
export const birds = (x: number, y: number, size = 1, colour: string = INK.line) =>
  [
    [0, 0, 1],
    [13, -5, 0.8],
    [22, 3, 0.65],
  ]
    .map(([dx = 0, dy = 0, scale = 1]) =>
      place(
        path('M-6 -2 C-4 -4 -1.5 -3 0 0 C1.5 -3 4 -4 6 -2', fine(1, colour)),
        x + dx * size,
        y + dy * size,
        scale * size,
      ),
    )
    .join('');

/** A pine as painters shorten it: a leaning trunk with flat clouds of needles. */
export const pine = (x: number, y: number, scale = 1, colour: string = INK.line, needles = '#5F7F6B') =>
  place(
    path(
      'M0 0 C2 -10 -3 -16 1 -26 C3 -32 8 -36 10 -42 M0 -18 C-5 -22 -9 -22 -13 -23 M3 -30 C9 -29 13 -28 18 -29',
      fine(1.8, colour),
    ) +
      ['-14 -25 11', '10 -44 13', '19 -31 10', '-3 -36 9']
        .map((spot) => {
          const [cx = 0, cy = 0, r = 0] = spot.split(' ').map(Number);
          return path(
            `M${cx - r} ${cy + 2} C${cx - r} ${cy - 3} ${cx - r * 0.5} ${cy - 5} ${cx - r * 0.2} ${cy - 4} C${cx + r * 0.1} ${cy - 8} ${cx + r * 0.7} ${cy - 5} ${cx + r * 0.7} ${cy - 2.5} C${cx + r * 1.1} ${cy - 2} ${cx + r} ${cy + 2} ${cx + r * 0.8} ${cy + 2}Z`,
            `fill="${needles}"`,
          );
        })
        .join(''),
    x,
    y,
    scale,
  );

/** A cloud as carved on eaves: one line that curls into itself. */
export const cloud = (x: number, y: number, scale = 1, colour: string = INK.gold) =>
  place(
    path(
      'M-34 0 H30 C38 0 40 -9 33 -11 C28 -12 26 -7 30 -5 M22 -8 C22 -18 8 -20 4 -12 C2 -7 9 -4 12 -9 M2 -14 C-4 -20 -14 -16 -13 -8 C-12 -3 -5 -4 -6 -8 M-14 -8 C-22 -12 -28 -6 -26 -2',
      fine(1.1 / scale, colour),
    ),
    x,
    y,
    scale,
  );

/** Still water: a few strokes that grow shorter with distance. */
export const ripples = (x: number, y: number, width: number, colour: string = INK.umber, opacity = 0.5) =>
  group(
    [
      [0, 0, 1],
      [0.22, 5, 0.55],
      [-0.2, 9, 0.7],
      [0.1, 14, 0.35],
    ]
      .map(([dx = 0, dy = 0, part = 1]) =>
        path(`M${round(x + (dx - part / 2) * width)} ${y + dy} h${round(part * width)}`, fine(0.9, colour)),
      )
      .join(''),
    `opacity="${opacity}"`,
  );

export const sun = (x: number, y: number, r: number, colour: string = INK.cinnabar, opacity = 1) =>
  circle(x, y, r, `fill="${colour}" opacity="${opacity}"`);
