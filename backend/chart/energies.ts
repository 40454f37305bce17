// How much of each element, ten god, yin and yang a chart holds, and how strong that leaves its day master. Every stem
// counts, the hidden ones of a branch by their rank, and the month counts twice: it is the season of the birth.
import { WU_XING_LIST, type WuXingName } from '../../src/bazi/Bazi';
import { YINYANG, type HeavenStem } from '../../src/bazi/rules';
import { getOtherWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, DayMasterStrength, EnergySource } from '../../src/profiles/BaziBasicInfo';
import { elementOfBranch, elementOfStem, type Chart } from './chart';
import {
  capital,
  englishBranch,
  englishElement,
  englishPillar,
  englishStem,
  englishTerm,
  ja,
  ko,
  markGod,
  nameOfStem,
  TEN_GOD_SENSES,
  vi,
  type Say,
} from './words';

/**
 * Equals the sum of each row of HIDDEN_WEIGHTS, so a branch as a whole weighs what a stem does.
 * With four pillars a chart totals 4 × 10 for the stems, 3 × 10 for the branches and 20 for the
 * month's, which makes 90.
 */
const STEM_WEIGHT = 10;
/** A branch weighs as much as a stem, divided among the stems that it hides. */
const HIDDEN_WEIGHTS = [[10], [7, 3], [6, 3, 1]];

/**
 * These names are the keys of the shares and must match what getTenGod returns and the keys of
 * TEN_GOD_SENSES. Their order also settles ties for the strongest.
 */
export const TEN_GOD_NAMES = '比肩 劫财 食神 伤官 偏财 正财 七杀 正官 偏印 正印'.split(' ');

/** A stem of the chart, open or hidden. */
interface Source {
  stem: HeavenStem;
  /**
   * Enters the sums and percentages, already doubled for the month; `impact` is only shown.
   */
  weight: number;
  /** As the app shows it, in arrows. */
  impact: number;
  /** Where it stands. */
  place: string;
}

/**
 * The percentages and the listed sources both come from weighedStems, so each stem that counts
 * towards a share is also listed under its element.
 */
export function elementEnergies(chart: Chart, say: Say): BaziBasicInfo['五行情况分析'] {
  const sources = sourcesOf(chart, say);
  const percent = percentages(elementWeights(chart));
  const [strongest, share] = largest(percent);
  // A share of 0 means that no stem has the element. The lightest hidden stem weighs 1 of 90 in a
  // chart of four pillars, about 1.1%, so rounding can't bring it down to 0.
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
        `最も強いのは${ja(strongest)}で、全体の${share}%です。`,
        `가장 강한 오행은 ${ko(strongest)}, 전체의 ${share}%입니다.`,
        `${vi(strongest)} mạnh nhất, chiếm ${share}% lá số.`,
      ),
      missing.length === 0
        ? say(
            '五行俱全。',
            'All five elements are present.',
            '五行がすべてそろっています。',
            '오행이 모두 있습니다.',
            'Có đủ ngũ hành.',
          )
        : say(
            `命局缺${missing.join('、')}。`,
            `Not present: ${missing.map(englishElement).join(', ')}.`,
            `欠けている五行：${missing.map(ja).join('、')}。`,
            `없는 오행: ${missing.map(ko).join(', ')}.`,
            `Thiếu: ${missing.map(vi).join(', ')}.`,
          ),
    ],
  };
}

/**
 * Sorts the stems by their relation to the day master. As the day master is left out, the total is
 * 80 with four pillars instead of 90, and these shares can't be compared directly with those of
 * the elements.
 */
export function tenGodEnergies(chart: Chart, say: Say): BaziBasicInfo['十神情况分析'] {
  // Relies on weighedStems putting the day pillar's stem first; another order there would drop the
  // wrong stem.
  const sources = sourcesOf(chart, say).slice(1); // all but the day master itself
  const godOf = ({ stem }: Source) => chart.me.getTenGod(stem);
  // Built from the full list of names, so that a god without any stem still gets a share, of 0.
  const percent = percentages(
    Object.fromEntries(
      TEN_GOD_NAMES.map((god) => [god, sumOf(sources.filter((source) => godOf(source) === god))]),
    ),
  );
  const [strongest, share] = largest(percent);
  // The lookup can't miss: TEN_GOD_SENSES has a phrase for each of TEN_GOD_NAMES, from which the
  // keys of `percent` come.
  const sense = say(...TEN_GOD_SENSES[strongest]!);
  return {
    '十神能量分布-百分比': percent,
    十神能量分析: Object.fromEntries(
      TEN_GOD_NAMES.map((god) => [
        god,
        sources
          .filter((source) => godOf(source) === god)
          .map(({ place, impact }) => ({
            知识点T: say(
              `${place}，为${markGod(god)}`,
              `${place}: your ${markGod(englishTerm(god))}`,
              `${place}：${markGod(ja(god))}`,
              `${place}: ${markGod(ko(god))}`,
              `${place}: ${markGod(vi(god))}`,
            ),
            影响值: impact,
          })),
      ]),
    ),
    知识点T: [
      say(
        `${strongest}最旺，占${share}%，代表${sense}。`,
        `${englishTerm(strongest)} is the strongest of your ten gods, with ${share}%. It stands for ${sense}.`,
        `最も強いのは${ja(strongest)}（${share}%）。${sense}を表します。`,
        `가장 강한 십신은 ${ko(strongest)}(${share}%)입니다. ${sense}을(를) 뜻합니다.`,
        `${vi(strongest)} mạnh nhất với ${share}%, tượng trưng cho ${sense}.`,
      ),
    ],
  };
}

