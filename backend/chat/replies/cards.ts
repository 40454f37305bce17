// What agents put into a conversation besides words: a person, a document, and work that they offer to do.
import { SixtyCycle } from '../../../src/bazi/rules';
import type { MessageResource } from '../../../src/chat/engine/types';
import { capital } from '../../chart/words';
import { ANNUAL_REPORT } from '../instructions';
import type { Reading } from './reading';
import { describeSelf, weighElements } from './talk';

/**
 * In the order in which they are sent: `replyTo` passes strings on as text and wraps the objects
 * as resources.
 */
type Pieces = (string | MessageResource)[];

/**
 * The card carries nothing but the id of the profile, so the words around it have to say whose
 * chart it is and where to look first. All five texts are put together before `say` is called, so
 * whatever they mention must exist in each language.
 */
export function showPerson({ say, person, info, image, nameOfStem, stem }: Reading): Pieces {
  const name = person.nickname;
  return [
    say(
      `我看的就是这张命盘，${name}的：`,
      `This is the chart that I am reading, ${name}’s:`,
      `いま見ているのは、${name}さんの命式です。`,
      `지금 보고 있는 ${name} 님의 사주입니다.`,
      `Đây là lá số tôi đang xem, của ${name}:`,
    ),
    { type: 'PROFILE', id: person.id },
    say(
      `先看日柱上面那个字：${nameOfStem(stem)}，${image}。${info.日柱等级信息.知识点T}\n\n点开卡片可以看完整的四柱。想聊哪一柱，直接告诉我。`,
      `Look at the upper sign of the day first: ${nameOfStem(stem)}, ${image}. ${info.日柱等级信息.知识点T}\n\nOpen the card for all four pillars, and tell me which one you want to talk about.`,
      `まず日柱の上の文字、${nameOfStem(stem)}、つまり${image}を見てください。${info.日柱等级信息.知识点T}\n\nカードを開くと四柱すべてが見られます。話したい柱を教えてください。`,
      `먼저 일주의 윗글자를 보세요: ${nameOfStem(stem)}, ${image}. ${info.日柱等级信息.知识点T}\n\n카드를 열면 네 기둥이 모두 보입니다. 어느 기둥이 궁금한지 말씀해 주세요.`,
      `Hãy nhìn chữ trên của trụ ngày trước: ${nameOfStem(stem)}, ${image}. ${info.日柱等级信息.知识点T}\n\nMở thẻ để xem đủ bốn trụ, rồi cho tôi biết bạn muốn nói về trụ nào.`,
    ),
  ];
}

/** `keep` puts the document among those of the person, and gives it back as a message carries it. */
export function* writeDown(
  reading: Reading,
  keep: (document: { title: string; summary: string; text: string }) => MessageResource,
): Iterable<string | MessageResource> {
  // As a generator this does its work piece by piece: the document is kept only when the second
  // piece is asked for. A reply that ends before that has stored nothing.
  const { say, person, image, elements, good } = reading;
  const title = say(
    `${person.nickname}的命盘笔记`,
    `Notes on the chart of ${person.nickname}`,
    `${person.nickname}さんの命式ノート`,
    `${person.nickname} 님의 사주 노트`,
    `Ghi chú lá số của ${person.nickname}`,
  );
  const summary = `${capital(image)} · ${elements(good)}`;
  // The same body as that of the annual report, under another heading. The blank lines separate
  // heading and paragraphs in Markdown.
  const text = `# ${title}\n\n${describeSelf(reading)}\n\n${weighElements(reading)}`;
  yield say(
    '好，我把重点写成一份笔记，你可以留着慢慢看。',
    'Gladly. I have put the essence on a page for you to keep.',
    'わかりました。要点を一枚のノートにまとめました。',
    '좋아요. 핵심을 한 장의 노트로 정리했습니다.',
    'Được chứ. Tôi đã ghi lại những điều chính để bạn giữ.',
  );
  // `keep` has its effect here, between the announcement and the closing words; calling it earlier
  // would store a document that the conversation might never get to show.
  yield keep({ title, summary, text });
  yield say(
    '一个月后再翻出来读一遍，看看哪一句变得更真了。',
    'Read it again in a month, and see which sentence has become truer.',
    'ひと月後にもう一度読んで、どの一文がより本当になったか見てください。',
    '한 달 뒤에 다시 읽으며, 어느 문장이 더 와닿는지 보세요.',
    'Một tháng sau hãy đọc lại, xem câu nào đã đúng hơn.',
  );
}

/**
 * Takes the upper sign of the year and asks what it means to the day master. For 2026 the index is
 * 42, which is 丙午, and its first character 丙 goes to `dayMasterSees`.
 */
export function offerYear({ say, person, dayMasterSees }: Reading, year: number): Pieces {
  // The sixty pillars began anew in 1984.
  const { sense } = dayMasterSees(
    SixtyCycle.fromIndex(year - 1984)
      .getName()
      .charAt(0),
  );
  // The card only offers the report, and nothing is written yet. Its `id` and `data` are what
  // `findInstruction` understands: `profileId` picks the person, and `year` is compared with the
  // birth there, not here.
  return [
    say(
      `${year}年值得好好看一看，${sense}会是其中一条线索。几句话说不完，我可以为你写一份年度报告：`,
      `${year} deserves a proper look. One of its threads is ${sense}. That is more than a few lines can hold, but I can write you a report on the year:`,
      `${year}年は、じっくり見る価値があります。手がかりのひとつは、${sense}。数行では足りないので、年間レポートを書くこともできます。`,
      `${year}년은 찬찬히 볼 만합니다. 실마리 가운데 하나는 ${sense}입니다. 몇 줄로는 모자라니 연간 리포트를 써 드릴 수 있습니다.`,
      `Năm ${year} đáng được xem kỹ. Một trong những manh mối là ${sense}. Vài dòng thì không đủ, nhưng tôi có thể viết cho bạn một báo cáo năm:`,
    ),
    {
      type: 'INSTRUCTION',
      id: ANNUAL_REPORT,
      data: { profileId: person.id, year },
      widget: say(
        `**${year}年度报告** · ${person.nickname}`,
        `**Report on ${year}** · ${person.nickname}`,
        `**${year}年 年間レポート** · ${person.nickname}`,
        `**${year}년 연간 리포트** · ${person.nickname}`,
        `**Báo cáo năm ${year}** · ${person.nickname}`,
      ),
    },
  ];
}
