// Writes src/almanac/engine/japanHolidayData.ts, the published national holidays of Japan: `npx tsx scripts/japanHolidays.ts`.
// The law gives exactly the dates of the published list, so that it can be made without a download; what differs is
// only what the list calls some of them. Its length and the number of each name are checked by japanHolidays.test.ts.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  computeJapanHolidays,
  HOLIDAY_OF_PUBLISHED_NAME,
  LAST_PUBLISHED_YEAR,
  type JapanHolidayId,
} from '../src/almanac/engine/japanHolidayRules';

const FIRST_PUBLISHED_YEAR = 1955;
/** The accession and the enthronement of 2019 were days "treated as national holidays". */
const TREATED_AS_HOLIDAYS = ['2019-05-01', '2019-10-22'];

const lines: string[] = [];
for (let year = FIRST_PUBLISHED_YEAR; year <= LAST_PUBLISHED_YEAR; year++) {
  for (const [key, id] of [...computeJapanHolidays(year)].sort(([a], [b]) => (a < b ? -1 : 1))) {
    lines.push(`${key.replace(/-0/g, '-')},${publishedName(key, id)}`);
  }
}
writeFileSync(
  join(__dirname, '../src/almanac/engine/japanHolidayData.ts'),
  `// Written by scripts/japanHolidays.ts; don't edit by hand.

/** A date and a name a line, as the Cabinet Office gives them. */
export const PUBLISHED_JAPAN_HOLIDAYS = \`
${lines.join('\n')}
\`;
`,
);

function publishedName(key: string, id: JapanHolidayId): string {
  if (TREATED_AS_HOLIDAYS.includes(key)) return '休日（祝日扱い）';
  if (id === 'jp-substitute-holiday' || id === 'jp-citizens-holiday') return '休日';
  // The day was renamed in 2020, and the list had both names the year before.
  if (id === 'jp-sports-day' && key < '2019') return '体育の日';
  if (id === 'jp-sports-day' && key < '2020') return '体育の日（スポーツの日）';
  const [name] = Object.entries(HOLIDAY_OF_PUBLISHED_NAME).find(([, holiday]) => holiday === id) ?? [];
  if (!name) throw new Error(`The published list has no name for ${id} on ${key}`);
  return name;
}
