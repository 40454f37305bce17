// Which festivals and holidays a day carries in each region, and whether people work on it.
import { LegalHoliday, LunarFestival } from 'tyme4ts';
import type { LanguageEnum } from '@/i18n/languages';
import { getChineseLunarDay, toAlmanacDate, toSolarDay } from './chineseLunar';
import { formatAlmanacDateKey } from './date';
import { eventIn } from './eventIn';
import { getRegionalFestivalEvents } from './festivalRules';
import { getJapanHoliday } from './japanHolidays';
import { getKoreanHoliday } from './koreanHolidays';
import {
  isHolidayRegion,
  type AlmanacDate,
  type AlmanacEvent,
  type AlmanacWorkSchedule,
  type HolidayRegion,
  type OfficialCalendarProvider,
} from './types';
import { getVietnameseLunarDate } from './vietnameseLunar';

/**
 * The type demands an entry for every language, so a new language won't compile until its regions
 * are chosen, even if there are none.
 */
const REGIONS_OF_LANGUAGE: Readonly<Record<LanguageEnum, readonly HolidayRegion[]>> = {
  zh_cn: ['CN'],
  zh_tw: ['TW'],
  en: [],
  ja: ['JP'],
  ko: ['KR'],
  vi: ['VN'],
};

/**
 * Returns a copy, so that a caller may change its list without changing the table.
 */
export const getDefaultHolidayRegions = (language: LanguageEnum): HolidayRegion[] => [
  ...REGIONS_OF_LANGUAGE[language],
];

/** The regions of a list, each once; without a list those of the language. */
export const resolveHolidayRegions = (
  language: LanguageEnum,
  regions?: readonly string[],
): HolidayRegion[] =>
  regions ? [...new Set(regions.filter(isHolidayRegion))] : getDefaultHolidayRegions(language);

/**
 * Collects the events of each region in the order given and merges those with the same id. The
 * first region to bring an event supplies its fields, and later ones only add to its regions.
 */
export function getAlmanacEvents(date: AlmanacDate, regions: readonly HolidayRegion[]): AlmanacEvent[] {
  const events = new Map<string, AlmanacEvent>();
  for (const event of regions.flatMap((region) => eventsOf(date, region))) {
    const shared = events.get(event.id);
    // Setting a known key again keeps its place in the map, so a shared event stays where it first
    // appeared. A new object is made, and the one from the rules stays as it was.
    events.set(event.id, shared ? { ...shared, regions: union(shared.regions, event.regions) } : event);
  }
  return [...events.values()];
}

/** Only China and Vietnam move working days. */
export function getWorkSchedule(
  date: AlmanacDate,
  regions: readonly HolidayRegion[],
  officialProvider?: OfficialCalendarProvider,
): AlmanacWorkSchedule | null {
  // Without a provider the list is empty, and the questions below fall through to the library.
  const official = officialProvider?.(date, regions) ?? [];
  const dayTypeIn = (region: HolidayRegion) => official.find((entry) => entry.region === region)?.dayType;
  // Asked before China, so a make-up workday in Vietnam wins when China rests on the same day.
  if (dayTypeIn('VN') === 'makeup-workday') return { status: 'work', source: 'official-data' };
  // Null means that nothing is known about work on this day, not that people rest.
  if (!regions.includes('CN')) return null;

  // Only these two day types settle the matter. With any other type, or no entry, the library's
  // list decides.
  const dayType = dayTypeIn('CN');
  if (dayType === 'rest') return { status: 'rest', source: 'official-data' };
  if (dayType === 'makeup-workday') return { status: 'work', source: 'official-data' };
  const holiday = getLegalHoliday(date);
  return holiday && { status: holiday.isWork() ? 'work' : 'rest', source: 'calendar-library-legal-holiday' };
}

/** A plain search tells most days apart faster than the library, which makes a pattern of each. */
function getLegalHoliday(date: AlmanacDate): LegalHoliday | null {
  // The dates stand in the list as eight digits, so 2025-10-11 is looked for as "20251011". A hit
  // only lets the library be asked, and its answer is the one that counts.
  const isListed = LegalHoliday.DATA.includes(formatAlmanacDateKey(date).replaceAll('-', ''));
  return isListed ? toSolarDay(date).getLegalHoliday() : null;
}

