// The twelve animals: heads on a washed paper disc, in a box of 96 that is shown at about 48 points.
import { INK, PIGMENT, circle, ellipse, medallion, outline, path, stroke, symmetric, twice } from './pen';

const W = 2.5;
const line = (fill: string, w = W) => outline(fill, w);
const thin = stroke(W);
const fine = (colour: string = INK.line, w = 1.8) => stroke(w, colour);
const both = (content: string) => twice(content, 48);
const half = (d: string, fill: string) => path(symmetric(d, 48), line(fill));
const flat = (d: string, fill: string) => path(d, `fill="${fill}"`);
/** Lowered lids: the animals sit in calm. */
const eye = (x: number, y: number, s = 1) =>
  path(
    `M${x + 5 * s} ${y - s} C${x + 2.4 * s} ${y + 3.4 * s} ${x - 2.4 * s} ${y + 3.4 * s} ${x - 5 * s} ${y - s}`,
    thin,
  );
const eyes = (x: number, y: number, s = 1) => both(eye(x, y, s));
const tube = (d: string, width: number, fill: string) =>
  path(d, stroke(width + 2 * W)) + path(d, stroke(width, fill));
/** The painted mark between the brows. */
const mark = (y: number) => flat(`M48 ${y - 4} c2.6 3 2.6 6 0 8 c-2.6 -2 -2.6 -5 0 -8Z`, INK.cinnabar);

const rat =
  both(
    circle(24, 33, 14.5, line(PIGMENT.ash)) +
      circle(25, 34.5, 8.5, `fill="${PIGMENT.blossom}"`) +
      path('M21 40 C18 36 20 29 26 29', fine(PIGMENT.rouge)),
  ) +
  half('M48 25 C34 25 24 35 25 49 C26 63 40 82 48 83', '#C9BDAE') +
  flat(symmetric('M48 55 C44 60 36 62 36 67 C39 74 45 81 48 81.5', 48), INK.paper) +
  both(path('M37 68 L17 63 M38 73 L20 75', fine())) +
  eyes(37, 51, 1.05) +
  mark(37) +
  ellipse(48, 78.5, 4.4, 3.6, line(PIGMENT.rouge, 2));

const ox =
  both(
    path('M36 33 C24 37 13 31 15 14 C20 23 29 24 41 25 Z', line(INK.cream)) +
      path('M19.5 23 L17 25.5 M25 27 L23.5 31', fine()) +
      path('M30 41 C22 33 12 33 8 37 C11 46 21 49 30 47 Z', line(PIGMENT.umber)),
  ) +
  half('M48 24 C35 24 28 31 28 41 C28 50 30 55 28 62 C27 76 36 85 48 85', PIGMENT.ochre) +
  flat(
    'M37 26 C37 32 42 34 42 38 C45 37 47 39 48 43 C49 39 51 37 54 38 C54 34 59 32 59 26 C52 24.5 44 24.5 37 26Z',
    PIGMENT.bark,
  ) +
  half('M48 60 C36 60 26 63 26 71 C26 80 37 85 48 85', INK.cream) +
  eyes(38, 51, 1.05) +
  both(path('M41 69 C39 67.5 37.5 69 38 71', thin)) +
  path('M42.5 72 C41 82 55 82 53.5 72', stroke(3, INK.gold));

const tiger =
  both(circle(24, 27, 10.5, line(PIGMENT.gamboge)) + circle(25, 28.5, 5.5, `fill="${INK.paper}"`)) +
  half(
    'M48 18 C33 18 23 24 19 36 C16 44 17 49 18 54 C16 57 13 60 10 61 C13 63 16 64 19 64 C25 76 36 83 48 83',
    PIGMENT.gamboge,
  ) +
  both(
    flat('M48 59 C42 57 30 58 27 66 C30 74 40 80 48 80Z', INK.paper) +
      flat('M42 45 C38 38 29 38 26 45 C31 43 37 43 42 45Z', INK.paper),
  ) +
  path('M39.5 25 H56.5 M41.5 31.5 H54.5 M39.5 38 H56.5 M48 25 V38', stroke(3)) +
  both(
    path('M18.5 46 C22 46 24 47 26 50 M18.5 55 C21 54.5 23 55 25 57', stroke(3)) +
      circle(36, 68, 0.9, `fill="${INK.line}"`) +
      circle(33, 65, 0.9, `fill="${INK.line}"`),
  ) +
  eyes(35, 52, 1.15) +
  path(
    'M42.5 59 C45 57.6 51 57.6 53.5 59 C53 62.5 50.5 64.5 48 64.5 C45.5 64.5 43 62.5 42.5 59Z',
    line(PIGMENT.rouge, 2),
  ) +
  path('M48 65 V69 M39 70 C41 74 47 74 48 69 C49 74 55 74 57 70', thin);

