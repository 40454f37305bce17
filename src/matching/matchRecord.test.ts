/*
 * Builds small match records and checks which are taken as they are, which are refused and which
 * are repaired first. The builders make a valid record of two or three people, and a case spreads
 * its change over that record last, so the change wins over the defaults. The finished asset goes
 * through the checks of matchRecord and, where a match is to be shown, through
 * normalizeRelationMatchAsset. The list check at the end is tried on its own, since it asks for
 * much less.
 */
import { buildPairwiseResultViews, normalizeRelationMatchAsset } from './matchRepair';
import { isPairwiseRelationMatchData, isRelationMatchAsset, isRelationMatchListAsset } from './matchRecord';
import { isRelationMatchTime } from './participantRecord';
import type { RelationMatchAsset } from './types';

/**
 * The role falls back to the id, so people with different ids also have different roles, as a
 * valid match needs. What is in `more` comes last and can even blank a field with undefined.
 */
const participant = (profileId: string, role = profileId, more: object = {}) => {
  return { profileId, role, roleLabel: role, profileName: `Name of ${profileId}`, zodiac: '虎', ...more };
};
/**
 * The ids are taken from the participants in their order, because the check compares both lists
 * place by place.
 */
const common = (participants: { profileId: string }[], relationType: string) => ({
  assetType: 'RELATION_MATCH',
  locale: 'en',
  title: 'A match',
  subTitle: '',
  relationType,
  relationLabel: '',
  generatedAt: '2027-01-01',
  participants,
  profileIds: participants.map(({ profileId }) => profileId),
});
const asset = (data: object) => ({ id: 'match', type: 'RELATION_MATCH', data });
/**
 * Passing undefined for the people keeps a and b, so that a case can change the relation or a
 * single field alone.
 */
const pairData = (
  people = [participant('a'), participant('b')],
  relationType = 'lover',
  more: object = {},
) => ({
  ...common(people, relationType),
  analysisMode: 'single_pair',
  basicCompatibilitySignals: {},
  ...more,
});

const three = [participant('a'), participant('b'), participant('c')];
const pairs = [
  ['a', 'b'],
  ['a', 'c'],
  ['b', 'c'],
];
/**
 * Role and id are the same here, so the first key is 'a:a|b:b' and the ids can serve as the roles
 * too.
 */
const results = pairs.map((ids) => ({
  pairKey: ids.map((id) => `${id}:${id}`).join('|'),
  profileIds: ids,
  roles: ids,
  basicCompatibilitySignals: {},
}));
/**
 * Repeats id, role, name and animal of each participant, which the check compares with the
 * originals. Without a trine the two texts at the end have to be empty.
 */
const zodiac = {
  情况: three.map(({ roleLabel: _, ...person }) => ({ ...person, branch: '寅' })),
  知识: [],
  三合局: null,
  关系: '',
  信号: '',
};
const threeData = (more: object = {}) => ({
  ...common(three, 'friend'),
  analysisMode: 'pairwise',
  pairwiseResults: results,
  groupCompatibilitySignals: { zodiac },
  ...more,
});

it('takes a match of two or of three people as it is', () => {
  for (const data of [pairData(), threeData()]) {
    const match = asset(data);
    // The very same object comes back: a valid record isn't copied.
    expect(normalizeRelationMatchAsset(match)).toBe(match);
  }
  const data = threeData();
  // Besides testing, this narrows the type to what buildPairwiseResultViews takes.
  if (!isPairwiseRelationMatchData(data)) throw new Error('This is a match of three people');
  expect(
    buildPairwiseResultViews(data).map((view) => view.participants.map(({ profileId }) => profileId)),
  ).toEqual(pairs);
});

/**
 * Earth is missing. A distribution may be left out altogether, but not be given in part.
 */
const bad = { natalFiveElementDistribution: { wood: 1, fire: 1, metal: 1, water: 1 } };
/**
 * Null is a valid answer for the trine, so the key itself has to go to make the record wrong.
 */
