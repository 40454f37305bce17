// The day pillar, the spirits of the chart and its zodiac animal, as people read them for fun.
import { getOtherWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, ShenShaGroup } from '../../src/profiles/BaziBasicInfo';
import { elementOfBranch, elementOfStem, type Chart, type ChartPillar } from './chart';
import {
  BRANCH_WORDS,
  capital,
  englishCycle,
  englishElement,
  englishStem,
  englishTerm,
  ja,
  ko,
  STEM_WORDS,
  vi,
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
/** Those after the height, whose names sound worse than they are. */
const QUIET_PHASES = ['衰', '病', '死', '墓', '绝'];

const ANIMALS = 'rat ox tiger rabbit dragon snake horse goat monkey rooster dog pig'.split(' ');

/** Colours of the day masters, by their stems. */
const STEM_COLOURS = ['青', '碧', '赤', '紫', '黄', '褐', '白', '金', '黑', '蓝'];

export function dayPillarLevel({ day, me }: Chart, say: Say): BaziBasicInfo['日柱等级信息'] {
  const phase = day.pillar.getSelfSeat();
  const { image, nature, poem } = STEM_WORDS[me.getName()]!;
  const name = day.pillar.getName();
  const place = say(...BRANCH_WORDS[day.branch.getName()]!);
  const likeness = say(...image);
  const sense = senseOfPhase(phase, say);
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
    类象T: capital(likeness),
    知识点T: say(
      `**${name}**日生人，如${place}的${likeness}，十二运为${phase}，${sense}。`,
      `Born on a **${englishCycle(name)}** day, you are like ${likeness} ${place}. Of the twelve stages of life, yours is ${englishTerm(phase)}: ${sense}.`,
      `**${name}**の日に生まれたあなたは、${place}の${likeness}のようです。十二運は${ja(phase)}：${sense}。`,
      `**${Array.from(name, ko).join('')}**일에 태어난 당신은 ${place}의 ${likeness}을(를) 닮았습니다. 십이운성은 ${ko(phase)}, ${sense}입니다.`,
      `Sinh ngày **${Array.from(name, vi).join(' ')}**, bạn như ${likeness} ${place}. Trong mười hai vận là ${vi(phase)}: ${sense}.`,
    ),
    诗T: say(...poem),
  };
}

function senseOfPhase(phase: string, say: Say): string {
  if (STRONG_PHASES.includes(phase)) {
    return say('精力充沛', 'a time of full strength', '力に満ちたとき', '힘이 넘치는 때', 'thời kỳ sung sức');
  }
  if (QUIET_PHASES.includes(phase)) {
    return say(
      '力量内敛，宜静养',
      'strength that rests within',
      '内に静かに蓄えた力',
      '안으로 고요히 쌓인 힘',
      'sức mạnh lắng vào trong',
    );
  }
  return say(
    '正在成长，需要呵护',
    'something new that still needs care',
    '大切に育てたい芽生え',
    '보살핌이 필요한 새싹',
    'mầm non còn cần chăm sóc',
  );
}

/** The branch shares the stem's element, or feeds it. */
function isSupported({ stem, branch }: ChartPillar): boolean {
  const own = elementOfStem(stem);
  return [own, getOtherWuXing('生我', own)].includes(elementOfBranch(branch));
}

function stemAndBranch({ stem, branch }: ChartPillar, say: Say): string {
  const [upper, lower] = [elementOfStem(stem), elementOfBranch(branch)];
  switch (lower) {
    case upper:
      return say(
        '干支同气',
        `Both are ${englishElement(upper)}`,
        `どちらも${ja(upper)}`,
        `둘 다 ${ko(upper)}`,
        `Cùng là ${vi(upper)}`,
      );
    case getOtherWuXing('我生', upper):
      return say('干生支', 'Stem feeds branch', '干が生む', '간이 생함', 'Can sinh chi');
    case getOtherWuXing('生我', upper):
      return say('支生干', 'Branch feeds stem', '支が生む', '지가 생함', 'Chi sinh can');
    case getOtherWuXing('我克', upper):
      return say('干克支', 'Stem rules branch', '干が剋す', '간이 극함', 'Can khắc chi');
    default:
      return say('支克干', 'Branch rules stem', '支が剋す', '지가 극함', 'Chi khắc can');
  }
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
  const stem = me.getName();
  const element = elementOfStem(me);
  const nature = say(...STEM_WORDS[stem]!.nature);
  return {
    颜色生肖: [colour + zodiac],
    颜色生肖解读: {
      颜色生肖说明: `${stem}${element}之${zodiac}`,
      知识点T: [
        say(
          `你生于${year.pillar.getName()}年，属${zodiac}。出生之日属${stem}${element}：${nature}。`,
          `You were born in a year of the ${ANIMALS[year.branch.index]}. The day of your birth adds ${englishStem(stem)}: ${nature.toLowerCase()}.`,
          `あなたは${year.branch.getName()}年生まれ。生まれた日の${stem}${element}が加わります：${nature}。`,
          `${ko(zodiac)}띠로 태어났고, 태어난 날의 기운은 ${ko(stem)}${ko(element)}, ${nature}입니다.`,
          `Bạn tuổi ${vi(zodiac)}. Ngày sinh thêm ${vi(stem)} ${vi(element)}: ${nature.toLowerCase()}.`,
        ),
      ],
    },
  };
}
