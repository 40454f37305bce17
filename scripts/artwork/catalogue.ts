// Every picture file of the app, with its size in points and the drawing that fills it.
import * as backgrounds from './backgrounds';
import { compassRing, loadingRing, mark, markInSquare, seal } from './brand';
import { RELATIONS, annual2027, reportCover } from './covers';
import * as icons from './icons';
import * as paintings from './paintings';
import { PAPER_SIDE, paper } from './paper';
import { INK } from './pen';
import { avatar, guide, moonFace, sunFace } from './people';
import { QR_SIDE, qrCode } from './qrCode';
import * as scenes from './scenes';
import { ELEMENTS, SPIRITS, bagua, emblem, waitingMark } from './symbols';
import { ANIMALS, animal } from './zodiac';

/**
 * One entry tells encode in index.ts everything about a file. Width and height times density give
 * the pixels, box becomes the viewBox that the drawing is stretched over, and the ending of the
 * file name picks the encoder; an ending other than .png, .webp or .gif throws. For logo.png, 106
 * points at the default density of 3 make 318 pixels, across which the 64 units of the drawing are
 * spread.
 */
export interface Picture {
  /** Below assets/; the ending chooses the format. */
  file: string;
  /** In points. */
  width: number;
  /**
   * Keep the proportions of width to height equal to those of the box. SVG fits the box inside the
   * picture without distorting it, so a mismatch leaves empty strips on two sides.
   */
  height: number;
  /** SVG, in a box of the picture's size unless `box` says otherwise. Several drawings make an animation. */
  drawing: string | readonly string[];
  /**
   * Lets one drawing serve several sizes. The avatars are drawn in 96 units and shown at 72
   * points, so a unit is 0.75 of a point and line widths shrink with it. Left out, a unit is a
   * point.
   */
  box?: readonly [width: number, height: number];
  /** Pixels a point; phones have up to three. */
  density?: number;
  /** Keeps every colour of a WebP: in a wide and pale gradient the usual rounding shows as tinted bands. */
  lossless?: boolean;
}

/**
 * Sets no density, so encode falls back to 3 and a 48 point picture becomes 144 pixels wide. Pass
 * the last argument whenever the drawing was made in a box of another size, otherwise it is
 * cropped or fills only a corner.
 */
const square = (file: string, size: number, drawing: string, box = size): Picture => ({
  file: `images/${file}`,
  width: size,
  height: size,
  drawing,
  box: [box, box],
});
/**
 * Sets no box, so the drawing must already be in points. That is why home/logo.png wraps the mark,
 * which is 80 units wide, in a scale of 0.425: it becomes 34 high, and the shift of 5 centres it
 * in the width of 44. At density 4 the file is 176 by 136 pixels.
 */
const wide = (file: string, width: number, height: number, drawing: string, density = 3): Picture => ({
  file: `images/${file}`,
  width,
  height,
  drawing,
  density,
});
/** Wide and pale, so they need all their colours. */
const wash = (file: string, width: number, height: number, drawing: string): Picture => ({
  ...wide(file, width, height, drawing),
  lossless: true,
});

/**
 * Stages of the splash animation, saved as splash-logo-1 to splash-logo-6 by position, so
 * inserting a stage renumbers the later files. The ends matter: at 0 the mark has no ring, and
 * only exactly 1 closes it as a full circle. In between it is an arc, 72 degrees long at 0.2.
 */
const GROWTH = [0, 0.2, 0.4, 0.6, 0.8, 1];

/**
 * The drawings are plain strings, built when this module loads; index.ts later filters the list
 * and paints the chosen entries side by side. Each file must therefore appear once, since two
 * entries with one path would overwrite each other in no fixed order. Where entries come from
 * RELATIONS, ELEMENTS, SPIRITS or ANIMALS, the key or name is also the file name, so renaming it
 * there renames the picture.
 */
