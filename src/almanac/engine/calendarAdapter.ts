// Everything that the almanac shows of a day, and the little that a month grid shows of it. The Korean and Vietnamese
// calculations move solar terms and what hangs on them; the rest is the Chinese calendar in every language.
import {
  MinorRen,
  SixStar,
  SixtyCycle,
  SixtyCycleDay,
  TwelveStar,
  type EarthBranch,
  type HeavenStem,
} from 'tyme4ts';
import { getDayName } from '@/bazi/dates/lunarNames';
import { getChineseLunarDay, toSolarDay, type ChineseLunarDay } from './chineseLunar';
import { formatAlmanacDateKey, getAlmanacWeekday, getIsoWeek, getMonthGridDates } from './date';
import { getAlmanacEvents, getWorkSchedule } from './holidays';
import {
  getKoreanCalendarContext,
  getKoreanSelectionReferences,
  getKoreanSonDirection,
  isKoreanBokdanDay,
  KOREAN_ALMANAC_SOURCES,
  KOREAN_ALMANAC_TIME_ZONE,
} from './korean';
import { getMoonPhase } from './moon';
import { mergeOfficialCalendarEvents } from './officialCalendar';
import { getDogDay, toNamedDay } from './seasons';
import { getChineseSolarTermContext } from './solarTerms';
import type {
  AlmanacCalculationOptions,
  AlmanacDate,
  AlmanacDayModel,
  AlmanacHour,
  AlmanacMonthCell,
  HolidayProvider,
  HolidayRegion,
  Luck,
  OfficialCalendarProvider,
} from './types';
import { getVietnameseCalendarContext, getVietnameseLunarDate } from './vietnamese';

/**
 * Works out the full model of one day. Lunar date and term come from reckon, the day pillar
 * straight from the solar day, and most of the rest is read off these. The calendar system is
 * chosen in options; regions affect nothing but events and work.
 */
export function getAlmanacDayModel(
  date: AlmanacDate,
  regions: readonly HolidayRegion[],
  holidayProvider: HolidayProvider = getAlmanacEvents,
  options: AlmanacCalculationOptions = {},
  officialProvider?: OfficialCalendarProvider,
): AlmanacDayModel {
  const { chinese, lunar, term, korean, vietnamese } = reckon(date, options);
  const weekday = getAlmanacWeekday(date);
  const solarDay = toSolarDay(date);
  const dayCycle = solarDay.getSixtyCycleDay().getSixtyCycle();
  // Built from the month pillar of the chosen calculation, not the library's own. Year pillar and
  // duty are read from here and so move with the solar term, while the day pillar stays the same
  // in every system.
  const pillars = new SixtyCycleDay(solarDay, term.sixtyCycleMonth, dayCycle);
  const branch = dayCycle.getEarthBranch();
  // The order within sixtyCycles matters: the Vietnamese pillars are spread after year and month
  // to replace them, and the day comes last. For the other systems the spread adds nothing. The
  // Korean block is left out entirely unless that system was asked for.
  return {
    date,
    dateKey: formatAlmanacDateKey(date),
    weekday,
    weekOfYear: getIsoWeek(date),
    lunar: { ...lunar, dayName: getDayName(lunar.day) },
    vietnameseLunar: vietnamese?.lunar ?? getVietnameseLunarDate(date),
    sixtyCycles: {
      year: pillars.getYear().getName(),
      month: pillars.getMonth().getName(),
      ...vietnamese?.displaySixtyCycles,
      day: dayCycle.getName(),
    },
    zodiac: vietnamese?.zodiac ?? pillars.getYear().getEarthBranch().getZodiac().getName(),
    sixStar: getSixStar(chinese),
    minorRen: MinorRen.fromIndex(sixDayIndex(chinese)).getName(),
    nineStar: solarDay.getNineStar().toString(),
    solarTerm: term.eventName,
    seasonalCalendar: {
      solarTerm: { name: term.currentName, day: term.day },
      dogDay: getDogDay(date),
      plumRainDay: toNamedDay(solarDay.getPlumRainDay()),
      nineDay: toNamedDay(solarDay.getNineDay()),
      phenology: toNamedDay(solarDay.getPhenologyDay()),
      phase: getMoonPhase(date),
    },
    events: mergeOfficialCalendarEvents(holidayProvider(date, regions), date, regions, officialProvider),
    workSchedule: getWorkSchedule(date, regions, officialProvider),
    recommends: pillars.getRecommends().map((activity) => activity.getName()),
    avoids: pillars.getAvoids().map((activity) => activity.getName()),
    hours: getHours(dayCycle),
    directions: getDirections(dayCycle.getHeavenStem()),
    clash: getClash(branch),
    dayMeta: getDayMeta(pillars),
    gods: pillars.getGods().map((god) => ({ name: god.getName(), luck: toLuck(god) })),
    ...(korean && {
      korean: {
        timeZone: options.timeZone ?? KOREAN_ALMANAC_TIME_ZONE,
        sonDirection: getKoreanSonDirection(lunar.day),
        isBokdanDay: isKoreanBokdanDay(weekday, branch.getName()),
        selectionReferences: getKoreanSelectionReferences(lunar.day, weekday, branch.getName()),
        sources: KOREAN_ALMANAC_SOURCES,
      },
    }),
  };
}

