// What a period of luck brings: the decade, year, month, day or two hours that a date falls in.
import { Hono } from 'hono';
import { z } from 'zod';
import { Datetime, SixtyCycle, SixtyCycleTime, SolarTerm } from '../src/bazi/rules';
import { LUCK_DEPTHS, type LuckCyclesRequest } from '../src/chart/luck/luckCycleTypes';
import { luckListsOf } from '../src/chart/luck/luckLists';
import { isMinorLuck, minorLuckOf } from '../src/chart/luck/minorLuck';
import type { Profile } from '../src/profiles/types';
import { basicInfoOf } from './chart/basicInfo';
import { readChart } from './chart/chart';
import { sayIn, type Say } from './chart/words';
import { ok, readBody, type Env } from './lib/call';
import { luckChain, type LuckPillar } from './luck/signals';
import { daysOf, ownProfile } from './profiles';

const request = z.object({
  fromDate: z
    .object({
      year: z.int().min(1).max(2998),
      month: z.int().min(1).max(12).optional(),
      day: z.int().min(1).max(31).optional(),
      hour: z.int().min(0).max(23).optional(),
    })
    .refine(({ year, month = 1, day = 1 }) => day <= daysOf(year, month), 'There is no such day'),
  luckDepth: z.literal(LUCK_DEPTHS),
  limit: z.int().min(1).default(1),
});

export const luckCycles = new Hono<Env>().post('/rest/profiles/:id/get-luck-cycles', async (c) => {
  const profile = await ownProfile(c, c.req.param('id'));
  const wanted = await readBody(c, request);
  return ok(c, { results: findLuck(profile, wanted, sayIn(c.req.header('x-locale'))) });
});

/** The chain from the decade down to the wanted level; nothing outside the luck of this life. */
export function findLuck(profile: Profile, wanted: Omit<LuckCyclesRequest, 'limit'>, say: Say) {
  const chart = readChart(profile);
  const depth = LUCK_DEPTHS.indexOf(wanted.luckDepth);
  const { year, month, day, hour } = pillarsAt(wanted, Boolean(profile.autoSouth));
  const decade = decadeOf({ ...profile, basicInfo: basicInfoOf(chart, say) }, year);
  if (!decade) return [];
  const pillars = [decade, SixtyCycle.fromIndex(year - 1984), month, day, hour].slice(0, depth + 1);
  const periods = pillars.flatMap((pillar, index): LuckPillar[] =>
    pillar ? [{ level: LUCK_DEPTHS[index]!, pillar }] : [],
  );
  return [luckChain(chart, periods, say)];
}

/** The luck year that a date falls in, which begins with a solar term, and the pillars within it. */
function pillarsAt({ fromDate, luckDepth }: Omit<LuckCyclesRequest, 'limit'>, south: boolean) {
  const { year, month = 1, day = 1, hour = 12 } = fromDate;
  if (luckDepth === '大运' || luckDepth === '流年') return { year };
  const time = SixtyCycleTime.fromDatetime({
    datetime: new Datetime({
      ...{ year, month, hour: luckDepth === '流时' ? hour : 12 },
      // Months of luck begin between the 3rd and the 9th: by the 20th theirs has begun.
      day: luckDepth === '流月' ? 20 : day,
    }),
    dayAtMidnight: true,
    south,
  });
  const { solarTerm, sixtyCycles } = time;
  return {
    year: solarTerm.index < SolarTerm.openingIndex(south) ? solarTerm.year - 1 : solarTerm.year,
    month: sixtyCycles[1],
    day: sixtyCycles[2],
    hour: sixtyCycles[3],
  };
}

/** Before the first decade each year has a luck of its own, which stands in its place. */
function decadeOf(profile: Profile, year: number): SixtyCycle | undefined {
  const luck = luckListsOf(profile);
  const decade = luck?.daYunLiuNianList.findLast(
    ({ startYear, endYear }) => startYear <= year && year <= endYear,
  );
  if (!decade) return undefined;
  const own = isMinorLuck(decade, luck?.startYunTime) ? minorLuckOf(decade, year, 'none') : decade;
  return SixtyCycle.find(own?.sixtyCycle);
}
