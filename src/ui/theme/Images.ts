// The app's own pictures by group and key. `scripts/artwork` draws the files; most hold three pixels a point, so a view
// always states the size at which it shows one.
import type { ImageRequireSource } from 'react-native';

const group = <Key extends string>(images: Record<Key, ImageRequireSource>): Readonly<typeof images> =>
  images;

export const APP_ICONS = group({
  LOGO: require('../../../assets/images/logo.png'),
  LOGO_NEW: require('../../../assets/images/logo-new.png'),
  BRAND_SEAL: require('../../../assets/images/brand-seal.png'),
  LOADING: require('../../../assets/images/loading.webp'),
});

export const SPLASH = group({
  SPLASH_BG: require('../../../assets/images/splash/splash-bg.webp'),
  SPLASH_LOGO_1: require('../../../assets/images/splash/splash-logo-1.png'),
  SPLASH_LOGO_2: require('../../../assets/images/splash/splash-logo-2.png'),
  SPLASH_LOGO_3: require('../../../assets/images/splash/splash-logo-3.png'),
  SPLASH_LOGO_4: require('../../../assets/images/splash/splash-logo-4.png'),
  SPLASH_LOGO_5: require('../../../assets/images/splash/splash-logo-5.png'),
  SPLASH_LOGO_6: require('../../../assets/images/splash/splash-logo-6.png'),
});

export const ONBOARDING = group({
  BG: require('../../../assets/images/onboarding/bg.webp'),
  RING: require('../../../assets/images/onboarding/ring.png'),
  PROFILE: require('../../../assets/images/onboarding/profile.png'),
});

export const BACKGROUNDS = group({
  HOME_BG: require('../../../assets/images/home/home-bg.webp'),
  HOME_HEADER_BG: require('../../../assets/images/home/home-header-bg.webp'),
  /** A tile, to be repeated at its own size. */
  ALMANAC_BG: require('../../../assets/images/almanac/xuan-paper-tile.png'),
  CHAT_BG: require('../../../assets/images/ai/chat-bg.webp'),
  CHAT_DARK_BG: require('../../../assets/images/ai/chat-dark-bg.webp'),
  AGENT_DETAIL_BG: require('../../../assets/images/ai/agent-detail-bg.webp'),
  INVITE_BANNER_BG: require('../../../assets/images/home/invite-banner-bg.webp'),
  RELATIONSHIP_HERO: require('../../../assets/images/relationship/hero.webp'),
});

export const ASSET_COVERS = {
  ...group({
    ANNUAL_REPORT_2027: require('../../../assets/images/reports/annual-report-2027-thumbnail.webp'),
  }),
  /** Keyed by the relation type that a match carries in its data. */
  RELATION_MATCH: group({
    lover: require('../../../assets/images/relationship/lover.webp'),
    friend: require('../../../assets/images/relationship/friend.webp'),
    family: require('../../../assets/images/relationship/family.webp'),
    business_partner: require('../../../assets/images/relationship/business-partner.webp'),
    leader_subordinate: require('../../../assets/images/relationship/leader-subordinate.webp'),
    colleague: require('../../../assets/images/relationship/colleague.webp'),
  }),
};

export const AVATARS = group({});

export const HOME_ICONS = group({
  LOGO: require('../../../assets/images/home/logo.png'),
  EMPTY_STATE: require('../../../assets/images/home/empty-state.webp'),
  HISTORY: require('../../../assets/images/home/history.png'),
  WECHAT_SESSION: require('../../../assets/images/home/wechat-session.png'),
  WECHAT_TIMELINE: require('../../../assets/images/home/wechat-timeline.png'),
  STAR: require('../../../assets/images/home/star.png'),
  TODAY_INSIGHT: require('../../../assets/images/home/today-insight.png'),
  SPARKLES: require('../../../assets/images/home/sparkles.png'),
  RECTANGLE: require('../../../assets/images/home/rectangle.png'),
  DAILY_FORTUNE_BG: require('../../../assets/images/home/daily-fortune-bg.webp'),
  OPEN_GIFT: require('../../../assets/images/home/open-gift.png'),
  OPEN_GIFT_PREMIUM: require('../../../assets/images/home/open-gift-premium.png'),
});

const TIP = require('../../../assets/images/me/tip.png');
const FEEDBACK_TIP = require('../../../assets/images/me/feedback-tip.png');

export const ME_ICONS = group({
  ACCOUNT_HEADER_BG: require('../../../assets/images/me/account-header-bg.webp'),
  USER_AVATAR: require('../../../assets/images/me/user-avatar.png'),
  USER_AVATAR_DEFAULT: require('../../../assets/images/me/user-avatar-default.png'),
  ABOUT_US: require('../../../assets/images/me/about-us.png'),
  APPEARANCE: require('../../../assets/images/me/appearance.png'),
  LANGUAGE_SELECTION: require('../../../assets/images/me/language-selection.png'),
  OTHER: require('../../../assets/images/me/other.png'),
  MESSAGE_SQUARE_TEXT: require('../../../assets/images/me/message-square-text.png'),
  TIP,
  DARK_TIP: TIP,
  FEEDBACK_TIP,
  DARK_FEEDBACK_TIP: FEEDBACK_TIP,
  ARCHIVE: require('../../../assets/images/me/archive.png'),
  GOOGLE: require('../../../assets/images/me/google.png'),
  NAVER: require('../../../assets/images/me/naver.png'),
  APPLE: require('../../../assets/images/me/apple.png'),
});

