// What a report says, taken out of the findings of one pair. Findings name people by their names; where two have the same
// name, by their ids or by their places.
import { isRecord, recordOf, textOf, type JsonRecord } from '@/core/util/json';
import { getFiveElementDistributionItems } from '../signals';
import type {
  BasicCompatibilitySignals,
  CompatibilitySignal,
  PillarSignals,
  PreferenceRelation,
  RelationMatchParticipant,
} from '../types';
import { PILLAR_LABELS } from '../pillars';

type People = readonly RelationMatchParticipant[];

/** The findings that have a place of their own, with the last part of their texts' keys. */
const CORE_ROWS = { 生肖: 'zodiac', 日主: 'dayMaster', 夫妻宫: 'spousePalace' } as const;
const NAYIN_ROWS = { 年纳音: 'year', 日纳音: 'day' } as const;

export function readReport(participants: People, signals: BasicCompatibilitySignals) {
  const { 四柱关系: pillars = {}, 神煞关系: spirits = [] } = signals;
  const report = {
    core: rowsOf(CORE_ROWS, signals.基础信息),
    pillars: PILLAR_LABELS.flatMap((label, position) => {
      const parts: PillarSignals | CompatibilitySignal[] | undefined = pillars[label];
      return parts && !Array.isArray(parts) ? [{ label, position, parts }] : [];
    }),
    spirits,
    nayin: rowsOf(NAYIN_ROWS, signals.纳音关系),
    elements: participants.map((person) =>
      getFiveElementDistributionItems(person.natalFiveElementDistribution),
    ),
  };
  const hasPreferences =
    Object.keys(signals.喜忌关系 ?? {}).length > 0 || report.elements.some((items) => items.length > 0);
  const hasRows = [report.core, report.pillars, spirits, report.nayin].some((rows) => rows.length > 0);
  return { ...report, hasPreferences, isEmpty: !hasRows && !hasPreferences };
}

function rowsOf<Key extends string, Suffix>(
  rows: Readonly<Record<Key, Suffix>>,
  found: Record<string, CompatibilitySignal> = {},
): { key: Key; suffix: Suffix; signal: CompatibilitySignal }[] {
  const keys = Object.keys(rows) as Key[];
  return keys.flatMap((key) => {
    const signal = found[key];
    return signal ? [{ key, suffix: rows[key], signal }] : [];
  });
}

/** What a finding says of one person. `counts` tells what can be it. */
export function factOf(
  facts: JsonRecord | undefined,
  participants: People,
  index: number,
  counts: (value: unknown) => boolean = () => true,
): unknown {
  const person = participants[index];
  if (!facts || !person) return undefined;
  const names = hasNamesake(participants, person)
    ? [person.profileId]
    : [person.profileName, person.profileId];
  const key = names.find((name) => Object.hasOwn(facts, name) && counts(facts[name]));
  if (key !== undefined) return facts[key];
  const values = Object.values(facts).filter(counts);
  return values.length === participants.length ? values[index] : undefined;
}

const hasNamesake = (participants: People, person: RelationMatchParticipant): boolean =>
  participants.some((other) => other !== person && other.profileName === person.profileName);

const summaryOf = (
  { 档案: summaries = [] }: BasicCompatibilitySignals,
  { profileId }: RelationMatchParticipant,
) => summaries.find(({ 档案id: id }) => id === profileId);

/** Somebody's values for the core rows. What the finding itself says goes before the rest. */
export function coreValuesOf(
  signal: CompatibilitySignal,
  signals: BasicCompatibilitySignals,
  participants: People,
  index: number,
): Record<'生肖' | '日主' | '五行' | '夫妻宫', string> {
  const person = participants[index];
  const summary = person && summaryOf(signals, person);
  const values: JsonRecord = {
    生肖: summary?.生肖 || person?.zodiac,
    日主: summary?.日主 || person?.dayMaster,
    五行: person?.dayElement,
    夫妻宫: summary?.夫妻宫 || person?.dayBranch,
    ...recordOf(factOf(signal.情况, participants, index, isRecord)),
  };
  const valueOf = (key: string) => textOf(values[key]).trim();
  return { 生肖: valueOf('生肖'), 日主: valueOf('日主'), 五行: valueOf('五行'), 夫妻宫: valueOf('夫妻宫') };
}

export function preferencesOf(signals: BasicCompatibilitySignals, participants: People) {
  const found = signals.喜忌关系 ?? {};
  return participants.map((person, index) => {
    const isNamed = !hasNamesake(participants, person) && Object.hasOwn(found, person.profileName);
    const relation = isNamed ? found[person.profileName] : Object.values(found)[index];
    const summary = summaryOf(signals, person);
    return {
      relation,
      favourable: relation?.情况?.本命喜用 ?? summary?.喜用 ?? [],
      harmful: relation?.情况?.本命忌神 ?? summary?.忌神 ?? [],
    };
  });
}

/** Conclusions, or else judgements, or else the names of the findings. */
export function preferenceTexts(relations: readonly (PreferenceRelation | undefined)[]): string[] {
  const effects = relations.flatMap((relation) => Object.values(relation?.情况?.对方五行作用 ?? {}));
  const tiers = [
    effects.flatMap(({ 补到喜用: good = [], 带动忌神: bad = [] }) =>
      [...good, ...bad].map(({ 结论: text }) => text),
    ),
    effects.map(({ 判断: text }) => text),
    relations.map((relation) => relation?.信号 || relation?.关系),
  ];
  return uniqueStrings(tiers.find((texts) => texts.some(Boolean)));
}

/** Trimmed, each once, and none that are empty. */
export const uniqueStrings = (texts: readonly (string | undefined)[] = []): string[] => [
  ...new Set(texts.map((text) => text?.trim() ?? '').filter(Boolean)),
];

/** One text for a value of any shape, for which the given fields of a record are the best. */
export function getDisplayValue(value: unknown, preferredKeys: readonly string[] = []): string {
  if (typeof value === 'string' || typeof value === 'number') return String(value).trim();
  if (Array.isArray(value)) return uniqueStrings(value.map((entry) => getDisplayValue(entry))).join('、');
  if (!isRecord(value)) return '';
  const preferred = preferredKeys
    .filter((key) => Object.hasOwn(value, key))
    .map((key) => getDisplayValue(value[key]))
    .find(Boolean);
  const all = () => uniqueStrings(Object.values(value).map((entry) => getDisplayValue(entry)));
  return preferred ?? all().slice(0, 2).join(' · ');
}

/** The name of a relation between pillars; none while an hour is missing. */
export const knownRelation = (signal: CompatibilitySignal | undefined): string =>
  signal?.关系?.includes('未提供') ? '' : (signal?.关系 ?? '');