function eventsOf(date: AlmanacDate, region: HolidayRegion): AlmanacEvent[] {
  switch (region) {
    case 'CN':
      return getChineseFestivals(date);
    case 'TW':
    case 'HK':
    case 'MO':
      // Passes the day in both forms, because rules about solar terms ask the library's day and
      // the others read the plain date.
      return getRegionalFestivalEvents(date, toSolarDay(date), region);
    case 'JP':
      return getJapanHoliday(date);
    case 'KR':
      return getKoreanHoliday(date);
    case 'VN':
      return getVietnameseEvents(date);
    default:
      return [];
  }
}

const union = (regions: HolidayRegion[], more: HolidayRegion[]): HolidayRegion[] => [
  ...new Set([...regions, ...more]),
];

/**
 * Gives at most two events, the solar festival before the lunar one. The Chinese name serves as
 * the id and in the name key, and the source that eventIn sets is replaced, since the library
 * found the festival.
 */
function getChineseFestivals(date: AlmanacDate): AlmanacEvent[] {
  const names = [toSolarDay(date).getFestival()?.getName(), getLunarFestivalName(date)];
  return names.flatMap((name) =>
    name ? { ...eventIn('CN', `cn:${name}`, name, 'festival'), source: 'calendar-library' } : [],
  );
}

/**
 * Maps a lunar year to its festivals, each name under the key of its solar date.
 */
const lunarFestivals = new Map<number, Map<string, string>>();

/** The library tries every festival for a day. The festivals of a whole year cost no more than a week of such questions. */
function getLunarFestivalName(date: AlmanacDate): string | undefined {
  // The lunar year must be used, not that of the date: 2024-02-09 is the last day of lunar 2023,
  // and 除夕 is found among the festivals of that year.
  const { year } = getChineseLunarDay(date).month;
  let names = lunarFestivals.get(year);
  if (!names) {
    // A map keeps the last entry for a key, so the list is reversed to let the earlier name win.
    // On 2011-04-05 that leaves 上巳节 and not 清明节.
    names = new Map(
      // Where two fall on one day, the library names the earlier one of its list.
      LunarFestival.NAMES.map((name, index): [string, string] => {
        const festival = LunarFestival.fromIndex(year, index);
        return [festival ? formatAlmanacDateKey(toAlmanacDate(festival.getDay().getSolarDay())) : '', name];
      }).reverse(),
    );
    lunarFestivals.set(year, names);
  }
  return names.get(formatAlmanacDateKey(date));
}

/**
 * The order matters: getVietnameseEvents spreads the pair into eventIn, where the id serves as the
 * name and the kind follows it.
 */
type VietnameseEvent = [id: string, kind: AlmanacEvent['kind']];

/**
 * Keys are month and day without leading zeros, unlike the date keys used elsewhere.
 */
const VIETNAMESE_SOLAR_EVENTS: Readonly<Record<string, VietnameseEvent>> = {
  '1-1': ['vn-new-years-day', 'public-holiday'],
  '4-30': ['vn-reunification-day', 'public-holiday'],
  '5-1': ['vn-labour-day', 'public-holiday'],
  '8-19': ['vn-august-revolution-day', 'festival'],
  '9-2': ['vn-national-day', 'public-holiday'],
  '11-24': ['vn-culture-day', 'public-holiday'],
};

/**
 * Keys are the month and day of the Vietnamese lunar calendar, which can differ from the Chinese
 * one: on 2007-02-17 Vietnam has its new year while China still has 除夕.
 */
const VIETNAMESE_LUNAR_EVENTS: Readonly<Record<string, VietnameseEvent>> = {
  '1-1': ['vn-lunar-new-year', 'public-holiday'],
  '3-10': ['vn-hung-kings-festival', 'public-holiday'],
  '4-15': ['vn-buddhas-birthday', 'festival'],
  '5-5': ['vn-doan-ngo-festival', 'festival'],
  '7-15': ['vn-vu-lan-festival', 'festival'],
  '8-15': ['vn-mid-autumn-festival', 'festival'],
};

/**
 * A date can match both tables, and then the solar event comes first. Lunar events are skipped in
 * a leap month, so Buddha's birthday in 2020 falls on 7 May and isn't repeated on 6 June, day 15
 * of the leap month 4.
 */
function getVietnameseEvents(date: AlmanacDate): AlmanacEvent[] {
  const lunar = getVietnameseLunarDate(date);
  const found = [
    VIETNAMESE_SOLAR_EVENTS[`${date.month}-${date.day}`],
    lunar.isLeapMonth ? undefined : VIETNAMESE_LUNAR_EVENTS[`${lunar.month}-${lunar.day}`],
  ];
  return found.flatMap((event) => (event ? eventIn('VN', `vn:${event[0]}`, ...event) : []));
}
