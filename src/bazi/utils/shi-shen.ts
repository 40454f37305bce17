// Ten gods and elements, seen from the day master.
import { mod } from '../rules/basics';
import { GENERATING_ORDER, TEN_GODS } from '../rules/elements';

/** By steps from the day master's element in generating order, like the ten gods. */
const RELATIONS = ['相同', '我生', '我克', '克我', '生我'] as const;

export type ShiShenRelation = (typeof RELATIONS)[number];

/** How a ten god's element relates to the day master's; null without a day master or for a text that is no ten god. */
export function getShiShenTianGanRelation(
  dayStem: string | undefined,
  tenGod: string,
): ShiShenRelation | null {
  if (!dayStem) return null;
  const steps = TEN_GODS.findIndex((pair) => pair.some((name) => name === tenGod));
  return RELATIONS[steps] ?? null;
}

/** The element that stands in a relation to the day master's. */
export function getOtherWuXing(relation: string | null, dayMasterElement: string): string | undefined {
  const steps = RELATIONS.findIndex((name) => name === relation);
  if (steps < 0) throw new Error('无效的关系类型');
  const own = elementIndex(dayMasterElement);
  return own < 0 ? undefined : GENERATING_ORDER[(own + steps) % 5];
}

/** The two ten gods that an element stands for. */
export function getShiShenFromWuXing(dayMasterElement: string, element: string): string[] {
  const own = elementIndex(dayMasterElement);
  const other = elementIndex(element);
  return own < 0 || other < 0 ? [] : [...(TEN_GODS[mod(other - own, 5)] ?? [])];
}

function elementIndex(element: string): number {
  return GENERATING_ORDER.findIndex((name) => name === element);
}

export { getTenGodAbbreviation } from '../Bazi';
