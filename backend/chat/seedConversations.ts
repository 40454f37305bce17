// What the people of the seed have talked about with the agents.
import { getWuXingFromTiangan } from '../../src/bazi/Bazi';
import type { MessageResource } from '../../src/chat/engine/types';
import { englishElement, STEM_WORDS, type Say } from '../chart/words';
import type { Store } from '../lib/store';
import { addMessage, addThread } from './threads';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

interface Person {
  id: string;
  userId: string;
  nickname: string;
  /** The pillars in one text. */
  bazi: string;
}
type Exchange = [question: string, answer: string];

/** For the owner of these profiles, the first of which is their own. */
export function seedConversations(store: Store, [own, ...others]: Person[], say: Say) {
  if (!own) return;
  const { userId } = own;
  const now = Date.now();

  // A course in BaZi, longer than a page of messages.
  const stems = Object.keys(STEM_WORDS).map((stem): Exchange => [
    say(`${stem}是什么样的？`, `What is ${stem} like?`),
    describeStem(stem, say),
  ]);
  const lessons = { agentId: 'quilmar', title: say('日常闲聊', 'Daily Chat') };
  const dayMaster = aboutDayMaster(say('我的日主是哪个？', 'Which one is my Day Master?'), own, say);
  talk(store, userId, lessons, [...basics(say), ...stems, dayMaster], now - DAY_MS);

  others.forEach((person, index) => {
    const { id, nickname } = person;
    const resource = { type: 'PROFILE', id } as const;
    const title = say(`${nickname}的命盘解读`, `Reading of ${nickname}`);
    const reading = { agentId: 'quilmar', title, tags: [id], resources: [resource] };
    const question = say(`${nickname}的日主是哪个？`, `Which one is the Day Master of ${nickname}?`);
    const start = now - (index + 2) * DAY_MS;
    talk(store, userId, reading, [aboutDayMaster(question, person, say)], start, resource);
  });

  const love = { agentId: 'yue', title: say('日常闲聊', 'Daily Chat') };
  talk(store, userId, love, [aboutLove(say)], now - 10 * DAY_MS);
}

function talk(
  store: Store,
  userId: string,
  about: Parameters<typeof addThread>[2],
  exchanges: Exchange[],
  start: number,
  resource?: MessageResource,
) {
  const thread = addThread(store, userId, about, start);
  if (resource) addMessage(store, thread, { from: 'USER', type: 'RESOURCE', resource }, start);
  exchanges.forEach(([question, answer], index) => {
    const at = start + index * MINUTE_MS;
    addMessage(store, thread, { from: 'USER', type: 'TEXT', text: question }, at);
    addMessage(store, thread, { from: 'AI', type: 'TEXT', text: answer }, at + MINUTE_MS / 4);
  });
}

const basics = (say: Say): Exchange[] => [
  [
    say('八字到底是什么？', 'What is BaZi, really?'),
    say(
      '出生的年、月、日、时各成一柱，每柱一个天干、一个地支，合起来正好八个字。',
      'Year, month, day and hour of a birth make a pillar each, of one stem and one branch: eight characters in all.',
    ),
  ],
  [
    say('天干有哪些？', 'Which stems are there?'),
    say(
      '十个：**甲乙丙丁戊己庚辛壬癸**。两个一组，分属木、火、土、金、水，一阳一阴。',
      'Ten: **甲乙丙丁戊己庚辛壬癸**. Two for each of wood, fire, earth, metal and water, one yang and one yin.',
    ),
  ],
  [
    say('五行怎么相生？', 'How do the elements feed each other?'),
    say(
      '木生火，火生土，土生金，金生水，水生木。',
      'Wood feeds fire, fire earth, earth metal, metal water, and water wood.',
    ),
  ],
  [
    say('那相克呢？', 'And how do they control each other?'),
    say(
      '木克土，土克水，水克火，火克金，金克木。',
      'Wood controls earth, earth water, water fire, fire metal, and metal wood.',
    ),
  ],
  [
    say('那就一个一个讲讲天干吧。', 'Then tell me about the stems, one by one.'),
    say('好，想先听哪一个？', 'Gladly. Which one first?'),
  ],
];

const aboutLove = (say: Say): Exchange => [
  say('我们的命盘合得来吗？', 'Do our charts go together?'),
  say(
    '把对方的档案也给我看看，我们一起对照。',
    'Show me the other profile too, and we compare them together.',
  ),
];

/** The day master is the stem of the third pillar. */
function aboutDayMaster(question: string, { bazi }: Person, say: Say): Exchange {
  const stem = bazi.charAt(4);
  return [question, say(`是${stem}。`, `It is ${stem}. `) + describeStem(stem, say)];
}

function describeStem(stem: string, say: Say): string {
  const element = getWuXingFromTiangan(stem) ?? '';
  const words = STEM_WORDS[stem];
  if (!words) return element;
  const verse = say(...words.poem).replace(/^/gm, '> ');
  return say(
    `${stem}属${element}，好比${words.image[0]}：${words.nature[0]}。\n\n${verse}`,
    `${stem} is ${englishElement(element)}, like ${words.image[1]}. ${words.nature[1]}.\n\n${verse}`,
  );
}
