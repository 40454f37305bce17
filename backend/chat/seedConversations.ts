// What the people of the seed have talked about with the agents. It is told in the language of whoever first looks.
import type { MessageResource } from '../../src/chat/engine/types';
import { sayIn, STEM_WORDS, type Say } from '../chart/words';
import type { Call } from '../lib/call';
import type { Store } from '../lib/store';
import { profilesOf } from '../profiles';
import { memoryOf } from './memories';
import { readPerson, type Person, type Reading } from './replies/reading';
import { describeDay, describeSelf, describeStem, greetOthers } from './replies/talk';
import { addMessage, addThread } from './threads';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
/** Longer than any page of messages, together with the answers. */
const LONG_TALK = 150;

/**
 * The time is that of the question, in milliseconds; talk derives the time of the answer from it.
 */
type Exchange = [question: string, answer: string, at: number];

/**
 * Holds a mark for each user whose conversations are still to be written. Seeding only sets the
 * mark, because the language isn't known before a request brings it.
 */
const untold = (store: Store) => store.table<{ userId: string }>('untoldConversations');
export const seedConversations = (store: Store, userId: string) => void untold(store).set(userId, { userId });

export function tellConversations(c: Call, userId: string): void {
  const { store } = c.var;
  // Deleting the mark is also the test for it, so later calls return at once and nothing is told
  // twice.
  if (!untold(store).delete(userId)) return;
  const locale = c.req.header('x-locale');
  const say = sayIn(locale);
  // The first profile counts as the user's own, so this relies on the order of profilesOf. Without
  // any profile, only the memory and the talk of love are written.
  const [own, ...others] = profilesOf(store, userId);
  if (own) talkDaily(store, readPerson(own, locale));
  memoryOf(store, userId).memory = [
    say(
      '喜欢先听结论，再听理由',
      'Likes to hear the answer first, and then the reasons',
      '結論を先に、理由はあとで聞きたい',
      '결론을 먼저, 이유는 나중에 듣고 싶어 함',
      'Thích nghe câu trả lời trước, lý do sau',
    ),
    say(
      '早上散步时想事情',
      'Thinks best on morning walks',
      '朝の散歩で考えごとをする',
      '아침 산책 때 생각을 정리함',
      'Hay suy nghĩ khi đi dạo buổi sáng',
    ),
  ];
  // The first of the others was talked about two days ago, the next three days ago, and so on, so
  // no two of these threads start together.
  others.forEach((person, index) => talkAbout(store, person, Date.now() - (index + 2) * DAY_MS, locale));
  talkOfLove(store, userId, say);
}

const dailyChat = (say: Say) =>
  say('日常闲聊', 'Daily Chat', '日々のおしゃべり', '일상 대화', 'Trò chuyện hằng ngày');

/** A course in the ten stems on the first day, and then every day the same question. */
function talkDaily(store: Store, reading: Reading) {
  const { say, person } = reading;
  const stems = Object.keys(STEM_WORDS);
  const days = LONG_TALK - stems.length;
  // With ten stems there are 150 - 10 = 140 days, so the course starts 141 days ago. The last
  // daily question then falls on start + 140 days, which is yesterday, and today's is left for the
  // user to ask.
  const start = Date.now() - (days + 1) * DAY_MS;
  const lessons = stems.map((stem, index): Exchange => {
    const name = reading.nameOfStem(stem);
    const question = say(
      `${name}是什么样的？`,
      `What is ${name} like?`,
      `${name}はどんなものですか？`,
      `${name}은(는) 어떤 것인가요?`,
      `${name} là như thế nào?`,
    );
    // One minute apart, so all lessons are over long before the first daily question a day later.
    return [question, describeStem(reading, stem), start + index * MINUTE_MS];
  });
  const question = say(
    '我今天运势怎么样？',
    'How will my day be?',
    '今日の運勢はどうですか？',
    '오늘 운세는 어떤가요?',
    'Hôm nay của tôi thế nào?',
  );
  const daily = Array.from({ length: days }, (_, index): Exchange => {
    const at = start + (index + 1) * DAY_MS;
    // The same time serves for the day described and for the message, so "Today" in the text is
    // true of the date it is stored under.
    return [question, describeDay(reading, at), at];
  });
  talk(store, person.userId, { agentId: 'quilmar', title: dailyChat(say) }, [...lessons, ...daily]);
}

function talkAbout(store: Store, person: Person, at: number, locale: string | undefined) {
  const reading = readPerson(person, locale);
  const { say } = reading;
  const { id, nickname, userId } = person;
  // Without "as const" the type would widen to string and no longer fit a MessageResource.
  const resource = { type: 'PROFILE', id } as const;
  const title = say(
    `${nickname}的命盘解读`,
    `Reading of ${nickname}`,
    `${nickname}さんの命式`,
    `${nickname} 님의 사주 풀이`,
    `Luận giải ${nickname}`,
  );
  const question = say(
    `${nickname}的日主是哪个？`,
    `Which one is the Day Master of ${nickname}?`,
    `${nickname}さんの日主は何ですか？`,
    `${nickname} 님의 일간은 무엇인가요?`,
    `Nhật chủ của ${nickname} là gì?`,
  );
  const about = { agentId: 'quilmar', title, tags: [id], resources: [resource] };
  // The profile is listed in the thread and also sent as its first message, ahead of the question.
  talk(store, userId, about, [[question, greetOthers(reading) + describeSelf(reading), at]], resource);
}

function talkOfLove(store: Store, userId: string, say: Say) {
  const question = say(
    '我们的命盘合得来吗？',
    'Do our charts go together?',
    '私たちの命式は合いますか？',
    '우리 사주는 잘 맞나요?',
    'Lá số của chúng tôi có hợp nhau không?',
  );
  const answer = say(
    '把对方的档案也给我看看，我们一起对照。',
    'Show me the other profile too, and we compare them together.',
    'お相手のプロフィールも見せてください。一緒に比べてみましょう。',
    '상대의 프로필도 보여 주세요. 함께 비교해 봅시다.',
    'Cho tôi xem hồ sơ của người kia nữa, rồi ta cùng so sánh.',
  );
  const about = { agentId: 'yue', title: dailyChat(say) };
  talk(store, userId, about, [[question, answer, Date.now() - 10 * DAY_MS]]);
}

function talk(
  store: Store,
  userId: string,
  about: Parameters<typeof addThread>[2],
  exchanges: Exchange[],
  resource?: MessageResource,
) {
  // With no exchanges this is undefined, and addThread falls back to the current time.
  const start = exchanges[0]?.[2];
  const thread = addThread(store, userId, about, start);
  // Shares its time with the first question. addMessage then moves the question one millisecond
  // on, so the resource stays first.
  if (resource) addMessage(store, thread, { from: 'USER', type: 'RESOURCE', resource }, start);
  for (const [question, answer, at] of exchanges) {
    addMessage(store, thread, { from: 'USER', type: 'TEXT', text: question }, at);
    // The answer follows after 15 seconds, well before the next lesson a minute later. Exchanges
    // must come oldest first, since addMessage never dates a message before the newest one in its
    // thread.
    addMessage(store, thread, { from: 'AI', type: 'TEXT', text: answer }, at + MINUTE_MS / 4);
  }
}
