// The guidance for one day of one person's life, reckoned from their chart and the pillar of the day.
import { Hono } from 'hono';
import { z } from 'zod';
import { countAlmanacDays } from '../src/almanac/engine/date';
import { toSolarDay } from '../src/almanac/engine/chineseLunar';
import type { WuXingName } from '../src/bazi/Bazi';
import { HeavenStem } from '../src/bazi/rules';
import type { LuckCycleNode } from '../src/chart/luck/luckCycleTypes';
import type { Profile } from '../src/profiles/types';
import { favourableElements } from './chart/advice';
import { readChart } from './chart/chart';
import { dayMasterStrength } from './chart/energies';
import { capital, englishElement, ja, ko, sayIn, vi, type Say } from './chart/words';
import {
  ACTIVITIES,
  ANY_DAY,
  COLOURS_HELP,
  DIMENSION_ADVICE,
  ELEMENT_WORDS,
  ELEMENTS_HELP,
  VERDICTS,
  WISDOM,
} from './daily/words';
import { ok, readBody, refuse, type Env } from './lib/call';
import { findLuck } from './luckCycles';
import { daysOf, ownProfile } from './profiles';

const NO_GUIDANCE = 40001;

const request = z.object({
  profileId: z.string(),
  date: z
    .object({ year: z.int().min(1).max(2998), month: z.int().min(1).max(12), day: z.int().min(1).max(31) })
    .refine(({ year, month, day }) => day <= daysOf(year, month), 'There is no such day'),
});
type Day = z.output<typeof request>['date'];

export const daily = new Hono<Env>().post('/rest/profiles/get-daily', async (c) => {
  const { profileId, date } = await readBody(c, request);
  const profile = await ownProfile(c, profileId);
  // The day of birth gives 0 and is let through; only earlier days are negative.
  if (countAlmanacDays(profile.solarTime, date) < 0) return refuse(NO_GUIDANCE, 'Not born yet');
  return ok(c, guidanceFor(profile, date, sayIn(c.req.header('x-locale'))));
});

/**
 * The motto follows from the stem of the day, the scores from the luck cycles, and the elements
 * and colours from the chart or the person's own choice, so those stay the same from day to day.
 * It needs neither request nor store, which lets a test call it directly.
 */
export function guidanceFor(profile: Profile, date: Day, say: Say) {
  const chart = readChart(profile);
  const day = toSolarDay(date).getSixtyCycleDay();
  // The calendar and the chart have stems of their own; the index carries the one over to the
  // other.
  const god = chart.me.getTenGod(HeavenStem.fromIndex(day.getSixtyCycle().getHeavenStem().getIndex()));
  const [motto, meaning] = WISDOM[god]!;

  const overall = scoreOf(profile, date, say);
  // Each list is one string, searched for the name of the god. A match adds 10, up to 100: an
  // overall of 60 gives 70, and 95 gives 100.
  const lifted = (gods: string) => Math.min(100, overall + (gods.includes(god) ? 10 : 0));
  const scores = {
    love: lifted(profile.gender === 1 ? '正财 偏财' : '正官 七杀'),
    wealth: lifted('正财 偏财'),
    career: lifted('正官 七杀'),
    health: lifted('正印 偏印'),
    overall,
  };
  const readingOf = (key: keyof typeof scores) => {
    // Bands are 17 points wide: 0 to 16 is band 1, 70 is band 5, and 85 to 100 is band 6. The
    // score must not be negative, or the band would fall below 1 and find no verdict.
    const band = Math.min(6, 1 + Math.floor(scores[key] / 17));
    const label = say(...VERDICTS[band - 1]!);
    // Two bands share a piece of advice: 1 and 2 take the first, 3 and 4 the second, 5 and 6 the
    // third.
    return { key, label, description: say(...DIMENSION_ADVICE[key][Math.ceil(band / 2) - 1]!), band };
  };

  const advice = favourableElements(chart, dayMasterStrength(chart, say).日主强弱, say).综合推荐;
  // The person's own choice comes before the chart's advice, but an empty list counts as no
  // choice.
  const chosen = profile.overrides?.favorableElements;
  const elements = (chosen?.length ? chosen : advice.喜用五行) as readonly WuXingName[];
  // Keeps the order and length of `elements`, because the answer pairs the two by index further
  // down.
  const words = elements.map((element) => ELEMENT_WORDS[element]);
  const colours = words.map(({ key, colour }) => ({
    key: colour.key,
    name: say(...colour.name),
    ...(colour.hex && { hex: colour.hex }),
    elementKey: key,
  }));

  return {
    wisdom: say(...motto),
    wisdomDescription: say(...meaning),
    dimensions: (['love', 'wealth', 'career', 'health'] as const).map(readingOf),
    // The app shows the one or the other: so both can be seen.
    dimensionScores:
      date.day % 2 === 0
        ? (['love', 'wealth', 'career', 'overall'] as const).map((key) => {
            // This list has `overall` where `dimensions` has `health`, and carries the score
            // itself instead of the band.
            const { label, description } = readingOf(key);
            return { key, score: scores[key], label, description };
          })
        : [],
    actionSupport: {
      recommended: activities(day.getRecommends(), 'recommended', say),
      avoid: activities(day.getAvoids(), 'avoid', say),
      elements: {
        values: elements.map((element, index) => ({ key: words[index]!.key, name: nameOf(element, say) })),
        description: say(...ELEMENTS_HELP),
      },
      colors: { values: colours, description: say(...COLOURS_HELP) },
    },
    wuxingColor: colours.map(({ name }) => name),
    wuxingThing: Object.fromEntries(words.map(({ key, thing }) => [key, say(...thing)])),
  };
}

/** What the page of the chart says of the same day. */
function scoreOf(profile: Profile, date: Day, say: Say): number {
  // The luck comes as a tree, from long periods down to days. With nothing found, `period` stays
  // undefined and the score falls back to 50.
  let [period]: (LuckCycleNode | undefined)[] = findLuck(profile, { fromDate: date, luckDepth: '流日' }, say);
  while (period?.children?.[0]) period = period.children[0];
  // Nobody's luck reaches further than their decades.
  const score = Number(period?.运势信号?.运势计分?.综合评分 ?? 50);
  // The bands in guidanceFor rely on this range: -5 would give band 0, which has no verdict.
  return Math.min(100, Math.max(0, score));
}

/**
 * Gives two entries whatever the almanac says: with none known both come from ANY_DAY, with one
 * known the first of ANY_DAY follows it, and with more the almanac's first two stand alone.
 */
function activities(found: readonly { getName(): string }[], kind: keyof typeof ANY_DAY, say: Say) {
  // Names without a text are dropped here, which is what makes the `!` on the next line hold.
  const names = found.map((activity) => activity.getName()).filter((name) => name in ACTIVITIES);
  const known = names.map((name) => ({ key: name, text: say(...ACTIVITIES[name]!) }));
  const others = ANY_DAY[kind].map((phrase, index) => ({ key: `${kind}_${index}`, text: say(...phrase) }));
  return [...known, ...others].slice(0, 2);
}

/**
 * The arguments stand in the order of a Phrase: Chinese, English, Japanese, Korean, Vietnamese.
 */
const nameOf = (element: WuXingName, say: Say) =>
  say(element, capital(englishElement(element)), ja(element), ko(element), vi(element));
