// Large pictures that stand for themselves.
import { mark } from './brand';
import { birds, cloud, mist, pine, ridge, ripples, sheet, sun } from './landscape';
import { INK, around, circle, group, path, place, polar, stroke } from './pen';
import { trigrams } from './symbols';
import { ANIMALS, animal } from './zodiac';

/** The chart that waits to be drawn, 294 by 289: twelve animals around an unborn day. */
export const wheel =
  `<defs><radialGradient id="hub"><stop offset="0" stop-color="#FFFBF4"/><stop offset="1" stop-color="#FBEBD3"/></radialGradient></defs>` +
  circle(147, 144.5, 117, stroke(46, '#FAF0E0')) +
  circle(147, 144.5, 141, stroke(1.5, INK.gold)) +
  circle(147, 144.5, 93, stroke(1.5, INK.gold)) +
  circle(147, 144.5, 88, 'fill="url(#hub)"') +
  trigrams(147, 144.5, 66, 17, 5, 2, INK.gold) +
  around(147, 144.5, 24, () => path('M0 -84 V-88', stroke(1.2, INK.gold))) +
  ANIMALS.map((name, index) => {
    const [x, y] = polar(147, 144.5, 117, index * 30);
    return place(animal(name), x - 21, y - 21, 42 / 96);
  }).join('') +
  place(mark(), 147 - 44, 144.5 - 44, 1.1);

/** Seen from behind: a knot of hair, wide sleeves, a staff with a gourd. */
const traveller =
  group(
    path(
      'M150 178 C142 180 134 184 130 192 C122 208 117 228 114 246 C119 250 126 250 131 247 C130 262 127 276 124 292 H176 C173 276 170 262 169 247 C174 250 181 250 186 246 C183 228 178 208 170 192 C166 184 158 180 150 178Z M141 167 C141 157 144 153 150 153 C156 153 159 157 159 167 C159 172 157.6 176 155 178.6 V184 H145 V178.6 C142.4 176 141 172 141 167Z',
      '',
    ) + circle(150, 149, 5.4, ''),
    'fill="#5E4530"',
  ) +
  path(
    'M141.5 183.4 C145 178.4 155 178.4 158.5 183.4 C154 187.4 146 187.4 141.5 183.4Z',
    `fill="${INK.cream}"`,
  ) +
  path('M139 149 H161 M184 172 L194 292', stroke(2.2, '#5E4530')) +
  path(
    'M184 174 C180 176 180 181 183.4 182.4 C179 185 179 193 184.6 194 C190 193 190 185 186.4 182.4 C189 180 188 175 184 174Z',
    `fill="${INK.ochre}"`,
  ) +
  path(
    'M150 186 V292 M131 247 C134 238 135 228 134 218 M169 247 C166 238 165 228 166 218',
    stroke(1.2, '#8B7153'),
  );

/** Someone is coming through the moon gate, 300 by 360. */
export const moonGate =
  sheet(300, 360, '#F3E4CB', '#E6CFA9') +
  `<defs><clipPath id="gate"><circle cx="150" cy="176" r="118"/></clipPath></defs>` +
  group(
    '<rect width="300" height="360" fill="#FDF6EA"/>' +
      sun(196, 116, 22, INK.cinnabar, 0.85) +
      ridge(300, 236, '80,110,40 220,70,44', '#B99767', 0.6, 130) +
      mist(150, 216, 150, 26, 0.9) +
      ridge(300, 290, '50,50,50 250,74,40', '#8D7048', 0.55, 110) +
      mist(150, 262, 150, 30, 0.9),
    'clip-path="url(#gate)"',
  ) +
  group(traveller, 'opacity="0.78"') +
  mist(150, 286, 120, 34, 0.95, '#FDF6EA') +
  circle(150, 176, 121, stroke(8, INK.umber)) +
  circle(150, 176, 121, stroke(6, INK.pale)) +
  path('M0 296 H300 V360 H0Z', 'fill="#D9BD90"') +
  path('M0 296 H300', stroke(1.2, INK.umber)) +
  path('M92 296 L70 360 M208 296 L230 360 M84 318 H216 M76 340 H224', stroke(1, INK.umber)) +
  pine(34, 296, 1.7) +
  cloud(240, 34, 0.8, INK.ochre);

/** While a report is painted, 390 by 304. */
export const painting =
  sheet(390, 304, '#FBF3E5', '#F1DFC3') +
  sun(286, 78, 28, INK.cinnabar, 0.8) +
  ridge(390, 214, '70,96,50 200,60,50 330,110,54', '#B99767', 0.6, 140) +
  mist(190, 190, 240, 26, 0.85) +
  ridge(390, 276, '20,130,44 150,50,50 380,100,50', '#7F6039', 0.65, 130) +
  mist(220, 252, 230, 24, 0.85) +
  pine(52, 226, 1.4) +
  birds(150, 62, 1.1, '#7F6039') +
  ripples(236, 270, 210, '#7F6039', 0.5);

/** Two pines grown towards each other over still water, 358 by 240. Words have the left two thirds to themselves. */
export const twoPines =
  sheet(358, 240, '#FBF0DD', '#F3DDBA') +
  sun(292, 66, 21, INK.cinnabar, 0.8) +
  ridge(358, 168, '150,60,50 250,84,40 350,60,50', '#B99767', 0.55, 110) +
  mist(250, 150, 180, 22, 0.85) +
  pine(267, 196, 1.05) +
  group(pine(0, 0, 1.05), 'transform="translate(317 196) scale(-1 1)"') +
  ripples(292, 210, 120, '#7F6039', 0.5) +
  birds(244, 44, 0.8, '#7F6039');
