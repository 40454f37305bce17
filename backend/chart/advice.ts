// What a chart is made of and what would do it good: pattern, climate, favourable elements. Simple rules of the trade,
// each of them sayable in one sentence.
import { tianGanWuXingMap, WU_XING_LIST, type TianGanName } from '../../src/bazi/Bazi';
import { getOtherWuXing, getShiShenTianGanRelation } from '../../src/bazi/utils/shi-shen';
import type { BaziBasicInfo, DayMasterStrength, PatternTalent } from '../../src/profiles/BaziBasicInfo';
import { elementOfStem, type Chart } from './chart';
import { elementWeights } from './energies';
import {
  englishBranch,
  englishList,
  englishStem,
  englishTerm,
  ja,
  ko,
  TEN_GOD_SENSES,
  vi,
  type Phrase,
  type Say,
} from './words';

/** Ten gods of the day master's own element give their pattern another name. */
const OWN_PATTERNS: Record<string, string> = { 比肩: '建禄格', 劫财: '羊刃格' };

/** Ten gods that let a pattern flow, and those that break it. */
const PATTERN_GODS: Record<string, [flow: string, broken: string]> = {
  正官格: ['正财 偏财 正印 偏印', '伤官 七杀'],
  七杀格: ['食神 正印 偏印', '正财 偏财'],
  正印格: ['正官 七杀', '正财 偏财'],
  偏印格: ['正官 七杀', '正财 偏财'],
  正财格: ['食神 伤官 正官', '比肩 劫财'],
  偏财格: ['食神 伤官 正官', '比肩 劫财'],
  食神格: ['正财 偏财', '偏印'],
  伤官格: ['正财 偏财 正印 偏印', '正官'],
  建禄格: ['正官 七杀', '比肩 劫财'],
  羊刃格: ['正官 七杀', '比肩 劫财'],
};

const SEASONS = ['winter', 'spring', 'summer', 'autumn'] as const;

interface Climate {
  level: BaziBasicInfo['调候信息']['调候湿燥等级'];
  /** Stems that do it good. */
  needs: readonly TianGanName[];
  text: Phrase;
}

const CLIMATES: Record<(typeof SEASONS)[number], Climate> = {
  winter: {
    level: '寒湿',
    needs: ['丙', '甲'],
    text: [
      '冬月寒冷，喜火取暖。',
      'Winter is cold: fire warms it.',
      '冬は寒いので、火で温めるとよいでしょう。',
      '겨울은 추우니 불로 데우면 좋습니다.',
      'Mùa đông lạnh: cần lửa sưởi ấm.',
    ],
  },
  spring: {
    level: '中和',
    needs: ['丙', '癸'],
    text: [
      '春月平和，喜阳光雨露。',
      'Spring is mild: sun and rain do it good.',
      '春は穏やかで、日差しと雨が恵みになります。',
      '봄은 온화하니 햇볕과 비가 이롭습니다.',
      'Mùa xuân ôn hòa: nắng và mưa đều tốt.',
    ],
  },
  summer: {
    level: '暖燥',
    needs: ['壬', '庚'],
    text: [
      '夏月炎热，喜水降温。',
      'Summer is hot: water cools it.',
      '夏は暑いので、水で冷ますとよいでしょう。',
      '여름은 더우니 물로 식히면 좋습니다.',
      'Mùa hạ nóng: cần nước làm mát.',
    ],
  },
  autumn: {
    level: '中和',
    needs: ['丁', '壬'],
    text: [
      '秋月渐凉，喜灯火与清水。',
      'Autumn grows cool and dry: a little fire and water help.',
      '秋は涼しく乾くので、少しの火と水が助けになります。',
      '가을은 서늘하고 건조하니 약간의 불과 물이 도움이 됩니다.',
      'Mùa thu mát và khô: một chút lửa và nước sẽ giúp ích.',
    ],
  },
};