const { 三合局: _, ...withoutTrine } = zodiac;
it.each<[string, unknown]>([
  ['a null', asset(pairData(undefined, 'lover', { pairwiseResults: null }))],
  ['a null in a group', asset(threeData({ basicCompatibilitySignals: null }))],
  ['three lovers', asset(threeData({ relationType: 'lover' }))],
  ['pairs in another order', asset(threeData({ pairwiseResults: [results[0], results[2], results[1]] }))],
  ['no word on the trine', asset(threeData({ groupCompatibilitySignals: { zodiac: withoutTrine } }))],
  ['one role twice', asset(pairData([participant('a', 'x'), participant('b', 'x')]))],
  ['ids in another order', asset(pairData(undefined, 'lover', { profileIds: ['b', 'a'] }))],
  ['an element too few', asset(pairData([participant('a', 'a', bad), participant('b')]))],
  [
    'a stranger in the family',
    asset(pairData([participant('a', 'father'), participant('b', 'boss')], 'family')),
  ],
  ['an unknown mode', asset(pairData(undefined, 'lover', { analysisMode: 'x' }))],
  [
    'a broken finding',
    asset(pairData(undefined, 'lover', { basicCompatibilitySignals: { 神煞关系: [{ 知识: 'x' }] } })),
  ],
  [
    'a broken detail',
    asset(
      pairData(undefined, 'lover', {
        basicCompatibilitySignals: { 基础信息: { 生肖: { 信号明细: [{ 信号明细: [null] }] } } },
      }),
    ),
  ],
  ['nothing', null],
])('refuses a match with %s', (_fault, match) => {
  // Both are asked, because a record that fails the first check could still be rescued by the
  // repair. The unknown mode 'x', for one, has to survive it and be refused.
  expect(isRelationMatchAsset(match)).toBe(false);
  expect(normalizeRelationMatchAsset(match)).toBeNull();
});

// 1900 can be divided by 100 but not by 400 and has no 29 February; 2000 has one. April ends at
// 30, and hours end at 23.
it.each([
  [{ year: 1900, month: 2, day: 29 }, false],
  [{ year: 2000, month: 2, day: 29 }, true],
  [{ year: 2000, month: 4, day: 31 }, false],
  [{ year: 2000, month: 1, day: 1, hour: 24 }, false],
])('knows a real time: %j', (time, isReal) => expect(isRelationMatchTime(time)).toBe(isReal));

describe('an older match', () => {
  const nameless = (more: object = {}) => participant('a', 'a', { zodiac: undefined, ...more });
  // Gives the animal that the first person has after the repair. Undefined means that the whole
  // match was refused, since nobody passes without an animal.
  const repair = (first: ReturnType<typeof participant>, signals: object = {}) => {
    const match = asset(pairData([first, participant('b')], 'lover', { basicCompatibilitySignals: signals }));
    return normalizeRelationMatchAsset(match)?.data.participants[0]?.zodiac;
  };
  const summaries = { 档案: [{ 档案id: 'a', 档案名称: 'A', 生肖: '龙' }] };
  const topic = (facts: object) => ({ 基础信息: { 生肖: { 情况: facts } } });

  it('finds a missing animal elsewhere in the record', () => {
    expect(repair(nameless(), summaries)).toBe('龙');
    expect(repair(nameless(), topic({ 'Name of a': { 生肖: '蛇' } }))).toBe('蛇');
    // The 1 is no record and is left out before counting, so somebody's facts come first and fall
    // to the first participant.
    expect(repair(nameless(), topic({ other: 1, somebody: { 生肖: '马' } }))).toBe('马');
    const year = (branch: string) => {
      const parts = { pillar: '', stem: '', stemElement: '', branchElement: '' };
      return { pillars: [{ label: '年柱', branch, ...parts }] };
    };
    // 寅 is the third branch and 虎 the third animal.
    expect(repair(nameless(year('寅')))).toBe('虎');
    expect(repair(nameless(year('?')))).toBeUndefined();
    // Somebody's own summary counts, also an empty one; then the next source is asked.
    const own = {
      档案: [
        { 档案id: 'b', 档案名称: 'B', 生肖: '鼠' },
        { 档案id: 'a', 档案名称: 'A', 生肖: '' },
      ],
    };
    // By place alone the first summary would give 鼠, which belongs to b. The id leads to the empty
    // one, and the facts by name then give 猪.
    expect(repair(nameless(), { ...own, ...topic({ 'Name of a': { 生肖: '猪' } }) })).toBe('猪');
  });

  it('is told to be of two or of three people', () => {
    // An undefined mode counts as a missing one, so it is worked out from the number of people and
    // the kind of signals.
    const modeOf = (data: object) =>
      normalizeRelationMatchAsset(asset({ ...data, analysisMode: undefined }))?.data;
    expect(modeOf(pairData())?.analysisMode).toBe('single_pair');
    expect(modeOf(threeData())?.analysisMode).toBe('pairwise');
  });
});

it('lists a match of which only the people are known', () => {
  const { zodiac: animal, roleLabel, ...bare } = participant('a');
  const listed = (participants: object[], relationType: string) =>
    isRelationMatchListAsset(asset({ assetType: 'RELATION_MATCH', relationType, participants }));
  expect([animal, roleLabel]).toHaveLength(2);
  // Neither the missing animal and role label nor the incomplete elements matter to a list, though
  // each would keep the match from being shown.
  expect(listed([bare, participant('b', 'b', bad)], 'colleague')).toBe(true);
  // Three people are fine for business partners but not for colleagues: the relation decides.
  expect(listed(three, 'colleague')).toBe(false);
  expect(listed(three, 'business_partner')).toBe(true);
  const found: RelationMatchAsset[] = [];
  expect(isRelationMatchListAsset(found[0])).toBe(false);
});
