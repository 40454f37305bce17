// How much of each element, ten god, yin and yang a chart holds, and how strong that leaves its day master. Every stem
// counts, the hidden ones of a branch by their rank, and the month counts twice: it is the season of the birth.
import { WU_XING_LIST, type WuXingName } from '../../src/bazi/Bazi';
import { YINYANG, type HeavenStem } from '../../src/bazi/rules';
import { getOtherWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, DayMasterStrength, EnergySource } from '../../src/profiles/BaziBasicInfo';
import { elementOfBranch, elementOfStem, type Chart } from './chart';
import {
  englishBranch,
  englishElement,
  englishPillar,
  englishStem,
  englishTerm,
  markGod,
  type Say,
} from './words';

const STEM_WEIGHT = 10;
/** A branch weighs as much as a stem, divided among the stems that it hides. */
const HIDDEN_WEIGHTS = [[10], [7, 3], [6, 3, 1]];

export const TEN_GOD_NAMES = '比肩 劫财 食神 伤官 偏财 正财 七杀 正官 偏印 正印'.split(' ');

/** A stem of the chart, open or hidden. */
interface Source {
  stem: HeavenStem;
  weight: number;
  /** As the app shows it, in arrows. */
  impact: number;
  /** Where it stands. */
  place: string;
}

export function elementEnergies(chart: Chart, say: Say): BaziBasicInfo['五行情况分析'] {
  const sources = sourcesOf(chart, say);
  const percent = percentages(elementWeights(chart));
  const [strongest, share] = largest(percent);
  const missing = WU_XING_LIST.filter((element) => percent[element] === 0);
  return {
    '五行能量分布-百分比': percent,
    五行能量分析: Object.fromEntries(
      WU_XING_LIST.map((element) => [
        element,
        [
          ...sources
            .filter(({ stem }) => elementOfStem(stem) === element)
            .map(({ place, impact }) => ({ 知识点T: place, 影响值: impact })),
          ...seasonAgainst(element, chart, say),
        ],
      ]),
    ),
    知识点T: [
      say(
        `${strongest}最旺，占全局${share}%。`,
        `${capital(englishElement(strongest))} is the strongest element, with ${share}% of the chart.`,
      ),
      missing.length === 0
        ? say('五行俱全。', 'All five elements are present.')
        : say(`命局缺${missing.join('、')}。`, `Not present: ${missing.map(englishElement).join(', ')}.`),
    ],
  };
}

export function tenGodEnergies(chart: Chart, say: Say): BaziBasicInfo['十神情况分析'] {
  const sources = sourcesOf(chart, say).slice(1); // all but the day master itself
  const godOf = ({ stem }: Source) => chart.me.getTenGod(stem);
  const percent = percentages(
    Object.fromEntries(
      TEN_GOD_NAMES.map((god) => [god, sumOf(sources.filter((source) => godOf(source) === god))]),
    ),
  );
  const [strongest, share] = largest(percent);
  return {
    '十神能量分布-百分比': percent,
    十神能量分析: Object.fromEntries(
      TEN_GOD_NAMES.map((god) => [
        god,
        sources
          .filter((source) => godOf(source) === god)
          .map(({ place, impact }) => ({
            知识点T: say(`${place}，为${markGod(god)}`, `${place}: your ${markGod(englishTerm(god))}`),
            影响值: impact,
          })),
      ]),
    ),
    知识点T: [
      say(
        `${strongest}最旺，占${share}%。`,
        `${englishTerm(strongest)} is the strongest of your ten gods, with ${share}%.`,
      ),
    ],
  };
}

export function yinYangBalance(chart: Chart, say: Say): BaziBasicInfo['阴阳情况分析'] {
  const sources = sourcesOf(chart, say);
  const yang = sumOf(sources.filter(({ stem }) => stem.getYinyang() === YINYANG.YANG));
  const total = sumOf(sources);
  const share = Math.round((yang / total) * 100);
  return {
    阴阳能量分布: { 阳: yang, 阴: total - yang },
    知识点T: [
      share === 50
        ? say('阴阳各半，动静相宜。', 'Yin and yang are even: you know when to act and when to rest.')
        : share > 50
          ? say(
              `**阳**气较多，占${share}%：主动外向。`,
              `**Yang** leads with ${share}%: active, outgoing, quick to begin.`,
            )
          : say(
              `**阴**气较多，占${100 - share}%：沉静内敛。`,
              `**Yin** leads with ${100 - share}%: calm, attentive, slow to judge.`,
            ),
    ],
  };
}

