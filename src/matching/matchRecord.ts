// Whether a match that the back end has sent can be shown. A record is taken whole or not at all: half a comparison would
// say something wrong.
import { isFilledText, isRecord } from '@/core/util/json';
import {
  hasRepeats,
  isFamilyRole,
  isLeaderSubordinateRole,
  isRelationType,
  supportsThreeProfiles,
} from './matchForm';
import { isRelationMatchListParticipant, isRelationMatchParticipant } from './participantRecord';
import { is, isAbsent, isText, listOf, optionalText, recordOf, type Test } from './shapes';
import { isBasicCompatibilitySignals } from './signalRecord';
import type {
  PairwiseData,
  RelationMatchAsset,
  RelationMatchListAsset,
  RelationMatchParticipant,
  SinglePairData,
} from './types';

/** What both forms of a match have in common, for so many people. */
function hasValidRelationMatchBase(data: unknown, count: number): data is Omit<PairwiseData, 'analysisMode'> {
  // The fields are tested before the people, and the people before they are compared, since the
  // comparison reads their ids and roles without looking again.
  if (!isRecord(data) || !hasBaseFields(data)) return false;
  const { participants, profileIds, relationType } = data;
  if (!listOf(isRelationMatchParticipant, count)(participants)) return false;
  if (!listOf(isFilledText, count)(profileIds)) return false;
  const people = participants as RelationMatchParticipant[]; // just tested
  const ids = profileIds as string[];
  // The ids have to repeat the participants in the same order: a and b with the ids b and a are
  // refused.
  return (
    people.every(({ profileId }, index) => profileId === ids[index]) && arePeopleApart(relationType, people)
  );
}

const hasBaseFields = recordOf({
  assetType: is('RELATION_MATCH'),
  locale: isFilledText,
  title: isFilledText,
  subTitle: isText,
  relationType: isRelationType,
  relationLabel: isText,
  generatedAt: isFilledText,
});

/** Nobody is there twice, and everybody has a role of their own that belongs to the relation. */
function arePeopleApart(type: unknown, people: readonly { profileId: string; role: string }[]): boolean {
  // Roles must differ in every relation, whatever they are called. A family then asks for family
  // roles, so father and boss fail; leader and subordinate also need to be exactly two. Other
  // relations ask nothing more.
  const roles = people.map(({ role }) => role);
  if (hasRepeats(roles) || hasRepeats(people.map(({ profileId }) => profileId))) return false;
  if (type === 'family') return roles.every(isFamilyRole);
  if (type === 'leader_subordinate') return roles.length === 2 && roles.every(isLeaderSubordinateRole);
  return true;
}

/**
 * The parts that belong to three people must be absent, and a null doesn't count as absent.
 */
const hasSinglePairFields = recordOf({
  analysisMode: is('single_pair'),
  basicCompatibilitySignals: isBasicCompatibilitySignals,
  pairwiseResults: isAbsent,
  groupCompatibilitySignals: isAbsent,
});
export const isSinglePairRelationMatchData = (data: unknown): data is SinglePairData =>
  hasValidRelationMatchBase(data, 2) && hasSinglePairFields(data);

/**
 * The order matters. Only after hasPairwiseFields can the results be read by index and the zodiac
 * signal be taken from its record; on an untested value that could throw. Results are tied to
 * their pair by place, so the second one has to be about the first and third person.
 */
export const isPairwiseRelationMatchData = (data: unknown): data is PairwiseData =>
  hasValidRelationMatchBase(data, 3) &&
  hasPairwiseFields(data) &&
  PAIRS.every((pair, index) => isResultOfPair(data.pairwiseResults[index], pair, data.participants)) &&
  isGroupZodiacSignal(data.groupCompatibilitySignals.zodiac, data.participants);

const hasPairwiseFields = recordOf({
  analysisMode: is('pairwise'),
  // The value comes in as unknown, so it has to be a text before supportsThreeProfiles can be
  // asked.
  relationType: (type) => isText(type) && supportsThreeProfiles(type),
  basicCompatibilitySignals: isAbsent,
  pairwiseResults: listOf(isRecord, 3),
  groupCompatibilitySignals: isRecord,
});

/** Of three people, in the order of the results. */
export const PAIRS = [
  [0, 1],
  [0, 2],
  [1, 2],
] as const;

/**
 * Roles '1' and '2' of the ids a and b give '1:a|2:b'. Order counts: the same two people the other
 * way round have another key.
 */
