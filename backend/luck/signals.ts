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
import {
  englishElement,
  englishTerm,
  ja,
  ko,
  nameOfCycle,
  nameOfStem,
  vi,
  type Phrase,
  type Say,
} from '../chart/words';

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
const PALACES: Partial<Record<PillarName, Phrase>> = {
  月柱: ['父母宫', 'your parents', 'ご両親', '부모님', 'cha mẹ'],
  日柱: ['夫妻宫', 'your partner', 'パートナー', '배우자', 'bạn đời'],
  时柱: ['子女宫', 'your children', 'お子さん', '자녀', 'con cái'],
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
    const name = nameOfCycle(pillar.getName(), say);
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
          `**${element}**是你的喜用五行，这段时间随${name}而来，宜多借力。`,
          `${name} brings **${englishElement(element)}**, which does your chart good: a time to lean on it.`,
          `${name}が、あなたの助けになる**${ja(element)}**の気を運んできます。頼りにしてよい時期です。`,
          `${name}이(가) 나에게 이로운 **${ko(element)}** 기운을 가져옵니다. 마음껏 기대도 좋은 때입니다.`,
          `${name} mang đến hành **${vi(element)}**, vốn có lợi cho lá số của bạn. Hãy tận dụng thời gian này.`,
        ),
      })),
      神煞留意: spirits.map((spirit) => ({
        神煞: spirit,
        描述: say(
          `${name}带来**${spirit}**。`,
          `${name} brings **${englishTerm(spirit)}**.`,
          `${name}が**${ja(spirit)}**を連れてきます。`,
          `${name}과(와) 함께 **${ko(spirit)}**이(가) 찾아옵니다.`,
          `${name} mang theo **${vi(spirit)}**.`,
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
    return say(
      '顺风顺水，放手去做。',
      'The wind is behind you. Go ahead with what matters to you.',
      '追い風が吹いています。大切なことに、思いきって取り組みましょう。',
      '순풍이 붑니다. 중요한 일을 마음껏 펼쳐 보세요.',
      'Gió đang thuận. Hãy mạnh dạn làm điều quan trọng với bạn.',
    );
  if (score >= 55)
    return say(
      '稳中有升，按计划推进。',
      'Things move along well. Keep to your plans.',
      '順調に進んでいます。このまま計画どおりに。',
      '일이 순조롭게 풀립니다. 계획대로 나아가세요.',
      'Mọi việc đang tiến triển tốt. Cứ theo kế hoạch của bạn.',
    );
  if (score >= 45)
    return say(
      '平平稳稳，宜打好基础。',
      'A quiet time: good for groundwork.',
      '穏やかな時期です。土台づくりに向いています。',
      '잔잔한 때입니다. 기초를 다지기에 좋습니다.',
      'Thời gian êm ả, hợp để xây nền tảng.',
    );
  if (score >= 30)
    return say(
      '略有阻力，多留余地。',
      'Some things take longer than planned. Leave yourself room.',
      '思ったより時間のかかることもあります。余裕をもって進めましょう。',
      '생각보다 더딘 일도 있습니다. 여유를 두고 움직이세요.',
      'Có việc sẽ chậm hơn dự tính. Hãy chừa cho mình chút thời gian.',
    );
  return say(
    '宜休养，少做重大决定。',
    'A time to rest and to put off big decisions.',
    'ゆっくり休む時期です。大きな決断は先に延ばしましょう。',
    '쉬어 가는 때입니다. 큰 결정은 뒤로 미루세요.',
    'Lúc để nghỉ ngơi và gác lại những quyết định lớn.',
  );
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
    const note = (event: string, ...phrase: Phrase) => [
      { 事件: event, 关联柱: [...others, own.name], 描述: say(...phrase) },
    ];
    const palace = PALACES[others[0]!];
    const whom = palace && say(...palace);
    switch (relation) {
      case '双冲':
        return note(
          '天克地冲',
          '天干相克、地支相冲，变动较大，凡事缓一步。',
          'Stems and branches clash: expect change, and take one step at a time.',
          '天干も地支もぶつかります。変化を見こんで、一歩ずつ進みましょう。',
          '천간과 지지가 모두 부딪칩니다. 변화를 예상하고 한 걸음씩 가세요.',
          'Cả can lẫn chi đều xung: sẽ có thay đổi, hãy đi từng bước một.',
        );
      case '双合':
        return note(
          '天地双合',
          '天干地支皆合，人和事顺。',
          'Stems and branches combine: people come together easily.',
          '天干も地支も結び合います。人と心が通いやすい時期です。',
          '천간과 지지가 모두 합합니다. 사람들과 마음이 쉽게 통합니다.',
          'Cả can lẫn chi đều hợp: mọi người dễ đến gần nhau.',
        );
      case '伏吟':
        return own.name === '流年' && others[0] === '大运'
          ? note(
              '岁运并临',
              '流年与大运相同，好坏都会加倍。',
              'The year repeats the decade: what is good doubles, and so does what is hard.',
              '流年が大運と同じ干支です。良いことも大変なことも、二倍になります。',
              '유년이 대운과 같은 간지입니다. 좋은 일도 힘든 일도 두 배가 됩니다.',
              'Lưu niên trùng với đại vận: điều tốt nhân đôi, điều khó cũng vậy.',
            )
          : note(
              '伏吟',
              '干支相同，旧事容易重来。',
              'The same pillar returns: old matters may come up again.',
              '同じ干支がまためぐってきます。昔のことが、もう一度顔を出すかもしれません。',
              '같은 간지가 다시 찾아옵니다. 지난 일이 다시 떠오를 수 있습니다.',
              'Cùng một trụ trở lại: chuyện cũ có thể lặp lại.',
            );
      case '地支冲':
        return palace
          ? note(
              `冲${palace[0]}`,
              `${whom}逢冲，多些耐心与沟通。`,
              `Tension around ${whom}: listen twice before you answer.`,
              `${whom}とぶつかりやすい時期です。答える前に、もう一度耳を傾けましょう。`,
              `${whom}과(와) 부딪치기 쉬운 때입니다. 대답하기 전에 한 번 더 들어 주세요.`,
              `Dễ căng thẳng với ${whom}: hãy nghe thêm một lần trước khi trả lời.`,
            )
          : [];
      case '地支合':
        return palace
          ? note(
              `合${palace[0]}`,
              `${whom}逢合，关系更亲近。`,
              `Closeness with ${whom}: a good time for what you share.`,
              `${whom}との距離が近づきます。一緒に過ごすのによい時期です。`,
              `${whom}과(와) 더 가까워지는 때입니다. 함께하는 시간을 늘려 보세요.`,
              `Gần gũi hơn với ${whom}: hãy dành thời gian cho nhau.`,
            )
          : [];
      case '地支三合':
      case '地支三会':
        return note(
          relation.slice(2),
          '三支成局，同类的力量聚在一起。',
          'Three branches join forces and pull in one direction.',
          '三つの地支が力を合わせ、ひとつの方向へ向かいます。',
          '세 지지가 힘을 모아 한 방향으로 나아갑니다.',
          'Ba địa chi hợp sức và kéo về cùng một hướng.',
        );
      case '地支刑':
        return note(
          '刑',
          '地支相刑，留意暗中的消耗。',
          'Branches wear on each other: mind what drains you quietly.',
          '地支どうしがすり減らし合います。静かに力を奪うものに気をつけましょう。',
          '지지끼리 서로를 지치게 합니다. 조용히 기운을 빼앗는 일을 살피세요.',
          'Các địa chi bào mòn lẫn nhau: hãy để ý điều âm thầm lấy đi sức lực của bạn.',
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
    const name = nameOfStem(need, say);
    return [
      {
        用神: need,
        事件: isStem && isHidden ? '调候出现' : isStem ? '调候透干' : '调候得地',
        位置: place,
        描述: say(
          `${place}带来调候所需的**${need}**，寒暖趋于平衡。`,
          `**${name}** arrives, which the season of your birth calls for.`,
          `生まれた季節に必要な**${name}**がめぐってきます。`,
          `태어난 계절에 필요한 **${name}**이(가) 찾아옵니다.`,
          `**${name}** đến, đúng điều mà mùa sinh của bạn cần.`,
        ),
      },
    ];
  });
}

const TAI_SUI: readonly [relation: string, event: TaiSuiSignal['事件'], ...Phrase][] = [
  [
    '地支冲',
    '冲太岁',
    '冲太岁之年，宜动不宜守：搬家、换环境反而顺。',
    '**Clash.** The year faces your own sign. Move with it: a change of place or pace does you good.',
    '**冲**：太歳と向かい合う年です。流れに乗りましょう。場所やペースを変えると、よい風が入ります。',
    '**충.** 태세와 마주 보는 해입니다. 흐름을 타세요. 사는 곳이나 속도를 바꾸면 도움이 됩니다.',
    '**Xung.** Năm này đối diện với tuổi của bạn. Hãy thuận theo: đổi chỗ hay đổi nhịp sống đều tốt.',
  ],
  [
    '地支刑',
    '刑太岁',
    '刑太岁之年，留意口舌与合约细节。',
    '**Penalty.** The year rubs against your sign. Mind your words, and read what you sign.',
    '**刑**：太歳とこすれ合う年です。言葉に気をつけ、署名するものはよく読みましょう。',
    '**형.** 태세와 삐걱거리는 해입니다. 말을 조심하고, 서명할 것은 꼼꼼히 읽으세요.',
    '**Hình.** Năm này cọ xát với tuổi của bạn. Hãy giữ lời ăn tiếng nói và đọc kỹ những gì mình ký.',
  ],
  [
    '地支害',
    '害太岁',
    '害太岁之年，防小人，重要的事自己确认。',
    '**Harm.** The year works against your sign in small ways. Check important things yourself.',
    '**害**：小さな行き違いが起きやすい年です。大事なことは自分で確かめましょう。',
    '**해.** 작은 일이 어긋나기 쉬운 해입니다. 중요한 일은 직접 확인하세요.',
    '**Hại.** Năm này hay có trở ngại nhỏ. Việc quan trọng nên tự mình kiểm tra.',
  ],
  [
    '地支破',
    '破太岁',
    '破太岁之年，计划易变，多留余地。',
    '**Break.** The year breaks up plans now and then. Leave room in yours.',
    '**破**：計画がときどき崩れる年です。予定には余白を残しておきましょう。',
    '**파.** 계획이 가끔 틀어지는 해입니다. 일정에 여유를 두세요.',
    '**Phá.** Năm này kế hoạch đôi khi bị xáo trộn. Hãy chừa chỗ cho thay đổi.',
  ],
];

/** The branch of a year against that of the birth year. */
function taiSuiSignals({ year }: Chart, pillar: SixtyCycle, say: Say): TaiSuiSignal[] {
  const found = new Set<string>(
    relations
      .appendPillar({ prePillars: [year.pillar.getName()], newPillar: pillar.getName() })
      .map(({ relation }) => relation),
  );
  const signals: TaiSuiSignal[] = TAI_SUI.filter(([relation]) => found.has(relation)).map(
    ([, event, ...phrase]) => ({ 事件: event, 描述: say(...phrase) }),
  );
  if (year.branch === pillar.getEarthBranch()) {
    signals.unshift({
      事件: '值太岁',
      描述: say(
        '本命年值太岁，稳中求进，照顾好自己。',
        '**Your own year.** Go steadily, and look after yourself.',
        '**年男・年女の年**です。自分をいたわりながら、着実に進みましょう。',
        '**나의 띠가 돌아온 해**입니다. 차근차근 나아가며 자신을 잘 돌보세요.',
        '**Năm tuổi của bạn.** Hãy đi thật vững và chăm sóc bản thân.',
      ),
    });
  }
  if (signals.length > 0) return signals;
  return [
    {
      事件: '相安无事',
      描述: say(
        '与太岁相安无事，平顺的一年。',
        '**At peace.** The year gets on well with your sign.',
        '**平穏**：太歳と仲よく過ごせる年です。',
        '**평온.** 태세와 사이좋게 지내는 해입니다.',
        '**Bình yên.** Năm này hòa thuận với tuổi của bạn.',
      ),
    },
  ];
}