const SELECTED = require('../../../assets/images/changeLanguage/selected.png');

export const LANGUAGE_SELECTION_ICONS = group({
  SELECTED,
  UNSELECTED: require('../../../assets/images/changeLanguage/unselected.png'),
  DARK_SELECTED: SELECTED,
  DARK_UNSELECTED: require('../../../assets/images/changeLanguage/dark-unselected.png'),
});

const SUN = require('../../../assets/images/theme/light.png');
const MOON = require('../../../assets/images/theme/dark.png');

export const THEME_ICONS = group({ SUN, MOON, DARK_SUN: SUN, DARK_MOON: MOON, ...LANGUAGE_SELECTION_ICONS });

export const AI_ICONS = group({
  SKILL_LOADING_LANDSCAPE: require('../../../assets/images/ai/skill-loading-landscape.webp'),
  HISTORY_EMPTY: require('../../../assets/images/ai/history-empty.png'),
  DARK_MOUNTAIN: require('../../../assets/images/ai/dark-mountain.webp'),
  LIGHT_MOUNTAIN: require('../../../assets/images/ai/light-mountain.webp'),
  BG_1: require('../../../assets/images/ai/bg_1.webp'),
  HUO: require('../../../assets/images/ai/huo.png'),
  JIN: require('../../../assets/images/ai/jin.png'),
  MU: require('../../../assets/images/ai/mu.png'),
  SHUI: require('../../../assets/images/ai/shui.png'),
  TU: require('../../../assets/images/ai/tu.png'),
  BAGUA: require('../../../assets/images/ai/bagua.png'),
  TAIJI: require('../../../assets/images/ai/taiji.png'),
  GUIREN: require('../../../assets/images/ai/guiren.png'),
  YOUQIAN: require('../../../assets/images/ai/youqian.png'),
  CONGMING: require('../../../assets/images/ai/congming.png'),
  LINGDAO: require('../../../assets/images/ai/lingdao.png'),
  TAOHUA: require('../../../assets/images/ai/taohua.png'),
  CHAT_UNLOGIN: require('../../../assets/images/ai/chat-unlogin.png'),
  JINGQINGQIDAI: require('../../../assets/images/ai/jingqingqidai.png'),
  FORTUNE_GAN_BG: require('../../../assets/images/ai/fortune-gan-bg.webp'),
  BI: require('../../../assets/images/ai/bi.png'),
  JUANZHOU: require('../../../assets/images/ai/juanzhou.png'),
  LINGGANQUAN: require('../../../assets/images/ai/lingganquan.png'),
  COMINGSOON: require('../../../assets/images/ai/comingsoon.webp'),
  REPORT_COVER: require('../../../assets/images/ai/report-cover.webp'),
  PIN: require('../../../assets/images/ai/pin.png'),
  INCENSE: require('../../../assets/images/ai/incense.png'),
  ANSWER_LOADING: require('../../../assets/images/ai/answer_loading.gif'),
  QUILMAR_QRCODE: require('../../../assets/images/ai/quilmar_qrcode.png'),
  SKILL: require('../../../assets/images/ai/skill.png'),
});

/** Keyed by the pinyin of the animals, in the order of the earthly branches. */
export const ZODIAC_ICONS = group({
  SHU: require('../../../assets/images/chinese-zodiac/shu.png'),
  NIU: require('../../../assets/images/chinese-zodiac/niu.png'),
  HU: require('../../../assets/images/chinese-zodiac/hu.png'),
  TU: require('../../../assets/images/chinese-zodiac/tu.png'),
  LONG: require('../../../assets/images/chinese-zodiac/long.png'),
  SHE: require('../../../assets/images/chinese-zodiac/she.png'),
  MA: require('../../../assets/images/chinese-zodiac/ma.png'),
  YANG: require('../../../assets/images/chinese-zodiac/yang.png'),
  HOU: require('../../../assets/images/chinese-zodiac/hou.png'),
  JI: require('../../../assets/images/chinese-zodiac/ji.png'),
  GOU: require('../../../assets/images/chinese-zodiac/gou.png'),
  ZHU: require('../../../assets/images/chinese-zodiac/zhu.png'),
});

const Images = {
  APP_ICONS,
  SPLASH,
  ONBOARDING,
  BACKGROUNDS,
  ASSET_COVERS,
  AVATARS,
  HOME_ICONS,
  ME_ICONS,
  AI_ICONS,
  LANGUAGE_SELECTION_ICONS,
  THEME_ICONS,
  ZODIAC_ICONS,
};

export default Images;
