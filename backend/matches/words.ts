// What the relations between people mean: a sentence for each name, simple but true.
import type { Phrase, Say } from '../chart/words';

const MEANINGS: Record<string, Phrase> = {
  五合: [
    '天干相合，**一见如故**，容易想到一处。',
    'The stems combine: **you warm to each other quickly** and tend to want the same thing.',
    '天干が合い、**すぐに打ち解けます**。考えも重なりやすいでしょう。',
    '천간이 합하여 **금세 친해지고** 생각도 잘 통합니다.',
    'Thiên can hợp nhau: **dễ thân ngay từ đầu** và thường cùng ý muốn.',
  ],
  相克: [
    '一方管着另一方。分清谁做主，就少争执。',
    'One holds the other in check. It helps to settle who decides what.',
    '一方がもう一方を抑える関係です。誰が何を決めるか話し合うと穏やかになります。',
    '한쪽이 다른 쪽을 누르는 관계입니다. 누가 무엇을 정할지 나누면 다툼이 줄어듭니다.',
    'Một bên kiềm chế bên kia. Nên thống nhất ai quyết định việc gì.',
  ],
  相生: [
    '一方滋养另一方，付出的人也要被看见。',
    'One feeds the other. Whoever gives should be thanked for it.',
    '一方がもう一方を育てます。与える側への感謝を忘れずに。',
    '한쪽이 다른 쪽을 살려 줍니다. 베푸는 쪽의 마음도 알아주세요.',
    'Một bên nuôi dưỡng bên kia. Đừng quên cảm ơn người cho đi.',
  ],
  同气: [
    '五行同气，彼此懂得，也容易比高低。',
    'You are made of the same element: easy to understand, and easy to compete with.',
    '同じ気を持ち、分かり合えますが、張り合うこともあります。',
    '같은 기운이라 서로 잘 이해하지만 겨루기도 쉽습니다.',
    'Cùng một khí: dễ hiểu nhau, cũng dễ ganh đua.',
  ],
  相冲: [
    '两支相对，变动多。先缓一缓，再商量。',
    'The branches face each other. Things move fast: wait a moment before you answer.',
    '向かい合う地支です。変化が多いので、一息おいてから話しましょう。',
    '마주 보는 지지라 변화가 많습니다. 한숨 돌린 뒤 이야기하세요.',
    'Hai chi đối nhau, nhiều biến động. Hãy chậm lại rồi mới bàn.',
  ],
  六合: [
    '地支六合，**相处自在**，愿意为对方着想。',
    'The branches combine: **being together is easy**, and each thinks of the other.',
    '地支が六合し、**一緒にいて楽な**間柄です。思いやりも自然に生まれます。',
    '지지가 육합하여 **함께 있으면 편하고** 서로를 생각해 줍니다.',
    'Địa chi lục hợp: **ở bên nhau thoải mái** và biết nghĩ cho nhau.',
  ],
  相害: [
    '小事容易积在心里，话要说开。',
    'Small things pile up unsaid. Say them while they are small.',
    '小さな不満がたまりやすいので、早めに言葉にしましょう。',
    '작은 일이 마음에 쌓이기 쉬우니 그때그때 말로 푸세요.',
    'Chuyện nhỏ dễ tích lại trong lòng. Hãy nói ra sớm.',
  ],
  相刑: [
    '要求高，容易互相挑剔。多说一句好话。',
    'You expect much of each other. Praise goes further than corrections.',
    '互いに求めすぎる傾向があります。ほめ言葉を一つ多めに。',
    '서로 바라는 것이 많습니다. 칭찬을 한마디 더 하세요.',
    'Đòi hỏi nhau cao. Một lời khen hơn nhiều lời góp ý.',
  ],
  半合: [
    '目标相近，有事一起做更顺。',
    'You pull in a similar direction, and do well with something to do together.',
    '目指すものが近く、一緒に取り組むとうまく進みます。',
    '목표가 비슷하여 함께 일하면 잘 풀립니다.',
    'Mục tiêu gần nhau, cùng làm việc thì thuận lợi.',
  ],
  相破: [
    '计划容易被打乱，约定写下来更好。',
    'Plans tend to come apart. Write down what you agree on.',
    '計画が崩れやすいので、約束は書き留めておきましょう。',
    '계획이 흐트러지기 쉬우니 약속은 적어 두세요.',
    'Kế hoạch dễ bị xáo trộn. Nên ghi lại điều đã hẹn.',
  ],
  暗合: [
    '默契藏在心里，不常说出口。',
    'There is a quiet understanding that neither of you talks about much.',
    '口には出さなくても、通じ合うものがあります。',
    '말하지 않아도 통하는 것이 있습니다.',
    'Có sự ăn ý thầm lặng, ít khi nói thành lời.',
  ],
  半会: [
    '同在一季，步调相近。',
    'Your branches share a season: you live at a similar pace.',
    '同じ季節に属し、歩みがそろいやすい二人です。',
    '같은 계절에 속하여 걸음이 비슷합니다.',
    'Cùng một mùa, nhịp sống gần nhau.',
  ],
  无明显合冲刑害破: [
    '没有明显的牵引或冲突，关系由你们自己来定。',
    'Nothing pulls you together or apart here. What you make of it is up to you.',
    '強く引き合うことも、ぶつかることもありません。関係は二人次第です。',
    '특별히 끌리거나 부딪치는 것이 없습니다. 관계는 두 사람에게 달려 있습니다.',
    'Không có lực kéo hay xung đột rõ rệt. Mối quan hệ tùy ở hai người.',
  ],
  天克地冲: [
    '天干相克、地支相冲，这一柱起伏较大，重要的事不要急着定。',
    'Stems and branches both clash. Take your time over anything important.',
    '天干も地支もぶつかります。大事なことは急いで決めないようにしましょう。',
    '천간과 지지가 모두 부딪칩니다. 중요한 일은 서둘러 정하지 마세요.',
    'Cả can lẫn chi đều xung. Việc quan trọng đừng vội quyết.',
  ],
  天地双合: [
    '天干地支皆合，这一柱格外和谐。',
    'Stems and branches both combine: this is where you get on best.',
    '天干も地支も合い、とりわけ調和しています。',
    '천간과 지지가 모두 합하여 특히 잘 어울립니다.',
    'Cả can lẫn chi đều hợp: đây là nơi hòa hợp nhất.',
  ],
  阴阳相配: [
    '一阴一阳，各在其位。',
    'Yin and yang each stand in their place.',
    '陰と陽がそれぞれの位置に収まっています。',
    '음과 양이 제자리에 있습니다.',
    'Âm dương mỗi bên đúng vị trí.',
  ],
  阴阳互补: [
    '一阴一阳，互相补足。',
    'One is yin, the other yang: each has what the other lacks.',
    '陰と陽が互いに補い合います。',
    '음과 양이 서로를 채워 줍니다.',
    'Một âm một dương, bù đắp cho nhau.',
  ],
  自刑: [
    '太像了，也会照见自己的脾气。',
    'So alike that you also meet your own temper.',
    '似すぎていて、自分の癖まで見えてしまうことも。',
    '너무 닮아 자기 성격까지 비쳐 보입니다.',
    'Quá giống nhau nên cũng thấy cả tính nóng của mình.',
  ],
};

