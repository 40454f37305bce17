// The day pillar, the spirits of the chart and its zodiac animal, as people read them for fun.
import { getOtherWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, ShenShaGroup } from '../../src/profiles/BaziBasicInfo';
import { elementOfBranch, elementOfStem, type Chart, type ChartPillar } from './chart';
import {
  BRANCH_WORDS,
  englishCycle,
  englishElement,
  englishStem,
  englishTerm,
  STEM_WORDS,
  type Say,
} from './words';

const SPIRIT_THEMES: [theme: string, icon: string, spirits: string][] = [
  ['贵人相助', '1', '天乙贵人 天德贵人 月德贵人 天厨贵人 福星贵人 天官贵人'],
  ['财源滚滚', '2', '金舆 禄神 拱禄'],
  ['聪明伶俐', '3', '文昌贵人 太极贵人 华盖 十灵 六秀 学堂 词馆 金神'],
  ['领导才能', '4', '将星 国印'],
  ['桃花多多', '5', '红艳 桃花 红鸾 天喜'],
];

export const spiritTheme = (name: string) =>
  SPIRIT_THEMES.find(([, , spirits]) => spirits.split(' ').includes(name))?.[0];

const GOOD_SPIRITS = [
  ...SPIRIT_THEMES.flatMap(([, , spirits]) => spirits.split(' ')),
  ...'天德合 月德合 天赦星 三奇贵人 天医星 德秀贵人 进神 驿马 魁罡'.split(' '),
];

/** Growth phases in which the day stem stands well on its branch. */
const STRONG_PHASES = ['长生', '冠带', '临官', '帝旺'];

const ANIMALS = 'rat ox tiger rabbit dragon snake horse goat monkey rooster dog pig'.split(' ');

/** Colours of the day masters, by their stems. */
const STEM_COLOURS = ['青', '碧', '赤', '紫', '黄', '褐', '白', '金', '黑', '蓝'];

export function dayPillarLevel({ day, me }: Chart, say: Say): BaziBasicInfo['日柱等级信息'] {
  const phase = day.pillar.getSelfSeat();
  const { image, nature, poem } = STEM_WORDS[me.getName()]!;
  const [place, englishPlace] = BRANCH_WORDS[day.branch.getName()]!;
  const good = day.spirits.filter((spirit) => GOOD_SPIRITS.includes(spirit));
  const merits = [STRONG_PHASES.includes(phase), isSupported(day), good.length > 0];
  return {
    等级: 1 + merits.filter(Boolean).length,
    日特点T: say(...nature),
    干支关系T: stemAndBranch(day, say),
    吉神: good,
    凶神: day.spirits.filter((spirit) => !GOOD_SPIRITS.includes(spirit)),
    十二运: phase,
    纳音: day.pillar.getNayin(),
    类象T: say(`${place}的${image[0]}`, `${image[1]} ${englishPlace}`),
    知识点T: say(
      `**${day.pillar.getName()}**日生人，如${place}的${image[0]}，坐支处${phase}之地。`,
      `Born on a **${englishCycle(day.pillar.getName())}** day, you are like ${image[1]} ${englishPlace}. In the twelve stages of growth this is the place of ${englishTerm(phase)}.`,
    ),
    诗T: say(...poem),
  };
}

/** The branch shares the stem's element, or feeds it. */
function isSupported({ stem, branch }: ChartPillar): boolean {
  const own = elementOfStem(stem);
  return [own, getOtherWuXing('生我', own)].includes(elementOfBranch(branch));
}

function stemAndBranch({ stem, branch }: ChartPillar, say: Say): string {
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
    神煞列表: spirits.split(' ').filter((spirit) => present.has(spirit)),
  })).filter(({ 神煞列表 }) => 神煞列表.length > 0);
}

export function colourZodiac({ year, me, zodiac }: Chart, say: Say) {
  const colour = STEM_COLOURS[me.index]!;
  const [chinese, english] = STEM_WORDS[me.getName()]!.nature;
  return {
    颜色生肖: [colour + zodiac],
    颜色生肖解读: {
      颜色生肖说明: `${me.getName()}${elementOfStem(me)}之${zodiac}`,
      知识点T: [
        say(
          `${year.pillar.getName()}年生，属${zodiac}。日主${me.getName()}为${colour}色：${chinese}。`,
          `Born in a year of the ${ANIMALS[year.branch.index]}. Its colour comes from your day master, ${englishStem(me.getName())}: ${english.toLowerCase()}.`,
        ),
      ],
    },
  };
}
