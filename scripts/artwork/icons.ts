// Small marks for buttons, menus and lists.
import { INK, around, circle, ellipse, group, outline, path, place, round, stroke, symmetric } from './pen';

const W = 1.5;
const line = (fill: string, width = W) => outline(fill, width);

/** Four-pointed star, as light glints on lacquer. */
const glint = (x: number, y: number, r: number, attributes: string) => {
  const waist = round(r * 0.2);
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
const menu = (d: string) => path(d, stroke(1.6, MENU_GREY));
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
  glint(10, 13.5, 9, line(INK.gold, 1.3)) +
  glint(19, 5, 4.2, line(INK.cinnabar, 1.1)) +
  glint(20.5, 19.5, 2.6, `fill="${INK.ochre}"`);

export const HOME = {
  history: path('M4 12 A8 8 0 1 0 6.5 6.2 M4 4 V8 H8 M12 7.5 V12 L15 14', stroke(1.6, INK.brown)),
  star: path(
    'M12 3 L14.7 8.7 L21 9.5 L16.4 13.8 L17.6 20 L12 17 L6.4 20 L7.6 13.8 L3 9.5 L9.3 8.7Z',
    line(INK.gold),
  ),
  insight:
    around(12, 13, 8, () => path('M0 -7.6 V-10', stroke(1.6, INK.ochre))) +
    circle(12, 13, 5, line(INK.gold)) +
    path('M9.6 12.6 C10.1 13.5 11 13.5 11.5 12.6 M12.5 12.6 C13 13.5 13.9 13.5 14.4 12.6', stroke(1)),
  frame:
    path(
      'M5 2.5 H19 C19 4 20 5 21.5 5 V19 C20 19 19 20 19 21.5 H5 C5 20 4 19 2.5 19 V5 C4 5 5 4 5 2.5Z',
      line(INK.cream, 1.5),
    ) + path('M7.5 7.5 H16.5 V16.5 H7.5Z', stroke(0.9, INK.ochre)),
};

/** An open box with a bow, 36 by 36. The premium one lets light and petals out. */
export const gift = (premium: boolean) =>
  (premium
    ? path(
        'M10 17 L4 3 M18 16 V1.5 M26 17 L32 3',
        `stroke="${INK.pale}" stroke-width="3.4" stroke-linecap="round" opacity="0.85"`,
      )
    : '') +
  path('M7 18.5 L11 13 H25 L29 18.5Z', line('#8E2F21')) +
  (premium
    ? glint(18, 9.5, 5, line(INK.metal, 1.2)) +
      circle(10, 9, 1.5, `fill="${INK.cinnabar}"`) +
      circle(26.5, 9.5, 1.5, `fill="${INK.ochre}"`)
    : path('M18 13 C12 12 10 7 13 6 C16 5 18 9 18 13 C18 9 20 5 23 6 C26 7 24 12 18 13Z', line(INK.metal))) +
  path('M6.5 18 H29.5 V32 C29.5 33 29 33.5 28 33.5 H8 C7 33.5 6.5 33 6.5 32Z', line(INK.cinnabar)) +
  path('M3 17.5 L8 13.5 M33 17.5 L28 13.5', stroke(W)) +
  path('M6.5 18 L2.5 22 L1.8 18.6 L6 14.6Z M29.5 18 L33.5 22 L34.2 18.6 L30 14.6Z', line(INK.cinnabar)) +
  path('M15.5 18 H20.5 V33.5 H15.5Z', line(INK.metal));

/** 34 by 34: a burner with three legs; its smoke curls like the clouds elsewhere. */
export const incense =
  path(
    'M17 14 C13 11 20 9 17 5.5 C15.6 3.8 16.5 2 18 1 M22 12.5 C20 10.5 24 9 22.4 6.6',
    stroke(W, INK.ochre),
  ) +
  path('M8 33 L10.5 27 M26 33 L23.5 27 M17 33 V28', stroke(2.4)) +
  path(symmetric('M17 17 C12 17 7 17 6 17 C6 24 9 29.5 17 29.5', 17), line(INK.gold)) +
  path('M5 17 H29 M6 21.5 C3 21.5 2.4 19 3.4 17 M28 21.5 C31 21.5 31.6 19 30.6 17', stroke(1.8)) +
  path('M12 23 C13.5 20.5 16 20.5 17 23 C18 20.5 20.5 20.5 22 23', stroke(1.2, INK.brown));

/** The badge of a skill, 48 by 48: a lobed medallion as on old doors. */
export const skill =
  around(24, 24, 8, () => circle(0, -15.5, 7, line(INK.gold))) +
  circle(24, 24, 17.6, `fill="${INK.gold}"`) +
  circle(24, 24, 14.5, line(INK.cinnabar)) +
  glint(23, 25, 9.5, `fill="${INK.paper}"`) +
  glint(31, 17, 3.4, `fill="${INK.pale}"`);

/** Check marks of lists, 24 by 24. */
export const chosen =
  circle(12, 12, 10.5, `fill="${INK.gold}"`) + path('M7.2 12.4 L10.6 15.8 L16.9 9', stroke(2, INK.white));
export const open = (colour: string) => circle(12, 12, 9.75, stroke(1.5, colour));

/** Sign-in providers: a plain letter on a disc, 28 by 28. */
const letter = (colour: string, d: string) =>
  circle(14, 14, 14, `fill="${colour}"`) + path(d, stroke(2.6, INK.white));
export const PROVIDERS = {
  google: letter('#4C7BD9', 'M19.2 9.6 A6.6 6.6 0 1 0 20.6 14 H14.6'),
  naver: letter('#3DAE5B', 'M9.6 19.4 V8.6 L18.4 19.4 V8.6'),
  apple: letter('#2B2B2B', 'M8.4 19.8 L14 7.8 L19.6 19.8 M10.4 16 H17.6'),
};

/** Share targets, 48 by 48. */
export const SHARE = {
  chat:
    circle(24, 24, 24, 'fill="#57B46A"') +
    path(
      'M13 13 H35 C37.2 13 39 14.8 39 17 V28 C39 30.2 37.2 32 35 32 H24 L16.6 37.4 C15.8 38 15 37.5 15 36.6 V32 H13 C10.8 32 9 30.2 9 28 V17 C9 14.8 10.8 13 13 13Z',
      `fill="${INK.white}"`,
    ) +
    [17, 24, 31].map((x) => circle(x, 22.5, 2, 'fill="#57B46A"')).join(''),
  moments:
    circle(24, 24, 24, 'fill="#E2A548"') +
    path(
      'M13 12 H35 C36.7 12 38 13.3 38 15 V33 C38 34.7 36.7 36 35 36 H13 C11.3 36 10 34.7 10 33 V15 C10 13.3 11.3 12 13 12Z',
      stroke(2.4, INK.white),
    ) +
    path('M11.5 32 L19.5 22.5 L25 29 L29 25 L36.5 32.5', stroke(2.4, INK.white)) +
    circle(30.5, 18.5, 2.6, `fill="${INK.white}"`),
};

/** Small things of the study, in a box of 48. */
export const STUDY = {
  brush:
    path('M40 4 L44 8 L24 29 L19 24Z', line(INK.ochre, 2)) +
    path('M19 24 L24 29 L20.5 32.5 L15.5 27.5Z', line(INK.metal, 2)) +
    path('M15.5 27.5 L20.5 32.5 C18 40 10 43 5 43 C7 39 7 31 15.5 27.5Z', line(INK.line, 2)) +
    path('M40 4 C43 1 47 5 44 8', stroke(2)),
  scroll:
    path('M10 8 H38 V40 H10Z', line(INK.paper, 2)) +
    path('M6 5 H42 V11 H6Z M6 37 H42 V43 H6Z', line(INK.ochre, 2)) +
    path('M3.5 8 H6 M42 8 H44.5 M3.5 40 H6 M42 40 H44.5', stroke(3)) +
    path('M16 18 H32 M16 24 H32 M16 30 H26', stroke(1.8, INK.umber)),
  spring:
    [
      [20, 7, 0.35],
      [14, 4.9, 0.6],
      [8, 2.8, 1],
    ]
      .map(([rx = 0, ry = 0, opacity]) =>
        group(ellipse(24, 36, rx, ry, stroke(2, INK.water)), `opacity="${opacity}"`),
      )
      .join('') +
    path(symmetric('M24 5 C22 11 15 16 15 22 C15 27 19 30.5 24 30.5', 24), line(INK.water, 2)) +
    glint(25.5, 21.5, 4.6, `fill="${INK.paper}"`),
  pin:
    path('M24 30 V45', stroke(2)) +
    path(
      symmetric('M24 4 C21 4 18 4 15 4 C14 10 18 12 17 18 C12 20 10 25 10 30 C15 30 20 30 24 30', 24),
      line(INK.cinnabar, 2),
    ) +
    path('M17 18 H31', stroke(2)),
};
