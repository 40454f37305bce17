// What agents can be asked about.
import type { MessageResource } from '../../../src/chat/engine/types';
import type { Phrase } from '../../chart/words';
import type { Call } from '../../lib/call';
import { addAsset } from '../../assets';
import { assetResource } from '../assets';
import { offerYear, showPerson, writeDown } from './cards';
import { compareHours } from './hours';
import type { Reading } from './reading';
import { describeDay, describeSelf, drawCircle, weighDecision, weighElements } from './talk';

/**
 * Topics are tried in the order of TOPICS, so a new one must be placed with care: its words may
 * take questions away from those after it. Its own suggested question has to match its words in
 * all five languages, and none of the words of earlier topics, or the suggestion would lead to
 * another answer.
 */
export interface Topic {
  /** Suggested after other topics, and answered with this one. */
  question: Phrase;
  /**
   * One pattern covers all languages. \b only knows ASCII letters, digits and the underscore, so
   * it helps with English words but finds no boundary between Chinese, Japanese or Korean
   * characters. Leave out the g flag, with which a shared pattern remembers its position between
   * tests.
   */
  words: RegExp;
  /**
   * The pieces come in the order of the iterable. A bare string is iterable too, one character at
   * a time, which is why topics with a single text wrap it in an array.
   */
  answer(reading: Reading, question: string, c: Call): Iterable<string | MessageResource>;
}

/** The first whose words occur in a question is its own. */
export const TOPICS: readonly Topic[] = [
  {
    question: [
      '我的日主说明了什么？',
      'What does my Day Master say about me?',
      '私の日主は何を表していますか？',
      '제 일간은 무엇을 말해 주나요?',
      'Nhật chủ của tôi nói lên điều gì?',
    ],
    words: /day master|character|日主|性格|일간|성격|nhật chủ|tính cách/i,
    answer: (reading) => [describeSelf(reading)],
  },
  {
    question: [
      '能帮我写成一份笔记吗？',
      'Can you write that down for me?',
      'ノートにまとめてもらえますか？',
      '노트로 정리해 주실래요?',
      'Bạn ghi chú lại giúp tôi được không?',
    ],
    words: /write|document|notes?\b|笔记|筆記|文档|文件|ノート|노트|문서|ghi chú|tài liệu/i,
    // writeDown supplies the title, summary and text; the callback stores them as an asset of the
    // profile's owner and turns that into a resource for the chat. The full text goes to
    // appScreen, while the widget gets only the title and summary.
    answer: (reading, _, c) =>
      writeDown(reading, ({ title, summary, text }) =>
        assetResource(
          addAsset(c.var.store, reading.person.userId, {
            name: title,
            type: 'DOCUMENT',
            appScreen: text,
            widget: `**${title}**\n\n${summary}`,
            data: {
              typeName: reading.say('笔记', 'Notes', 'ノート', '노트', 'Ghi chú'),
              profileName: reading.person.nickname,
              title,
              summary,
            },
          }),
        ),
      ),
  },
  {
    question: [
      '能画张图给我看吗？',
      'Can you draw me a diagram?',
      '図にしてもらえますか？',
      '그림으로 보여 주실래요?',
      'Bạn vẽ sơ đồ cho tôi xem được không?',
    ],
    words: /diagram|draw|画|畫|図|그림|sơ đồ|\bvẽ/i,
    // Stands before the topic of the elements, so "draw my elements" gets the diagram and not the
    // table.
    answer: (reading) => [drawCircle(reading)],
  },
  {
    question: [
      '你看的是哪份档案？',
      'Which profile are you reading?',
      'どのプロフィールを見ていますか？',
      '어떤 프로필을 보고 있나요?',
      'Bạn đang xem hồ sơ nào?',
    ],
    words: /profile|档案|檔案|プロフィール|프로필|hồ sơ/i,
    answer: (reading) => showPerson(reading),
  },
  {
    question: [
      '哪些五行对我有益？',
      'Which elements do me good?',
      'どの五行が私の助けになりますか？',
      '어떤 오행이 저에게 도움이 되나요?',
      'Ngũ hành nào có lợi cho tôi?',
    ],
    words: /elements?\b|五行|오행|ngũ hành/i,
    answer: (reading) => [weighElements(reading)],
  },
  {
    question: [
      '什么样的工作适合我？',
      'Which kind of work suits me?',
      'どんな仕事が私に合いますか？',
      '어떤 일이 저에게 맞나요?',
      'Công việc nào hợp với tôi?',
    ],
    words: /work|jobs?\b|money|love|工作|换|換|财|財|感情|仕事|恋|일이|직장|사랑|công việc|tình yêu|tiền/i,
    answer: (reading) => [weighDecision(reading)],
  },
  {
    question: [
      '今年我要留意什么？',
      'What does this year hold for me?',
      '今年は何に気をつければいいですか？',
      '올해는 무엇을 조심해야 하나요?',
      'Năm nay tôi nên lưu ý điều gì?',
    ],
    words: /year|annual|\b(19|20)\d\d\b(?!-\d)|\d年|今年|明年|流年|年度|올해|내년|năm nay|năm sau/i,
    // "What about 2031?" gives 2031; without such a number the current year is used. The lookahead
    // in words turns down a year that is followed by a hyphen and a digit, so "2031-05-06" is left
    // to the topic of the day below.
    answer: (reading, question) => [
      ...offerYear(reading, Number(/(19|20)\d\d/.exec(question)?.[0] ?? new Date().getFullYear())),
    ],
  },
  {
    question: [
      '我今天运势怎么样？',
      'How will my day be?',
      '今日の運勢はどうですか？',
      '오늘 운세는 어떤가요?',
      'Hôm nay của tôi thế nào?',
    ],
    words: /today|my day|\d{4}-\d\d-\d\d|今天|今日|오늘|hôm nay/i,
    answer: (reading, question) => [describeAskedDay(reading, question)],
  },
  {
    question: [
      '我是几点出生的？',
      'At what time was I born?',
      '私は何時に生まれましたか？',
      '저는 몇 시에 태어났나요?',
      'Tôi sinh lúc mấy giờ?',
    ],
    words: /\bborn\b|birth time|时辰|時辰|几点|幾點|出生时间|出生時間|何時|생시|몇 시|giờ sinh|mấy giờ/i,
    answer: (reading) => [compareHours(reading)],
  },
];

/** Today, unless the question names another day. */
function describeAskedDay(reading: Reading, question: string): string {
  // Without a date in the question, day is undefined, the string below can't be parsed, and NaN
  // leads to today's answer. A month such as 13 ends the same way.
  const [day] = /\d{4}-\d\d-\d\d/.exec(question) ?? [];
  // A time without an offset is read as local time, which fits the local date that pillarOfDay
  // takes from it. A date alone would be read as UTC and could fall on the neighbouring day.
  const noon = Date.parse(`${day}T12:00:00`);
  // The date is passed on as the label too, so that the answer doesn't call it "Today".
  return Number.isNaN(noon) ? describeDay(reading) : describeDay(reading, noon, day);
}
