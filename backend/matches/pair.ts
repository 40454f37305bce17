// What there is between two people, section by section as the report shows it.
import { gods, type SixtyCycle } from '../../src/bazi/rules';
import { PILLAR_LABELS } from '../../src/matching/pillars';
import type {
  BasicCompatibilitySignals,
  CompatibilityProfile,
  CompatibilitySignal,
  PillarSignals,
  PreferenceCounterpartyEffect,
  PreferenceRelation,
} from '../../src/matching/types';
import { englishElement, ja, ko, vi, type Say } from '../chart/words';
import type { Person } from './people';
import { branchRelation, elementRelation, stemRelation, wholePillarRelation } from './relations';
import { meaningOf, plainName, SPIRIT_MEANINGS } from './words';

export function comparePair(one: Person, other: Person, say: Say): BasicCompatibilitySignals {
  const people = [one, other];
  const hasSameName = one.participant.profileName === other.participant.profileName;
  const keyOf = ({ participant }: Person) => (hasSameName ? participant.profileId : participant.profileName);
  const byPerson = <T>(valueOf: (person: Person) => T) =>
    Object.fromEntries(people.map((person) => [keyOf(person), valueOf(person)]));
  const signal = (关系: string, 情况?: Record<string, unknown>): CompatibilitySignal => ({
    ...(情况 && { 情况 }),
    关系,
    知识: meaningOf(关系, say),
  });
  const stems = (position: number) =>
    stemRelation(
      { pillar: one.chart.pillars[position]!.pillar, gender: one.chart.gender },
      { pillar: other.chart.pillars[position]!.pillar, gender: other.chart.gender },
    );
  const cycles = (position: number): [SixtyCycle, SixtyCycle] => [
    one.chart.pillars[position]!.pillar,
    other.chart.pillars[position]!.pillar,
  ];
  const naYin = (position: number) => {
    const [first, second] = cycles(position).map((cycle) => cycle.getNayin());
    return signal(
      elementRelation(first!.slice(-1), second!.slice(-1)),
      byPerson(({ chart }) => chart.pillars[position]!.pillar.getNayin()),
    );
  };
  const pillars = (position: number): PillarSignals => {
    const whole = wholePillarRelation(...cycles(position));
    return {
      天干: signal(stems(position)),
      地支: signal(branchRelation(...cycles(position))),
      ...(whole && { 整柱: signal(whole) }),
    };
  };

  return {
    档案: people.map(summaryOf),
    基础信息: {
      生肖: signal(
        branchRelation(...cycles(YEAR)),
        byPerson(({ chart }) => ({ 生肖: chart.zodiac })),
      ),
      日主: signal(
        stems(DAY),
        byPerson(({ participant }) => ({ 日主: participant.dayMaster, 五行: participant.dayElement })),
      ),
      夫妻宫: signal(
        branchRelation(...cycles(DAY)),
        byPerson(({ participant }) => ({ 夫妻宫: participant.dayBranch })),
      ),
    },
    四柱关系: Object.fromEntries(
      PILLAR_LABELS.slice(0, Math.min(one.chart.pillars.length, other.chart.pillars.length)).map(
        (label, position) => [label, pillars(position)],
      ),
    ),
    纳音关系: { 年纳音: naYin(YEAR), 日纳音: naYin(DAY) },
    神煞关系: spiritsBetween(one, other, say),
    喜忌关系: Object.fromEntries([
      [keyOf(one), preferences(one, other, keyOf(other), say)],
      [keyOf(other), preferences(other, one, keyOf(one), say)],
    ]),
  };
}

const YEAR = 0;
const DAY = 2;

const summaryOf = ({ participant, chart, favourable, harmful }: Person): CompatibilityProfile => ({
  档案id: participant.profileId,
  档案名称: participant.profileName,
  角色: participant.roleLabel,
  性别: participant.genderLabel,
  四柱: participant.bazi,
  生肖: chart.zodiac,
  日主: participant.dayMaster,
  夫妻宫: participant.dayBranch,
  喜用: [...favourable],
  忌神: [...harmful],
});

