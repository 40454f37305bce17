// The record of a match: who takes part, and what there is between each two of them.
import { pairKeyOf, PAIRS } from '../../src/matching/matchRecord';
import { animalOf } from '../../src/matching/matchRepair';
import type { GroupZodiacSignal, RelationMatchData, RelationMatchType } from '../../src/matching/types';
import english from '../../src/i18n/locales/en/relationship_match.json';
import japanese from '../../src/i18n/locales/ja/relationship_match.json';
import korean from '../../src/i18n/locales/ko/relationship_match.json';
import vietnamese from '../../src/i18n/locales/vi/relationship_match.json';
import chinese from '../../src/i18n/locales/zh_cn/relationship_match.json';
import { addAsset } from '../assets';
import { sayIn, type Say } from '../chart/words';
import type { Store } from '../lib/store';
import { comparePair } from './pair';
import { readPerson, type Part, type Person, type Profile } from './people';
import { trineOf } from './relations';
import { NO_TRINE_MEANING, plainName, TRINE_MEANING } from './words';

export interface MatchWish {
  relationType: RelationMatchType;
  /** Two, or three. */
  people: readonly { profile: Profile; role?: string }[];
  /** The server's code of the reader's language. */
  locale: string;
}

export function buildMatch({ relationType, people, locale }: MatchWish): RelationMatchData {
  const say = sayIn(locale, ...people.map(({ profile }) => plainName(profile.nickname.trim())));
  const persons = people.map(({ profile, role }, index) =>
    readPerson(profile, partOf(role, index, say), say),
  );
  const participants = persons.map(({ participant }) => participant);
  const relationLabel = appText(say, ({ filters }) => filters[relationType]);
  const names = participants.map(({ profileName }) => profileName).join(' × ');
  const common = {
    assetType: 'RELATION_MATCH' as const,
    locale,
    title: `${names} · ${relationLabel}`,
    subTitle: '',
    relationType,
    relationLabel,
    generatedAt: new Date().toISOString(),
    participants,
    profileIds: participants.map(({ profileId }) => profileId),
  };
  const compare = (first: number, second: number) => comparePair(persons[first]!, persons[second]!, say);
  if (persons.length === 2) {
    return { ...common, analysisMode: 'single_pair', basicCompatibilitySignals: compare(0, 1) };
  }
  return {
    ...common,
    analysisMode: 'pairwise',
    pairwiseResults: PAIRS.map(([first, second]) => {
      const pair = [participants[first]!, participants[second]!];
      return {
        pairKey: pairKeyOf(pair),
        profileIds: pair.map(({ profileId }) => profileId),
        roles: pair.map(({ role }) => role),
        basicCompatibilitySignals: compare(first, second),
      };
    }),
    groupCompatibilitySignals: { zodiac: groupZodiac(persons, say) },
  };
}

export const addMatch = (store: Store, userId: string, data: RelationMatchData, createdAt?: string) =>
  addAsset(store, userId, {
    type: 'RELATION_MATCH',
    name: data.title,
    data: { ...data },
    ...(createdAt && { createdAt, updatedAt: createdAt }),
  });

/** The app's own words for types and roles, so that both say the same. */
const appText = (say: Say, textOf: (texts: typeof english) => string): string =>
  say(textOf(chinese), textOf(english), textOf(japanese), textOf(korean), textOf(vietnamese));

/** Where all are equals they are numbered: every role must be another one. */
function partOf(role: string | undefined, index: number, say: Say): Part {
  const number = index + 1;
  if (!role) {
    const roleLabel = appText(say, ({ create }) => create.profileSlot.replace('{{index}}', String(number)));
    return { role: `person_${number}`, roleLabel };
  }
  const key = role.replace(/_(.)/, (_, letter: string) => letter.toUpperCase());
  return { role, roleLabel: appText(say, ({ roles }) => new Map(Object.entries(roles)).get(key) ?? role) };
}

function groupZodiac(persons: readonly Person[], say: Say): GroupZodiacSignal {
  const 情况 = persons.map(({ participant: { profileId, role, profileName, zodiac }, chart }) => {
    return { profileId, role, profileName, zodiac, branch: chart.year.branch.getName() };
  });
  const trine = trineOf(情况.map(({ branch }) => branch));
  if (!trine) return { 情况, 知识: [say(...NO_TRINE_MEANING)], 三合局: null, 关系: '', 信号: '' };
  const zodiacs = trine.branches.map((branch) => animalOf(branch) ?? '');
  return {
    情况,
    知识: [say(...TRINE_MEANING)],
    三合局: { ...trine, zodiacs },
    关系: '三合成局',
    信号: '生肖三合成局',
  };
}
