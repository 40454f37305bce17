// How Japan reads a day: what suits it, its parts by the six stars, and its year by the era.
import { formatAlmanacDateKey } from './date';
import type { AlmanacDate, JapaneseSixStarPeriod } from './types';

export { getJapaneseCalendarGuidance } from './japaneseGuidance';

const SIX_STAR_PERIODS: Readonly<Record<string, readonly JapaneseSixStarPeriod[]>> = {
  先胜: [
    { period: 'morning', luck: '吉' },
    { period: 'afternoon', luck: '凶' },
  ],
  友引: [
    { period: 'morning', luck: '吉' },
    { period: 'noon', luck: '凶' },
    { period: 'evening', luck: '吉' },
  ],
  先负: [
    { period: 'morning', luck: '凶' },
    { period: 'afternoon', luck: '吉' },
  ],
  佛灭: [{ period: 'allDay', luck: '凶' }],
  大安: [{ period: 'allDay', luck: '吉' }],
  赤口: [
    { period: 'exceptNoon', luck: '凶' },
    { period: 'noon', luck: '吉' },
  ],
};

/** Empty for a name that is no six star. */
export const getJapaneseSixStarPeriods = (sixStar: string): JapaneseSixStarPeriod[] => [
  ...(SIX_STAR_PERIODS[sixStar] ?? []),
];

/** From the newest to the one in which the almanac begins. */
const ERAS = [
  { name: '令和', from: '2019-05-01' },
  { name: '平成', from: '1989-01-08' },
  { name: '昭和', from: '1926-12-25' },
  { name: '大正', from: '1912-07-30' },
  { name: '明治', from: '1868-01-25' },
];

let formatter: Intl.DateTimeFormat | undefined;

/** "令和8年". */
export function formatJapaneseEraYear(date: AlmanacDate): string {
  formatter ??= new Intl.DateTimeFormat('ja-JP-u-ca-japanese', {
    era: 'long',
    year: 'numeric',
    timeZone: 'UTC',
  });
  const text = formatter.format(Date.UTC(date.year, date.month - 1, date.day));
  // Not every phone's formatter knows the imperial calendar; such a one answers with the Western year.
  return text.includes(String(date.year)) ? eraYearOf(date) : text;
}

function eraYearOf(date: AlmanacDate): string {
  const era = ERAS.find(({ from }) => formatAlmanacDateKey(date) >= from);
  if (!era) return `${date.year}年`;
  const year = date.year - Number(era.from.slice(0, 4)) + 1;
  return `${era.name}${year === 1 ? '元' : year}年`;
}
