/*
 * Checks the daily guidance from two sides. The first test goes through the HTTP client: it signs
 * in, creates a profile, and compares the score of a day with the one in the luck cycles. The
 * second calls guidanceFor directly for sixty days running and gathers the texts of each language
 * into sets, which it then compares with the English set.
 */
import { addAlmanacDays } from '../src/almanac/engine/date';
import { BIG5 } from './lib/charsets';
import { sayIn } from './chart/words';
import { guidanceFor } from './daily';
import { Store } from './lib/store';
import { testClient } from './lib/testClient';
import { addProfile, newProfile } from './profiles';

const solarTime = { year: 1990, month: 5, day: 4, hour: 8, minute: 0 };

it('answers with the score that the page of the chart shows, for days that somebody has lived', async () => {
  const client = testClient();
  const { accessToken } = await client.signInByCode('a@example.com');
  const post = (path: string, body: object) => client.post(`/rest/profiles${path}`, body, accessToken);
  const { id: profileId } = (await post('', { gender: 0, solarTime })).data;
  // The day has to be even: on odd days `dimensionScores` is empty and there would be no overall
  // score to find.
  const date = { year: 2027, month: 1, day: 2 };

  const { data } = await post('/get-daily', { profileId, date });
  let period = (await post(`/${profileId}/get-luck-cycles`, { fromDate: date, luckDepth: '流日' })).data
    .results[0];
  // Follows the first child at each level down to the day itself, as scoreOf does.
  while (period.children) [period] = period.children;
  const overall = data.dimensionScores.find(({ key }: { key: string }) => key === 'overall');
  expect(overall.score).toBe(period.运势信号.运势计分.综合评分);

  const codeOf = async (id: string, day: number) =>
    (await post('/get-daily', { profileId: id, date: { ...solarTime, day } })).code;
  // Birth was on 4 May: the 3rd is too early, the 4th already counts as lived, and an unknown
  // profile gives 404.
  expect(await Promise.all([codeOf(profileId, 3), codeOf(profileId, 4), codeOf('nobody', 4)])).toEqual([
    40001, 1, 404,
  ]);
});

it('has something to say on every day, in every language', () => {
  const profile = addProfile(new Store(), 'a', newProfile.parse({ gender: 1, solarTime }));
  // Sixty days running, 1 February to 1 April, meet each pillar of the sixty-day cycle once, and
  // so each stem six times.
  const days = Array.from({ length: 60 }, (_, index) =>
    addAlmanacDays({ year: 2027, month: 2, day: 1 }, index),
  );
  const textsIn = (locale: string) => {
    const texts = new Set<string>();
    // Used only to walk the nested answer; the string it makes is dropped. The replacer must
    // return the value, or the walk would go no deeper.
    JSON.stringify(
      days.map((day) => guidanceFor(profile, day, sayIn(locale))),
      (key, value: unknown) => {
        if (typeof value === 'string' && !/^(key|elementKey|hex)$/.test(key)) texts.add(value);
        return value;
      },
    );
    return texts;
  };
  const english = textsIn('en');
  for (const locale of ['zh', 'zh-TW', 'ja', 'ko', 'vi']) {
    expect([...textsIn(locale)].filter((text) => text === '' || english.has(text))).toEqual([]);
  }
  const traditional = new Set([...textsIn('zh-TW')].join(''));
  expect([...traditional].filter((character) => character > '\u3000' && !BIG5.has(character))).toEqual([]);
});