/** The 42 days of a month grid. They are many, so each is asked for nothing that the grid doesn't show. */
export function getAlmanacMonthCells(
  year: number,
  month: number,
  regions: readonly HolidayRegion[],
  holidayProvider: HolidayProvider = getAlmanacEvents,
  weekStartsOn = 1,
  options: AlmanacCalculationOptions = {},
  officialProvider?: OfficialCalendarProvider,
): AlmanacMonthCell[] {
  // The grid usually reaches into the neighbouring months, which inCurrentMonth tells apart.
  // weekStartsOn 1 is Monday, 0 is Sunday.
  return getMonthGridDates(year, month, weekStartsOn).map((date) => {
    const { chinese, lunar, term, korean, vietnamese } = reckon(date, options);
    // Fields of a calendar that wasn't asked for are filled with 0 or null instead of being
    // calculated. Month 0 and day 0 thus mean that there is no Vietnamese date here, whereas the
    // day model works one out for every system.
    return {
      date,
      dateKey: formatAlmanacDateKey(date),
      inCurrentMonth: date.year === year && date.month === month,
      model: {
        weekday: getAlmanacWeekday(date),
        lunar: { month: lunar.month, day: lunar.day, dayName: getDayName(lunar.day) },
        vietnameseLunar: { month: vietnamese?.lunar.month ?? 0, day: vietnamese?.lunar.day ?? 0 },
        sixStar: getSixStar(chinese),
        solarTerm: term.eventName,
        dogDay: korean ? getDogDay(date) : null,
        events: mergeOfficialCalendarEvents(holidayProvider(date, regions), date, regions, officialProvider),
        workSchedule: getWorkSchedule(date, regions, officialProvider),
        koreanSonDirection: korean ? getKoreanSonDirection(lunar.day) : null,
      },
    };
  });
}

/** The lunar date and the solar term of a day by the calendar asked for, with the Chinese lunar day beside them. */
function reckon(date: AlmanacDate, { calendarSystem, timeZone }: AlmanacCalculationOptions) {
  // At most one of the two contexts is set; with neither, everything below is Chinese.
  const korean = calendarSystem === 'korean' ? getKoreanCalendarContext(date, timeZone) : undefined;
  const vietnamese =
    calendarSystem === 'vietnamese' ? getVietnameseCalendarContext(date, timeZone) : undefined;
  // Needed in every system, because the six-day series count by the Chinese lunar date even when
  // another one is shown.
  const chinese = getChineseLunarDay(date);
  const { year, monthWithLeap: month, name: monthName } = chinese.month;
  // Only the Korean context replaces lunar. For Vietnamese it stays the Chinese date, and callers
  // take the Vietnamese one from its own context. The term comes from whichever context is set.
  return {
    korean,
    vietnamese,
    chinese,
    lunar: korean?.lunar ?? { year, month, day: chinese.day, monthName, isLeapMonth: month < 0 },
    term: (korean ?? vietnamese)?.solarTerm ?? getChineseSolarTermContext(date),
  };
}

/**
 * The index may exceed 5, since fromIndex wraps around. Day 7 of month 7 gives 7 + 7 - 2 = 12,
 * which is index 0 again, 先胜. A leap month counts like the month it repeats, as its sign is
 * dropped.
 */