const rabbit =
  both(
    path('M45 42 C32 36 25 15 31 6 C41 7 48 26 48 40 Z', line(INK.paper)) +
      flat('M42 33 C36 28 32 17 33.5 12 C39 16 43 25 43 33 Z', PIGMENT.blossom),
  ) +
  half('M48 34 C33 34 22 43 21 58 C21 73 34 83 48 83', INK.paper) +
  both(ellipse(30, 68, 5, 3.2, `fill="${PIGMENT.blossom}"`)) +
  eyes(36, 58, 1.15) +
  mark(46) +
  path('M45 66 C47 65.2 49 65.2 51 66 L48 69Z', line(PIGMENT.rouge, 2)) +
  path('M41 71.5 C42 75 47 75 48 71 C49 75 54 75 55 71.5', thin);

const dragon =
  path(
    'M56 34 C64 36 72 32 78 25 C78 34 84 39 92 38 C86 44 86 50 94 56 C86 57 84 64 90 73 C82 72 80 80 84 90 L60 90 Z',
    line(INK.cinnabar),
  ) +
  tube('M52 33 C56 23 64 17 77 15 M60 22.5 C60 17 61 13 64 8', 3, INK.gold) +
  path(
    'M54 35 C47 27 38 29 34 36 C30 39 26 40 22 39 C15 37 10 42 11 49 C12 53 15 55 19 55 C27 55 34 57 42 59 C35 63 28 64 21 62 C21 69 28 74 36 73 C41 73 45 73 48 71 C50 80 46 88 40 98 L80 98 C86 76 80 46 64 38 C61 36 57 35 54 35Z',
    line(PIGMENT.jade),
  ) +
  path('M48 71 C50 80 46 88 40 98 L54 98 C60 88 62 74 56 64 C54 67 51 70 48 71Z', line(INK.pale)) +
  path('M50 79 L59 77 M48 88 L58 87', fine()) +
  flat('M25 55.5 L27 60.5 L30.5 56.5Z', INK.paper) +
  path('M13 52 C2 54 3 68 12 70 C17 71 19 66 15 65', thin) +
  path('M34 73 C32 79 27 82 22 82 C25 79 26 76 26 72', line(INK.cinnabar, 2)) +
  path('M17 45 C19 42 22 44 20.5 46.5', fine()) +
  eye(43, 45) +
  path('M33 40 C37 34 46 33 54 38 C47 38 43 38 33 40Z', line(INK.gold, 1.8)) +
  path('M60 44 C66 42 70 45 74 43 C72 50 66 54 60 52 Z', line(PIGMENT.jade)) +
  path('M58 62 C64 63 66 55 60 54 C54 54 54 60 59 59', fine());

const snake =
  tube('M74 74 C84 72 86 64 90 60', 3, PIGMENT.leaf) +
  tube('M22 72 C22 61 74 61 74 72 C74 84 22 84 22 72Z', 10, PIGMENT.leaf) +
  path('M22 72 C22 84 74 84 74 72', `${stroke(3, INK.pale)} stroke-dasharray="0.1 7"`) +
  tube('M60 62 C76 48 62 37 52 35 C46 34 42 30 43 25', 9, PIGMENT.leaf) +
  path('M66 55 C72 46 62 38 52 35', `${stroke(3, INK.pale)} stroke-dasharray="0.1 7"`) +
  tube('M31 60 C31 51 65 51 65 60 C65 69 31 69 31 60Z', 9, PIGMENT.leaf) +
  path('M31 60 C31 69 65 69 65 60', `${stroke(3, INK.pale)} stroke-dasharray="0.1 7"`) +
  path(
    'M24 25 C27 15 38 10 47 13 C56 16 57 27 50 31 C43 35 28 34 24 29 C23 28 23.5 26 24 25Z',
    line(PIGMENT.leaf),
  ) +
  path('M24 28 C19 29 16 27 12 30 M17 28 L13 24', stroke(2, INK.cinnabar)) +
  eye(37, 22);

const HORSE =
  'M52 24 L54 8 C61 12 64 19 63 26 C74 36 80 62 72 98 L38 98 C48 86 51 74 47 64 C41 68 36 70 32 75 C28 80 17 78 16 69 C15 62 22 58 27 50 C31 42 38 28 52 24Z';
const horse =
  path(
    'M56 18 C66 16 76 20 80 28 C86 28 90 34 88 42 C94 46 94 56 90 62 C95 70 92 82 88 98 L60 98 Z',
    line(PIGMENT.bark),
  ) +
  path(HORSE, line(PIGMENT.ochre)) +
  flat('M22 60 C26 66 30 68 34 72 C31 78 19 78 17.4 69 C17 65 19 62 22 60Z', INK.cream) +
  path(HORSE, line('none')) +
  path(
    'M58 20 C46 20 38 28 36 38 C40 38 42 37 44 35 C44 38 43 40 42 42 C50 38 56 32 59 24Z',
    line(PIGMENT.bark),
  ) +
  eye(40, 48, 1.05) +
  path('M21 69 C22 66.5 25 67.5 24.5 70', fine());