export function chartPattern(chart: Chart, say: Say): BaziBasicInfo['格局信息'] {
  const { stem, isRevealed } = patternStem(chart);
  const name = patternOf(chart);
  const held = godsHeld(chart);
  const { flow, broken } = patternGods(name);
  const flows = flow.filter((one) => held.has(one));
  const breaks = broken.filter((one) => held.has(one));
  const month = chart.month.branch.getName();
  const god = chart.me.getTenGod(stem);
  const sense = say(...TEN_GOD_SENSES[god]!);
  return {
    格局: name,
    格局等级: patternLevel(flows.length, breaks.length),
    格局流通情况T: flows.map((one) =>
      say(
        `${one}相助`,
        `${englishTerm(one)} helps`,
        `${ja(one)}が助ける`,
        `${ko(one)}의 도움`,
        `${vi(one)} trợ giúp`,
      ),
    ),
    格局破格情况T: breaks.map((one) =>
      say(
        `${one}破格`,
        `${englishTerm(one)} disturbs`,
        `${ja(one)}が妨げる`,
        `${ko(one)}의 방해`,
        `${vi(one)} cản trở`,
      ),
    ),
    知识点T: [
      say(
        `命局的主线：${sense}。`,
        `The main theme of your chart: ${sense}.`,
        `命式の主題：${sense}。`,
        `이 사주의 큰 줄기는 ${sense}입니다.`,
        `Chủ đề chính của lá số: ${sense}.`,
      ),
      say(
        `月支**${month}**藏${stem.getName()}${isRevealed ? '，透出天干' : ''}，为日主的**${god}**，故成${name}。`,
        `Your birth month **${englishBranch(month)}** holds ${englishStem(stem.getName())}${isRevealed ? ', which also shows among the stems' : ''}: the **${englishTerm(god)}** of your day master. That makes the ${englishTerm(name)}.`,
        `月支**${month}**に隠れた${stem.getName()}は日主の**${ja(god)}**。そこで${ja(name)}となります。`,
        `월지 **${ko(month)}** 속의 ${ko(stem.getName())}은(는) 일간의 **${ko(god)}**입니다. 그래서 ${ko(name)}이 됩니다.`,
        `Chi tháng **${vi(month)}** ẩn ${vi(stem.getName())}, là **${vi(god)}** của nhật chủ, nên thành ${vi(name)}.`,
      ),
    ],
    其他格局天赋: talentsOf(chart, say),
  };
}

function patternOf(chart: Chart): string {
  const god = chart.me.getTenGod(patternStem(chart).stem);
  return OWN_PATTERNS[god] ?? `${god}格`;
}

/** Of the stems that the month hides, the first that also shows, else its main one. */
function patternStem({ me, month, day, pillars }: Chart) {
  const hidden = month.branch.getHiddenStems();
  const main = hidden[0]!;
  if (me.getTenGod(main) in OWN_PATTERNS) return { stem: main, isRevealed: false };
  const revealed = hidden.find(
    (stem) =>
      !(me.getTenGod(stem) in OWN_PATTERNS) &&
      pillars.some((pillar) => pillar !== day && pillar.stem === stem),
  );
  return { stem: revealed ?? main, isRevealed: revealed !== undefined };
}

/** Those that show, and the main ones of the branches. The month's own made the pattern. */
function godsHeld({ me, day, month, pillars }: Chart): Set<string> {
  const shown = pillars.filter((pillar) => pillar !== day).map(({ stem }) => stem);
  const main = pillars.filter((pillar) => pillar !== month).map(({ branch }) => branch.getHiddenStems()[0]!);
  return new Set([...shown, ...main].map((stem) => me.getTenGod(stem)));
}

function patternGods(pattern: string) {
  const [flow, broken] = PATTERN_GODS[pattern]!.map((gods) => gods.split(' '));
  return { flow: flow!, broken: broken! };
}

function patternLevel(flows: number, breaks: number): string {
  if (breaks === 0) return flows === 0 ? '勉强成格' : flows === 1 ? '格局优秀' : '格局完美';
  return flows >= breaks ? '格局良好' : '格局小成';
}

