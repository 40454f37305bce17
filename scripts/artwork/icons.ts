// Small marks for buttons, menus and lists.
import {
  INK,
  PIGMENT,
  around,
  circle,
  ellipse,
  fine,
  group,
  painted,
  path,
  place,
  round,
  stroke,
  symmetric,
} from './pen';

/** Four-pointed star, as light glints on lacquer. */
const glint = (x: number, y: number, r: number, attributes: string) => {
  // Sets how slim the star is. Each side is pulled towards points at waist and 1.4 times waist
  // from the axes: with r at 10 these are 2 and 2.8. A straight side between two tips would need
  // the two to add up to r, so at 0.2 their sum of 0.48 r bends the sides well inwards. Beyond
  // about 0.42 the sides would bulge outwards.
  const waist = round(r * 0.2);
  // The outline is built around 0 0, through the top, right, lower and left tips at distance r,
  // and then moved. No scale is passed: the size comes from r alone, so an outline set in the
  // attributes keeps its width on large and small stars alike.
  return place(
    path(
      `M0 ${-r} C${waist} ${-waist * 1.4} ${waist * 1.4} ${-waist} ${r} 0 C${waist * 1.4} ${waist} ${waist} ${waist * 1.4} 0 ${r} C${-waist} ${waist * 1.4} ${-waist * 1.4} ${waist} ${-r} 0 C${-waist * 1.4} ${-waist} ${-waist} ${-waist * 1.4} 0 ${-r}Z`,
      attributes,
    ),
    x,
    y,
  );
};

/** Menu rows draw the rest of their icons in code, in this grey. In a box of 24. */
const MENU_GREY = '#333333';
/**
 * Takes a whole icon as one path, so separate strokes are joined in the same string by a new M.
 * Half of the 1.6 line falls outside the path: keep points at least 0.8 from the edges of the box
 * or the line is cut off.
 */
const menu = (d: string) => path(d, stroke(1.6, MENU_GREY));
/**
 * The circles are two half arcs, from 12 3 to 12 21 and back, because an SVG arc that ends where
 * it starts draws nothing. Dots are lines of 0.1 or 0.2 units, since a line without length can
 * vanish. In appearance, two arcs of radius 4.5 with opposite sweep flags form the S that divides
 * the circle of radius 9.
 */
export const MENU = {
  archive: menu(
    'M3.5 4.5 H20.5 V9 H3.5Z M5 9 V18.5 C5 19.3 5.7 20 6.5 20 H17.5 C18.3 20 19 19.3 19 18.5 V9 M9.5 13 H14.5',
  ),
  language: menu(
    'M12 3 A9 9 0 1 0 12 21 A9 9 0 1 0 12 3Z M12 3 C7 7.5 7 16.5 12 21 C17 16.5 17 7.5 12 3Z M3.6 9 H20.4 M3.6 15 H20.4',
  ),
  message: menu(
    'M5 4 H19 C20.1 4 21 4.9 21 6 V15 C21 16.1 20.1 17 19 17 H9 L4.6 20.4 C3.9 20.9 3 20.5 3 19.6 V6 C3 4.9 3.9 4 5 4Z M7.5 8.5 H16.5 M7.5 12.5 H13.5',
  ),
  about: menu('M12 3 A9 9 0 1 0 12 21 A9 9 0 1 0 12 3Z M12 11 V16.5 M12 7.6 V7.7'),
  appearance: menu('M12 3 A9 9 0 1 0 12 21 A9 9 0 1 0 12 3Z M12 3 A4.5 4.5 0 0 1 12 12 A4.5 4.5 0 0 0 12 21'),
  other: menu('M8 11.9 V12.1 M12 11.9 V12.1 M16 11.9 V12.1 M12 3 A9 9 0 1 0 12 21 A9 9 0 1 0 12 3Z'),
};

/** In a box of 24. */
export const sparkles =
  glint(10, 13.5, 9, painted('gamboge')) +
  glint(19, 5, 4.2, painted('vermilion', 0.9)) +
  glint(20.5, 19.5, 2.6, `fill="${INK.ochre}"`);

/**
 * In history, the arc leaves 4 12, runs anticlockwise under and around the dial and stops at 6.5
 * 6.2; the gap of about an eighth of a turn makes room for the arrow head. In insight, eight rays
 * reach from 7.4 to 10 units out, clear of the disc of radius 5 and within the 12 units to the
 * edge.
 */