/**
 * Unlike the ten gods, this counts the day master too. It returns raw weights, while the sentence
 * speaks in percent.
 */
export function yinYangBalance(chart: Chart, say: Say): BaziBasicInfo['阴阳情况分析'] {
  const sources = sourcesOf(chart, say);
  const yang = sumOf(sources.filter(({ stem }) => stem.getYinyang() === YINYANG.YANG));
  const total = sumOf(sources);
  // The share of yang. That of yin is given as 100 minus this, so the two add up even after
  // rounding: 56 of 90 gives 62% yang and 38% yin.
  const share = Math.round((yang / total) * 100);
  return {
    阴阳能量分布: { 阳: yang, 阴: total - yang },
    知识点T: [
      share === 50
        ? say(
            '阴阳各半，动静相宜。',
            'Yin and yang are even: you know when to act and when to rest.',
            '陰陽は半々です。動くときと休むときを心得ています。',
            '음양이 반반입니다. 움직일 때와 쉴 때를 압니다.',
            'Âm dương cân bằng: biết lúc nào hành động, lúc nào nghỉ ngơi.',
          )
        : share > 50
          ? say(
              `**阳**气较多，占${share}%：主动外向。`,
              `**Yang** leads with ${share}%: active, outgoing, quick to begin.`,
              `**陽**が${share}%と多め。活動的で社交的です。`,
              `**양**이 ${share}%로 더 많습니다. 활동적이고 외향적입니다.`,
              `**Dương** nhiều hơn, ${share}%: năng động, hướng ngoại.`,
            )
          : say(
              `**阴**气较多，占${100 - share}%：沉静内敛。`,
              `**Yin** leads with ${100 - share}%: calm, attentive, slow to judge.`,
              `**陰**が${100 - share}%と多め。穏やかで思慮深いです。`,
              `**음**이 ${100 - share}%로 더 많습니다. 차분하고 신중합니다.`,
              `**Âm** nhiều hơn, ${100 - share}%: điềm tĩnh, sâu sắc.`,
            ),
    ],
  };
}

