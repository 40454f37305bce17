import type { LanguageEnum } from '@/i18n/languages';

const MOST_COLUMNS = 4;

interface Room {
  width: number;
  fontScale: number;
  language: LanguageEnum;
}

/** Spreads the actions evenly over as many rows as they need: five with room for three stand in rows of three and two. */
export function actionRows<T>(
  actions: readonly T[],
  { width, fontScale, language }: Room,
): { rows: T[][]; columns: number } {
  // Chinese titles are short.
  const narrowest = (language === 'zh_cn' || language === 'zh_tw' ? 72 : 108) * Math.max(1, fontScale);
  const fitting = Math.min(MOST_COLUMNS, Math.max(1, Math.floor(width / narrowest)));
  const count = Math.ceil(actions.length / fitting);
  const columns = Math.max(1, Math.ceil(actions.length / count));
  const rows = Array.from({ length: count }, (_, row) => actions.slice(row * columns, (row + 1) * columns));
  return { rows, columns };
}