/** A name may be two in one, such as 相冲兼相刑. */
export const meaningOf = (relation: string, say: Say): string[] =>
  relation.split('兼').flatMap((name) => (MEANINGS[name] ? [say(...MEANINGS[name])] : []));

export const SPIRIT_MEANINGS: Record<string, Phrase> = {
  天乙贵人: [
    '遇到难处时，对方常能帮上忙。',
    'When things get hard, this is somebody who helps.',
    '困ったときに助けになってくれる相手です。',
    '어려울 때 도움이 되는 사람입니다.',
    'Khi gặp khó, đây là người hay giúp đỡ.',
  ],
  红鸾: [
    '主<b>喜庆与情缘</b>，在一起多有好事。',
    'A sign of <b>affection and celebration</b>.',
    '<b>ご縁と祝い事</b>のしるしです。',
    '<b>인연과 경사</b>를 뜻합니다.',
    'Dấu hiệu của <b>tình duyên và hỷ sự</b>.',
  ],
  天喜: [
    '相处时笑声多。',
    'There is laughter when you are together.',
    '一緒にいると笑顔が増えます。',
    '함께 있으면 웃을 일이 많습니다.',
    'Ở bên nhau có nhiều tiếng cười.',
  ],
  红艳: [
    '彼此有吸引力，也要留一点分寸。',
    'There is an attraction. Keep a sense of proportion.',
    '惹かれ合う力があります。節度も大切に。',
    '서로 끌리는 힘이 있습니다. 적당한 거리도 지키세요.',
    'Có sức hút với nhau, nhưng cũng nên giữ chừng mực.',
  ],
  桃花: [
    '人缘好，见面就有话说。',
    'You like each other’s company and never run out of talk.',
    '好感を持ちやすく、話が弾みます。',
    '호감이 생기기 쉽고 이야기가 잘 통합니다.',
    'Dễ có thiện cảm, gặp nhau là có chuyện để nói.',
  ],
};

export const TRINE_MEANING: Phrase = [
  '三人的生肖合成一局，各有所长，合力做事更容易成。',
  'Your three animals make one whole: each brings something, and together you get things done.',
  '三人の干支が一つの局をつくります。持ち味を合わせると物事が成りやすいでしょう。',
  '세 사람의 띠가 하나의 국을 이룹니다. 힘을 모으면 일이 잘 이루어집니다.',
  'Ba con giáp hợp thành một cục: mỗi người một thế mạnh, chung sức thì dễ thành.',
];
export const NO_TRINE_MEANING: Phrase = [
  '三人的生肖没有合成一局，两两之间的关系更值得看。',
  'Your three animals make no whole. What there is between each two of you says more.',
  '三人の干支は局をつくりません。二人ずつの関係を見てみましょう。',
  '세 사람의 띠는 국을 이루지 않습니다. 두 사람씩의 관계를 살펴보세요.',
  'Ba con giáp không hợp thành cục. Hãy xem quan hệ từng đôi.',
];

/** Texts go through markdown and HTML: signs that mean something there give way to wide ones, which only look alike. */
export const plainName = (name: string): string =>
  name.replace(/[<>&*_`~#[\]|\\!]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) + 0xfee0));
