// Chinese terms as the signal panels show them.
import { useTranslation } from '@/i18n/useTranslation';
import { withoutTags, inOneLine } from '../../cards/termTexts';

export function useTermTexts() {
  const { getTranslation } = useTranslation();
  /** The Chinese name itself where no language has a text. */
  const textOr = (key: string, name: string): string => {
    if (name.trim() === '') return name;
    const text = getTranslation(`${key}${name}`);
    return text === '' || text === `${key}${name}` ? name : text;
  };
  const cleaned = (text: string) => inOneLine(withoutTags(text));
  return {
    textOr,
    /** 甲 as "甲 (Jia)". */
    translateGanZhi: (kind: 'tiangan' | 'dizhi', value: string | undefined): string =>
      value ? cleaned(textOr(`global:bazi.${kind}.`, value)) : '',
    translateSpirit: (name: string): string => cleaned(textOr('global:bazi.shensha.', name)),
  };
}
