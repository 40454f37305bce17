// Pictures that carry text: calm where it stands, mountains and clouds where nothing is written.
import { birds, cloud, mist, pine, ridge, sheet, sun } from './landscape';
import { INK, circle, group, path, place, stroke } from './pen';

/** Three ranges along the lower edge of a full screen, 390 by 844. */
const ranges = (ink: number) =>
  ridge(390, 712, '70,84,60 210,56,70 330,124,60', '#CBB08A', 0.9 * ink, 190) +
  ridge(390, 776, '20,140,60 150,66,70 300,56,80', '#A98A5F', ink, 190) +
  mist(200, 744, 260, 46, 0.8) +
  ridge(390, 850, '90,54,70 250,44,70 372,108,60', '#8D7048', 0.95 * ink, 170) +
  mist(120, 826, 220, 30, 0.6);

/** The name stands at the top, buttons in the middle and small print at the bottom: sunrise happens in between. */
export const onboarding =
  sheet(390, 844, '#FDF9F2', '#F8EEDF') +
  sun(142, 622, 25, INK.gold, 0.55) +
  ranges(0.36) +
  birds(214, 612, 0.9, '#B79A72') +
  mist(195, 806, 320, 46, 0.75);
export const splash = sheet(390, 844, '#FEFBF6', '#FBF2E4') + ranges(0.26);
export const home =
  sheet(390, 844, '#FFFDF9', '#FAF0E0') +
  group(cloud(316, 96, 1, INK.gold) + cloud(62, 158, 0.7, INK.gold), 'opacity="0.45"') +
  ranges(0.24);

/** 390 by 220. */
export const homeHeader =
  sheet(390, 220, '#FBEBD2', '#FFFFFF') +
  sun(322, 62, 24, INK.gold, 0.4) +
  ridge(390, 190, '40,70,50 200,40,60 340,90,60', '#C3A276', 0.4, 110);

const bamboo = (x: number, height: number, colour: string) =>
  path(`M${x} 0 V${height}`, stroke(5, colour)) +
  Array.from({ length: Math.floor(height / 74) }, (_, index) => {
    const y = 40 + index * 74;
    const side = index % 2 ? -1 : 1;
    const leaf = (turn: number) =>
      place(
        path('M0 0 C12 -7 30 -6 44 4 C30 7 12 7 0 0Z', `fill="${colour}"`),
        x,
        y,
        1,
        side > 0 ? turn : 180 - turn,
      );
    return path(`M${x - 4} ${y} h8`, stroke(2.4, INK.paper)) + leaf(24) + leaf(52);
  }).join('');

/** Behind a conversation, 390 by 844. */
export const chat = (dark: boolean) =>
  (dark ? sheet(390, 844, '#2B231D', '#1E1814') : sheet(390, 844, '#FFFFFF', '#FDF8F0')) +
  group(
    bamboo(366, 420, dark ? '#C9A46C' : '#8DA58E') + bamboo(338, 250, dark ? '#C9A46C' : '#8DA58E'),
    `opacity="${dark ? 0.1 : 0.14}"`,
  ) +
  group(ranges(1), `opacity="${dark ? 0.08 : 0.16}"`);

/** 390 by 420, an agent's portrait stands before it. */
export const agent =
  sheet(390, 420, '#F6E7CF', '#FEFBF6') +
  circle(195, 190, 120, 'fill="#FFFBF4" opacity="0.75"') +
  group(cloud(70, 90, 1, INK.ochre) + cloud(322, 132, 0.9, INK.ochre), 'opacity="0.5"') +
  ridge(390, 400, '30,120,60 195,40,80 360,140,60', '#A98A5F', 0.4, 150);

