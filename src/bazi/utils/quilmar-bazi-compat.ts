// Brings the relations that the rules find on the device into the form in which the back end sends those of a chart.
import { relations } from '../rules';
import {
  RelationType,
  type NatalPillarKey,
  type PillarName,
  type PillarRelations,
  type XingChongHeHuiItem,
  type XingChongHeHuiRecord,
} from '../types';

type RelationKey = keyof typeof relations.definitions;
type Name = NatalPillarKey | PillarName;

/** Where the record keeps each relation: under a kind of the stems or branches, or in a list of its own. */
const PLACES: Record<RelationKey, ['天干' | '地支', RelationType] | '拱' | '双冲' | '双合' | '伏吟'> = {
  天干冲: ['天干', RelationType.冲],
  天干尅: ['天干', RelationType.冲], // a control is shown as a clash
  天干合: ['天干', RelationType.合],
  地支冲: ['地支', RelationType.冲],
  地支合: ['地支', RelationType.合],
  地支害: ['地支', RelationType.害],
  地支破: ['地支', RelationType.破],
  地支暗合: ['地支', RelationType.暗合],
  地支刑: ['地支', RelationType.刑],
  地支三合: ['地支', RelationType.三合],
  地支三会: ['地支', RelationType.三会],
  地支三刑: ['地支', RelationType.三刑],
  地支半合: ['地支', RelationType.半合],
  拱: '拱',
  双冲: '双冲',
  双合: '双合',
  伏吟: '伏吟',
};

/** Relations between named pillars, in the order of the names; each is filed under the later pillar. */
export function calculateRelationByVorabiq(
  pillars: Partial<Record<Name, { 天干: string; 地支: string } | null | false>>,
): XingChongHeHuiRecord {
  const named = (Object.keys(pillars) as Name[]).flatMap((name) => {
    const pillar = pillars[name];
    return pillar ? [{ name, text: pillar.天干 + pillar.地支, relations: emptyRelations() }] : [];
  });

  for (const hit of relations.match({ pillars: named.map(({ text }) => text) })) {
    const own = named[hit.pillarIndex]?.relations;
    const [first, second] = hit.prePillarIndexes.map((index) => named[index]?.name);
    if (!own || !first) continue;

    const item: XingChongHeHuiItem = {
      柱: first,
      知识点: hit.relation.replace(/^(天干|地支)/, '') + (hit.result ?? ''),
      ...(hit.result && { 元素: hit.result }),
      ...(second && { 柱1: first, 柱2: second }),
    };
    const place = PLACES[hit.relation];
    if (place === '拱') own.拱 = { ...item, 拱: hit.result };
    else if (typeof place === 'string') (own[place] ??= []).push(item);
    else (own[place[0]][place[1]] ??= []).push(item);
  }
  return Object.fromEntries(named.map(({ name, relations: own }) => [name, own]));
}

function emptyRelations(): PillarRelations {
  return { 天干: {}, 地支: {} };
}
