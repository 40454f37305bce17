// The analysis that goes out with a profile: what follows from the rules is computed by the app's own engine, so that
// both sides always agree; the sentences are simple but true.
import { calculateSixtyCycleInfo, calculateTenGods } from '../../src/bazi/utils/luckPillar';
import { calculateRelationByVorabiq } from '../../src/bazi/utils/quilmar-bazi-compat';
import { getChongHeYinRelations, type ChongHeYinRelation } from '../../src/bazi/utils/xing-chong-he-hui';
import type { XingChongHeHuiRecord } from '../../src/bazi/types';
import type { BaziBasicInfo, PerPillar } from '../../src/profiles/BaziBasicInfo';
import { chartPattern, climateAdjustment, favourableElements } from './advice';
import type { Chart, ChartPillar } from './chart';
import { colourZodiac, dayPillarLevel, spiritGroups } from './dayPillar';
import { dayMasterStrength, elementEnergies, tenGodEnergies, yinYangBalance } from './energies';
import { englishPillar, ja, ko, vi, type Phrase, type Say } from './words';

export function basicInfoOf(chart: Chart, say: Say): BaziBasicInfo {
  const { me } = chart;
  const strength = dayMasterStrength(chart, say);
  const cycleInfo = ({ pillar }: ChartPillar) => calculateSixtyCycleInfo(me, pillar);
  return {
    八字: chart.bazi,
    性别id: chart.gender,
    八字各柱信息: perPillar(chart, pillarInfo(chart)),
    纳音: perPillar(chart, (pillar) => [cycleInfo(pillar).naYin]),
    星运: perPillar(chart, (pillar) => cycleInfo(pillar).xingYun),
    自坐: perPillar(chart, (pillar) => cycleInfo(pillar).ziZuo),
    空亡: perPillar(chart, (pillar) => cycleInfo(pillar).kongWang),
    神煞: perPillar(chart, ({ spirits }) => spirits),
    刑冲合会: relationsOf(chart, say),
    五行情况分析: elementEnergies(chart, say),
    十神情况分析: tenGodEnergies(chart, say),
    阴阳情况分析: yinYangBalance(chart, say),
    日主强弱: strength,
    日柱等级信息: dayPillarLevel(chart, say),
    格局信息: chartPattern(chart, say),
    神煞分析信息: spiritGroups(chart),
    生肖: chart.zodiac,
    ...colourZodiac(chart, say),
    调候信息: climateAdjustment(chart, say),
    喜用神分析: favourableElements(chart, strength.日主强弱, say),
  };
}

function perPillar<T>({ pillars }: Chart, valueOf: (pillar: ChartPillar) => T): PerPillar<T> {
  const entries = pillars.map((pillar) => [pillar.key, valueOf(pillar)]);
  return Object.fromEntries(entries) as PerPillar<T>; // the hour alone may be missing
}

const pillarInfo =
  ({ me, day }: Chart) =>
  (pillar: ChartPillar) => {
    const gods = calculateTenGods(me, pillar.pillar);
    return {
      天干: pillar.stem.getName(),
      地支: pillar.branch.getName(),
      天干十神: pillar === day ? '日主' : gods.heavenStemTenStar,
      地支藏干: [...gods.hiddenHeavenStemsName],
      地支十神: [...gods.earthBranchTenStar],
    };
  };

function relationsOf({ pillars }: Chart, say: Say): XingChongHeHuiRecord {
  const named = pillars.map(({ key, stem, branch }) => [
    key,
    { 天干: stem.getName(), 地支: branch.getName() },
  ]);
  const record = calculateRelationByVorabiq(Object.fromEntries(named));
  const explanations: Record<ChongHeYinRelation['relation'], Phrase> = {
    伏吟: [
      '干支相同，同类之事容易重复',
      'are the same: things tend to come twice',
      '同じです。似たことが繰り返されやすいでしょう',
      '같습니다. 비슷한 일이 되풀이되기 쉽습니다',
      'giống nhau: chuyện tương tự dễ lặp lại',
    ],
    双合: [
      '天干地支皆合，彼此和谐',
      'combine above and below: they get on well',
      '上下とも結び合います。よく調和します',
      '위아래가 모두 합합니다. 서로 잘 어울립니다',
      'hợp cả trên lẫn dưới: rất hòa thuận',
    ],
    双冲: [
      '天干相克、地支相冲，变动较多',
      'clash above and below: expect change',
      '上下ともぶつかります。変化が多いでしょう',
      '위아래가 모두 부딪칩니다. 변화가 많습니다',
      'xung cả trên lẫn dưới: sẽ có nhiều thay đổi',
    ],
  };
  const 知识点T = getChongHeYinRelations(record).map(({ relation, from, to }) => {
    const fate = say(...explanations[relation]);
    const text = say(
      `${from}柱与${to}柱${fate}。`,
      `The pillars of ${englishPillar(from)} and ${englishPillar(to)} ${fate}.`,
      `${ja(from)}柱と${ja(to)}柱は${fate}。`,
      `${ko(from)}주와 ${ko(to)}주는 ${fate}.`,
      `Trụ ${vi(from)} và trụ ${vi(to)} ${fate}.`,
    );
    return { from, to, type: relation, 知识点T: text };
  });
  return { ...record, 知识点T };
}
