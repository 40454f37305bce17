// Covers of reports and matches: square, with a name strip laid over the lowest quarter. In a box of 120.
import { birds, cloud, mist, ridge, ripples, sheet, sun } from './landscape';
import { INK, circle, group, outline, path, place, stroke } from './pen';
import { cup, lotus, teapot } from './scenes';
import { SPIRITS } from './symbols';
import { HEADS } from './zodiac';

const W = 1.5;
const line = (fill: string, width = W) => outline(fill, width);

const ground = (top: string, bottom: string) => sheet(120, 120, top, bottom);

const hills = (colour: string, base = 112) =>
  ridge(120, base, '12,44,22 62,20,26 108,36,22', colour, 0.42, 50) + mist(60, base - 14, 80, 10, 0.6);

/** A wild goose in flight, heading left. */
const goose = (x: number, y: number, scale: number) =>
  place(
    path('M6 -1 C10 -12 18 -19 29 -21 C25 -10 18 -2 11 3Z', line(INK.clay, W / scale)) +
      path(
        'M-17 -2 C-24 -5 -28 -8 -33 -7 C-36 -6.4 -36 -3 -33 -2.4 C-27 -1 -22 3 -15 5 C-6 8 8 8 24 3 C14 -4 -4 -6 -17 -2Z',
        line(INK.paper, W / scale),
      ) +
      path('M-33 -7 C-36 -6.4 -36 -3 -33 -2.4 L-28.5 -1 C-27.6 -3 -28 -5.4 -29 -7.4Z', `fill="${INK.line}"`) +
      path('M-34.6 -5.6 L-41 -3.6 L-34.4 -2.6Z', line(INK.gold, 1.1 / scale)) +
      path('M-4 0 C-8 -12 -4 -26 6 -33 C11 -22 11 -8 8 1Z', line(INK.umber, W / scale)),
    x,
    y,
    scale,
  );

/** A round bird on a branch. */
const sparrow = (x: number, y: number, scale: number, back: string) =>
  place(
    path('M10 2 L24 8 L20 1 L12 -4Z', line(back, W / scale)) +
      path('M-12 -4 C-12 -14 -2 -17 5 -12 C13 -7 14 4 8 9 C2 13 -10 11 -12 2Z', line(INK.paper, W / scale)) +
      path(
        'M-11 -8 C-9 -17 2 -17 7 -10 C12 -4 13 4 9 7 C2 6 0 -2 -4 -5 C-7 -7 -10 -6 -11 -8Z',
        line(back, W / scale),
      ) +
      path('M-12 -6 L-18 -3.6 L-12 -1.6Z', line(INK.gold, W / scale)) +
      path('M-8.5 -4.4 C-7.4 -2.8 -5.4 -2.8 -4.4 -4.4', stroke(1.3 / scale)) +
      path('M-3 11 V15 M3 10.5 V15', stroke(1.3 / scale)),
    x,
    y,
    scale,
  );

/** A rower in a straw hat. */
const rower = (x: number, y: number, cloth: string) =>
  place(
    path('M-8 4 C-8 -6 -5 -10 0 -10 C5 -10 8 -6 8 4Z', line(cloth)) +
      circle(0, -13.5, 4.6, line('#F6DDBF')) +
      path('M-10.5 -14.5 C-6 -17 -3 -21 0 -23 C3 -21 6 -17 10.5 -14.5Z', line(INK.pale)) +
      path('M3 -5 L16 1', stroke(3.6)) +
      path('M3 -5 L15.6 0.8', stroke(1, cloth)),
    x,
    y,
  );

const coin = (x: number, y: number, fill: string) =>
  circle(x, y, 21, line(fill)) +
  circle(x, y, 17, stroke(1, INK.earth)) +
  path(`M${x - 6} ${y - 6} h12 v12 h-12Z`, line('#F6E7CF'));