export const PICTURES: readonly Picture[] = [
  // What the build configuration names.
  { file: 'icon.png', width: 1024, height: 1024, drawing: markInSquare, box: [64, 64], density: 1 },
  {
    file: 'adaptive-icon.png',
    width: 1024,
    height: 1024,
    drawing: `<g transform="translate(28 28) scale(0.9)">${mark()}</g>`,
    box: [128, 128],
    density: 1,
  },
  { file: 'splash-icon.png', width: 640, height: 640, drawing: mark(), box: [80, 80], density: 1 },
  { file: 'favicon.png', width: 96, height: 96, drawing: mark(), box: [80, 80], density: 1 },

  square('logo.png', 106, markInSquare, 64),
  square('logo-new.png', 80, mark()),
  wide('brand-seal.png', 21, 36, seal, 4),
  square('loading.webp', 48, loadingRing),

  wash('splash/splash-bg.webp', 390, 844, backgrounds.splash),
  ...GROWTH.map((growth, index) => square(`splash/splash-logo-${index + 1}.png`, 80, mark(growth))),

  wash('onboarding/bg.webp', 390, 844, backgrounds.onboarding),
  square('onboarding/ring.png', 154, compassRing),
  square('onboarding/profile.png', 96, guide),

  wash('home/home-bg.webp', 390, 844, backgrounds.home),
  wash('home/home-header-bg.webp', 390, 220, backgrounds.homeHeader),
  wash('home/invite-banner-bg.webp', 358, 240, backgrounds.invitation),
  wash('home/daily-fortune-bg.webp', 358, 180, backgrounds.daily),
  wide('home/logo.png', 44, 34, `<g transform="translate(5 0) scale(0.425)">${mark()}</g>`, 4),
  wide('home/empty-state.webp', 294, 289, paintings.wheel),
  square('home/history.png', 24, icons.HOME.history),
  square('home/star.png', 24, icons.HOME.star),
  square('home/today-insight.png', 24, icons.HOME.insight),
  square('home/rectangle.png', 24, icons.HOME.frame),
  square('home/sparkles.png', 24, icons.sparkles),
  square('home/open-gift.png', 36, icons.gift(false)),
  square('home/open-gift-premium.png', 36, icons.gift(true)),
  square('home/wechat-session.png', 48, icons.SHARE.chat),
  square('home/wechat-timeline.png', 48, icons.SHARE.moments),

  // Repeated at its own size: the name tells phones how many pixels make a point.
  wide('almanac/xuan-paper-tile.png', PAPER_SIDE, PAPER_SIDE, paper, 1),
  wide('almanac/xuan-paper-tile@3x.png', PAPER_SIDE, PAPER_SIDE, paper, 3),

  ...Object.entries(RELATIONS).map(([name, drawing]) =>
    square(`relationship/${name}.webp`, 160, drawing, 120),
  ),
  wide('relationship/hero.webp', 358, 240, paintings.twoPines),
  square('reports/annual-report-2027-thumbnail.webp', 160, annual2027, 120),

  wash('me/account-header-bg.webp', 390, 260, backgrounds.account),
  square('me/user-avatar.png', 72, avatar('#86AD97', '#5A4130', '#F6DDBF'), 96),
  square('me/user-avatar-default.png', 72, avatar(INK.clay, INK.umber, INK.cream), 96),
  square('me/archive.png', 24, icons.MENU.archive),
  square('me/language-selection.png', 24, icons.MENU.language),
  square('me/message-square-text.png', 24, icons.MENU.message),
  square('me/about-us.png', 24, icons.MENU.about),
  square('me/appearance.png', 24, icons.MENU.appearance),
  square('me/other.png', 24, icons.MENU.other),
  square('me/tip.png', 138, scenes.farewell),
  square('me/feedback-tip.png', 138, scenes.letter),
  square('me/google.png', 28, icons.PROVIDERS.google),
  square('me/naver.png', 28, icons.PROVIDERS.naver),
  square('me/apple.png', 28, icons.PROVIDERS.apple),

  square('changeLanguage/selected.png', 24, icons.chosen),
  square('changeLanguage/unselected.png', 24, icons.open(INK.clay)),
  square('changeLanguage/dark-unselected.png', 24, icons.open('#7C7A74')),
  square('theme/light.png', 96, sunFace),
  square('theme/dark.png', 96, moonFace),

  // The card of the animal shows it in a circle of 120.
  ...ANIMALS.map((name) => square(`chinese-zodiac/${name}.png`, 120, animal(name), 96)),

  ...Object.entries(ELEMENTS).map(([name, drawing]) => square(`ai/${name}.png`, 48, drawing)),
  ...Object.entries(SPIRITS).map(([name, drawing]) => square(`ai/${name}.png`, 32, drawing)),
  wide('ai/bagua.png', 48, 40, bagua),
  square('ai/taiji.png', 44, emblem),
  wash('ai/chat-bg.webp', 390, 844, backgrounds.chat(false)),
  wash('ai/chat-dark-bg.webp', 390, 844, backgrounds.chat(true)),
  wash('ai/agent-detail-bg.webp', 390, 420, backgrounds.agent),
  wash('ai/light-mountain.webp', 220, 110, backgrounds.mountains(false)),
  wash('ai/dark-mountain.webp', 220, 110, backgrounds.mountains(true)),
  wash('ai/bg_1.webp', 150, 80, backgrounds.cornerHills),
  wash('ai/fortune-gan-bg.webp', 358, 140, backgrounds.relations),
  wash('ai/skill-loading-landscape.webp', 390, 304, paintings.painting),
  square('ai/history-empty.png', 138, scenes.emptyScroll),
  square('ai/jingqingqidai.png', 138, scenes.lotusBud),
  square('ai/chat-unlogin.png', 138, scenes.teaForTwo),
  wide('ai/comingsoon.webp', 300, 360, paintings.moonGate),
  wide('ai/report-cover.webp', 120, 160, reportCover),
  square('ai/bi.png', 48, icons.STUDY.brush),
  square('ai/juanzhou.png', 48, icons.STUDY.scroll),
  square('ai/lingganquan.png', 48, icons.STUDY.spring),
  square('ai/pin.png', 48, icons.STUDY.pin),
  square('ai/incense.png', 34, icons.incense),
  square('ai/skill.png', 48, icons.skill),
  { file: 'images/ai/answer_loading.gif', width: 24, height: 24, drawing: waitingMark },
  // Whole pixels for each module keep the code sharp.
  { file: 'images/ai/quilmar_qrcode.png', width: QR_SIDE, height: QR_SIDE, drawing: qrCode, density: 10 },
];