/** What shares or feeds the day master's element supports it. */
export function dayMasterStrength(chart: Chart, say: Say): BaziBasicInfo['日主强弱'] {
  const own = elementOfStem(chart.me);
  const supports = (element: string | undefined) =>
    element === own || element === getOtherWuXing('生我', own);
  const weights = Object.entries(elementWeights(chart));
  const total = weights.reduce((sum, [, weight]) => sum + weight, 0);
  const support = weights.reduce((sum, [element, weight]) => sum + (supports(element) ? weight : 0), 0);
  const percent = (support / total) * 100;

  const season = elementOfBranch(chart.month.branch);
  const roots = chart.pillars.filter(({ branch }) =>
    branch.getHiddenStems().some((stem) => elementOfStem(stem) === own),
  ).length;
  const others = chart.pillars.filter((pillar) => pillar !== chart.day);
  const allies = others.filter(({ stem }) => supports(elementOfStem(stem))).length;
  const isBacked = allies * 2 > others.length;
  const name = say(`${chart.me.getName()}${own}`, englishStem(chart.me.getName()));
  return {
    日主强弱: levelOf(percent),
    副标题: say(
      `帮扶日主的力量占${Math.round(percent)}%`,
      `${Math.round(percent)}% of the chart supports the day master`,
    ),
    强弱分析: [
      supports(season)
        ? source(
            3,
            `得令：生于${season}旺之月，${name}得助`,
            `The season helps: a month of ${englishElement(season)} supports ${name}`,
          )
        : source(
            -3,
            `失令：生于${season}旺之月，${name}不得助`,
            `The season doesn't help: a month of ${englishElement(season)} gives ${name} nothing`,
          ),
      roots > 0
        ? source(
            Math.min(roots, 3),
            `得地：${roots}个地支中有${own}根`,
            `It has ground: ${englishElement(own)} has roots in ${roots} of the branches`,
          )
        : source(
            -2,
            `失地：地支中没有${own}根`,
            `It has no ground: ${englishElement(own)} has no root in the branches`,
          ),
      isBacked
        ? source(
            allies,
            `得势：其余天干中有${allies}个相帮`,
            `It has company: ${allies} of the other stems are on its side`,
          )
        : source(
            allies - others.length,
            `失势：其余天干多不相帮`,
            `It has little company: most of the other stems don't support it`,
          ),
    ],
  };

  function source(impact: number, chinese: string, english: string): EnergySource {
    return { 知识点T: say(chinese, english), 影响值: impact };
  }
}

function levelOf(percent: number): DayMasterStrength {
  const steps: [below: number, DayMasterStrength][] = [
    [20, '极弱'],
    [40, '较弱'],
    [55, '均衡'],
    [70, '较强'],
    [85, '太旺'],
  ];
  return steps.find(([below]) => percent < below)?.[1] ?? '极旺';
}

/** In the order in which the app lists the elements. */
export function elementWeights(chart: Chart): Record<WuXingName, number> {
  const weights = { 金: 0, 木: 0, 水: 0, 火: 0, 土: 0 };
  for (const { stem, weight } of weighedStems(chart)) weights[elementOfStem(stem)] += weight;
  return weights;
}

/** Shares in percent with one decimal, of which the largest remainders are rounded up: they add up to 100. */
export function percentages<Name extends string>(weights: Record<Name, number>): Record<Name, number> {
  const names = Object.keys(weights) as Name[];
  const total = names.reduce((sum, name) => sum + weights[name], 0);
  const tenths = names.map((name) => ({ name, exact: (weights[name] / total) * 1000 }));
  const missing = 1000 - tenths.reduce((sum, { exact }) => sum + Math.floor(exact), 0);
  const roundedUp = tenths
    .toSorted((a, b) => (b.exact % 1) - (a.exact % 1))
    .slice(0, missing)
    .map(({ name }) => name);
  const shares = tenths.map(({ name, exact }) => [
    name,
    (Math.floor(exact) + Number(roundedUp.includes(name))) / 10,
  ]);
  return Object.fromEntries(shares) as Record<Name, number>; // one share for each name
}

/** The day master comes first. */
function sourcesOf(chart: Chart, say: Say): Source[] {
  return weighedStems(chart).map(({ stem, weight, pillar, rank }) => {
    const name = stem.getName();
    const isHidden = rank !== undefined;
    const isOfMonth = isHidden && pillar === chart.month;
    return {
      stem,
      weight,
      impact: !isHidden ? 2 : rank > 0 ? 1 : isOfMonth ? 3 : 2,
      place: isHidden
        ? say(
            `${pillar.key}支${pillar.branch.getName()}藏${name}`,
            `${englishStem(name)}, hidden in ${englishBranch(pillar.branch.getName())}, the ${englishPillar(pillar.key)} branch`,
          )
        : say(`${pillar.key}干${name}`, `${englishStem(name)}, the ${englishPillar(pillar.key)} stem`),
    };
  });
}

function weighedStems({ pillars, day, month }: Chart) {
  const visible = [day, ...pillars.filter((pillar) => pillar !== day)].map((pillar) => ({
    ...{ pillar, stem: pillar.stem, weight: STEM_WEIGHT },
    /** Among the stems of a branch, the main one being 0. */
    rank: undefined,
  }));
  const hidden = pillars.flatMap((pillar) => {
    const stems = pillar.branch.getHiddenStems();
    const times = pillar === month ? 2 : 1;
    return stems.map((stem, rank) => ({
      ...{ pillar, stem, rank },
      weight: (HIDDEN_WEIGHTS[stems.length - 1]?.[rank] ?? 0) * times,
    }));
  });
  return [...visible, ...hidden];
}

function seasonAgainst(element: string, { month }: Chart, say: Say): EnergySource[] {
  const season = elementOfBranch(month.branch);
  if (getOtherWuXing('我克', season) !== element) return [];
  const text = say(
    `月令${season}旺，克${element}`,
    `The season is ${englishElement(season)}, which holds ${englishElement(element)} down`,
  );
  return [{ 知识点T: text, 影响值: -2 }];
}

const sumOf = (sources: Source[]) => sources.reduce((sum, { weight }) => sum + weight, 0);
const largest = (percent: Record<string, number>) =>
  Object.entries(percent).reduce((best, entry) => (entry[1] > best[1] ? entry : best));
const capital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