const goat =
  both(
    tube('M40 29 C30 12 7 22 11 41 C14 54 29 51 26 41 C25 38 21.5 38.5 21 41', 6, PIGMENT.ochre) +
      path('M30 19 L28 24.5 M20 21 L21.5 26.5 M12.5 29 L17 32 M10.5 40 L15.5 40', fine()) +
      path('M35 46 C28 46 21 52 19 61 C27 62 34 58 37 52Z', line(INK.cream)),
  ) +
  half('M48 26 C38 26 32 34 32 46 C32 60 38 80 48 82', INK.paper) +
  path(
    'M34 38 C28 36 29 27 36 27 C36 19 45 18 48 22 C51 18 60 19 60 27 C67 27 68 36 62 38 C60 44 52 44 48 39 C44 44 36 44 34 38Z',
    line(INK.cream),
  ) +
  eyes(40, 53) +
  path('M44.5 67 C46 66 50 66 51.5 67 L48 71Z', line(PIGMENT.rouge, 2)) +
  path('M48 71 V75', thin);

const monkey =
  both(circle(16, 50, 10.5, line(PIGMENT.ochre)) + circle(17, 50, 5.4, `fill="${PIGMENT.blossom}"`)) +
  path('M39 21 C38 15 42 12 45 13 C45 9 49 7 53 7 C51 10 56 13 57 21Z', line(PIGMENT.ochre)) +
  half('M48 18 C31 18 20 30 20 47 C20 67 32 84 48 84', PIGMENT.ochre) +
  path(
    symmetric('M48 42 C45 31 26 32 27 47 C27.6 54 32 55 31 60 C27 66 31 79 48 79', 48),
    line(PIGMENT.blossom, 2),
  ) +
  eyes(38, 50, 1.05) +
  mark(30) +
  both(path('M46.4 60.5 C45 59.5 43.8 60.4 44 62', fine())) +
  path('M37 68 C41 73.5 55 73.5 59 68', thin);

const rooster =
  path(
    'M39 33 C32 28 31 18 38 16 C39 8 50 7 52 13 C59 9 67 15 64 22 C71 23 71 32 64 36 Z',
    line(INK.cinnabar),
  ) +
  path('M36 98 C42 84 42 70 39 56 L37 40 C39 27 61 25 66 41 C71 60 88 70 92 98 Z', line(PIGMENT.gamboge)) +
  path(
    'M28 98 C30 88 34 80 40 75 C42 79 44 81 48 79 C50 84 54 85 58 81 C61 86 66 86 69 81 C73 85 78 84 79 80 C86 84 90 92 90 98Z',
    line(PIGMENT.bark),
  ) +
  path('M52 58 C52 64 53 68 55 72 M61 56 C62 63 65 69 68 72', fine()) +
  path('M38 39 L20 46 C26 50 32 52 39 52Z', line(INK.cream)) +
  path('M39 53 C32 55 30 66 36 69 C43 70 46 59 43 54Z', line(INK.cinnabar)) +
  eye(49, 42, 1.1);

const dog =
  half('M48 19 C34 19 24 27 24 42 C22 50 22 58 25 64 C30 77 39 83 48 83', PIGMENT.tan) +
  flat(symmetric('M48 20.5 C45 28 45 40 42 49 C31 55 28 66 33 74 C38 80 44 81.5 48 81.5', 48), INK.paper) +
  both(path('M37 21 C24 16 13 25 11 42 C10 53 14 60 20 58 C28 55 27 40 37 21Z', line(PIGMENT.umber))) +
  eyes(36, 50, 1.1) +
  mark(33) +
  path('M42 58 C42 55 54 55 54 58 C54 62 50 64.5 48 64.5 C46 64.5 42 62 42 58Z', `fill="${INK.line}"`) +
  path('M48 64 V69 M39 70 C41 74 47 74 48 69 C49 74 55 74 57 70', thin);

const pig =
  half('M48 22 C30 22 16 34 16 53 C16 72 31 83 48 83', PIGMENT.blossom) +
  both(path('M23 42 C14 35 12 21 16 14 C27 13 37 19 41 27 C37 31 28 33 23 42Z', line(PIGMENT.rouge))) +
  eyes(33, 50, 1.05) +
  mark(37) +
  ellipse(48, 62, 13, 9.5, line(PIGMENT.rouge)) +
  both(ellipse(43.4, 62, 1.8, 2.8, `fill="${INK.line}"`)) +
  path('M41 76 C45 78.5 51 78.5 55 76', thin);

export const HEADS = {
  shu: rat,
  niu: ox,
  hu: tiger,
  tu: rabbit,
  long: dragon,
  she: snake,
  ma: horse,
  yang: goat,
  hou: monkey,
  ji: rooster,
  gou: dog,
  zhu: pig,
};

/** The element of each animal's branch washes its disc. */
const WASH: Record<keyof typeof HEADS, string> = {
  shu: INK.water,
  niu: INK.earth,
  hu: INK.wood,
  tu: INK.wood,
  long: INK.earth,
  she: INK.fire,
  ma: INK.fire,
  yang: INK.earth,
  hou: INK.metal,
  ji: INK.metal,
  gou: INK.earth,
  zhu: INK.water,
};

export const ANIMALS = Object.keys(HEADS) as (keyof typeof HEADS)[];

export const animal = (name: keyof typeof HEADS) => medallion(WASH[name], HEADS[name]);
