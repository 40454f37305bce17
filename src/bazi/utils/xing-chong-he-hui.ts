// Turns relation records into what the screens draw: connectors between the columns of a diagram, and pairs of pillars.
import {
  RelationType,
  type NatalPillarKey,
  type PillarName,
  type XingChongHeHuiItem,
  type XingChongHeHuiRecord,
} from '../types';

/** Places of the pillars in the full diagram, counted from its right end. */
export const PILLAR_INDEX_MAP: Readonly<Record<PillarName, number>> = {
  时柱: 0,
  日柱: 1,
  月柱: 2,
  年柱: 3,
  大运: 4,
  流年: 5,
  流月: 6,
  流日: 7,
  流时: 8,
};

export const INDEX_PILLAR_MAP = Object.fromEntries(
  Object.entries(PILLAR_INDEX_MAP).map(([name, index]) => [index, name]),
) as Readonly<Record<number, PillarName>>;

const NATAL_KEYS: readonly NatalPillarKey[] = ['年', '月', '日', '时'];
const FULL_NAMES = new Map(NATAL_KEYS.map((key): [string, PillarName] => [key, `${key}柱`]));
const INDEXES = new Map(Object.entries(PILLAR_INDEX_MAP));

/** One drawable relation. Its numbers are places in the full diagram or, once placed, in the one that is drawn. */
export interface PillarRelation {
  from: number;
  to: number;
  third?: number;
  label: string;
}

export interface ChongHeYinRelation {
  relation: '伏吟' | '双合' | '双冲';
  /** The earlier pillar. */
  from: string;
  to: string;
}

/** A copy in which every short natal name, as a key or as a value, is written out: 年 becomes 年柱. */
export function transformPillarNames<T>(record: T): T {
  return writeOutNames(record) as T; // the same shape with other names
}

function writeOutNames(value: unknown): unknown {
  if (typeof value === 'string') return fullName(value);
  if (Array.isArray(value)) return value.map(writeOutNames);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, entry]) => [fullName(key), writeOutNames(entry)]),
  );
}

function fullName(name: string): string {
  return FULL_NAMES.get(name) ?? name;
}

/** Stem and branch relations of a record with full pillar names, each relation once. */
export function mapXingChongHeHuiToRelations(record: XingChongHeHuiRecord | undefined): {
  tianganRelations: PillarRelation[];
  dizhiRelations: PillarRelation[];
} {
  const stems: NamedRelation[] = [];
  const branches: NamedRelation[] = [];
  for (const [pillar, relations] of Object.entries(record ?? {})) {
    if (!relations || Array.isArray(relations)) continue;
    stems.push(...namedRelations(pillar, relations.天干));
    branches.push(...namedRelations(pillar, relations.地支));
    const arch = relations.拱;
    if (arch?.柱) branches.push({ pillars: [pillar, arch.柱], label: `拱${arch.拱 ?? ''}` });
  }
  return { tianganRelations: drawable(stems), dizhiRelations: drawable(branches) };
}

interface NamedRelation {
  pillars: [from: string, to: string, third?: string];
  label: string;
}

const KINDS_OF_THREE: ReadonlySet<string> = new Set([
  RelationType.三合,
  RelationType.三会,
  RelationType.三刑,
]);

function namedRelations(
  pillar: string,
  kinds: Partial<Record<RelationType, XingChongHeHuiItem[]>> | undefined,
): NamedRelation[] {
  return Object.entries(kinds ?? {}).flatMap(([kind, items = []]) =>
    items.flatMap((item): NamedRelation[] => {
      const label = labelOf(kind, item);
      if (!KINDS_OF_THREE.has(kind)) return item.柱 ? [{ pillars: [pillar, item.柱], label }] : [];
      return item.柱1 && item.柱2 ? [{ pillars: [pillar, item.柱1, item.柱2], label }] : [];
    }),
  );
}

/** The last part of the label's text key. */
function labelOf(kind: string, { 元素: element, 知识点: text }: XingChongHeHuiItem): string {
  switch (kind) {
    case '合':
      return element ? `合化${element}` : kind;
    case '半合':
    case '三合':
    case '三会':
      return element ? `${kind}${element}局` : kind;
    case '拱':
      return `拱${element ?? ''}`;
    case '冲':
    case '害':
    case '破':
    case '刑':
    case '三刑':
    case '暗合':
      return kind;
    default: {
      // A kind that the back end added later may name what it forms in its text.
      const formed = /化(\w+)/.exec(text ?? '')?.[1];
      return formed ? `合化${formed}` : kind;
    }
  }
}

function drawable(relations: readonly NamedRelation[]): PillarRelation[] {
  const distinct = new Map<string, NamedRelation>();
  for (const relation of relations) {
    const key = [relation.label, ...[...relation.pillars].sort()].join();
    if (!distinct.has(key)) distinct.set(key, relation);
  }
  return [...distinct.values()].flatMap(({ pillars: [first, second, last = ''], label }) => {
    const from = INDEXES.get(first);
    const to = INDEXES.get(second);
    const third = INDEXES.get(last);
    if (from === undefined || to === undefined) return [];
    return [
      { from: Math.max(from, to), to: Math.min(from, to), ...(third !== undefined && { third }), label },
    ];
  });
}

/**
 * The relations that can be drawn over the given columns (left to right), with their places counted from the right end
 * of these. `visible` names the columns whose pillar is known.
 */
export function validRelationsForColumns(
  relations: readonly PillarRelation[],
  columns: readonly string[],
  visible: readonly string[] = columns,
): PillarRelation[] {
  const shown = new Set(visible.map(indexOfColumn));
  const places = new Map<number | undefined, number>();
  columns.forEach((column, position) => {
    const index = indexOfColumn(column);
    if (index !== undefined && shown.has(index)) places.set(index, columns.length - 1 - position);
  });
  return relations.flatMap((relation) => {
    const from = places.get(relation.from);
    const to = places.get(relation.to);
    const third = places.get(relation.third);
    if (from === undefined || to === undefined) return [];
    if (relation.third === undefined) return [{ from, to, label: relation.label }];
    return third === undefined ? [] : [{ from, to, third, label: relation.label }];
  });
}

function indexOfColumn(label: string): number | undefined {
  return INDEXES.get(fullName(label));
}

/** The pairs of natal pillars that relate as wholes, from a record with short names. */
export function getChongHeYinRelations(record: XingChongHeHuiRecord | undefined): ChongHeYinRelation[] {
  const distinct = new Map<string, ChongHeYinRelation>();
  for (const relation of ['伏吟', '双合', '双冲'] as const) {
    for (const [rank, key] of NATAL_KEYS.entries()) {
      for (const { 柱: other } of record?.[key]?.[relation] ?? []) {
        if (!other) continue;
        const [from, to] =
          rank < NATAL_KEYS.findIndex((natal) => natal === other) ? [key, other] : [other, key];
        distinct.set([relation, from, to].join(), { relation, from, to });
      }
    }
  }
  return [...distinct.values()];
}
