import { Bazi, EarthBranch, HeavenStem, SixtyCycle } from '.';

const names = (list: { getName(): string }[]) => list.map((item) => item.getName()).join('');

test('pillars wrap around the sixty in both directions', () => {
  expect([-1, 60, -84].map((index) => SixtyCycle.fromIndex(index).getName())).toEqual([
    '癸亥',
    '甲子',
    '庚子',
  ]);
  expect(SixtyCycle.fromName('甲子').next(-13).getName()).toBe('辛亥');
});

test.each([
  ['甲子', '海中金', '沐浴', '戌亥'],
  ['甲戌', '山头火', '养', '申酉'],
  ['癸未', '杨柳木', '墓', '申酉'],
  ['癸亥', '大海水', '帝旺', '子丑'],
])('%s: na yin %s, self seat %s, void %s', (name, naYin, selfSeat, kongWang) => {
  const pillar = SixtyCycle.fromName(name);
  expect([pillar.getNayin(), pillar.getSelfSeat(), names(pillar.getKongWang())]).toEqual([
    naYin,
    selfSeat,
    kongWang,
  ]);
});

test('ten gods are seen from the stem that is asked', () => {
  const fromJia = HeavenStem.NAMES.map((name) =>
    HeavenStem.fromName('甲').getTenGod(HeavenStem.fromName(name)),
  );
  expect(fromJia.join()).toBe('比肩,劫财,食神,伤官,偏财,正财,七杀,正官,偏印,正印');
  expect(HeavenStem.fromName('癸').getTenGod(HeavenStem.fromName('戊'))).toBe('正官');
  expect(HeavenStem.fromName('戊').getTenGod(HeavenStem.fromName('癸'))).toBe('正财');
});

test('growth phases run forward for yang stems and backward for yin stems', () => {
  const phase = (text: string) => {
    const [stem = '', branch = ''] = text;
    return HeavenStem.fromName(stem).getStarFortune(EarthBranch.fromName(branch));
  };
  expect(['甲亥', '乙午', '辛子', '癸卯'].map(phase)).toEqual(Array(4).fill('长生'));
  expect(['甲子', '乙巳', '甲卯', '乙寅', '庚子'].map(phase)).toEqual(['沐浴', '沐浴', '帝旺', '帝旺', '死']);
});

test('branches know their hidden stems and their month', () => {
  expect(['寅', '子', '巳'].map((name) => names(EarthBranch.fromName(name).getHiddenStems()))).toEqual([
    '甲丙戊',
    '癸',
    '丙庚戊',
  ]);
  expect(['寅', '丑', '子'].map((name) => EarthBranch.fromName(name).getMonthIndex())).toEqual([0, 11, 10]);
});

test('a chart is read from its text and reads every branch by the day stem', () => {
  const chart = Bazi.fromName('甲子乙丑丙寅丁卯');
  expect(chart.getName()).toBe('甲子乙丑丙寅丁卯');
  expect(chart.getStarFortunes()).toEqual(['胎', '养', '长生', '沐浴']);
});

test('texts that are no pillar, stem or branch are refused', () => {
  for (const text of ['甲丑', '甲', '', '甲子乙']) {
    expect(() => (text.length > 2 ? Bazi.fromName(text) : SixtyCycle.fromName(text))).toThrow(
      new Error('Invalid sixty cycle name'),
    );
  }
  expect(() => HeavenStem.fromName('子')).toThrow();
  expect(() => EarthBranch.fromName('')).toThrow();
});
