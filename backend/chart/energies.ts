// How much of each element, ten god, yin and yang a chart holds, and how strong that leaves its day master. Every stem
// counts, the hidden ones of a branch by their rank.
import { WU_XING_LIST } from '../../src/bazi/Bazi';
import { YINYANG, type HeavenStem } from '../../src/bazi/rules';
import { getOtherWuXing, getShiShenFromWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, DayMasterStrength, EnergySource } from '../../src/profiles/BaziBasicInfo';
import { elementOfBranch, elementOfStem, type Chart } from './chart';
import { englishElement, englishPillar, type Say } from './words';

const STEM_WEIGHT = 10;
/** A branch weighs as much as a stem, divided among the stems that it hides. */
const HIDDEN_WEIGHTS = [[10], [7, 3], [6, 3, 1]];

interface Source {
  stem: HeavenStem;
  weight: number;
  text: string;
}

export function elementEnergies(chart: Chart, say: Say): BaziBasicInfo['五行情况分析'] {
  const sources = sourcesOf(chart, say);
  const byElement = new Map(
    WU_XING_LIST.map((element) => [element, sources.filter(({ stem }) => elementOfStem(stem) === element)]),
  );
  const percent = percentages(byElement);
  const [strongest, share] = Object.entries(percent).sort(([, a], [, b]) => b - a)[0]!;
  const missing = WU_XING_LIST.filter((element) => byElement.get(element)?.length === 0);
  return {
    '五行能量分布-百分比': percent,
    五行能量分析: Object.fromEntries([...byElement].map(([element, own]) => [element, own.map(toEntry)])),
    知识点T: [
      say(
        `**${strongest}**最旺，占全局${share}%。`,
        `**${capital(englishElement(strongest))}** is the strongest element, with ${share}% of the chart.`,
      ),
      missing.length === 0
        ? say('五行俱全。', 'All five elements are present.')
        : say(`命局缺${missing.join('、')}。`, `Not present: ${missing.map(englishElement).join(', ')}.`),
    ],
  };
}

export function tenGodEnergies(chart: Chart, say: Say): BaziBasicInfo['十神情况分析'] {
  const sources = sourcesOf(chart, say).slice(1); // all but the day master itself
  const names = WU_XING_LIST.flatMap((element) => getShiShenFromWuXing(elementOfStem(chart.me), element));
  const byGod = new Map(
    names.map((name) => [name, sources.filter(({ stem }) => chart.me.getTenGod(stem) === name)]),
  );
  const percent = percentages(byGod);
  const [strongest = '', share] = Object.entries(percent).sort(([, a], [, b]) => b - a)[0]!;
  const marked = `<span data-shishen="shishen">${strongest}</span>`;
  return {
    '十神能量分布-百分比': percent,
    十神能量分析: Object.fromEntries([...byGod].map(([god, own]) => [god, own.map(toEntry)])),
    知识点T: [
      say(`${marked}最旺，占${share}%。`, `${marked} is the strongest of the ten gods, with ${share}%.`),
    ],
  };
}

export function yinYangBalance({ pillars }: Chart, say: Say): BaziBasicInfo['阴阳情况分析'] {
  const signs = pillars.flatMap(({ stem, branch }) => [stem.getYinyang(), branch.index % 2 === 0 ? 1 : 0]);
  const yang = signs.filter((sign) => sign === YINYANG.YANG).length;
  const yin = signs.length - yang;
  return {
    阴阳能量分布: { 阳: yang, 阴: yin },
    知识点T: [
      say(
        `干支${signs.length}字，${yang}阳${yin}阴。`,
        `Of the ${signs.length} characters, ${yang} are yang and ${yin} are yin.`,
      ),
    ],
  };
}

/** What shares or feeds the day master's element supports it. The season adds the weight of one more stem. */
export function dayMasterStrength(chart: Chart, say: Say): BaziBasicInfo['日主强弱'] {
  const own = elementOfStem(chart.me);
  const supporting = [own, getOtherWuXing('生我', own)];
  const supports = (element: string) => supporting.includes(element);
  const others = sourcesOf(chart, say).slice(1);
  const season = elementOfBranch(chart.month.branch);
  const seasonWeight = supports(season) ? STEM_WEIGHT : 0;
  const support = others.filter(({ stem }) => supports(elementOfStem(stem))).reduce(sumWeights, seasonWeight);
  const share = support / others.reduce(sumWeights, STEM_WEIGHT);

  const name = say(`${chart.me.getName()}${own}`, `${chart.me.getName()} (${englishElement(own)})`);
  return {
    日主强弱: levelOf(share),
    副标题: say(
      `帮扶日主的力量占${Math.round(share * 100)}%`,
      `${Math.round(share * 100)}% of the chart supports the day master`,
    ),
    强弱分析: [
      {
        知识点T: supports(season)
          ? say(
              `${name}生于${season}旺之月，得令`,
              `Born in a month of ${englishElement(season)}, which supports ${name}`,
            )
          : say(
              `${name}生于${season}旺之月，失令`,
              `Born in a month of ${englishElement(season)}, which doesn't support ${name}`,
            ),
        影响值: supports(season) ? 3 : -3,
      },
      ...others
        .filter(({ weight }) => weight > 3)
        .map((source): EnergySource => {
          const { 知识点T, 影响值 } = toEntry(source);
          return { 知识点T, 影响值: supports(elementOfStem(source.stem)) ? 影响值 : -影响值 };
        }),
    ],
  };
}

function levelOf(share: number): DayMasterStrength {
  const steps: [above: number, DayMasterStrength][] = [
    [0.85, '极旺'],
    [0.7, '太旺'],
    [0.55, '较强'],
    [0.4, '均衡'],
    [0.2, '较弱'],
  ];
  return steps.find(([above]) => share > above)?.[1] ?? '极弱';
}

/** The day master comes first. */
function sourcesOf({ pillars, day }: Chart, say: Say): Source[] {
  const visible = [day, ...pillars.filter((pillar) => pillar !== day)].map(({ key, stem }) => ({
    stem,
    weight: STEM_WEIGHT,
    text: say(`${key}干${stem.getName()}`, `${stem.getName()}, the ${englishPillar(key)} stem`),
  }));
  const hidden = pillars.flatMap(({ key, branch }) => {
    const stems = branch.getHiddenStems();
    return stems.map((stem, rank) => ({
      stem,
      weight: HIDDEN_WEIGHTS[stems.length - 1]?.[rank] ?? 0,
      text: say(
        `${key}支${branch.getName()}藏${stem.getName()}`,
        `${stem.getName()}, hidden in ${branch.getName()}, the ${englishPillar(key)} branch`,
      ),
    }));
  });
  return [...visible, ...hidden];
}

function percentages(groups: ReadonlyMap<string, Source[]>): Record<string, number> {
  const total = [...groups.values()].flat().reduce(sumWeights, 0);
  return Object.fromEntries(
    [...groups].map(([name, own]) => [name, Math.round((own.reduce(sumWeights, 0) / total) * 100)]),
  );
}

const sumWeights = (sum: number, { weight }: Source) => sum + weight;
const toEntry = ({ text, weight }: Source): EnergySource => ({
  知识点T: text,
  影响值: weight >= 10 ? 3 : weight >= 6 ? 2 : 1,
});
const capital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