export const pairKeyOf = (pair: readonly { role: string; profileId: string }[]): string =>
  pair.map(({ role, profileId }) => `${role}:${profileId}`).join('|');

/**
 * Builds what the result should say from the participants themselves and compares. A result that
 * names somebody else, or the right two in reverse, is refused.
 */
function isResultOfPair(
  result: unknown,
  places: readonly number[],
  participants: readonly RelationMatchParticipant[],
): boolean {
  const pair = places.flatMap((place) => participants[place] ?? []);
  return recordOf({
    pairKey: is(pairKeyOf(pair)),
    profileIds: isListWith(pair.map(({ profileId }) => profileId)),
    roles: isListWith(pair.map(({ role }) => role)),
    basicCompatibilitySignals: isBasicCompatibilitySignals,
  })(result);
}

/**
 * Without the comparison of lengths a longer list would pass, as only the wanted entries are gone
 * through.
 */
const isListWith =
  (wanted: readonly string[]): Test =>
  (value) =>
    Array.isArray(value) &&
    value.length === wanted.length &&
    wanted.every((entry, index) => entry === value[index]);

/**
 * The group's people must be the participants again, in the same order and with the same id, role,
 * name and animal; only the branch is new. Otherwise the summary could contradict the rest of the
 * result.
 */
function isGroupZodiacSignal(signal: unknown, participants: readonly RelationMatchParticipant[]): boolean {
  if (!isRecord(signal) || !listOf(isText)(signal.知识)) return false;
  const { 情况: people, 三合局: trine } = signal;
  const isOfTheSame =
    Array.isArray(people) &&
    people.length === participants.length &&
    participants.every(({ profileId, role, profileName, zodiac }, index) =>
      recordOf({
        profileId: is(profileId),
        role: is(role),
        profileName: is(profileName),
        zodiac: is(zodiac),
        branch: isFilledText,
      })(people[index]),
    );
  if (!isOfTheSame) return false;
  // The trine and the two texts must agree. Without a trine both are empty, with one both have
  // their fixed wording, and any mixture is refused.
  return trine === null
    ? signal.关系 === '' && signal.信号 === ''
    : isTrine(trine) && signal.关系 === '三合成局' && signal.信号 === '生肖三合成局';
}

const isTrine = recordOf({
  key: is('申子辰', '巳酉丑', '寅午戌', '亥卯未'),
  element: is('水', '金', '火', '木'),
  zodiacs: listOf(isFilledText, 3),
  branches: listOf(isFilledText, 3),
});

/**
 * The names in the two inner lists all share one test, optional text, and are turned into fields
 * from there.
 */
const hasAssetFields = recordOf({
  id: isFilledText,
  type: is('RELATION_MATCH'),
  ...Object.fromEntries(
    [
      ...['userId', 'name', 'assetKey', 'thumbnailKey', 'thumbnailUrl', 'assetUrl', 'widget', 'appScreen'],
      ...['source', 'aiText', 'createdAt', 'updatedAt'],
    ].map((name) => [name, optionalText]),
  ),
  // One record can't pass as both forms, because each asks for its own analysisMode.
  data: (data) => isSinglePairRelationMatchData(data) || isPairwiseRelationMatchData(data),
});
export const isRelationMatchAsset = (asset: unknown): asset is RelationMatchAsset => hasAssetFields(asset);

/**
 * Looks at the relation and the people but not at signals, results or mode. A match can therefore
 * stand in a list and still be refused when it is to be shown.
 */
const hasListFields = recordOf({
  id: isFilledText,
  type: is('RELATION_MATCH'),
  name: optionalText,
  createdAt: optionalText,
  updatedAt: optionalText,
  data: (data) => {
    if (!isRecord(data) || data.assetType !== 'RELATION_MATCH' || !isRelationType(data.relationType))
      return false;
    const { relationType, participants } = data;
    if (!Array.isArray(participants) || !participants.every(isRelationMatchListParticipant)) return false;
    // Two people suit any relation and three only some; one person or none never makes a match.
    const isRightNumber =
      participants.length === 2 || (participants.length === 3 && supportsThreeProfiles(relationType));
    return isRightNumber && arePeopleApart(relationType, participants);
  },
});
export const isRelationMatchListAsset = (asset: unknown): asset is RelationMatchListAsset =>
  hasListFields(asset);
