// What the back end notes of the relations between pillars, sorted for the eye: a few events stand out, the others are
// tags under their level.
import type { Profile } from '@/profiles/types';
import type { LuckCycleNode, PillarRelationNote } from '../luckCycleTypes';
import type { LuckCycleContext, LuckSelection } from '../luckSelection';

/**
 * One layer of luck with its notes. Items have an event that is not blank, but its surrounding
 * blanks are still there.
 */
export interface RelationLevel {
  key: 'daYun' | 'liuNian' | 'liuYue' | 'liuRi' | 'liuShi';
  items: readonly PillarRelationNote[];
}

export interface RelationHighlight {
  levelKey: RelationLevel['key'];
  item: PillarRelationNote;
}

/** The notes of one level that tell of the same event. */
export interface RelationImpactGroup {
  /**
   * Trimmed, and the same as the event of each item in the group.
   */
  event: string;
  items: PillarRelationNote[];
}

/**
 * Compared as whole names: an event that merely contains one of these, or has a blank around it,
 * becomes a tag instead.
 */
const HIGHLIGHT_RELATION_EVENTS = ['天克地冲', '天地双合', '伏吟', '岁运并临'];

/**
 * Lists the levels from the longest period to the shortest, and both functions below keep that
 * order. A level needs its node and, except for daYun, a selection too, because a node may still
 * be held after its period is no longer chosen.
 */
export function relationLevels(context: LuckCycleContext, selection: LuckSelection): RelationLevel[] {
  // Gives a list of one or none, so that the spreads below simply skip absent levels. A node
  // without notes still gives a level with empty items.
  const level = (
    key: RelationLevel['key'],
    node: LuckCycleNode | undefined,
    isChosen: unknown,
  ): RelationLevel[] =>
    node && isChosen
      ? [{ key, items: (node.运势信号?.各柱关系留意 ?? []).filter(({ 事件 }) => 事件?.trim()) }]
      : [];
  return [
    ...level('daYun', context.daYunNode, true),
    ...level('liuNian', context.liuNianNode, selection.selectedLiuNian),
    ...level('liuYue', context.liuYueNode, selection.selectedLiuYue),
    ...level('liuRi', context.liuRiNode, selection.selectedLiuRi),
    ...level('liuShi', context.liuShiNode, selection.selectedLiuShi),
  ];
}

const isHighlight = ({ 事件 }: PillarRelationNote) => HIGHLIGHT_RELATION_EVENTS.includes(事件);

/** Each once in its level. */
export function relationHighlights(levels: readonly RelationLevel[]): RelationHighlight[] {
  // A Map returns its values in the order they were first set, so the highlights stay in the order
  // of the notes.
  const highlights = new Map<string, RelationHighlight>();
  for (const { key: levelKey, items } of levels) {
    for (const item of items.filter(isHighlight)) {
      // Two notes are the same when level, event, pillars and text agree; a missing text equals an
      // empty one. With the level in the key, 伏吟 in both daYun and liuNian gives two highlights.
      const identity = JSON.stringify([levelKey, item.事件, pillarNames(item).join('|'), item.描述 ?? '']);
      if (!highlights.has(identity)) highlights.set(identity, { levelKey, item });
    }
  }
  return [...highlights.values()];
}

/** Levels without any are left out. */
export function relationImpacts(levels: readonly RelationLevel[]) {
  return levels.flatMap(({ key, items }) => {
    const groups = new Map<string, RelationImpactGroup>();
    for (const item of items) {
      if (isHighlight(item)) continue;
      // Trimmed before it serves as the key, so '合财' and '合财 ' meet in one group. The item is
      // copied with the trimmed name, which leaves the caller's notes unchanged.
      const event = item.事件.trim();
      const group = groups.get(event) ?? { event, items: [] };
      group.items.push({ ...item, 事件: event });
      groups.set(event, group);
    }
    // flatMap removes the empty list, so a level with highlights only, or with no notes, has no
    // entry.
    return groups.size > 0 ? [{ key, groups: [...groups.values()] }] : [];
  });
}

