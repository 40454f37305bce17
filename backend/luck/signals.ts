// What a luck pillar does to a chart: what follows from the rules is exact, and the score a simple sum that anybody can
// check.
import { WU_XING_LIST, type DiZhiName, type TianGanName, type WuXingName } from '../../src/bazi/Bazi';
import { relations, type SixtyCycle } from '../../src/bazi/rules';
import type { PillarName } from '../../src/bazi/types';
import { luckPillarReader } from '../../src/bazi/utils/luckPillar';
import type {
  FortuneSignals,
  LuckCycleNode,
  LuckDepth,
  PillarRelationNote,
  TaiSuiSignal,
  TiaoHouNote,
} from '../../src/chart/luck/luckCycleTypes';
import { climateOf, favourableElements } from '../chart/advice';
import { elementOfBranch, elementOfStem, type Chart } from '../chart/chart';
import { dayMasterStrength, elementWeights, percentages } from '../chart/energies';
import { englishCycle, englishElement, englishStem, englishTerm, type Say } from '../chart/words';

/** How much a luck pillar adds to the energies of the chart. */
const STEM_WEIGHT = 10;
const BRANCH_WEIGHT = 15;

/** The spirits that the app has pictures for. */
const SHOWN_SPIRITS = new Set(
  (
    '天乙贵人 天德贵人 月德贵人 天厨贵人 福星贵人 天官贵人 文昌贵人 太极贵人 华盖 十灵 六秀 学堂 词馆 金神 禄神 ' +
    '将星 国印 金舆 红艳 桃花 红鸾 天喜'
  ).split(' '),
);

const NATAL_NAMES: readonly PillarName[] = ['年柱', '月柱', '日柱', '时柱'];
/** Whom a natal pillar stands for, besides oneself. */
const PALACES: Partial<Record<PillarName, [name: string, english: string]>> = {
  月柱: ['父母宫', 'your parents'],
  日柱: ['夫妻宫', 'your partner'],
  时柱: ['子女宫', 'your children'],
};

export interface LuckPillar {
  level: LuckDepth;
  pillar: SixtyCycle;
}

/** Builds the chain from the decade down: each period holds the next, and is read together with those above it. */
export function luckChain(chart: Chart, periods: readonly LuckPillar[], say: Say): LuckCycleNode {
  const strength = dayMasterStrength(chart, say).日主强弱;
  const { 喜用五行: good, 忌用五行: bad } = favourableElements(chart, strength, say).综合推荐;
  const spiritsOf = luckPillarReader(chart.bazi, chart.me);
  const energies = elementWeights(chart);
  /** The pillars of the birth, and then those of the periods so far. */
  const above = chart.pillars.map(({ pillar }, index) => ({ name: NATAL_NAMES[index]!, pillar }));
  let score: number | undefined;

  const nodes = periods.map(({ level, pillar }): LuckCycleNode => {
    const stem = elementOfStem(pillar.getHeavenStem());
    const branch = elementOfBranch(pillar.getEarthBranch());
    energies[stem] += STEM_WEIGHT;
    energies[branch] += BRANCH_WEIGHT;
    const spirits = spiritsOf(pillar).shenSha.filter((spirit) => SHOWN_SPIRITS.has(spirit));
    const notes = relationNotes(above, { name: level, pillar }, say);
    above.push({ name: level, pillar });

    const worth = (element: string) => Number(good.includes(element)) - Number(bad.includes(element));
    const isClash = notes.some(
      ({ 事件: event, 关联柱: among }) => event === '天克地冲' && among[0] === '日柱',
    );
    const own =
      50 +
      12 * worth(stem) +
      16 * worth(branch) -
      12 * Number(isClash) +
      6 * Number(spirits.includes('天乙贵人'));
    score = Math.round(score === undefined ? own : (2 * own + score) / 3);

    const signals: FortuneSignals = {
      运势计分: { 综合评分: score, 评语: comment(score, say) },
      五行能量变化: sharesOf(energies),
      喜用神事件: WU_XING_LIST.filter(
        (element) => good.includes(element) && [stem, branch].includes(element),
      ).map((element) => ({
        事件: `${element}到`,
        描述: say(
          `**${element}**是你的喜用五行，这段时间随${pillar.getName()}而来，宜多借力。`,
          `${englishCycle(pillar.getName())} brings **${englishElement(element)}**, which does your chart good: a time to lean on it.`,
        ),
      })),
      神煞留意: spirits.map((spirit) => ({
        神煞: spirit,
        描述: say(
          `${pillar.getName()}带来**${spirit}**。`,
          `${englishCycle(pillar.getName())} brings **${englishTerm(spirit)}**.`,
        ),
      })),
      各柱关系留意: notes,
      调候留意: climateNotes(chart, level, pillar, say),
    };
    return {
      type: level,
      天干: pillar.getHeavenStem().getName() as TianGanName,
      地支: pillar.getEarthBranch().getName() as DiZhiName,
      运势信号: signals,
      ...(level === '流年' && { 太岁信号: taiSuiSignals(chart, pillar, say) }),
    };
  });
  return nodes.reduceRight((inner, outer) => ({ ...outer, children: [inner] }));
}

function sharesOf(energies: Record<WuXingName, number>) {
  const shares = Object.entries(percentages(energies)).map(([element, share]) => [
    element,
    { 能量占比: share },
  ]);
  return Object.fromEntries(shares);
}

function comment(score: number, say: Say): string {
  if (score >= 70)
    return say('顺风顺水，放手去做。', 'The wind is behind you. Go ahead with what matters to you.');
  if (score >= 55) return say('稳中有升，按计划推进。', 'Things move along well. Keep to your plans.');
  if (score >= 45) return say('平平稳稳，宜打好基础。', 'A quiet time: good for groundwork.');
  if (score >= 30)
    return say('略有阻力，多留余地。', 'Some things take longer than planned. Leave yourself room.');
  return say('宜休养，少做重大决定。', 'A time to rest and to put off big decisions.');
}

