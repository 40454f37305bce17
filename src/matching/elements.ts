import { getColorForWuXing } from '@/bazi/Bazi';
import { ELEMENT_NAMES } from './signals';

/** "wood" and 木 are the same: records have both. */
export const elementCharacter = (element: string): string => ELEMENT_NAMES.get(element) ?? element;

export const elementColour = (element: string | null | undefined): string | undefined =>
  getColorForWuXing(elementCharacter(element ?? ''));
