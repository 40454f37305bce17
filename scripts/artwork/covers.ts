// Covers of reports and matches: square, with a name strip laid over the lowest quarter. In a box of 120.
import { birds, cloud, mist, ridge, ripples, sheet, sun } from './landscape';
import { INK, PIGMENT, circle, fine, group, painted, path, place, type Pigment } from './pen';
import { STEM, cup, lotus, teapot } from './scenes';
import { blossom } from './symbols';
import { HEADS } from './zodiac';

/**
 * Outline width in units of the finished cover. Figures that place scales down or up pass W /
 * scale instead, so that the scaling brings the line back to 1: a goose at 0.46 is outlined at
 * about 2.17 units before it shrinks. Without the division the small geese would have thinner
 * outlines than the large one. Figures placed at their own size, such as the rower and the coin,
 * use W as it is.
 */
const W = 1;

/**
 * Fills the whole cover with opaque colour, so it has to come first in a drawing; anything before
 * it would be hidden. Use it once per cover, because sheet gives its gradient a fixed id and a
 * second one in the same SVG would clash with it. The book cover paints its own rectangles
 * instead, being 160 high.
 */
const ground = (top: string, bottom: string) => sheet(120, 120, top, bottom);

/**
 * Three fixed peaks of height 44, 20 and 36 stand on the base line, with a bank of mist 14 above
 * it. The colour runs out 50 below the highest crest: at the default base of 112 the crest is near
 * 68 and nothing is left at 118. A base of 124 moves the end to 130, past the lower edge, so the
 * cover stays tinted to the bottom. The base also feeds the seed in ridge, so changing it alters
 * the roughness of the crest as well as its height.
 */
const hills = (colour: string, base = 112) =>
  ridge(120, base, '12,44,22 62,20,26 108,36,22', colour, 0.42, 50) + mist(60, base - 14, 80, 10, 0.6);

/** A wild goose in flight, heading left. */
const goose = (x: number, y: number, scale: number) =>
  place(
    path('M6 -1 C10 -12 18 -19 29 -21 C25 -10 18 -2 11 3Z', painted('ash', W / scale)) +
      path(
        'M-17 -2 C-24 -5 -28 -8 -33 -7 C-36 -6.4 -36 -3 -33 -2.4 C-27 -1 -22 3 -15 5 C-6 8 8 8 24 3 C14 -4 -4 -6 -17 -2Z',
        painted('paper', W / scale),
      ) +
      path(
        'M-33 -7 C-36 -6.4 -36 -3 -33 -2.4 L-28.5 -1 C-27.6 -3 -28 -5.4 -29 -7.4Z',
        `fill="${PIGMENT.bark}"`,
      ) +
      path('M-34.6 -5.6 L-41 -3.6 L-34.4 -2.6Z', painted('gamboge', 0.8 / scale)) +
      path('M-4 0 C-8 -12 -4 -26 6 -33 C11 -22 11 -8 8 1Z', painted('umber', W / scale)) +
      path('M0 -2 C-2 -12 0 -20 5 -27 M4 -1 C3 -10 5 -17 7 -22', fine(0.5 / scale)),
    x,
    y,
    scale,
  );

/** A round bird on a branch. */
const sparrow = (x: number, y: number, scale: number, back: Pigment) =>
  place(
    path('M10 2 L24 8 L20 1 L12 -4Z', painted(back, W / scale)) +
      path('M-12 -4 C-12 -14 -2 -17 5 -12 C13 -7 14 4 8 9 C2 13 -10 11 -12 2Z', painted('paper', W / scale)) +
      path(
        'M-11 -8 C-9 -17 2 -17 7 -10 C12 -4 13 4 9 7 C2 6 0 -2 -4 -5 C-7 -7 -10 -6 -11 -8Z',
        painted(back, W / scale),
      ) +
      path('M2 -6 C4 -2 6 2 9.6 4 M5 -9 C7 -5 8 -2 10.4 0 M12 0 L20 4.6', fine(0.6 / scale)) +
      path('M-12 -6 L-18 -3.6 L-12 -1.6Z', painted('gamboge', W / scale)) +
      path('M-8.5 -4.4 C-7.4 -2.8 -5.4 -2.8 -4.4 -4.4', fine(W / scale)) +
      path('M-3 11 V15 M3 10.5 V15', fine(W / scale)),
    x,
    y,
    scale,
  );

