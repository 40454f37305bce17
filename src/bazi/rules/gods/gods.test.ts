import { EarthBranch, gods, HeavenStem, SixtyCycle } from '..';
import { checkGod } from './support';

const match = (chart: string, gender = 1) =>
  gods.match({ pillars: chart.split(' '), gender }).map((names) => names.join(' '));

const NATAL = [
  '',
  '天德合 月德合 华盖',
  '天乙贵人 驿马 太极贵人 金舆 孤鸾 十恶大败 吊客 德秀贵人',
  '华盖 童子煞 隔角煞',
];

test('the spirits of a chart, for men and women', () => {
  expect(match('癸未 己未 乙巳 癸未', 1)).toEqual(NATAL);
  expect(match('癸未 己未 乙巳 癸未', 0)).toEqual(NATAL);
});

test('a luck pillar is read against the chart and changes nothing in it', () => {
  expect(match('癸未 己未 乙巳 癸未 乙丑')).toEqual([...NATAL, '华盖 福星贵人 德秀贵人']);
  // After three pillars it stands in the place of the hour, which 金神 reaches.
  expect(match('癸未 己未 乙巳 乙丑')).toEqual([...NATAL.slice(0, 3), '华盖 金神 福星贵人 德秀贵人']);
});

test('an hour that is not known has no spirits', () => {
  for (const hour of ['*', '**', '-', '甲*'])
    expect(match(`癸未 己未 乙巳 ${hour}`)).toEqual([...NATAL.slice(0, 3), '']);
});

test('a spirit that two rules find stands twice', () => {
  expect(match('甲戌 丙子 乙亥 丁丑')[2]).toBe('国印 天医星 劫煞 天罗地网 天罗地网 孤辰 天喜 十灵');
});

test('only 元辰 tells men from women', () => {
  const [men, women] = [1, 0].map((gender) => match('甲子 辛未 丁巳 丙午', gender));
  expect(men!.map((names) => names.includes('元辰'))).toEqual([false, true, false, false]);
  expect(women!.map((names) => names.includes('元辰'))).toEqual([false, false, true, false]);
  expect(men!.map((names) => names.replace(/ ?元辰/, ''))).toEqual(
    women!.map((names) => names.replace(/ ?元辰/, '')),
  );
});

test.each([
  ['三奇贵人', '庚午 戊寅 甲子 乙丑', [2]],
  ['三奇贵人', '甲子 丙寅 戊辰 庚申', [2]],
  ['三奇贵人', '甲子 庚午 戊辰 丙辰', []],
  ['将星', '甲子 丙子 戊子 壬子', [0, 1, 2, 3]],
  ['六厄', '甲子 丁卯 己卯 丁卯', [1, 2, 3]],
  ['天德贵人', '甲申 丁卯 戊申 甲子', [0, 2]],
  ['天德贵人', '丁卯 丙寅 甲子 丁丑', [0, 3]],
  ['血刃', '甲子 乙亥 甲子 甲子', [1]],
  ['拱禄', '甲子 丙寅 癸亥 癸丑', [2]],
])('%s in %s falls on %j', (name, chart, expected) => {
  const definition = gods.definitions.get(name)!;
  const pillars = chart.split(' ');
  expect(checkGod({ pillars, gender: 1, pillarIndex: 0 }, definition)).toEqual(
    expected.map((pillarIndex) => ({ pillarIndex, god: name })),
  );
  const found = gods.match({
    pillars,
    gender: 1,
    definitionFilter: (rule) => rule === definition,
  });
  expect(found.flatMap((names, index) => (names.length ? [index] : []))).toEqual(expected);
  expect(found.flat().every((found) => found === name)).toBe(true);
});

describe('tables agree with the rule behind them', () => {
  const SIXTY = Array.from({ length: 60 }, (_, index) => SixtyCycle.fromIndex(index));

  /** The branches on which a spirit falls when year and day are both the given pillar. */
  const branchesOf = (name: string, pillar: SixtyCycle) => {
    const hits = SIXTY.filter((luck) => {
      const pillars = [pillar.getName(), '丙寅', pillar.getName(), '丙寅', luck.getName()];
      return gods.definitions.get(name)?.check({ pillars, gender: 1, pillarIndex: 4 });
    });
    return [...new Set(hits.map((luck) => luck.getEarthBranch().getName()))].join('');
  };
  const branch = (index: number) => EarthBranch.fromIndex(index).getName();

  /** Middle branch of the three-harmony group: 子 酉 午 卯. */
  const middle = (index: number) => 12 - (index % 4) * 3;

  test.each<[string, (branchIndex: number) => number]>([
    ['丧门', (index) => index + 2],
    ['吊客', (index) => index + 10],
    ['勾绞煞', (index) => index + 3],
    ['披麻', (index) => index + 9],
    ['天喜', (index) => 9 - index],
    ['红鸾', (index) => 3 - index],
    ['披头', (index) => 4 - index],
    ['将星', (index) => middle(index)],
    ['驿马', (index) => middle(index) + 2],
    ['六厄', (index) => middle(index) + 3],
    ['华盖', (index) => middle(index) + 4],
    ['劫煞', (index) => middle(index) + 5],
    ['灾煞', (index) => middle(index) + 6],
    ['桃花', (index) => middle(index) + 9],
    ['亡神', (index) => middle(index) + 11],
  ])('%s, by branch', (name, expected) => {
    const pillars = SIXTY.slice(0, 12);
    expect(pillars.map((pillar) => branchesOf(name, pillar))).toEqual(
      pillars.map(({ index }) => branch(expected(index))),
    );
  });

  test.each([
    ['禄神', '临官', 0],
    ['金舆', '临官', 2],
    ['羊刃', '帝旺', 0],
    ['飞刃', '帝旺', 6],
  ])('%s, by stem: from the branch of %s %d on', (name, phase, steps) => {
    const phaseBranch = (stem: HeavenStem) =>
      EarthBranch.NAMES.findIndex(
        (branchName) => stem.getStarFortune(EarthBranch.fromName(branchName)) === phase,
      );
    for (const pillar of SIXTY.slice(0, 10)) {
      expect(branchesOf(name, pillar)).toBe(branch(phaseBranch(pillar.getHeavenStem()) + steps));
    }
  });
});
