// The columns of the luck page, from the chosen hour on the left to the birth hour on the right.
import { FOUR_PILLAR_HEADER_KEYS, getDisplayPillarKeys } from '@/bazi/pillars';
import type { LuckPillarInfo, StartYunTime } from '@/bazi/utils';
import type { PillarKey } from '@/profiles/types';
import type { LuckSelection } from './luckSelection';
import { isMinorLuck, minorLuckOf } from './minorLuck';

export interface LuckColumn {
  /** The level's Chinese name. */
  label: '流时' | '流日' | '流月' | '流年' | '大运';
  /** Last part of the header's key. */
  header: string;
  /** Nothing for a childhood year that the block doesn't have. */
  pillar?: LuckPillarInfo;
}

export interface NatalColumn {
  natal: PillarKey;
  header: string;
}

/** Only what is chosen has a column. */
export function luckColumns(
  selection: LuckSelection,
  startYunTime?: StartYunTime,
  /** What a childhood year that the block lacks shows. */
  otherwise: 'first' | 'none' = 'first',
): LuckColumn[] {
  const { selectedDaYun, selectedLiuNian, selectedLiuYue, selectedLiuRi, selectedLiuShi } = selection;
  const columns: LuckColumn[] = [];
  if (selectedLiuShi) columns.push({ label: '流时', header: 'hourlyLuck', pillar: selectedLiuShi });
  if (selectedLiuRi) columns.push({ label: '流日', header: 'dailyLuck', pillar: selectedLiuRi });
  if (selectedLiuYue) columns.push({ label: '流月', header: 'monthlyLuck', pillar: selectedLiuYue });
  if (selectedLiuNian) columns.push({ label: '流年', header: 'annualLuck', pillar: selectedLiuNian.liunian });
  if (selectedDaYun) {
    const isMinor = isMinorLuck(selectedDaYun, startYunTime);
    columns.push({
      label: '大运',
      header: isMinor ? 'minorLuck' : 'decadeLuck',
      pillar: isMinor ? minorLuckOf(selectedDaYun, selectedLiuNian?.liunian.year, otherwise) : selectedDaYun,
    });
  }
  return columns;
}

export const natalColumns = (): NatalColumn[] =>
  getDisplayPillarKeys().map((natal, index) => ({ natal, header: FOUR_PILLAR_HEADER_KEYS[index] ?? '' }));