/** What shares or feeds the day master's element supports it. */
export function dayMasterStrength(chart: Chart, say: Say): BaziBasicInfo['日主强弱'] {
  const own = elementOfStem(chart.me);
  // For a day master of 木 these are 木 itself and 水, which feeds it.
  const supports = (element: string | undefined) =>
    element === own || element === getOtherWuXing('生我', own);
  // The day master's own stem is among these weights, so the support is never 0: alone it makes 10
  // of 90, or 11%, with four pillars.
  const weights = Object.entries(elementWeights(chart));
  const total = weights.reduce((sum, [, weight]) => sum + weight, 0);
  const support = weights.reduce((sum, [element, weight]) => sum + (supports(element) ? weight : 0), 0);
  const percent = (support / total) * 100;

  // The month's branch stands for the season. It has already counted double in the percentage;
  // here it decides only the first line of the analysis.
  const season = elementOfBranch(chart.month.branch);
  // Counts branches, not stems: one that hides two stems of the element is still one root. The
  // day's own branch counts as well. The text gives the full number, while the impact stops at 3.
  const roots = chart.pillars.filter(({ branch }) =>
    branch.getHiddenStems().some((stem) => elementOfStem(stem) === own),
  ).length;
  // The day master can't be its own ally, so its pillar is left out. The comparison is by
  // identity: `chart.day` has to be the very object that is in `pillars`.
  const others = chart.pillars.filter((pillar) => pillar !== chart.day);
  const allies = others.filter(({ stem }) => supports(elementOfStem(stem))).length;
  // Takes more than half. Of three other stems, two allies are enough and give an impact of 2; a
  // single one gives 1 - 3 = -2, and none gives -3.
  const isBacked = allies * 2 > others.length;
  const stem = chart.me.getName();
  const name = nameOfStem(stem, say);
  return {
    日主强弱: levelOf(percent),
    副标题: say(
      `日主代表你自己，全局有${Math.round(percent)}%的力量帮扶`,
      `The day master is you: ${Math.round(percent)}% of the chart supports it`,
      `日主はあなた自身：全体の${Math.round(percent)}%が味方です`,
      `일간은 나 자신: 전체의 ${Math.round(percent)}%가 돕습니다`,
      `Nhật chủ là chính bạn: ${Math.round(percent)}% lá số hỗ trợ`,
    ),
    强弱分析: [
      supports(season)
        ? source(
            3,
            `得令：生于${season}旺之月，${name}得助`,
            `The season helps: a month of ${englishElement(season)} supports ${name}`,
            `季節が味方：${ja(season)}の月が${name}を助けます`,
            `계절이 돕습니다: ${ko(season)}의 달이 ${name}을(를) 받쳐 줍니다`,
            `Được mùa: tháng ${vi(season)} giúp ${name}`,
          )
        : source(
            -3,
            `失令：生于${season}旺之月，${name}不得助`,
            `The season doesn't help: a month of ${englishElement(season)} gives ${name} nothing`,
            `季節は味方しません：${ja(season)}の月は${name}を助けません`,
            `계절이 돕지 않습니다: ${ko(season)}의 달은 ${name}에 힘을 보태지 않습니다`,
            `Không được mùa: tháng ${vi(season)} không giúp ${name}`,
          ),
      roots > 0
        ? source(
            Math.min(roots, 3),
            `得地：${roots}个地支中有${own}根`,
            `It has ground: ${englishElement(own)} has roots in ${roots} of the branches`,
            `足場がある：${roots}つの地支に${ja(own)}の根があります`,
            `뿌리가 있습니다: 지지 ${roots}곳에 ${ko(own)}이(가) 있습니다`,
            `Có gốc: ${vi(own)} có rễ ở ${roots} địa chi`,
          )
        : source(
            -2,
            `失地：地支中没有${own}根`,
            `It has no ground: ${englishElement(own)} has no root in the branches`,
            `足場がない：地支に${ja(own)}の根がありません`,
            `뿌리가 없습니다: 지지에 ${ko(own)}이(가) 없습니다`,
            `Không có gốc: ${vi(own)} không có rễ ở địa chi`,
          ),
      isBacked
        ? source(
            allies,
            `得势：其余天干中有${allies}个相帮`,
            `It has company: ${allies} of the other stems are on its side`,
            `仲間がいる：ほかの天干のうち${allies}つが味方です`,
            `동료가 있습니다: 다른 천간 중 ${allies}개가 돕습니다`,
            `Có đồng minh: ${allies} thiên can khác đứng về phía bạn`,
          )
        : source(
            allies - others.length,
            `失势：其余天干多不相帮`,
            `It has little company: most of the other stems don't support it`,
            `仲間が少ない：ほかの天干の多くは助けません`,
            `동료가 적습니다: 다른 천간 대부분이 돕지 않습니다`,
            `Ít đồng minh: phần lớn thiên can khác không hỗ trợ`,
          ),
    ],
  };

  // Can be called above although it stands after the return, because function declarations are
  // hoisted. The parameter type demands the phrase in all five languages.
  function source(impact: number, ...phrase: Parameters<Say>): EnergySource {
    return { 知识点T: say(...phrase), 影响值: impact };
  }
}

/**
 * Takes the percentage unrounded, whereas the subtitle shows it rounded.
 */
function levelOf(percent: number): DayMasterStrength {
  // The bounds must ascend, since the first one above the percentage wins. Each is exclusive: 50
  // passes 20 and 40 and stops at 55, which is 均衡, while exactly 55 is already 较强.
  const steps: [below: number, DayMasterStrength][] = [
    [20, '极弱'],
    [40, '较弱'],
    [55, '均衡'],
    [70, '较强'],
    [85, '太旺'],
  ];
  // From 85 on no step matches, and the fallback applies.
  return steps.find(([below]) => percent < below)?.[1] ?? '极旺';
}

/** In the order in which the app lists the elements. */
export function elementWeights(chart: Chart): Record<WuXingName, number> {
  // Starting every element at 0 keeps those that the chart lacks in the result. The order of the
  // keys carries over to the percentages, and there decides which of two equally strong elements
  // is called the strongest.
  const weights = { 金: 0, 木: 0, 水: 0, 火: 0, 土: 0 };
  for (const { stem, weight } of weighedStems(chart)) weights[elementOfStem(stem)] += weight;
  return weights;
}

