// What can be chosen above the list, and the query that comes of it.
import { isFilledText, isRecord, textOf } from '@/core/util/json';
import type { LanguageEnum } from '@/i18n/languages';
import type { AssetTypeName } from '../api/assets';
import { NEWEST_FIRST } from '../assetPages';
import type { AssetQuery } from '../types';

/** In the order of the sheet. */
export const SORTS = {
  recentCreated: { label: 'home:assetSortRecentCreated', sort: NEWEST_FIRST },
  oldestCreated: { label: 'home:assetSortOldestCreated', sort: [{ field: 'createdAt', order: 1 }] },
} as const satisfies Record<string, { label: string; sort: AssetQuery['sort'] }>;
export type AssetSort = keyof typeof SORTS;

export const STATUSES = ['', 'PROCESSING', 'SUCCESS', 'FAILED'] as const;
export const statusLabel = (status: string): string => `assets:assets.status.${status || 'ALL'}`;

/** An empty text lets everything through. */
export interface AssetFilters {
  type: string;
  status: string;
  profileName: string;
  sort: AssetSort;
}
export const NO_FILTERS: AssetFilters = { type: '', status: '', profileName: '', sort: 'recentCreated' };

export const queryOf = ({ sort, type, status, profileName }: AssetFilters): AssetQuery => ({
  type,
  status,
  profileName,
  sort: SORTS[sort].sort,
});

export interface AssetTypeOption {
  value: string;
  label: string;
}

/** The kinds of assets that the server knows, each once, named in the language of the app if it can be. */
export function typeOptions(types: readonly AssetTypeName[], language: LanguageEnum): AssetTypeOption[] {
  const known = new Set(['']);
  return types.flatMap(({ type, name }) => {
    const key = textOf(type).trim();
    if (known.has(key)) return [];
    known.add(key);
    return { value: type, label: nameIn(name, language) || type };
  });
}

function nameIn(name: AssetTypeName['name'], language: LanguageEnum): string | undefined {
  if (!isRecord(name)) return textOf(name);
  const places = [language, 'zh', 'zh-CN', 'zh_cn', 'zh-TW', 'en', ...Object.keys(name).slice(0, 1)];
  return places.map((place) => name[place]).find(isFilledText);
}
