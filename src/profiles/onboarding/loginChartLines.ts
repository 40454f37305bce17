// What the preview of a chart says: up to four short sentences, each left out when it has no text.
import type { ShenShaName } from '@/bazi/rules';
import type { Lookup } from '@/i18n/textLookup';
import type { LoginChartData } from './loginChart';

/** The spirits worth a sentence, the most welcome ones first. */
const SPIRITS: readonly [line: string, spirits: readonly ShenShaName[]][] = [
  [
    'noble',
    [
      ...(['天乙贵人', '天德贵人', '月德贵人', '天官贵人', '福星贵人', '天厨贵人'] as const),
      ...(['金舆', '德秀贵人', '天德合', '月德合', '太极贵人'] as const),
    ],
  ],
  ['study', ['禄神', '文昌贵人', '太极贵人', '德秀贵人', '国印', '华盖', '十灵', '六秀']],
  ['love', ['红艳', '桃花', '红鸾', '天喜']],
  ['general', ['将星', '驿马', '金舆', '华盖', '国印', '天德合', '月德合']],
];

export function buildLoginChartLines(chart: LoginChartData, getTranslation: Lookup): string[] {
  const textOf = (key: string, values?: Record<string, string>) =>
    orNothing(getTranslation(`onboarding:${key}`, values));
  const { dayMaster, selfSittingTenGod, yearStemTenGod } = chart;
  const zodiac = getTranslation(`global:bazi.shenxiao.${chart.zodiac}`);
  const selfSitting = dayMaster && selfSittingTenGod && textOf(`selfSittingInsight.${selfSittingTenGod}`);

  return [
    textOf(`zodiacInsight.${chart.zodiac}`, { zodiac }) || textOf('zodiacLine', { zodiac }),
    selfSitting && textOf('dayMasterInsight', { dayMaster, selfSitting }),
    yearStemTenGod && textOf(`yearStemInsight.${yearStemTenGod}`),
    orNothing(buildLoginShenShaLine(chart.shensha, getTranslation)),
  ].filter((line) => line !== '');
}

/** For a missing text its key comes back. */
const orNothing = (text: string) => (text.includes('onboarding:') ? '' : text);

/** The sentence on one spirit of the chart; empty for a chart without any. */
export function buildLoginShenShaLine(shensha: readonly ShenShaName[], getTranslation: Lookup): string {
  const [first] = shensha;
  if (!first) return '';
  const found = SPIRITS.flatMap(([line, spirits]) => {
    const spirit = spirits.find((name) => shensha.includes(name));
    return spirit ? [{ line, spirit }] : [];
  });
  const { line, spirit } = found[0] ?? { line: 'general', spirit: first };
  const key = `global:bazi.shensha.${spirit}`;
  const name = getTranslation(key);
  return getTranslation(`onboarding:shenShaInsight.${line}`, {
    star: (name === key ? spirit : name).replace(/\s+/g, ' '),
  });
}