const getSixStar = (lunarDay: ChineseLunarDay): string => SixStar.fromIndex(sixDayIndex(lunarDay)).getName();

/** Both series of six count on by day, from a beginning that moves on by month. */
const sixDayIndex = ({ month, day }: ChineseLunarDay): number => Math.abs(month.monthWithLeap) + day - 2;

/** The double hours of a day. The library would work out a whole day's pillars for each. */
function getHours(dayCycle: SixtyCycle): AlmanacHour[] {
  // Both count from 0. The stem decides the pillar of the first double hour, the branch its star;
  // from there both go on by one per double hour. Stem 5 gives 5 * 12 = 60, which wraps to the
  // first pillar of the cycle, 甲子.
  const stem = dayCycle.getHeavenStem().getIndex();
  const branch = dayCycle.getEarthBranch().getIndex();
  // Index 0 runs from 23 on the evening before to 0, index 1 from 1 to 2, index 11 from 21 to 22.
  // Hour 23 of the day itself is already in the next day's list.
  return Array.from({ length: 12 }, (_, index) => {
    // Branches six apart share a row of stars, hence the remainder. On a day of branch 0 the row
    // starts at 16, which wraps to star 4, and index 8 gives 24, star 0. Starting from 8 keeps the
    // number positive for every branch.
    const star = TwelveStar.fromIndex(index + (8 - (branch % 6)) * 2);
    return {
      startHour: index === 0 ? 23 : index * 2 - 1,
      endHour: index * 2,
      dayOffset: index === 0 ? -1 : 0,
      sixtyCycle: SixtyCycle.fromIndex(stem * 12 + index).getName(),
      twelveStar: star.getName(),
      luck: toLuck(star.getEcliptic()),
    };
  });
}

/**
 * All five hang on the stem of the day alone, so they repeat every ten days.
 */
const getDirections = (stem: HeavenStem): AlmanacDayModel['directions'] => ({
  joy: stem.getJoyDirection().getName(),
  yangNoble: stem.getYangDirection().getName(),
  yinNoble: stem.getYinDirection().getName(),
  wealth: stem.getWealthDirection().getName(),
  fortune: stem.getMascotDirection().getName(),
});

/**
 * The clashing animal is that of the opposite branch, six places on: a day of 丑, the ox, clashes
 * with 未, the goat. The ominous direction comes from the day's own branch.
 */
const getClash = (branch: EarthBranch): AlmanacDayModel['clash'] => ({
  dayZodiac: branch.getZodiac().getName(),
  zodiac: branch.getOpposite().getZodiac().getName(),
  ominousDirection: branch.getOminous().getName(),
});

/**
 * Takes the assembled pillars rather than the date, because duty and star depend on the month
 * pillar as well as the day. Sound and pengZu need only the day pillar.
 */
function getDayMeta(pillars: SixtyCycleDay): AlmanacDayModel['dayMeta'] {
  const star = pillars.getTwelveStar();
  const mansion = pillars.getTwentyEightStar();
  const fetus = pillars.getFetusDay();
  const pengZu = pillars.getSixtyCycle().getPengZu();
  return {
    duty: pillars.getDuty().getName(),
    twelveStar: star.getName(),
    ecliptic: star.getEcliptic().getName(),
    eclipticLuck: toLuck(star.getEcliptic()),
    sound: pillars.getSixtyCycle().getSound().getName(),
    twentyEightStar: mansion.getName(),
    twentyEightStarLuck: toLuck(mansion),
    fetus: {
      heavenStem: fetus.getFetusHeavenStem().getName(),
      earthBranch: fetus.getFetusEarthBranch().getName(),
      side: fetus.getSide() === 1 ? 'outside' : 'inside',
      direction: fetus.getDirection().getName(),
    },
    pengZu: {
      heavenStem: pengZu.getPengZuHeavenStem().getName(),
      earthBranch: pengZu.getPengZuEarthBranch().getName(),
    },
  };
}

/**
 * Accepts whatever has a luck with a name: gods, ecliptics and mansions alike. Any name other than
 * 吉 counts as 凶, so the result is one of the two.
 */
const toLuck = (thing: { getLuck(): { getName(): string } }): Luck =>
  thing.getLuck().getName() === '吉' ? '吉' : '凶';
