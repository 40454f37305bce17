// What an agent answers. Nobody thinks here: words of the question choose the topic, and without any the topics take
// turns, so that a long conversation shows everything that an agent can send.
import { QUILMAR_TIME_AGENT_ID, QUILMAR_WUXING_AGENT_ID } from '../../../src/chat/engine/AgentIds';
import { sayIn, type Phrase, type Say } from '../../chart/words';
import type { Call } from '../../lib/call';
import { profilesOf } from '../../profiles';
import type { Reply, StreamEvent } from '../generation';
import { messagesIn, type Thread } from '../threads';
import { spoken } from './pace';
import { readPerson } from './reading';
import { greetOthers } from './talk';
import { TOPICS } from './topics';

const SUGGESTED = 3;
/** Turns begin with advice on decisions. */
const FIRST_TURN = 5;
/** Agents for one thing only, by the question that they answer. */
const CALLINGS: Record<string, string> = {
  [QUILMAR_TIME_AGENT_ID]: 'At what time was I born?',
  [QUILMAR_WUXING_AGENT_ID]: 'Which elements do me good?',
};

/** The answer to the newest question of the thread. */
export function replyTo(c: Call, thread: Thread): Reply {
  const locale = c.req.header('x-locale');
  const say = sayIn(locale);
  const asked = messagesIn(c.var.store, thread).filter(({ from }) => from === 'USER');
  const questions = asked.flatMap(({ text }) => text ?? []);
  const question = questions.at(-1) ?? '';
  const topic = topicOf(question) ?? topicOf(CALLINGS[thread.agentId] ?? '') ?? turn(questions.length - 1);

  // Who was attached last; then whom the thread is about; then the user.
  const own = profilesOf(c.var.store, thread.userId);
  const resources = [...(thread.resources ?? []), ...asked.flatMap(({ resource }) => resource ?? [])];
  const person =
    resources.map(({ id }) => own.find((profile) => profile.id === id)).findLast(Boolean) ??
    own.find(({ isDefault }) => isDefault);
  const reading = person && readPerson(person, locale);
  const answer = reading ? topic.answer(reading, question, c) : [invite(say)];
  const place = TOPICS.indexOf(topic);
  const next = Array.from({ length: SUGGESTED }, (_, index) => TOPICS[(place + index + 1) % TOPICS.length]!);

  // One after the other: what an agent makes on the way isn't there before its turn, nor after a stop.
  function* parts(): Iterable<string | StreamEvent> {
    yield { process: say(...LOOKING) };
    yield { process: say(...THINKING) };
    if (reading) yield greetOthers(reading);
    for (const piece of answer) yield typeof piece === 'string' ? piece : { resource: piece };
    yield { questions: next.map((one) => say(...one.question)) };
  }
  return spoken(c.var.replyPace, parts());
}

const LOOKING: Phrase = [
  '正在看命盘',
  'Looking at the chart',
  '命式を見ています',
  '사주를 보는 중',
  'Đang xem lá số',
];
const THINKING: Phrase = [
  '正在整理思路',
  'Thinking it over',
  '考えをまとめています',
  '생각을 정리하는 중',
  'Đang suy nghĩ',
];

/** The first whose words occur in it. */
export const topicOf = (question: string) => TOPICS.find(({ words }) => words.test(question));
const turn = (count: number) => TOPICS[(FIRST_TURN + count) % TOPICS.length]!;

const invite = (say: Say) =>
  say(
    '很高兴认识你。我还不知道你的出生时间，所以看不到你的命盘。先建一份档案，我们再慢慢聊；不确定时辰也没关系。',
    'I’m glad you are here. I don’t know yet when you were born, so I can’t see your chart. Create a profile first, and then we have all the time in the world. It doesn’t matter if you aren’t sure of the hour.',
    'はじめまして。まだ生年月日を知らないので、命式が見えません。まずプロフィールを作ってください。時刻がはっきりしなくても大丈夫です。',
    '반갑습니다. 아직 생년월일을 몰라서 사주를 볼 수 없습니다. 먼저 프로필을 만들어 주세요. 시간이 확실하지 않아도 괜찮습니다.',
    'Rất vui được gặp bạn. Tôi chưa biết ngày giờ sinh của bạn nên chưa xem được lá số. Hãy tạo hồ sơ trước; không chắc giờ sinh cũng không sao.',
  );
