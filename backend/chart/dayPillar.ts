// The day pillar, the spirits of the chart and its zodiac animal, as people read them for fun.
import { getOtherWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, ShenShaGroup } from '../../src/profiles/BaziBasicInfo';
import { elementOfBranch, elementOfStem, type Chart } from './chart';
import { englishElement, STEM_WORDS, type Say } from './words';

const SPIRIT_THEMES: [theme: string, icon: string, spirits: string[]][] = [
  [
    '贵人相助',
    '1',
    ['天乙贵人', '天德贵人', '月德贵人', '天德合', '月德合', '太极贵人', '福星贵人', '天官贵人'],
  ],
  ['财源滚滚', '2', ['禄神', '金舆', '天厨贵人', '拱禄']],
  ['聪明伶俐', '3', ['文昌贵人', '学堂', '词馆', '华盖', '十灵', '德秀贵人']],
  ['领导才能', '4', ['将星', '国印', '魁罡']],
  ['桃花多多', '5', ['桃花', '红鸾', '天喜', '红艳']],
];
const GOOD_SPIRITS = SPIRIT_THEMES.flatMap(([, , spirits]) => spirits);

/** Growth phases in which the day stem stands well on its branch, best first. */
const PHASE_LEVELS = [
  ['临官', '帝旺'],
  ['长生', '冠带'],
  ['沐浴', '衰', '胎', '养'],
];

const ANIMALS = 'rat ox tiger rabbit dragon snake horse goat monkey rooster dog pig'.split(' ');

/** Colours of the years, by their stems. */
const YEAR_COLOURS = ['青', '碧', '赤', '紫', '黄', '褐', '白', '金', '黑', '蓝'];

export function dayPillarLevel({ day, me }: Chart, say: Say): BaziBasicInfo['日柱等级信息'] {
  const phase = day.pillar.getSelfSeat();
  const rank = PHASE_LEVELS.findIndex((phases) => phases.includes(phase));
  const { image, nature, poem } = STEM_WORDS[me.getName()]!;
  return {
    等级: rank < 0 ? 1 : 4 - rank,
    日特点T: say(...nature),
    干支关系T: stemAndBranch(day, say),
    吉神: day.spirits.filter((spirit) => GOOD_SPIRITS.includes(spirit)),
    凶神: day.spirits.filter((spirit) => !GOOD_SPIRITS.includes(spirit)),
    十二运: phase,
    纳音: day.pillar.getNayin(),
    类象T: say(...image),
    知识点T: say(
      `**${day.pillar.getName()}**日生人，日主${me.getName()}如${image[0]}，坐支处${phase}之地。`,
      `Born on a **${day.pillar.getName()}** day: ${me.getName()} is like ${image[1]}, and its branch is the place of its ${phase}.`,
    ),
    诗T: say(...poem),
  };
}

function stemAndBranch({ stem, branch }: Chart['day'], say: Say): string {
  const [upper, lower] = [elementOfStem(stem), elementOfBranch(branch)];
  if (upper === lower) return say('干支同气', `Both are ${englishElement(upper)}`);
  if (lower === getOtherWuXing('我生', upper)) return say('干生支', 'The stem feeds the branch');
  if (lower === getOtherWuXing('生我', upper)) return say('支生干', 'The branch feeds the stem');
  if (lower === getOtherWuXing('我克', upper)) return say('干克支', 'The stem rules the branch');
  return say('支克干', 'The branch rules the stem');
}

export function spiritGroups({ pillars }: Chart): ShenShaGroup[] {
  const present = new Set(pillars.flatMap(({ spirits }) => spirits));
  return SPIRIT_THEMES.map(([theme, icon, spirits]) => ({
    神煞标签: theme,
    图标: icon,
    神煞列表: spirits.filter((spirit) => present.has(spirit)),
  })).filter(({ 神煞列表 }) => 神煞列表.length > 0);
}

export function colourZodiac({ year, me, zodiac }: Chart, say: Say) {
  const colour = YEAR_COLOURS[year.stem.index]!;
  const [chinese, english] = STEM_WORDS[me.getName()]!.nature;
  return {
    颜色生肖: [colour + zodiac],
    颜色生肖解读: {
      颜色生肖说明: `${me.getName()}${elementOfStem(me)}之${zodiac}`,
      知识点T: [
        say(
          `${year.pillar.getName()}年为${colour}${zodiac}年。日主为${me.getName()}，${chinese}。`,
          `${year.pillar.getName()} is a year of the ${ANIMALS[year.branch.index]}. The day master is ${me.getName()}: ${english.toLowerCase()}.`,
        ),
      ],
    },
  };
}
