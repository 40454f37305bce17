/*
 * Tests the comparison of people at two levels. The relation functions are called directly with
 * pillars: against fixed examples, against what the chart page calculates, and against the texts
 * that the app has for their names. The routes are then driven through a test client signed in to
 * a seeded account, and what they store is read back through the search and held against the app's
 * own checks.
 */
import { SixtyCycle } from '../src/bazi/rules';
import { calculateRelationByVorabiq } from '../src/bazi/utils/quilmar-bazi-compat';
import { isRelationMatchAsset, isRelationMatchListAsset } from '../src/matching/matchRecord';
import { normalizeRelationMatchAsset } from '../src/matching/matchRepair';
import { FAMILY_ROLES, RELATION_TYPES, type RelationMatchAsset } from '../src/matching/types';
import texts from '../src/i18n/locales/en/relationship_match.json';
import { testClient } from './lib/testClient';
import { branchRelation, elementRelation, stemRelation, wholePillarRelation } from './matches/relations';

const cycle = (name: string) => SixtyCycle.find(name)!;
const MAN = ['庚午', '壬午', '辛亥', '甲午'].map(cycle);
const WOMAN = ['乙丑', '己卯', '戊午', '丙辰'].map(cycle);

it('names what stems, branches and na yin of two people are to each other', () => {
  // Pairs pillars by position: year with year, month with month, day with day, hour with hour.
  const eachPillar = <T>(relation: (his: SixtyCycle, hers: SixtyCycle) => T) =>
    MAN.map((pillar, index) => relation(pillar, WOMAN[index]!));
  const stems = eachPillar((his, hers) =>
    stemRelation({ pillar: his, gender: 1 }, { pillar: hers, gender: 0 }),
  );
  // 庚 with 乙 combine, and the man's stem is yang, the woman's yin: 相配. 辛 with 戊 is the other way
  // round: 互补. 甲 and 丙 are both yang, so nothing is added.
  expect(stems).toEqual(['五合兼阴阳相配', '相克兼阴阳相配', '相生兼阴阳互补', '相生']);
  expect(eachPillar(branchRelation)).toEqual(['相害', '相破', '暗合', '无明显合冲刑害破']);
  // The last character of a na yin is its element, which is what elementRelation takes.
  const naYin = eachPillar((...pair) => pair.map((pillar) => pillar.getNayin().slice(-1)));
  // Only year and day are kept: earth with metal, then metal with fire.
  expect(
    naYin.map(([his, hers]) => elementRelation(his!, hers!)).filter((_, index) => index % 2 === 0),
  ).toEqual(['相生', '相克']);
  expect(wholePillarRelation(cycle('甲子'), cycle('庚午'))).toBe('天克地冲');
  expect(wholePillarRelation(cycle('甲子'), cycle('己丑'))).toBe('天地双合');
});

it('agrees with what the page of a chart says of the same pillars', () => {
  // The chart's word on the left, the word of branchRelation on the right.
  const kinds = { 冲: '相冲', 合: '六合', 害: '相害', 破: '相破', 暗合: '暗合', 半合: '半合' };
  for (const year of [
    '甲子',
    '乙丑',
    '丙寅',
    '丁卯',
    '戊辰',
    '己巳',
    '庚午',
    '辛未',
    '壬申',
    '癸酉',
    '甲戌',
    '乙亥',
  ]) {
    // Both lists run through the twelve branches from 子 to 亥, which makes 144 ordered pairs.
    for (const month of [
      '甲子',
      '乙丑',
      '戊寅',
      '己卯',
      '丙辰',
      '丁巳',
      '庚午',
      '癸未',
      '甲申',
      '辛酉',
      '戊戌',
      '乙亥',
    ]) {
      const record = calculateRelationByVorabiq({
        年: { 天干: year[0]!, 地支: year[1]! },
        月: { 天干: month[0]!, 地支: month[1]! },
      });
      const drawn = Object.keys(record.月?.地支 ?? {});
      // A name may join several relations with 兼; only the first is compared.
      const [name] = branchRelation(cycle(year), cycle(month)).split('兼');
      const kind = Object.entries(kinds).find(([, label]) => label === name)?.[0];
      // Year and month can't equal a kind; they make a failure name its pair. 半合 is looked up
      // under 拱, apart from the drawn branches.
      if (kind) expect([year, month, ...drawn, record.月?.拱 && '半合']).toContain(kind);
      if (name === '无明显合冲刑害破' || name === '半会')
        expect([year, month, drawn]).toEqual([year, month, []]);
      expect(wholePillarRelation(cycle(year), cycle(month)) === '天克地冲').toBe(Boolean(record.月?.双冲));
    }
  }
});

