// Parts of a day in the user's language, as several pages show them.
import type { AlmanacText } from './almanacText';
import {
  getVietnameseCalendarResult,
  type AlmanacDayModel,
  type Luck,
  type VietnameseCalendarResult,
} from './engine';

/** The pillars of year, month and day, and the animal of the year. */
export const cycleNames = (
  { sixtyCycles, zodiac }: Pick<AlmanacDayModel, 'sixtyCycles' | 'zodiac'>,
  { sixtyCycle, term }: AlmanacText,
) => ({
  year: sixtyCycle(sixtyCycles.year),
  month: sixtyCycle(sixtyCycles.month),
  day: sixtyCycle(sixtyCycles.day),
  zodiac: term('zodiac', zodiac),
});

/** In one line, or the sign for nothing. */
export const listText = (names: readonly string[], { text }: AlmanacText): string =>
  names.join(' · ') || text('ui.empty');

/** The gods of one luck that have a name in the user's language. */
export const godNames = (
  gods: AlmanacDayModel['gods'],
  wanted: Luck,
  { optionalTerm }: AlmanacText,
): string[] => gods.flatMap(({ name, luck }) => (luck === wanted ? (optionalTerm('gods', name) ?? []) : []));

/** Activities that have a name in the user's language. */
export const tabooNames = (taboos: readonly string[], { optionalTerm }: AlmanacText): string[] =>
  taboos.flatMap((taboo) => optionalTerm('taboos', taboo) ?? []);

export const adviseVietnamese = ({ vietnameseLunar, sixtyCycles, dayMeta }: AlmanacDayModel) =>
  getVietnameseCalendarResult({
    ...dayMeta,
    lunarMonth: vietnameseLunar.month,
    lunarDay: vietnameseLunar.day,
    daySixtyCycle: sixtyCycles.day,
  });

export const vietnameseActivityNames = (
  activities: VietnameseCalendarResult['recommends'],
  { text }: AlmanacText,
): string[] => activities.map((activity) => text(`vietnamese.activities.${activity}`));

/** Where the fetus god stays on the day. */
export const fetusText = (fetus: AlmanacDayModel['dayMeta']['fetus'], { text, term }: AlmanacText): string =>
  text('templates.fetus', {
    heavenStem: term('fetusLocations', fetus.heavenStem),
    earthBranch: term('fetusLocations', fetus.earthBranch),
    side: text(`sides.${fetus.side}`),
    direction: term('directions', fetus.direction),
  });

/** Keeps a line from ending within a Chinese name: lists of them then break only between two. */
export const unbroken = (name: string): string => [...name].join('\u2060');