/**
 * A missing list counts as empty, and empty names are dropped.
 */
export const pillarNames = ({ 关联柱 }: PillarRelationNote): string[] => (关联柱 ?? []).filter(Boolean);

export interface DiagramPillar {
  label: string;
  tiangan: string;
  dizhi: string;
}

/** The pillar of a name, from the first source that knows both its characters. */
export function resolvePillar(
  name: string,
  details: Profile | undefined,
  selection: LuckSelection,
  context: LuckCycleContext,
): DiagramPillar | undefined {
  const { selectedDaYun, selectedLiuNian, selectedLiuYue, selectedLiuRi, selectedLiuShi } = selection;
  // The label here is the node's own type, whereas the other sources use the name that was asked
  // for.
  const ofNode = (node: LuckCycleNode | undefined) =>
    node && { label: node.type, tiangan: node.天干, dizhi: node.地支 };
  // The selection goes first and the node second, so what is chosen wins over signals that may
  // have been loaded for something else.
  const ofLuck = (
    pillar: { tiangan: string; dizhi: string } | null | undefined,
    node: LuckCycleNode | undefined,
  ) => [pillar && { label: name, tiangan: pillar.tiangan, dizhi: pillar.dizhi }, ofNode(node)];
  const ofBirth = (key: '年' | '月' | '日' | '时') => {
    const pillar = details?.basicInfo?.八字各柱信息?.[key];
    return [pillar && { label: name, tiangan: pillar.天干, dizhi: pillar.地支 }];
  };
  // Candidates in order of preference. They may be missing or incomplete, since the find below
  // sorts those out; an unknown name has no candidates.
  const sources = (): (DiagramPillar | null | undefined)[] => {
    switch (name) {
      case '年柱':
        return ofBirth('年');
      case '月柱':
        return ofBirth('月');
      case '日柱':
        return ofBirth('日');
      case '时柱':
        return ofBirth('时');
      case '大运':
        return ofLuck(selectedDaYun, context.daYunNode);
      case '流年': {
        // Splits a text such as '乙巳' into 乙 and 巳. Without a chosen year both parts are empty and
        // this candidate is passed over.
        const [tiangan = '', dizhi = ''] = Array.from(selectedLiuNian?.liunian.sixtyCycle ?? '');
        const [own, node] = ofLuck(selectedLiuNian?.liunian, context.liuNianNode);
        return [own, { label: name, tiangan, dizhi }, node];
      }
      case '流月':
        return ofLuck(selectedLiuYue, context.liuYueNode);
      case '流日':
        return ofLuck(selectedLiuRi, context.liuRiNode);
      case '流时':
        return ofLuck(selectedLiuShi, context.liuShiNode);
      default:
        return [];
    }
  };
  // A pillar with only one of its characters is skipped in favour of the next source, and
  // undefined is returned when none is complete.
  return sources().find((pillar): pillar is DiagramPillar => Boolean(pillar?.tiangan && pillar.dizhi));
}

const SCHEMES = {
  default: { border: '#b7791f', fill: '#fff7ed', text: '#6b4a1f' },
  green: { border: '#16a34a', fill: '#f0fdf4', text: '#166534' },
  red: { border: '#dc2626', fill: '#fef2f2', text: '#991b1b' },
  orange: { border: '#ea580c', fill: '#fff7ed', text: '#9a3412' },
  amber: { border: '#d97706', fill: '#fffbeb', text: '#92400e' },
};

/** The order decides: 三冲 is a clash, and 正气无刑 no punishment. */
export function tagColours(event: string): (typeof SCHEMES)['default'] {
  // Must come before the test for 合, which would turn 三合 amber.
  if (/三合|三会/.test(event)) return SCHEMES.green;
  if (event.includes('冲')) return SCHEMES.red;
  // The exact name is caught before the test for 刑, which it contains and which would make it
  // orange.
  if (event === '正气无刑') return SCHEMES.amber;
  if (event.includes('刑')) return SCHEMES.orange;
  if (event.includes('合')) return SCHEMES.amber;
  return SCHEMES.default;
}