/** Shares in percent with one decimal, of which the largest remainders are rounded up: they add up to 100. */
export function percentages<Name extends string>(weights: Record<Name, number>): Record<Name, number> {
  const names = Object.keys(weights) as Name[];
  // Has to be above 0, or the shares would be NaN. The stems of the pillars, at 10 each, see to
  // that.
  const total = names.reduce((sum, name) => sum + weights[name], 0);
  // Counts in tenths of a percent, 1000 in all, so that whole numbers can be handed out.
  const tenths = names.map((name) => ({ name, exact: (weights[name] / total) * 1000 }));
  // The tenths that rounding down loses, always fewer than there are names. Weights of 20, 10, 30,
  // 7 and 23 round down to 222, 111, 333, 77 and 255, which make 998, so 2 are missing.
  const missing = 1000 - tenths.reduce((sum, { exact }) => sum + Math.floor(exact), 0);
  // In that example the remainders of 7 and 23 are the largest, .78 and .56, so these become 7.8%
  // and 25.6%. Sorting is stable: among equal remainders the earlier name gains.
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
    // Has to compare with undefined, because the main hidden stem has rank 0, which is falsy as
    // well.
    const isHidden = rank !== undefined;
    // Lifts the impact of the month's main hidden stem from 2 to 3. Its lesser ones stay at 1 like
    // those of other branches, although their weight is doubled.
    const isOfMonth = isHidden && pillar === chart.month;
    return {
      stem,
      weight,
      impact: !isHidden ? 2 : rank > 0 ? 1 : isOfMonth ? 3 : 2,
      place: isHidden
        ? say(
            `${pillar.key}支${pillar.branch.getName()}藏${name}`,
            `${englishStem(name)}, hidden in ${englishBranch(pillar.branch.getName())}, the ${englishPillar(pillar.key)} branch`,
            `${ja(pillar.key)}支の${pillar.branch.getName()}に隠れた${name}`,
            `${ko(pillar.key)}지 ${ko(pillar.branch.getName())} 속의 ${ko(name)}`,
            `${vi(name)} ẩn trong ${vi(pillar.branch.getName())}, chi ${vi(pillar.key)}`,
          )
        : say(
            `${pillar.key}干${name}`,
            `${englishStem(name)}, the ${englishPillar(pillar.key)} stem`,
            `${ja(pillar.key)}干の${name}`,
            `${ko(pillar.key)}간 ${ko(name)}`,
            `${vi(name)}, can ${vi(pillar.key)}`,
          ),
    };
  });
}

/**
 * The one place where weights are given out; elements, ten gods, yin and yang and the strength of
 * the day master all derive from this list.
 */
function weighedStems({ pillars, day, month }: Chart) {
  // The day goes first because tenGodEnergies cuts off the first entry as the day master.
  const visible = [day, ...pillars.filter((pillar) => pillar !== day)].map((pillar) => ({
    ...{ pillar, stem: pillar.stem, weight: STEM_WEIGHT },
    /** Among the stems of a branch, the main one being 0. */
    rank: undefined,
  }));
  const hidden = pillars.flatMap((pillar) => {
    // The position in this list is taken as the rank, so the main stem has to come first.
    const stems = pillar.branch.getHiddenStems();
    const times = pillar === month ? 2 : 1;
    // The number of hidden stems selects the row and the rank the column: three stems weigh 6, 3
    // and 1, or 12, 6 and 2 in the month.
    return stems.map((stem, rank) => ({
      ...{ pillar, stem, rank },
      weight: (HIDDEN_WEIGHTS[stems.length - 1]?.[rank] ?? 0) * times,
    }));
  });
  return [...visible, ...hidden];
}

function seasonAgainst(element: string, { month }: Chart, say: Say): EnergySource[] {
  const season = elementOfBranch(month.branch);
  // A season holds down a single element, as 木 does 土; the others get an empty list, which adds
  // nothing when it is spread.
  if (getOtherWuXing('我克', season) !== element) return [];
  const text = say(
    `月令${season}旺，克${element}`,
    `The season is ${englishElement(season)}, which holds ${englishElement(element)} down`,
    `季節の${ja(season)}が${ja(element)}を抑えます`,
    `계절의 ${ko(season)} 기운이 ${ko(element)}을(를) 누릅니다`,
    `Mùa ${vi(season)} vượng, khắc ${vi(element)}`,
  );
  // Only a remark among the sources: it takes nothing off the element's percentage.
  return [{ 知识点T: text, 影响值: -2 }];
}

/**
 * Gives 0 for an empty list, as for a god that no stem stands for.
 */
const sumOf = (sources: Source[]) => sources.reduce((sum, { weight }) => sum + weight, 0);
/**
 * On a tie the earlier entry stays, as only a greater share replaces it. There must be at least
 * one entry, because reduce has no initial value here.
 */
const largest = (percent: Record<string, number>) =>
  Object.entries(percent).reduce((best, entry) => (entry[1] > best[1] ? entry : best));