/** 358 by 240: title, rules and a button stand in the middle. */
export const invitation =
  sheet(358, 240, '#FDF1DC', '#F4D9AE') +
  circle(179, 104, 92, 'fill="#FFFBF4" opacity="0.6"') +
  group(cloud(34, 34, 0.62, INK.ochre) + cloud(322, 28, 0.56, INK.ochre), 'opacity="0.75"') +
  ridge(358, 238, '18,92,34 110,28,50 250,30,50 342,104,38', '#A6793F', 0.5, 100) +
  mist(179, 216, 170, 20, 0.7) +
  pine(20, 242, 1.5, '#6B4A2C', '#7C8F68') +
  pine(342, 242, 1.15, '#6B4A2C', '#7C8F68');

/** 390 by 260, running out into the white of the page below. */
export const account =
  sheet(390, 260, '#F7E0BC', '#FFFFFF') +
  sun(306, 74, 26, '#FFF8EA', 0.9) +
  ridge(390, 200, '60,70,50 190,46,60 330,96,58', '#C79F66', 0.5, 130) +
  ridge(390, 238, '10,100,50 150,36,60 290,50,60 390,60,50', '#A97C43', 0.42, 120) +
  birds(216, 60, 0.9, '#9B7341') +
  `<defs><linearGradient id="out" x1="0" y1="0" x2="0" y2="1"><stop offset="0.55" stop-color="#FFFFFF" stop-opacity="0"/><stop offset="1" stop-color="#FFFFFF"/></linearGradient></defs><rect width="390" height="260" fill="url(#out)"/>`;

/** 358 by 180: the card covers its left half with white, so everything happens at the right. */
export const daily =
  sheet(358, 180, '#FDF3E2', '#F6E2C2') +
  sun(262, 52, 19, INK.cinnabar, 0.85) +
  ridge(358, 150, '40,50,50 214,74,34 318,100,36', '#B99767', 0.7, 110) +
  mist(270, 132, 130, 16, 0.85) +
  ridge(358, 188, '70,34,60 180,40,40 262,44,30 348,92,30', '#7A5B33', 0.75, 90) +
  mist(230, 172, 120, 12, 0.6) +
  pine(331, 122, 0.85) +
  birds(196, 42, 0.8, '#7A5B33');

/**
 * Behind the lines that join pillars, 358 by 140, on nothing: washes only, so that no line competes with them, and all in
 * the middle, since low areas show no more of it.
 */
export const relations =
  ridge(358, 112, '50,62,40 180,46,50 306,68,42', '#D9BF98', 0.38, 62) +
  ridge(358, 126, '8,56,40 120,42,40 240,40,50 352,60,36', '#C9A877', 0.34, 54);

/** Whole at `lit`, gone at `gone`; both are parts of the width. */
const fadeSideways = (width: number, height: number, lit: number, gone: number, content: string) =>
  `<defs><linearGradient id="side" x1="${lit}" x2="${gone}"><stop offset="0" stop-color="#FFFFFF"/><stop offset="1" stop-color="#000000"/></linearGradient><mask id="sides"><rect width="${width}" height="${height}" fill="url(#side)"/></mask></defs>` +
  group(content, 'mask="url(#sides)"');

/** At the lower right of a card, 220 by 110, on nothing. */
export const mountains = (dark: boolean) => {
  const far = dark ? '#8B7A63' : '#D9BF98';
  const near = dark ? '#B39A76' : '#BE9A66';
  return fadeSideways(
    220,
    110,
    0.45,
    0,
    sun(150, 26, 11, dark ? '#D8B27A' : INK.gold, 0.55) +
      ridge(220, 96, '84,42,26 176,74,34', far, 0.6, 84) +
      ridge(220, 114, '50,22,24 124,52,28 214,66,28', near, 0.6, 70),
  );
};

/** At the left edge of a card, under its text, 150 by 80, on nothing. */
export const cornerHills = fadeSideways(
  150,
  80,
  0.3,
  1,
  ridge(150, 66, '16,52,26 74,28,26 120,18,24', '#D9BF98', 0.4, 62),
);
