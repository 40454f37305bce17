import { preloadAppLocalImages } from '@/ui/media/imagePreloading';
import { AI_ICONS, APP_ICONS, HOME_ICONS, ME_ICONS, ONBOARDING, SPLASH } from '@/ui/theme/Images';

/** The pictures of the first screens after the splash screen, whichever comes. */
const STARTUP_IMAGES = [
  ONBOARDING.BG,
  ONBOARDING.PROFILE,
  ...Object.values(SPLASH),
  APP_ICONS.LOGO_NEW,
  APP_ICONS.BRAND_SEAL,
  APP_ICONS.LOADING,
  HOME_ICONS.LOGO,
  HOME_ICONS.EMPTY_STATE,
  HOME_ICONS.SPARKLES,
  HOME_ICONS.DAILY_FORTUNE_BG,
  HOME_ICONS.OPEN_GIFT,
  HOME_ICONS.OPEN_GIFT_PREMIUM,
  ME_ICONS.ACCOUNT_HEADER_BG,
  ME_ICONS.USER_AVATAR,
  ME_ICONS.USER_AVATAR_DEFAULT,
  AI_ICONS.BAGUA,
  AI_ICONS.HISTORY_EMPTY,
  AI_ICONS.COMINGSOON,
  AI_ICONS.ANSWER_LOADING,
  AI_ICONS.INCENSE,
  AI_ICONS.SKILL,
];

let loading: ReturnType<typeof preloadAppLocalImages> | undefined;

/** Loads them once for all callers. After a failure, which only costs the pictures their head start, the next tries again. */
export const preloadStartupImageAssets = () =>
  (loading ??= preloadAppLocalImages(STARTUP_IMAGES).catch(() => {
    loading = undefined;
    return [];
  }));