export const HOME = {
  history: path('M4 12 A8 8 0 1 0 6.5 6.2 M4 4 V8 H8 M12 7.5 V12 L15 14', fine(1.3, INK.brown)),
  star: path(
    'M12 3 L14.7 8.7 L21 9.5 L16.4 13.8 L17.6 20 L12 17 L6.4 20 L7.6 13.8 L3 9.5 L9.3 8.7Z',
    painted('gamboge'),
  ),
  insight:
    around(12, 12, 8, () => path('M0 -7.4 V-10', fine(1.2, INK.ochre))) +
    circle(12, 12, 5, painted('gamboge')),
  frame:
    path(
      'M5 2.5 H19 C19 4 20 5 21.5 5 V19 C20 19 19 20 19 21.5 H5 C5 20 4 19 2.5 19 V5 C4 5 5 4 5 2.5Z',
      painted('paper'),
    ) + path('M7 7 H17 V17 H7Z', fine(0.7, INK.ochre)),
};

/** An open box with a bow, 36 by 36. The premium one lets light and petals out. */
export const gift = (premium: boolean) =>
  (premium
    ? path(
        'M11 17 L5 4 M18 16 V2 M25 17 L31 4',
        `stroke="${INK.pale}" stroke-width="2.6" stroke-linecap="round" opacity="0.9"`,
      )
    : '') +
  path('M7 18.5 L11 13 H25 L29 18.5Z', painted('umber')) +
  (premium
    ? glint(18, 9.5, 5.4, painted('gamboge', 0.9)) +
      circle(9.4, 9.4, 1.5, painted('rouge', 0.7)) +
      circle(27, 8.4, 1.3, painted('rouge', 0.7))
    : path(
        'M18 13 C12 12 10 7 13 6 C16 5 18 9 18 13 C18 9 20 5 23 6 C26 7 24 12 18 13Z',
        painted('gamboge'),
      )) +
  path('M6.5 18 H29.5 V32 C29.5 33 29 33.5 28 33.5 H8 C7 33.5 6.5 33 6.5 32Z', painted('vermilion')) +
  path(
    'M6.5 18 L2.5 22 L1.8 18.6 L6 14.6 L11 13Z M29.5 18 L33.5 22 L34.2 18.6 L30 14.6 L25 13Z',
    painted('rouge'),
  ) +
  path('M16 18 H20 V33.5 H16Z', painted('gamboge', 0.9)) +
  path('M9 30.6 H13.4 M22.6 30.6 H27', fine(0.7, INK.paper));

/** 34 by 34: a burner with three legs; its smoke curls like the clouds elsewhere. */
export const incense =
  path('M17 14 C13 11 20 9 17 5.5 C15.6 3.8 16.5 2 18 1 M22 12.5 C20 10.5 24 9 22.4 6.6', fine(1, INK.clay)) +
  path(
    'M8 33 L9.4 27 L12 28.6Z M26 33 L24.6 27 L22 28.6Z M15.8 33 L15.4 29 H18.6 L18.2 33Z',
    painted('umber', 0.9),
  ) +
  path('M5.4 21.6 C2.6 21 2.4 18.6 3.6 17 M28.6 21.6 C31.4 21 31.6 18.6 30.4 17', fine(1.3)) +
  path(symmetric('M17 17 C12 17 7 17 6 17 C6 24 9 29.5 17 29.5', 17), painted('gamboge')) +
  path('M4.6 15.4 H29.4 V17.6 H4.6Z', painted('ochre', 0.9)) +
  path('M11.6 23.6 C13 21 15.4 21 17 23.6 C18.6 26.2 21 26.2 22.4 23.6 M8 20.2 H26', fine(0.8));

/** The badge of a skill, 48 by 48: a lobed medallion as on old doors. */
export const skill =
  around(24, 24, 8, () => circle(0, -15.2, 7, painted('gamboge'))) +
  circle(24, 24, 17, `fill="${PIGMENT.gamboge}"`) +
  circle(24, 24, 15.4, fine(0.7)) +
  circle(24, 24, 13.4, painted('vermilion')) +
  glint(23, 25, 9, `fill="${INK.paper}"`) +
  glint(30.4, 17.4, 3.2, `fill="${INK.pale}"`);

/** Check marks of lists, 24 by 24. */
export const chosen =
  circle(12, 12, 10.5, `fill="${INK.gold}"`) + path('M7.2 12.4 L10.6 15.8 L16.9 9', stroke(2, INK.white));
/**
 * Matches the outer size of the checked mark: a radius of 9.75 plus half the line of 1.5 gives
 * 10.5, the radius of the filled disc. Change one with the other, or the mark will seem to jump in
 * size when a choice is made. The colour is left to the caller because the dark list needs its
 * own.
 */
