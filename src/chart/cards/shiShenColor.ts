import { getWuXingFromTiangan } from '@/bazi/Bazi';
import { getOtherWuXing, getShiShenTianGanRelation } from '@/bazi/utils/shi-shen';
import { getWuXingColor } from './elementColours';

/** The colour of the element that a ten god stands for, seen from the day stem. */
export function getShiShenColor({
  riGan,
  key,
}: {
  riGan: string | undefined;
  key: string | undefined;
}): string {
  const relation = getShiShenTianGanRelation(riGan, key ?? '');
  const own = getWuXingFromTiangan(riGan);
  return getWuXingColor(relation && own && getOtherWuXing(relation, own));
}