/** Features that few charts have; the rarest first. */
function talentsOf({ me, stems, hiddenStems, pillars, day }: Chart, say: Say): PatternTalent[] {
  const own = elementOfStem(me);
  const shows = (element: string) => stems.some((stem) => elementOfStem(stem) === element);
  const branches = pillars.map(({ branch }) => branch.getName()).sort();
  const corners = ['子午卯酉', '寅申巳亥', '辰戌丑未'].map((group) => [...group].sort().join(''));
  const isWhole = pillars.length === 4;
  const isGoldenHour = ['乙丑', '己巳', '癸酉'].includes(pillars[3]?.pillar.getName() ?? '');
  const talents: [holds: boolean, rarity: string, ...phrase: Phrase][] = [
    [
      isWhole && new Set(stems).size === 1,
      '传说',
      '四干纯一',
      'One stem throughout',
      '四干純一',
      '사간순일',
      'Tứ can thuần nhất',
    ],
    [
      isWhole && new Set(branches).size === 1,
      '传说',
      '四支纯一',
      'One branch throughout',
      '四支純一',
      '사지순일',
      'Tứ chi thuần nhất',
    ],
    [
      corners.includes(branches.join('')),
      '传说',
      '四位纯全',
      'Four corners',
      '四位純全',
      '사위순전',
      'Tứ vị thuần toàn',
    ],
    [
      day.spirits.includes('三奇贵人'),
      '珍品',
      '三奇真贵',
      'Three wonders',
      '三奇真貴',
      '삼기진귀',
      'Tam kỳ chân quý',
    ],
    [day.spirits.includes('魁罡'), '珍品', '魁罡格', 'Kui Gang', '魁罡格', '괴강격', 'Khôi Canh cách'],
    [
      isGoldenHour && ['甲', '己'].includes(me.getName()),
      '珍品',
      '金神格',
      'Golden God',
      '金神格',
      '금신격',
      'Kim Thần cách',
    ],
    [
      new Set([...stems, ...hiddenStems].map(elementOfStem)).size === 5,
      '奇品',
      '五行俱足',
      'All five elements',
      '五行具足',
      '오행구족',
      'Ngũ hành đầy đủ',
    ],
    [
      own === '木' && shows('火'),
      '奇品',
      '木火通明',
      'Wood lights fire',
      '木火通明',
      '목화통명',
      'Mộc hỏa thông minh',
    ],
    [
      own === '金' && shows('水'),
      '奇品',
      '金白水清',
      'Bright metal, clear water',
      '金白水清',
      '금백수청',
      'Kim bạch thủy thanh',
    ],
  ];
  return talents
    .filter(([holds]) => holds)
    .map(([, rarity, ...phrase]) => ({ 格局标签: phrase[0], 格局标签T: say(...phrase), 稀有度: rarity }));
}

export function climateAdjustment(chart: Chart, say: Say): BaziBasicInfo['调候信息'] {
  const { level, needs, text } = climateOf(chart);
  return {
    调候湿燥等级: level,
    调候用神: [...needs],
    当前八字调候情况: {
      透干: needs.filter((need) => chart.stems.some((stem) => stem.getName() === need)),
      支藏: needs.filter((need) => chart.hiddenStems.some((stem) => stem.getName() === need)),
    },
    知识点T: [say(...text)],
  };
}

type Advice = BaziBasicInfo['喜用神分析'];

/** Three schools have a say. The strength of the day master counts as much as three of the others. */
export function favourableElements(chart: Chart, strength: DayMasterStrength, say: Say): Advice {
  const byStrength = adviceByStrength(chart, strength, say);
  const byPattern = adviceByPattern(chart, say);
  const { needs, text } = climateOf(chart);
  const byClimate: Advice['调候推荐'] = {
    喜用五行: needs.map((need) => tianGanWuXingMap[need]),
    忌用五行: [],
    喜用天干: [...needs],
    知识点T: say(...text),
  };
  const points = (element: string) =>
    [byStrength, byStrength, byStrength, byPattern, byClimate].reduce(
      (sum, { 喜用五行: good, 忌用五行: bad }) =>
        sum + Number(good.includes(element)) - Number(bad.includes(element)),
      0,
    );
  return {
    综合推荐: {
      喜用五行: WU_XING_LIST.filter((element) => points(element) > 0),
      忌用五行: WU_XING_LIST.filter((element) => points(element) < 0),
    },
    日主强弱推荐: byStrength,
    格局推荐: byPattern,
    调候推荐: byClimate,
  };
}

