// What a chart is made of and what would do it good: pattern, climate, favourable elements. Simple rules of the trade,
// each of them sayable in one sentence.
import { tianGanWuXingMap, type TianGanName } from '../../src/bazi/Bazi';
import type { HeavenStem } from '../../src/bazi/rules';
import { getOtherWuXing, getShiShenFromWuXing } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, DayMasterStrength, PatternTalent } from '../../src/profiles/BaziBasicInfo';
import { elementOfStem, type Chart } from './chart';
import { englishList, type Say } from './words';

/** The ten god of the month's main stem names the pattern; those of the day master's own element have names apart. */
const OWN_PATTERNS: Record<string, string> = { 比肩: '建禄格', 劫财: '羊刃格' };
/** Patterns of these are to be fed, the others to be held back. */
const GENTLE_GODS = ['正官', '正印', '正财', '偏财', '食神'];

const CLIMATES = {
  winter: {
    level: '寒湿',
    needs: ['丙', '甲'],
    zh: '冬月寒冷，喜火取暖',
    en: 'Winter is cold: fire warms it',
  },
  spring: {
    level: '中和',
    needs: ['丙', '癸'],
    zh: '春月平和，喜阳光雨露',
    en: 'Spring is mild: sun and rain do it good',
  },
  summer: {
    level: '暖燥',
    needs: ['壬', '庚'],
    zh: '夏月炎热，喜水降温',
    en: 'Summer is hot: water cools it',
  },
  autumn: {
    level: '中和',
    needs: ['丁', '甲'],
    zh: '秋月渐凉，喜火相助',
    en: 'Autumn grows cool: some fire helps',
  },
} as const;
const SEASONS = ['winter', 'spring', 'summer', 'autumn'] as const;

export function chartPattern(chart: Chart, say: Say): BaziBasicInfo['格局信息'] {
  const { branch } = chart.month;
  const main = mainStemOfMonth(chart);
  const god = chart.me.getTenGod(main);
  const name = OWN_PATTERNS[god] ?? `${god}格`;
  const isRevealed = chart.pillars.some((pillar) => pillar !== chart.day && pillar.stem === main);
  const isClashed = chart.pillars.some((pillar) => Math.abs(pillar.branch.index - branch.index) === 6);
  return {
    格局: name,
    格局等级: isClashed ? (isRevealed ? '格局小成' : '勉强成格') : isRevealed ? '格局优秀' : '格局良好',
    格局流通情况T: isRevealed ? [say('月令透干', 'The month shows among the stems')] : [],
    格局破格情况T: isClashed ? [say('月支逢冲', 'The month branch is clashed')] : [],
    知识点T: [
      say(
        `月支${branch.getName()}的本气是${main.getName()}，为日主的${god}，故成${name}。`,
        `The main stem of the month branch ${branch.getName()} is ${main.getName()}, the ${god} of the day master: ${name}.`,
      ),
    ],
    其他格局天赋: talentsOf(chart, say),
  };
}

/** Features that few charts have; the rarest first. */
function talentsOf({ me, stems, hiddenStems, pillars, day }: Chart, say: Say): PatternTalent[] {
  const own = elementOfStem(me);
  const shows = (element: string) => stems.some((stem) => elementOfStem(stem) === element);
  const branches = pillars
    .map(({ branch }) => branch.getName())
    .sort()
    .join('');
  const corners = ['子午卯酉', '寅申巳亥', '辰戌丑未'].map((group) => [...group].sort().join(''));
  const talents: [holds: boolean, name: string, english: string, rarity: string][] = [
    [stems.length === 4 && new Set(stems).size === 1, '天元一气', 'One stem throughout', '传说'],
    [corners.includes(branches), '四位纯全', 'Four corners', '传说'],
    [day.spirits.includes('三奇贵人'), '三奇真贵', 'Three wonders', '珍品'],
    [day.spirits.includes('魁罡'), '魁罡格', 'Kui Gang', '珍品'],
    [
      new Set([...stems, ...hiddenStems].map(elementOfStem)).size === 5,
      '五行俱足',
      'All five elements',
      '奇品',
    ],
    [own === '木' && shows('火'), '木火通明', 'Wood lights fire', '奇品'],
    [own === '金' && shows('水'), '金白水清', 'Bright metal, clear water', '奇品'],
  ];
  return talents
    .filter(([holds]) => holds)
    .map(([, name, english, rarity]) => ({ 格局标签: name, 格局标签T: say(name, english), 稀有度: rarity }));
}

export function climateAdjustment(chart: Chart, say: Say): BaziBasicInfo['调候信息'] {
  const { level, needs, zh, en } = climateOf(chart);
  const among = (stems: readonly HeavenStem[]) =>
    needs.filter((need) => stems.some((stem) => stem.getName() === need));
  return {
    调候湿燥等级: level,
    调候用神: [...needs],
    当前八字调候情况: { 透干: among(chart.stems), 支藏: among(chart.hiddenStems) },
    知识点T: [say(`${zh}。`, `${en}.`)],
  };
}

export function favourableElements(
  chart: Chart,
  strength: DayMasterStrength,
  say: Say,
): BaziBasicInfo['喜用神分析'] {
  const own = elementOfStem(chart.me);
  const supporting = [own, relative('生我', own)];
  const draining = [relative('我生', own), relative('我克', own), relative('克我', own)];
  const isWeak = strength === '极弱' || strength === '较弱';
  const [good, bad] = isWeak ? [supporting, draining] : [draining, supporting];

  const god = chart.me.getTenGod(mainStemOfMonth(chart));
  const patternElement = elementOfStem(mainStemOfMonth(chart));
  const feeding = relative('生我', patternElement);
  const controlling = relative('克我', patternElement);
  const isGentle = GENTLE_GODS.includes(god);
  const [goodForPattern, badForPattern] = isGentle ? [feeding, controlling] : [controlling, feeding];

  const { needs, zh, en } = climateOf(chart);
  return {
    综合推荐: { 喜用五行: good, 忌用五行: bad },
    日主强弱推荐: {
      喜用五行: good,
      忌用五行: bad,
      知识点T: isWeak
        ? say('日主偏弱，宜生扶。', `The day master is weak: ${englishList(good)} support it.`)
        : say('日主不弱，宜泄耗。', `The day master is strong enough: ${englishList(good)} put it to use.`),
    },
    格局推荐: {
      喜用五行: [goodForPattern],
      忌用五行: [badForPattern],
      喜用十神: getShiShenFromWuXing(own, goodForPattern),
      忌用十神: getShiShenFromWuXing(own, badForPattern),
      知识点T: [
        isGentle
          ? say(`${god}宜生，不宜克。`, `${god} wants to be fed, not held back.`)
          : say(`${god}宜制，不宜生。`, `${god} wants to be held back, not fed.`),
      ],
    },
    调候推荐: {
      喜用五行: needs.map((need) => elementOfName(need)),
      忌用五行: [],
      喜用天干: [...needs],
      知识点T: say(`${zh}。`, `${en}.`),
    },
  };
}

const relative = (relation: string, element: string) => getOtherWuXing(relation, element) ?? element;
const elementOfName = (stem: TianGanName) => tianGanWuXingMap[stem];
const mainStemOfMonth = ({ month }: Chart) => month.branch.getHiddenStems()[0]!;

function climateOf({ month }: Chart) {
  // 亥 opens the winter.
  return CLIMATES[SEASONS[Math.floor(((month.branch.index + 1) % 12) / 3)]!];
}
