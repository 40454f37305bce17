import { keyValue } from '@/platform/keyValue';

/** Where traditional Chinese is read, each place with holidays of its own. */
export const CHINESE_REGIONS = ['TW', 'HK', 'MO'] as const;
export type ChineseRegion = (typeof CHINESE_REGIONS)[number];

export const isChineseRegion = (value: unknown): value is ChineseRegion =>
  (CHINESE_REGIONS as readonly unknown[]).includes(value);

const STORAGE_KEY = 'quilmar:almanac-calendar:traditional-chinese-region';

/** The region that was chosen last on this device. */
export async function restoreRegion(): Promise<ChineseRegion | undefined> {
  try {
    const stored = await keyValue.get(STORAGE_KEY);
    return isChineseRegion(stored) ? stored : undefined;
  } catch (error) {
    console.warn('[almanac-calendar] Failed to restore region', error);
    return undefined;
  }
}

export async function saveRegion(region: ChineseRegion): Promise<void> {
  try {
    await keyValue.set(STORAGE_KEY, region);
  } catch (error) {
    console.warn('[almanac-calendar] Failed to save region', error);
  }
}
