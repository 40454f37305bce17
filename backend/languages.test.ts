// Holds what the back end writes for people against itself in the other languages.
import { result } from '../src/i18n/locales/en/relationship_match.json';
import { LUCK_DEPTHS } from '../src/chart/luck/luckCycleTypes';
import { basicInfoOf } from './chart/basicInfo';
import { readChart } from './chart/chart';
import { withParticles } from './chart/particles';
import { sayIn, STEM_WORDS } from './chart/words';
import { offerYear, showPerson } from './chat/replies/cards';
import { compareHours } from './chat/replies/hours';
import { readPerson } from './chat/replies/reading';
import {
  describeDay,
  describeSelf,
  describeStem,
  drawCircle,
  greetOthers,
  weighDecision,
  weighElements,
} from './chat/replies/talk';
import { TOPICS } from './chat/replies/topics';
import { BIG5, EUC_JP } from './lib/charsets';
import { Store } from './lib/store';
import { findLuck } from './luckCycles';
import { buildMatch } from './matches/match';
import { meaningOf, NO_TRINE_MEANING, SPIRIT_MEANINGS, TRINE_MEANING } from './matches/words';
import { addProfile, newProfile } from './profiles';
import { REPORT_TYPES } from './reports/reports';
import { reportParagraphs } from './reports/texts';

/** In other words each of these characters turns into 餘 or 於. */
const NAME = '余小于';
const PEOPLE = Array.from({ length: 60 }, (_, birth) => {
  const date = { year: 1950 + birth, month: 1 + (birth % 12), day: 1 + (birth % 28) };
  const solarTime = { ...date, hour: birth % 24, minute: 0 };
  const person = newProfile.parse({ gender: birth % 2, nickname: birth % 2 ? NAME : 'Olivia', solarTime });
  return addProfile(new Store(), 'somebody', person);
});

/** In the same order in every language. */
function textsIn(locale: string): string[] {
  const say = sayIn(locale);
  const texts = Object.keys(result.relationLabels).flatMap((label) => meaningOf(label, say));
  for (const phrase of [...Object.values(SPIRIT_MEANINGS), TRINE_MEANING, NO_TRINE_MEANING]) {
    texts.push(say(...phrase));
  }
  texts.push(...TOPICS.map(({ question }) => say(...question)));
  for (const type of REPORT_TYPES) {
    for (const { title, text } of reportParagraphs(type, locale)) texts.push(title, text);
  }

  const read = (record: unknown) =>
    JSON.stringify(record, (key, value: unknown) => {
      if (!/T$|^(副标题|描述|评语|知识|关系详情|结论|判断)$/.test(key)) return value;
      texts.push(...[value].flat().filter((text) => typeof text === 'string'));
      return value;
    });
  PEOPLE.forEach((profile, index) => {
    read(basicInfoOf(readChart(profile), say));
    const fromDate = { year: 1990 + index, month: 5, day: 3, hour: 4 };
    read(findLuck(profile, { fromDate, luckDepth: LUCK_DEPTHS[4] }, say));
  });
  const [one, other] = PEOPLE.slice(-2).map((profile) => ({ profile }));
  read(buildMatch({ relationType: 'friend', people: [one!, other!], locale }));

  const reading = readPerson({ ...PEOPLE[1]!, isDefault: false }, locale);
  const answers = [greetOthers, describeSelf, weighElements, drawCircle, weighDecision, compareHours];
  texts.push(...answers.map((answer) => answer(reading)), describeDay(reading));
  texts.push(...Object.keys(STEM_WORDS).map((stem) => describeStem(reading, stem)));
  texts.push(
    ...[...showPerson(reading), ...offerYear(reading, 2027)].filter((piece) => typeof piece === 'string'),
  );
  return texts;
}

const english = textsIn('en');
/** Shares, names and markup stand in all of them. */
const marksOf = (text: string) =>
  (text.match(/[\d.]+%|<\/?\w+|Olivia|余小于|```\w*/g) ?? []).sort((a, b) => (a < b ? -1 : 1)).join(' ');
/** What shows that a text was meant for other readers. */
const FOREIGN: Record<string, (text: string) => boolean> = {
  zh: (text) => /[\u3040-\u30ff가-힣]/.test(text),
  'zh-TW': (text) => hasOthersThan(BIG5, text),
  // 罡 belongs to a term, and the charset is older than its use.
  ja: (text) =>
    hasOthersThan(EUC_JP, text.replaceAll('罡', '')) || (text.length > 12 && !/[\u3040-\u30ff]/.test(text)),
  // Characters may explain a word, in brackets.
  ko: (text) => /\p{Script=Han}|\([는가를와로]\)/u.test(text.replace(/\(\p{Script=Han}+\)/gu, '')),
  vi: (text) => /\p{Script=Han}/u.test(text),
};

describe.each(Object.entries(FOREIGN))('in "%s"', (locale, isForeign) => {
  const texts = textsIn(locale);

  it('nothing is left in another language', () => {
    expect(texts).toHaveLength(english.length);
    expect(texts.filter((text, index) => text === english[index])).toEqual([]);
    expect(texts.filter((text) => isForeign(text.replaceAll(NAME, '')))).toEqual([]);
  });

  it('every text holds what the English one holds', () => {
    const pairs = texts.map((text, index) => [text, english[index]!] as const);
    expect(pairs.filter(([text, original]) => marksOf(text) !== marksOf(original))).toEqual([]);
  });
});

it.each([
  ['목은(는) 화을(를) 낳습니다', '목은 화를 낳습니다'],
  ['**상관**이(가) 5%과(와)', '**상관**이 5%와'],
  ['금으로(로), 수으로(로), 물으로(로)', '금으로, 수로, 물로'],
  ['Jun은(는)', 'Jun은(는)'],
])('Korean particles fit the sound before them: %s', (text, spoken) => {
  expect(withParticles(text)).toBe(spoken);
});

function hasOthersThan(characters: ReadonlySet<string>, text: string) {
  return (text.match(/\p{Script=Han}/gu) ?? []).some((character) => !characters.has(character));
}