function adviceByStrength(chart: Chart, strength: DayMasterStrength, say: Say): Advice['日主强弱推荐'] {
  const own = elementOfStem(chart.me);
  const supporting = [own, relative('生我', own)];
  const draining = [relative('我生', own), relative('我克', own), relative('克我', own)];
  if (strength === '均衡') {
    const weights = elementWeights(chart);
    const ranked = WU_XING_LIST.toSorted((a, b) => weights[a] - weights[b]);
    const [weakest, strongest] = [ranked[0]!, ranked[4]!];
    return {
      喜用五行: [weakest],
      忌用五行: [strongest],
      知识点T: say(
        `日主均衡，补最弱的${weakest}，不再添${strongest}。`,
        `The day master is balanced: a little ${englishList([weakest])} fills the gap, more ${englishList([strongest])} would tip it.`,
        `日主は均衡しています。弱い${ja(weakest)}を補い、${ja(strongest)}は増やさないのがよいでしょう。`,
        `일간이 균형을 이룹니다. ${ko(weakest)}을(를) 조금 채우고, ${ko(strongest)}은(는) 더하지 않는 편이 좋습니다.`,
        `Nhật chủ cân bằng: nên bổ sung ${vi(weakest)}, không thêm ${vi(strongest)}.`,
      ),
    };
  }
  const isWeak = strength === '极弱' || strength === '较弱';
  const [good, bad] = isWeak ? [supporting, draining] : [draining, supporting];
  return {
    喜用五行: good,
    忌用五行: bad,
    知识点T: isWeak
      ? say(
          '日主偏弱，宜生扶。',
          `The day master is weak: ${englishList(good)} support it.`,
          `日主は弱め。${good.map(ja).join('と')}が支えになります。`,
          `일간이 약한 편입니다. ${good.map(ko).join(', ')}이(가) 힘이 되어 줍니다.`,
          `Nhật chủ yếu: ${good.map(vi).join(', ')} sẽ hỗ trợ.`,
        )
      : say(
          '日主偏强，宜泄耗。',
          `The day master is strong: ${englishList(good)} put it to use.`,
          `日主は強め。${good.map(ja).join('・')}が力を生かします。`,
          `일간이 강한 편입니다. ${good.map(ko).join(', ')}이(가) 그 힘을 살려 줍니다.`,
          `Nhật chủ mạnh: ${good.map(vi).join(', ')} giúp phát huy.`,
        ),
  };
}

function adviceByPattern(chart: Chart, say: Say): Advice['格局推荐'] {
  const name = patternOf(chart);
  const { flow, broken } = patternGods(name);
  const own = elementOfStem(chart.me);
  const elementsOf = (gods: string[]) => [
    ...new Set(gods.map((god) => relative(getShiShenTianGanRelation(chart.me.getName(), god), own))),
  ];
  const [good, bad] = [elementsOf(flow), elementsOf(broken)];
  return {
    喜用五行: good,
    忌用五行: bad,
    喜用十神: flow,
    忌用十神: broken,
    知识点T: [
      say(
        `${name}喜${flow.join('、')}，忌${broken.join('、')}。`,
        `The ${englishTerm(name)} flows with ${englishList(good)} and suffers from ${englishList(bad)}.`,
        `${ja(name)}は${good.map(ja).join('・')}を喜び、${bad.map(ja).join('・')}を嫌います。`,
        `${ko(name)}은 ${good.map(ko).join(', ')}을(를) 반기고 ${bad.map(ko).join(', ')}을(를) 꺼립니다.`,
        `${vi(name)} hợp ${good.map(vi).join(', ')}, kỵ ${bad.map(vi).join(', ')}.`,
      ),
    ],
  };
}

const relative = (relation: string | null, element: string) => getOtherWuXing(relation, element) ?? element;

export function climateOf({ month }: Pick<Chart, 'month'>) {
  // 亥 opens the winter.
  return CLIMATES[SEASONS[Math.floor(((month.branch.index + 1) % 12) / 3)]!];
}
