// The vocabulary of charts: simplified Chinese characters in every language, translated only when they are shown.
import { HeavenStem } from './rules';

export const TIAN_GAN_LIST = HeavenStem.NAMES;

/** In the order in which screens list the elements. */
export const WU_XING_LIST = ['金', '木', '水', '火', '土'] as const;

const TEN_GOD_ABBREVIATIONS: Readonly<Record<string, string>> = {
  正官: '官',
  七杀: '杀',
  正印: '印',
  偏印: '枭',
  正财: '财',
  偏财: '才',
  食神: '食',
  伤官: '伤',
  比肩: '比',
  劫财: '劫',
};

/** One character for a ten god; any other text stays as it is. */
export function getTenGodAbbreviation(tenGod: string): string {
  return TEN_GOD_ABBREVIATIONS[tenGod] ?? tenGod;
}
