/*
 * Picks the page for a locale and passes the day on to it unchanged. The scroll callback is taken
 * out of the other props first, so that it reaches the English, Korean and Vietnamese pages but
 * not the Japanese and Chinese ones.
 */
import type { LanguageEnum } from '@/i18n/languages';
import { AlmanacChineseDayView } from './chinese/AlmanacChineseDayView';
import type { StripPageProps } from './dayPage';
import { AlmanacEnglishDayView } from './english/AlmanacEnglishDayView';
import { AlmanacJapaneseDayView } from './japanese/AlmanacJapaneseDayView';
import { AlmanacKoreanDayView } from './korean/AlmanacKoreanDayView';
import { AlmanacVietnameseDayView } from './vietnamese/AlmanacVietnameseDayView';

interface AlmanacDayViewProps extends StripPageProps {
  locale: LanguageEnum;
}

/** A day as the almanacs of the reader's culture print it. */
export function AlmanacDayView({ locale, onHorizontalScrollActiveChange, ...page }: AlmanacDayViewProps) {
  const strip = { onHorizontalScrollActiveChange };
  switch (locale) {
    case 'en':
      return <AlmanacEnglishDayView {...page} {...strip} />;
    case 'ja':
      return <AlmanacJapaneseDayView {...page} />;
    case 'ko':
      return <AlmanacKoreanDayView {...page} {...strip} />;
    case 'vi':
      return <AlmanacVietnameseDayView {...page} {...strip} />;
    // Takes both `zh_cn` and `zh_tw`, and any locale without a case above; the page needs the
    // locale to look up its texts.
    default:
      return <AlmanacChineseDayView {...page} locale={locale} />;
  }
}