/** A rower in a straw hat. */
const rower = (x: number, y: number, cloth: Pigment) =>
  place(
    path('M-8 4 C-8 -6 -5 -10 0 -10 C5 -10 8 -6 8 4Z', painted(cloth, W)) +
      circle(0, -13.5, 4.6, painted('blossom', W)) +
      path(
        'M-10.5 -14.5 C-6 -17 -3 -21 0 -23 C3 -21 6 -17 10.5 -14.5 C4 -13 -4 -13 -10.5 -14.5Z',
        painted('tan', W),
      ) +
      path('M0 -22 L-4 -14 M0 -22 L4 -14 M0 -22 V-13.6', fine(0.5)) +
      path('M2.4 -6.6 C8 -4 12 -2.6 16.6 -1 L15.6 1.6 C10 0.6 5 -1 1.4 -3.4Z', painted(cloth, W)),
    x,
    y,
  );

/**
 * The square hole is painted over the disc, not cut out, so what lies behind the coin does not
 * show through it. The four marks run from 10 to 15 units out, between the edge of the hole at 6
 * and the inner ring at 18. On the partner cover the centres are 32 apart while two radii make 42,
 * so the second coin covers a strip of the first from 55 to 65; the first hole ends at 50 and
 * stays clear.
 */
const coin = (x: number, y: number, pigment: Pigment) =>
  circle(x, y, 21, painted(pigment, W)) +
  circle(x, y, 18, fine(0.7)) +
  path(`M${x - 6} ${y - 6} h12 v12 h-12Z`, painted('paper', W)) +
  path(`M${x} ${y - 15} v5 M${x} ${y + 10} v5 M${x - 15} ${y} h5 M${x + 10} ${y} h5`, fine(0.9));

/** A branch or a stalk: washed wood between two fine lines. */
const branch = (d: string, width: number, colour: string = PIGMENT.umber) =>
  path(d, fine(width + 2 * W)) + path(d, fine(width, colour));

/**
 * Each value is one string whose parts are painted in the order they are added, so the order is
 * the depth. The rowers come before the hull, which hides their lower bodies, and the oars come
 * after it; the flowers cover the ends of their stems, and the chain lies over both coins,
 * starting at the lower edge of each hole. Every cover becomes an SVG of its own, so gradient ids
 * may repeat between keys but must not clash within one. The catalogue shows the 120 units at 160
 * points.
 */
