// Addresses of the wiki pages that explain chart terms.
import { PINYIN_MAPPING } from '@/bazi/wikiConfig';
import { extra, ProductWebsiteUrl } from '@/core/config/RuntimeConfig';

/** The section of the wiki that a term stands in. */
export enum WikiContentType {
  TIANGAN = 'tiangan',
  DIZHI = 'dizhi',
  SHISHEN = 'shishen',
  SHENSHA = 'shensha',
  NAYIN = 'nayin',
  KONGWANG = 'kongwang',
  SHIERCHANGSHENG = 'shierchangsheng',
  WUXING = 'wuxing/wuxing_intro',
  GEJU = 'geju/geju_intro',
  OTHERITEMS = 'other_words_explanations',
  OTHER_GEJU = 'other_geju',
}

/** The wiki stands on the maker's own site unless the build names another address. */
const WIKI_SITE = String(extra?.WIKI_BASE_URL || ProductWebsiteUrl).replace(/\/+$/, '');

/** Languages without an entry read the English pages. */
const LANGUAGE_FOLDERS: Readonly<Record<string, string>> = {
  zh_cn: 'zh-Hans/',
  zh_tw: 'zh-Hant/',
  ko: 'ko/',
  ja: 'ja/',
};

/**
 * The page of a Chinese term, made to be shown inside the app; "" for a term without a page. The type is a
 * `WikiContentType`, or plainly "wuxing" for the elements and "geju" for the chart's pattern.
 */
export function mapWikiUrl(language: string, type: string, term: string, theme: string): string {
  const page = keyToPinyin(term);
  if (page === '') return '';
  // A term named like its section is explained on the section's own page.
  const path = page === type ? type : `${type}/${page}`;
  return `${WIKI_SITE}/wiki/${LANGUAGE_FOLDERS[language] ?? ''}${path}/?theme=${theme}&embedded=true`;
}

export default mapWikiUrl;

export function keyToPinyin(term: string): string {
  return PINYIN_MAPPING.get(term) ?? '';
}