function relationNotes(
  above: readonly { name: PillarName; pillar: SixtyCycle }[],
  own: { name: LuckDepth; pillar: SixtyCycle },
  say: Say,
): PillarRelationNote[] {
  const hits = relations.appendPillar({
    prePillars: above.map(({ pillar }) => pillar.getName()),
    newPillar: own.pillar.getName(),
  });
  return hits.flatMap(({ relation, prePillarIndexes }): PillarRelationNote[] => {
    const others = prePillarIndexes.map((index) => above[index]!.name).sort(byPlace);
    const note = (event: string, chinese: string, english: string) => [
      { 事件: event, 关联柱: [...others, own.name], 描述: say(chinese, english) },
    ];
    const palace = PALACES[others[0]!];
    switch (relation) {
      case '双冲':
        return note(
          '天克地冲',
          '天干相克、地支相冲，变动较大，凡事缓一步。',
          'Stems and branches clash: expect change, and take one step at a time.',
        );
      case '双合':
        return note(
          '天地双合',
          '天干地支皆合，人和事顺。',
          'Stems and branches combine: people come together easily.',
        );
      case '伏吟':
        return own.name === '流年' && others[0] === '大运'
          ? note(
              '岁运并临',
              '流年与大运相同，好坏都会加倍。',
              'The year repeats the decade: what is good doubles, and so does what is hard.',
            )
          : note(
              '伏吟',
              '干支相同，旧事容易重来。',
              'The same pillar returns: old matters may come up again.',
            );
      case '地支冲':
        return palace
          ? note(
              `冲${palace[0]}`,
              `${palace[0]}逢冲，多些耐心与沟通。`,
              `Tension around ${palace[1]}: listen twice before you answer.`,
            )
          : [];
      case '地支合':
        return palace
          ? note(
              `合${palace[0]}`,
              `${palace[0]}逢合，关系更亲近。`,
              `Closeness with ${palace[1]}: a good time for what you share.`,
            )
          : [];
      case '地支三合':
      case '地支三会':
        return note(
          relation.slice(2),
          '三支成局，同类的力量聚在一起。',
          'Three branches join forces and pull in one direction.',
        );
      case '地支刑':
        return note(
          '刑',
          '地支相刑，留意暗中的消耗。',
          'Branches wear on each other: mind what drains you quietly.',
        );
      default:
        return [];
    }
  });
}

const PLACES: readonly PillarName[] = [...NATAL_NAMES, '大运', '流年', '流月', '流日', '流时'];
const byPlace = (a: PillarName, b: PillarName) => PLACES.indexOf(a) - PLACES.indexOf(b);

function climateNotes(chart: Chart, level: LuckDepth, pillar: SixtyCycle, say: Say): TiaoHouNote[] {
  const stem = pillar.getHeavenStem().getName();
  const branch = pillar.getEarthBranch();
  const hidden = branch.getHiddenStems().map((each) => each.getName());
  return climateOf(chart).needs.flatMap((need): TiaoHouNote[] => {
    const [isStem, isHidden] = [stem === need, hidden.includes(need)];
    if (!isStem && !isHidden) return [];
    const place = isStem ? `${level}天干${stem}` : `${level}地支${branch.getName()}`;
    return [
      {
        用神: need,
        事件: isStem && isHidden ? '调候出现' : isStem ? '调候透干' : '调候得地',
        位置: place,
        描述: say(
          `${place}带来调候所需的**${need}**，寒暖趋于平衡。`,
          `**${englishStem(need)}** arrives, which the season of your birth calls for.`,
        ),
      },
    ];
  });
}

const TAI_SUI = [
  [
    '地支冲',
    '冲太岁',
    '冲太岁之年，宜动不宜守：搬家、换环境反而顺。',
    '**Clash.** The year faces your own sign. Move with it: a change of place or pace does you good.',
  ],
  [
    '地支刑',
    '刑太岁',
    '刑太岁之年，留意口舌与合约细节。',
    '**Penalty.** The year rubs against your sign. Mind your words, and read what you sign.',
  ],
  [
    '地支害',
    '害太岁',
    '害太岁之年，防小人，重要的事自己确认。',
    '**Harm.** The year works against your sign in small ways. Check important things yourself.',
  ],
  [
    '地支破',
    '破太岁',
    '破太岁之年，计划易变，多留余地。',
    '**Break.** The year breaks up plans now and then. Leave room in yours.',
  ],
] as const;

/** The branch of a year against that of the birth year. */
function taiSuiSignals({ year }: Chart, pillar: SixtyCycle, say: Say): TaiSuiSignal[] {
  const found = new Set<string>(
    relations
      .appendPillar({ prePillars: [year.pillar.getName()], newPillar: pillar.getName() })
      .map(({ relation }) => relation),
  );
  const signals: TaiSuiSignal[] = TAI_SUI.filter(([relation]) => found.has(relation)).map(
    ([, event, chinese, english]) => ({ 事件: event, 描述: say(chinese, english) }),
  );
  if (year.branch === pillar.getEarthBranch()) {
    signals.unshift({
      事件: '值太岁',
      描述: say(
        '本命年值太岁，稳中求进，照顾好自己。',
        '**Your own year.** Go steadily, and look after yourself.',
      ),
    });
  }
  if (signals.length > 0) return signals;
  return [
    {
      事件: '相安无事',
      描述: say('与太岁相安无事，平顺的一年。', '**At peace.** The year gets on well with your sign.'),
    },
  ];
}