export const RELATIONS = {
  /** Two flowers on one stem. */
  lover:
    ground('#FBEDE4', '#F3CFC0') +
    sun(60, 40, 27, '#FFFBF4', 0.9) +
    hills('#C58F7C', 118) +
    path('M60 96 C60 82 59 80 60 74 C56 66 46 66 40 58 M60 74 C64 66 74 66 80 58', fine(1.8, STEM)) +
    path(
      'M60 90 C48 80 34 82 26 90 C36 97 50 96 60 90Z M60 88 C72 79 86 82 94 90 C84 97 70 95 60 88Z',
      painted('jade', W),
    ) +
    path('M30 90 C40 88 50 88.6 58 90 M62 88 C72 87 82 88 90 90', fine(0.6, STEM)) +
    lotus(38, 52, 0.7, true) +
    lotus(82, 52, 0.7, true) +
    ripples(60, 98, 80, '#A8705E', 0.6),
  /** Tea and time. */
  friend:
    ground('#F3F5EA', '#D5E2CF') +
    hills('#7E9C83', 100) +
    sun(92, 24, 9, INK.gold, 0.8) +
    branch('M-3 22 C14 20 24 26 36 20 C44 16 50 20 58 17 M22 23 C26 30 30 32 36 33', 0.8) +
    blossom(36, 16, 0.42, 0.8) +
    blossom(53, 15, 0.34, 0.8) +
    blossom(36, 32, 0.36, 0.8) +
    circle(60, 17, 1.8, painted('rouge', 0.8)) +
    path('M8 88 H112', fine(W, INK.umber)) +
    teapot(50, 75, 0.95) +
    cup(88, 81, 0.8) +
    cup(105, 81, 0.8),
  /** Three on one branch. */
  family:
    ground('#FCF3E1', '#F3DDB4') +
    sun(84, 32, 20, '#F3B56B', 0.75) +
    hills('#B98F55', 116) +
    branch('M-3 78 C20 84 44 76 66 80 C86 84 100 78 124 82 M84 82 C92 90 100 90 106 96', 1.6) +
    [
      [14, 84, 20],
      [99, 74, -30],
      [108, 92, 30],
      [6, 72, -20],
    ]
      .map(([x = 0, y = 0, turn = 0]) =>
        place(
          path('M0 0 C3 -7 11 -7 15 0 C11 5 4 5 0 0Z', painted('leaf', W)) + path('M0 0 H12', fine(0.6)),
          x,
          y,
          0.9,
          turn,
        ),
      )
      .join('') +
    sparrow(34, 60, 1.25, 'umber') +
    sparrow(66, 64, 1.1, 'ochre') +
    sparrow(92, 70.5, 0.74, 'tan'),
  /** Two coins, one chain. */
  'business-partner':
    ground('#FBF3DE', '#EFD69B') +
    hills('#A98648', 118) +
    cloud(92, 20, 0.5, INK.ochre) +
    cloud(28, 26, 0.4, INK.ochre) +
    coin(44, 50, 'gamboge') +
    coin(76, 50, 'tan') +
    branch('M44 56 C44 74 54 80 60 84 C66 80 76 74 76 56', 1.6, PIGMENT.vermilion) +
    path(
      'M57.6 88 L54 105 M59.2 88 L58 107 M60.8 88 L62 107 M62.4 88 L66 105',
      fine(1.1, PIGMENT.vermilion),
    ) +
    circle(60, 85, 4.6, painted('vermilion', W)) +
    path('M57 83 L63 87 M63 83 L57 87', fine(0.6)),
  /** One leads, the others keep the line. */
  'leader-subordinate':
    ground('#EDF1F6', '#C9D5E4') +
    sun(42, 46, 25, '#E98A72', 0.85) +
    hills('#5F7899', 124) +
    goose(40, 50, 0.82) +
    goose(74, 34, 0.46) +
    goose(100, 22, 0.38) +
    goose(74, 68, 0.46) +
    goose(100, 82, 0.38),
  /** In one boat. */
  colleague:
    ground('#EAF3EF', '#BFD8CE') +
    sun(28, 26, 10, INK.gold, 0.85) +
    hills('#5E8D80', 92) +
    birds(76, 24, 0.9, INK.umber) +
    rower(46, 73, 'vermilion') +
    rower(72, 73, 'indigo') +
    path('M14 70 C28 77 92 77 108 69 C103 84 94 89 80 89 H40 C27 89 18 83 14 70Z', painted('ochre', W)) +
    path('M20 77.6 C40 82 82 82 103 77 M28 84.6 C44 87 80 87 96 83.6', fine(0.6)) +
    branch('M57 62 L70 93 M83 62 L96 93', 0.6, PIGMENT.tan) +
    ripples(60, 96, 96, '#3E6F63', 0.6),
};

/** The year of the fire goat. */
export const annual2027 =
  ground('#FBE9DA', '#EDB49A') +
  circle(60, 48, 33, `fill="${INK.cinnabar}"`) +
  place(HEADS.yang, 33, 22, 0.56) +
  ridge(120, 112, '8,40,18 112,44,20', '#8E4A38', 0.6, 52) +
  mist(60, 96, 80, 12, 0.7) +
  cloud(26, 24, 0.46, INK.cinnabar) +
  cloud(98, 32, 0.42, INK.cinnabar);

/** A thread-bound book, 120 by 160. */
export const reportCover =
  '<rect width="120" height="160" fill="#F6E7CF"/>' +
  '<rect width="18" height="160" fill="#E5C896"/>' +
  path('M18 0 V160 M0 16 H18 M0 58 H18 M0 102 H18 M0 144 H18', fine(1, INK.umber)) +
  path('M88 14 H108 V84 H88Z', painted('paper', 0.9)) +
  path('M98 24 V72', `${fine(1, INK.clay)} stroke-dasharray="5 5"`) +
  group(ridge(102, 150, '20,36,16 52,20,20 88,44,18', '#A98A5F', 0.6, 50), 'transform="translate(18 0)"') +
  sun(46, 84, 8, INK.cinnabar, 0.85);
