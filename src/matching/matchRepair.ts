// Older matches lack an animal or don't say how many people they compare. Both can be found elsewhere in the record.
import { DI_ZHI_LIST, shengXiaoPinyinMap } from '@/bazi/Bazi';
import { isFilledText, isRecord, recordOf, type JsonRecord } from '@/core/util/json';
import { isRelationMatchAsset } from './matchRecord';
import type { PairwiseData, PairwiseResultView, RelationMatchAsset } from './types';

/** The match as it can be shown; nothing for any other record. */
export function normalizeRelationMatchAsset(value: unknown): RelationMatchAsset | null {
  // A valid match goes back as the same object, so nothing is copied for records that need no
  // repair.
  if (isRelationMatchAsset(value)) return value;
  if (!isRecord(value) || value.type !== 'RELATION_MATCH' || !isRecord(value.data)) return null;
  const { data } = value;
  if (!Array.isArray(data.participants)) return null;
  // Somebody who isn't a record is passed on as is, to be refused by the last check. Dropping them
  // would shift the places by which findZodiac looks people up.
  const participants = data.participants.map((participant: unknown, index) => {
    if (!isRecord(participant) || isFilledText(participant.zodiac)) return participant;
    const zodiac = findZodiac(data, participant, index);
    return zodiac ? { ...participant, zodiac } : participant;
  });
  // Only a missing or null mode is worked out. A wrong one such as 'x' stays, and the match is
  // refused.
  const analysisMode = data.analysisMode ?? analysisModeOf(data, participants.length);
  // Copies are made at each level that changes, so the record that came in keeps its contents.
  const repaired = { ...value, data: { ...data, participants, ...(analysisMode ? { analysisMode } : {}) } };
  // The repair fills gaps without judging the rest, so the full check has to run again.
  return isRelationMatchAsset(repaired) ? repaired : null;
}

/**
 * Number and signals must agree: three people without pairwise results get no mode, and so no
 * match.
 */
function analysisModeOf(data: JsonRecord, count: number): string | undefined {
  if (count === 2 && isRecord(data.basicCompatibilitySignals)) return 'single_pair';
  const isPairwise = Array.isArray(data.pairwiseResults) && isRecord(data.groupCompatibilitySignals);
  return count === 3 && isPairwise ? 'pairwise' : undefined;
}

/**
 * Asks several places in turn for the animal. The index is the person's place among the
 * participants, for entries that can't be found by id or name.
 */
function findZodiac(data: JsonRecord, participant: JsonRecord, index: number): string | undefined {
  const { profileId, profileName, pillars } = participant;
  const signals = recordOf(data.basicCompatibilitySignals);
  const summary = entryOf(signals.档案, '档案id', profileId, index);

  // This recordOf takes a value and gives a record, so a missing level doesn't stop the walk. The
  // one in shapes builds a test instead.
  const topic = recordOf(recordOf(recordOf(signals.基础信息).生肖).情况);
  // The names are keys here. Without hasOwn, somebody called 'constructor' would find an inherited
  // property.
  const byName =
    isFilledText(profileName) && Object.hasOwn(topic, profileName) ? topic[profileName] : undefined;
  const fact = isRecord(byName) ? byName : Object.values(topic).filter(isRecord)[index];

  const group = recordOf(recordOf(data.groupCompatibilitySignals).zodiac);
  const member = entryOf(group.情况, 'profileId', profileId, index);

  const yearPillar = entryOf(pillars, 'label', '年柱', 0);
  // The order is the precedence. Empty texts are passed over, and the year's branch comes last, as
  // it has to be translated into an animal.
  return [summary.生肖, recordOf(fact).生肖, member.zodiac, animalOf(yearPillar.branch)].find(isFilledText);
}

/** The one with this value, or else the one at this place. */
function entryOf(list: unknown, field: string, wanted: unknown, place: number): JsonRecord {
  if (!Array.isArray(list)) return {};
  // A match by value wins over the place, even when the entry found turns out to hold nothing
  // useful.
  const found: unknown = list.find((entry) => isRecord(entry) && entry[field] === wanted);
  return recordOf(found ?? list[place]);
}

/**
 * Relies on the order of the map's keys, which must follow that of DI_ZHI_LIST: 寅, at index 2,
 * gives 虎. An unknown branch has index -1 and gives undefined.
 */
const ANIMALS = Object.keys(shengXiaoPinyinMap);

/** Of a branch: both go round in the same order. */
export const animalOf = (branch: unknown): string | undefined =>
  ANIMALS[DI_ZHI_LIST.findIndex((name) => name === branch)];

/** Three people are shown two by two. */
export const buildPairwiseResultViews = ({
  pairwiseResults,
  participants,
}: PairwiseData): PairwiseResultView[] =>
  pairwiseResults.flatMap(({ pairKey, profileIds, basicCompatibilitySignals }) => {
    // Somebody who can't be found is dropped, and then the whole pair is left out rather than
    // shown with one person.
    const pair = profileIds.flatMap((id) => participants.find(({ profileId }) => profileId === id) ?? []);
    return pair.length === 2 ? [{ pairKey, participants: pair, signals: basicCompatibilitySignals }] : [];
  });