/** Spirits that one person's pillars bring to the other's chart. */
function spiritsBetween(one: Person, other: Person, say: Say): CompatibilitySignal[] {
  const [toOne, toOther] = [spiritsBrought(other, one), spiritsBrought(one, other)];
  const brings = (giver: Person, taker: Person) => {
    const [from, to] = [giver, taker].map(({ participant }) => plainName(participant.profileName));
    return say(
      `${from}为${to}带来此星。`,
      `${from} brings this star to ${to}.`,
      `${from}さんが${to}さんにこの星をもたらします。`,
      `${from} 님이 ${to} 님에게 이 별을 가져다줍니다.`,
      `${from} mang sao này đến cho ${to}.`,
    );
  };
  return Object.entries(SPIRIT_MEANINGS).flatMap(([spirit, meaning]) => {
    const isToOne = toOne.has(spirit);
    const isToOther = toOther.has(spirit);
    if (!isToOne && !isToOther) return [];
    return {
      信号: spirit,
      关系: spirit === '天乙贵人' && isToOne && isToOther ? '天乙贵人互见' : spirit,
      关系详情: [...(isToOne ? [brings(other, one)] : []), ...(isToOther ? [brings(one, other)] : [])],
      知识: [say(...meaning)],
    };
  });
}

function spiritsBrought(giver: Person, taker: Person): ReadonlySet<string> {
  const own = taker.chart.pillars.map(({ pillar }) => pillar.getName());
  // The guest's pillar comes after the four of the chart, whether all are known or not.
  const natal = Array.from({ length: 4 }, (_, index) => own[index] ?? '*');
  return new Set(
    giver.chart.pillars.flatMap(({ pillar }) =>
      gods.matchPillar({ pillars: [...natal, pillar.getName()], gender: taker.chart.gender, pillarIndex: 4 }),
    ),
  );
}

/** From this share on, in percent, somebody brings an element along; and brings much of it. */
const MUCH = 20;
const VERY_MUCH = 30;

function preferences(own: Person, other: Person, otherKey: string, say: Say): PreferenceRelation {
  const [me, guest] = [own, other].map(({ participant }) => plainName(participant.profileName));
  const brought = (elements: readonly string[]) =>
    elements.filter((element) => (other.elements[element] ?? 0) >= MUCH);
  const effect = (element: string, 结论: string) => ({
    五行: element,
    对方强度: (other.elements[element] ?? 0) >= VERY_MUCH ? '强' : '中',
    结论,
    依据: [`${element} ${other.elements[element]}%`],
  });
  const good = brought(own.favourable).map((element) =>
    effect(
      element,
      say(
        `${guest}的${element}补到${me}的喜用。`,
        `${guest} has plenty of ${englishElement(element)}, which does ${me} good.`,
        `${guest}さんの${ja(element)}が、${me}さんに必要な気を補います。`,
        `${guest} 님의 넉넉한 ${ko(element)} 기운이 ${me} 님에게 도움이 됩니다.`,
        `${guest} có nhiều ${vi(element)}, điều có lợi cho ${me}.`,
      ),
    ),
  );
  const bad = brought(own.harmful).map((element) =>
    effect(
      element,
      say(
        `${guest}的${element}偏多，${me}要留一点自己的空间。`,
        `${guest} also has much ${englishElement(element)}, of which ${me} needs little: leave some room.`,
        `${guest}さんの${ja(element)}は${me}さんには多すぎるので、少し距離を保つとよいでしょう。`,
        `${guest} 님은 ${ko(element)} 기운도 많습니다. ${me} 님에게는 조금 벅찰 수 있으니 여유를 두세요.`,
        `${guest} cũng nhiều ${vi(element)}, thứ ${me} cần ít: nên giữ khoảng riêng.`,
      ),
    ),
  );
  const 对方五行作用: Record<string, PreferenceCounterpartyEffect> = Object.fromEntries([
    [
      otherKey,
      { 补到喜用: good, 带动忌神: bad, 判断: judgement(good.length - bad.length, me!, guest!, say) },
    ],
  ]);
  return {
    情况: { 本命喜用: [...own.favourable], 本命忌神: [...own.harmful], 对方五行作用 },
    信号: '',
    关系: '',
  };
}

function judgement(balance: number, me: string, guest: string, say: Say): string {
  if (balance > 0) {
    return say(
      `总的来说，${guest}对${me}有帮助。`,
      `On the whole, ${guest} does ${me} good.`,
      `全体として、${guest}さんは${me}さんの助けになります。`,
      `전체적으로 ${guest} 님은 ${me} 님에게 도움이 됩니다.`,
      `Nhìn chung, ${guest} có lợi cho ${me}.`,
    );
  }
  return say(
    `${guest}对${me}的五行影响平和。`,
    `${guest} changes little in the elements of ${me}.`,
    `${guest}さんが${me}さんの五行に与える影響は穏やかです。`,
    `${guest} 님은 ${me} 님의 오행에 잔잔한 영향을 줍니다.`,
    `${guest} ít ảnh hưởng đến ngũ hành của ${me}.`,
  );
}
