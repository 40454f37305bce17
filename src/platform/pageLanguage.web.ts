export function setPageLanguage(tag: string): void {
  const page = document.documentElement;
  page.lang = tag;
  page.style.wordBreak = wordBreaks[tag] ?? '';
}

/** Left to itself, a browser breaks these two languages in the middle of their words. */
const wordBreaks: Partial<Record<string, string>> = { ja: 'auto-phrase', ko: 'keep-all' };
