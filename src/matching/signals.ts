// The findings of a match as one list, and how much of each element somebody has.
import { isRecord } from '@/core/util/json';
import { encodePercent } from '@/core/util/percentEncoding';
import {
  FIVE_ELEMENTS,
  type BasicCompatibilitySignals,
  type CompatibilitySignal,
  type FiveElement,
  type PreferenceRelation,
} from './types';

type Section = 'basic' | 'pillar' | 'nayin' | 'spirit' | 'preference';
type Signal = CompatibilitySignal | PreferenceRelation;

export interface FlattenedCompatibilitySignal {
  /** Says where the finding stands; the same finding has the same id every time. */
  id: string;
  section: Section;
  path: string[];
  signal: Signal;
}

/** Every finding before its details. Those that say nothing are left out unless `includeEmpty` asks for them. */
export function flattenCompatibilitySignals(
  signals: BasicCompatibilitySignals,
  { includeEmpty = false }: { includeEmpty?: boolean } = {},
): FlattenedCompatibilitySignal[] {
  const withDetails = (section: Section, path: string[], signal: Signal): FlattenedCompatibilitySignal[] => [
    ...(includeEmpty || saysSomething(signal)
      ? [{ id: `${section}:${path.map(encodePercent).join('/')}`, section, path, signal }]
      : []),
    ...(signal.信号明细 ?? []).flatMap((detail, index) =>
      withDetails(section, [...path, '信号明细', String(index)], detail),
    ),
  ];
  const entries = (section: Section, record: Record<string, Signal> = {}) =>
    Object.entries(record).flatMap(([name, signal]) => withDetails(section, [name], signal));
  const listed = (section: Section, path: string[], list: readonly Signal[] = []) =>
    list.flatMap((signal, index) => withDetails(section, [...path, String(index)], signal));

  return [
    ...entries('basic', signals.基础信息),
    ...Object.entries(signals.四柱关系 ?? {}).flatMap(([pillar, parts]) =>
      Array.isArray(parts)
        ? listed('pillar', [pillar], parts)
        : PILLAR_PARTS.flatMap((part) => {
            const signal = parts[part];
            return signal ? withDetails('pillar', [pillar, part], signal) : [];
          }),
    ),
    ...entries('nayin', signals.纳音关系),
    ...listed('spirit', [], signals.神煞关系),
    ...entries('preference', signals.喜忌关系),
  ];
}

/** In the order in which they are explained. */
export const PILLAR_PARTS = ['天干', '地支', '整柱'] as const;

const saysSomething = ({ 关系, 信号, 关系详情, 知识, 信号明细, 情况 }: Signal): boolean =>
  [关系, 信号, 关系详情, 知识, 信号明细, Object.keys(情况 ?? {})].some((content) => content?.length);

export interface FiveElementDistributionItem {
  key: FiveElement;
  /** 金, 木, 水, 火 or 土 */
  label: string;
  value: number;
  /** Of the whole, not rounded. */
  percentage: number;
  chartPercentage: number;
}

/** In the order of the pies. */
const PIE_ELEMENTS = [
  ['metal', '金'],
  ['wood', '木'],
  ['water', '水'],
  ['fire', '火'],
  ['earth', '土'],
] as const;

export const ELEMENT_NAMES: ReadonlyMap<string, string> = new Map(PIE_ELEMENTS);

/** All five elements, or none when nothing is known of them. */
export function getFiveElementDistributionItems(distribution: unknown): FiveElementDistributionItem[] {
  const shares = isRecord(distribution) ? distribution : {};
  const valueOf = (key: string) => {
    const value = shares[key];
    return typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : 0;
  };
  const total = PIE_ELEMENTS.reduce((sum, [key]) => sum + valueOf(key), 0);
  if (total === 0) return [];
  return PIE_ELEMENTS.map(([key, label]) => {
    const value = valueOf(key);
    const percentage = (value / total) * 100;
    return { key, label, value, percentage, chartPercentage: percentage };
  });
}
export { getFiveElementDistributionItems as normalizeFiveElementDistribution };

export function getFiveElementPercentageMap(distribution: unknown): Record<FiveElement, number> {
  const items = getFiveElementDistributionItems(distribution);
  const shares = FIVE_ELEMENTS.map((element) => [
    element,
    items.find(({ key }) => key === element)?.percentage ?? 0,
  ]);
  return Object.fromEntries(shares) as Record<FiveElement, number>; // all five of them
}

/** "33.3%", and "50%" without a decimal place. */
export const formatFiveElementPercentage = (value: number): string =>
  `${Number((Number.isFinite(value) ? value : 0).toFixed(1))}%`;
