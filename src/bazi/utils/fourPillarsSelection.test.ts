import { Datetime, SixtyCycleTime } from '../rules';
import { findSolarTimesForFourPillars } from './fourPillarsSelection';

const ganZhi = (text: string) => {
  const [yearGanZhi = '', monthGanZhi = '', dayGanZhi = '', timeGanZhi] = text.split(' ');
  return { yearGanZhi, monthGanZhi, dayGanZhi, timeGanZhi };
};
const search = (text: string, unknownHour = false) => findSolarTimesForFourPillars(ganZhi(text), unknownHour);
const show = ({
  year,
  month,
  day,
  hour,
  minute,
}: {
  year: number;
  month: number;
  day: number;
  hour?: number;
  minute?: number;
}) => `${year}-${month}-${day}${hour === undefined ? '' : ` ${hour}:${minute}`}`;

test('every candidate has the pillars that were entered', () => {
  let found = 0;
  // Steps that land on all hours, and on both sides of many solar terms.
  for (let time = Date.UTC(1700, 2, 1); time < Date.UTC(2298, 0, 1); time += 37_777_777_000) {
    const pillars = SixtyCycleTime.fromDatetime({
      datetime: Datetime.fromTimestamp(time, 0),
    }).getSixtyCycles();
    const text = pillars.map((pillar) => pillar.getName()).join(' ');
    const candidates = search(text);
    expect(candidates.length).toBeGreaterThan(0);
    found += candidates.length;
    for (const candidate of candidates) {
      expect(SixtyCycleTime.fromDatetime({ datetime: new Datetime(candidate) }).getName()).toBe(
        text.replaceAll(' ', ''),
      );
    }
  }
  expect(found).toBeGreaterThan(500);
});

test.each([
  ['甲辰 丙寅 戊戌 庚申', '2024-2-4 16:28'], // 立春 opens the month at 16:27:07
  ['癸亥 乙丑 甲寅 己巳', '1924-2-5 9:0'], // 立春 closes the month at 9:49
])('%s, a period cut by a solar term, offers %s', (text, expected) => {
  expect(search(text).map(show)).toContain(expected);
});

test('the 子 hour is offered at midnight, on the day of its day pillar', () => {
  expect(search('癸亥 乙丑 乙丑 丙子').map(show)).toContain('1984-2-1 0:0');
});

test('without a known hour dates are offered', () => {
  const dates = search('癸亥 乙丑 甲子', true);
  expect(dates.map(show)).toContain('1984-1-31');
  expect(dates.every((date) => !('hour' in date))).toBe(true);
  // 立冬 1992 began at 11:57, so the chart of that day, read at noon, has the new month.
  expect(search('壬申 庚戌 丁亥', true).map(show)).not.toContain('1992-11-7');
  expect(search('壬申 辛亥 丁亥', true).map(show)).toContain('1992-11-7');
});

test('pillars that cannot be', () => {
  expect(search('癸亥 丙寅 甲子 庚午')).toEqual([]); // the month does not follow from the year
  expect(search('癸亥 乙丑 甲子 甲午')).toEqual([]); // nor this hour from the day
  expect(search('癸亥 乙丑 甲子')).toEqual([]); // no hour
  expect(search('癸 乙丑 甲子 庚午')).toEqual([]);
  expect(() => search('癸子 乙丑 甲子 庚午')).toThrow(new Error('Invalid sixty cycle name'));
});
