// Every term of a chart that can be tapped leads to its page in the wiki.
import { useTranslation } from '@/i18n/useTranslation';
import { mapWikiUrl } from '@/profiles/MapWikiUrl';
import { useTheme } from '@/ui/theme/ThemeContext';

/** What the page's one tip shows: a heading, and a web address or rich text ("" for a term without a page). */
export interface WikiTipProps {
  title: string;
  content: string;
}

export type ShowTip = (tip: WikiTipProps) => void;

/** `type`: a `WikiContentType`, or "wuxing" and "geju" plainly. `term`: the Chinese term. */
export function useTermTip(showTip: ShowTip) {
  const { language } = useTranslation();
  const { theme } = useTheme();
  return (title: string, type: string, term: string) =>
    showTip({ title, content: mapWikiUrl(language, type, term, theme) });
}