it('knows no relation for which the app has no text', () => {
  const all = Array.from({ length: 60 }, (_, index) => SixtyCycle.fromIndex(index));
  // Covers 3600 ordered pairs of pillars, with the second person's gender fixed and the first's
  // taking both values.
  const names = new Set(
    all.flatMap((one) =>
      all.flatMap((other) => [
        branchRelation(one, other),
        ...[0, 1].map((gender) => stemRelation({ pillar: one, gender }, { pillar: other, gender: 1 })),
      ]),
    ),
  );
  // Keeping the names without a text, rather than counting them, lets a failure list them.
  expect([...names].filter((name) => !(name in texts.result.relationLabels))).toEqual([]);
});

async function mei() {
  const client = testClient();
  await client.post('/test/seed');
  const { accessToken } = await client.signInByCode('mei@example.com');
  const post = (path: string, body?: object) => client.post(`/rest/${path}`, body, accessToken);
  const ids: string[] = (await post('profiles/search')).data.results.map(({ id }: { id: string }) => id);
  const create = (body: object) => post('assets/create-relation-match-asset', body);
  // Creating answers with an id only, so the stored match has to be fetched by a search.
  const read = async (id: string): Promise<RelationMatchAsset> =>
    (await post('assets/search', { filter: { id, type: 'RELATION_MATCH' } })).data.results[0];
  return { post, ids, create, read };
}

it('makes matches that the app accepts, of every type and of three people', async () => {
  const { ids, create, read } = await mei();
  const pair = ids.slice(0, 2);
  // Two types need a role for each person and send participants; the others send bare profile ids.
  const bodies = RELATION_TYPES.map((relationType) => {
    const roles = { family: FAMILY_ROLES.slice(0, 2), leader_subordinate: ['leader', 'subordinate'] };
    if (relationType !== 'family' && relationType !== 'leader_subordinate') {
      return { relationType, profileIds: pair };
    }
    const participants = pair.map((profileId, index) => ({ profileId, role: roles[relationType][index] }));
    return { relationType, participants };
  });
  // One of them was born at an unknown hour.
  for (const body of [...bodies, { relationType: 'friend', profileIds: ids.slice(-3) }]) {
    const { id } = (await create(body)).data;
    const match = await read(id);
    expect([body.relationType, isRelationMatchAsset(match)]).toEqual([body.relationType, true]);
  }
});

it('compares nobody twice, and no people of others', async () => {
  const { post, ids, create } = await mei();
  const codeOf = async (profileIds: string[]) => (await create({ relationType: 'lover', profileIds })).code;
  // The form refuses a repeated person with 400. An unknown id passes the form and fails at
  // ownProfile with 404. Three people are too many for lovers, though friends may be three.
  expect(await codeOf([ids[0]!, ids[0]!])).toBe(400);
  expect(await codeOf([ids[0]!, 'somebody'])).toBe(404);
  expect(await codeOf(ids.slice(0, 3))).toBe(400);
  // This search must come before the creation: searching also writes the seed's matches, which
  // would otherwise raise the total by more than one.
  const before = (await post('assets/search', { filter: { type: 'RELATION_MATCH' } })).data.pagination.total;
  await create({ relationType: 'lover', profileIds: ids.slice(0, 2) });
  const { results, pagination } = (await post('assets/search', { filter: { type: 'RELATION_MATCH' } })).data;
  expect(pagination.total).toBe(before + 1);
  expect(results.filter(isRelationMatchListAsset).length).toBeGreaterThan(1);
  // Exactly one listed match is beyond what normalizeRelationMatchAsset can mend, so this number
  // depends on which matches the account holds.
  expect(results.filter((match: unknown) => normalizeRelationMatchAsset(match) === null)).toHaveLength(1);
});
