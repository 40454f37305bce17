// Every term of a chart that can be tapped leads to its page in the wiki.
import { useState } from 'react';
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

/** The page's one tip: a way to show it, and what its sheet (`TipsModel`) takes. */
export function useTipSheet() {
  const [tip, setTip] = useState<WikiTipProps>({ title: '', content: '' });
  const [open, onOpenChange] = useState(false);
  const showTip: ShowTip = (next) => {
    setTip(next);
    onOpenChange(true);
  };
  return { showTip, tipSheet: { open, onOpenChange, title: tip.title, tipContent: tip.content } };
}