export const RELATIONS = {
  /** Two flowers on one stem. */
  lover:
    ground('#FBEDE4', '#F3CFC0') +
    sun(60, 40, 27, '#FFFBF4', 0.9) +
    hills('#C58F7C', 118) +
    path('M60 96 C60 82 59 80 60 74 C56 66 46 66 40 58 M60 74 C64 66 74 66 80 58', stroke(2.6, '#5F8A72')) +
    path(
      'M60 90 C48 80 34 82 26 90 C36 97 50 96 60 90Z M60 88 C72 79 86 82 94 90 C84 97 70 95 60 88Z',
      line('#86AD97'),
    ) +
    lotus(38, 52, 0.7, true) +
    lotus(82, 52, 0.7, true) +
    ripples(60, 98, 80, '#A8705E', 0.6),
  /** Tea and time. */
  friend:
    ground('#F3F5EA', '#D5E2CF') +
    hills('#7E9C83', 100) +
    sun(92, 24, 9, INK.gold, 0.8) +
    path('M0 22 C14 20 24 26 36 20 C44 16 50 20 58 17 M22 23 C26 30 30 32 36 33', stroke(2.2, INK.brown)) +
    place(SPIRITS.taohua, 29, 9, 0.42) +
    place(SPIRITS.taohua, 48, 10, 0.34) +
    place(SPIRITS.taohua, 30, 26, 0.36) +
    circle(60, 17, 2, line('#EFA9A0', 1)) +
    path('M8 88 H112', stroke(W, INK.umber)) +
    teapot(50, 75, 0.95) +
    cup(88, 81, 0.8) +
    cup(105, 81, 0.8),
  /** Three on one branch. */
  family:
    ground('#FCF3E1', '#F3DDB4') +
    sun(84, 32, 20, '#F3B56B', 0.75) +
    hills('#B98F55', 116) +
    path('M0 78 C20 84 44 76 66 80 C86 84 100 78 122 82', stroke(3.4, INK.brown)) +
    path('M84 82 C92 90 100 90 106 96', stroke(2.2, INK.brown)) +
    [
      [14, 84, 20],
      [99, 74, -30],
      [108, 92, 30],
      [6, 72, -20],
    ]
      .map(([x = 0, y = 0, turn = 0]) =>
        place(path('M0 0 C3 -7 11 -7 15 0 C11 5 4 5 0 0Z', line('#9DB27E', 1.2)), x, y, 0.9, turn),
      )
      .join('') +
    sparrow(34, 60, 1.25, INK.umber) +
    sparrow(66, 64, 1.1, INK.ochre) +
    sparrow(92, 70.5, 0.74, INK.clay),
  /** Two coins, one chain. */
  'business-partner':
    ground('#FBF3DE', '#EFD69B') +
    hills('#A98648', 118) +
    cloud(92, 20, 0.5, INK.ochre) +
    cloud(28, 26, 0.4, INK.ochre) +
    coin(44, 50, INK.metal) +
    coin(76, 50, INK.gold) +
    path('M44 56 C44 74 54 80 60 84 C66 80 76 74 76 56', stroke(4.6)) +
    path('M44 56 C44 74 54 80 60 84 C66 80 76 74 76 56', stroke(1.8, INK.cinnabar)) +
    path('M58 88 L54 104 M60 88 V106 M62 88 L66 104', stroke(2, INK.cinnabar)) +
    circle(60, 85, 4.6, line(INK.cinnabar)),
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
    rower(46, 73, INK.cinnabar) +
    rower(72, 73, INK.water) +
    path('M14 70 C28 77 92 77 108 69 C103 84 94 89 80 89 H40 C27 89 18 83 14 70Z', line(INK.ochre)) +
    path('M22 78.5 C40 83 82 83 101 78', stroke(1.2)) +
    path('M55 60 L69 94 M81 60 L95 94', stroke(2.6)) +
    path('M55 60 L69 94 M81 60 L95 94', stroke(1, INK.pale)) +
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
  path('M18 0 V160 M0 16 H18 M0 58 H18 M0 102 H18 M0 144 H18', stroke(1.2, INK.umber)) +
  path('M88 14 H108 V84 H88Z', line(INK.paper, 1.2)) +
  path('M98 24 V72', `${stroke(1.2, INK.clay)} stroke-dasharray="5 5"`) +
  group(ridge(102, 150, '20,36,16 52,20,20 88,44,18', '#A98A5F', 0.6, 50), 'transform="translate(18 0)"') +
  sun(46, 84, 8, INK.cinnabar, 0.85);
