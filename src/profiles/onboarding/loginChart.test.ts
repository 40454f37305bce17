import type { ShenShaName } from '@/bazi/rules';
import { createLookup } from '@/i18n/textLookup';
import { LanguageEnum } from '@/i18n/languages';
import { chooseHour, INITIAL_BIRTH_ENTRY as start } from './birthEntry';
import { getLoginChart } from './loginChart';
import { buildLoginChartLines, buildLoginShenShaLine } from './loginChartLines';

const chinese = createLookup(LanguageEnum.ZH_CN);

test('the chart of a solar date, and the same one from the lunar date', () => {
  const chart = getLoginChart(start);
  expect(chart).toMatchObject({
    pillars: { year: '庚辰', month: '辛巳', day: '癸酉', time: '己未' },
    zodiac: '龙',
    dayMaster: '癸水',
    selfSittingTenGod: '偏印',
    yearStemTenGod: '正印',
  });
  expect(new Set(chart.shensha).size).toBe(chart.shensha.length);
  expect(getLoginChart({ ...start, dateKind: 'lunar', month: 4, day: 12 })).toEqual(chart);
});

test('without a birth time there are three pillars and no spirits', () => {
  const chart = getLoginChart(chooseHour(start, 'unknown'));
  expect(chart.pillars).toEqual({ year: '庚辰', month: '辛巳', day: '癸酉', time: '' });
  expect(chart.shensha).toEqual([]);
  expect(buildLoginChartLines(chart, chinese)).toHaveLength(3);
});

test('a date beyond the calendar shows the sample', () => {
  const impossible = { ...start, dateKind: 'lunar' as const, month: -7 };
  const sample = getLoginChart(impossible);
  expect(sample.dayMaster).toBe('乙木');
  expect(getLoginChart({ ...impossible, hasNoTime: true }).pillars.time).toBe('');
  expect(buildLoginChartLines(sample, chinese)).toEqual([
    chinese('onboarding:zodiacInsight.羊'),
    expect.stringContaining('乙木'),
    chinese('onboarding:yearStemInsight.偏印'),
    expect.stringContaining('天乙贵人'),
  ]);
});

test.each<[ShenShaName[], string]>([
  [['桃花', '文昌贵人'], 'study 文昌贵人'],
  [['驿马'], 'general 驿马'],
  [['孤鸾', '童子煞'], 'general 孤鸾'],
  [[], ''],
])('of the spirits %p the line names the most welcome one', (shensha, line) => {
  const echo = (key: string, values?: Record<string, unknown>) =>
    values ? `${key.split('.').pop()} ${values.star}` : key;
  expect(buildLoginShenShaLine(shensha, echo)).toBe(line);
});

test('lines without a text are left out', () => {
  const texts: Record<string, string> = {
    'onboarding:zodiacLine': 'zodiac',
    'global:bazi.shenxiao.龙': 'Dragon',
  };
  expect(buildLoginChartLines(getLoginChart(start), (key) => texts[key] ?? key)).toEqual(['zodiac']);
});