export const open = (colour: string) => circle(12, 12, 9.75, stroke(1.5, colour));

/** Sign-in providers: a plain letter on a disc, 28 by 28. */
const letter = (colour: string, d: string) =>
  circle(14, 14, 14, `fill="${colour}"`) + path(d, stroke(2.6, INK.white));
/**
 * The disc has radius 14 around 14 14, so it touches all four edges of the box and leaves no room
 * for a rim. It is painted before the letter, which would otherwise be covered. Each letter is an
 * open line with a width of 2.6, so its points are the middle of the stroke, not its edge.
 */
export const PROVIDERS = {
  google: letter('#4C7BD9', 'M19.2 9.6 A6.6 6.6 0 1 0 20.6 14 H14.6'),
  naver: letter('#3DAE5B', 'M9.6 19.4 V8.6 L18.4 19.4 V8.6'),
  apple: letter('#2B2B2B', 'M8.4 19.8 L14 7.8 L19.6 19.8 M10.4 16 H17.6'),
};

/** Share targets, 48 by 48. */
export const SHARE = {
  chat:
    circle(24, 24, 24, 'fill="#6FAA80"') +
    path(
      'M13 13 H35 C37.2 13 39 14.8 39 17 V28 C39 30.2 37.2 32 35 32 H24 L16.6 37.4 C15.8 38 15 37.5 15 36.6 V32 H13 C10.8 32 9 30.2 9 28 V17 C9 14.8 10.8 13 13 13Z',
      `fill="${INK.white}"`,
    ) +
    [17, 24, 31].map((x) => circle(x, 22.5, 2, 'fill="#6FAA80"')).join(''),
  moments:
    circle(24, 24, 24, 'fill="#DBA75C"') +
    path(
      'M13 12 H35 C36.7 12 38 13.3 38 15 V33 C38 34.7 36.7 36 35 36 H13 C11.3 36 10 34.7 10 33 V15 C10 13.3 11.3 12 13 12Z',
      fine(1.8, INK.white),
    ) +
    path('M11.5 32 L19.5 22.5 L25 29 L29 25 L36.5 32.5', fine(1.8, INK.white)) +
    circle(30.5, 18.5, 2.6, `fill="${INK.white}"`),
};

/** Small things of the study, in a box of 48. */
export const STUDY = {
  brush:
    path('M40 4 L44 8 L24 29 L19 24Z', painted('ochre')) +
    path('M22.4 20.4 L27.6 25.6 M24.6 18.2 L29.8 23.4', fine(0.7)) +
    path('M19 24 L24 29 L20.5 32.5 L15.5 27.5Z', painted('gamboge')) +
    path('M15.5 27.5 L20.5 32.5 C18 40 10 43 5 43 C7 39 7 31 15.5 27.5Z', painted('bark')) +
    path('M42 6 C45 2 48 6 44.6 8.6', fine(0.9, INK.cinnabar)),
  scroll:
    path('M10 8 H38 V40 H10Z', painted('paper')) +
    path('M13 14 H35 V34 H13Z', fine(0.6, INK.clay)) +
    path('M6 5 H42 V11 H6Z M6 37 H42 V43 H6Z', painted('tan')) +
    path(
      'M3.4 6.4 H6 V9.6 H3.4Z M42 6.4 H44.6 V9.6 H42Z M3.4 38.4 H6 V41.6 H3.4Z M42 38.4 H44.6 V41.6 H42Z',
      painted('umber', 0.9),
    ) +
    path('M17 19 H31 M17 24 H31 M17 29 H26', fine(1, INK.umber)),
  spring:
    [
      [20, 7, 0.45],
      [14, 4.9, 0.7],
      [8, 2.8, 1],
    ]
      .map(([rx = 0, ry = 0, opacity]) =>
        group(ellipse(24, 36, rx, ry, fine(1.1, PIGMENT.indigo)), `opacity="${opacity}"`),
      )
      .join('') +
    path(symmetric('M24 5 C22 11 15 16 15 22 C15 27 19 30.5 24 30.5', 24), painted('indigo')) +
    glint(25.5, 21.5, 4.6, `fill="${INK.paper}"`),
  pin:
    path('M24 30 V45', fine(1.4)) +
    path(
      symmetric('M24 4 C21 4 18 4 15 4 C14 10 18 12 17 18 C12 20 10 25 10 30 C15 30 20 30 24 30', 24),
      painted('vermilion'),
    ) +
    path('M17 18 C21 19.6 27 19.6 31 18 M15.4 7.4 H32.6', fine(0.8)),
};
