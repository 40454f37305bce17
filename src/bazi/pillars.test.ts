import {
  getBaziDisplayText,
  getDisplayPillarKeys,
  getGanzhiParts,
  getPillarDisplayArray,
  getPillarDisplayText,
  getProfileBirthDate,
  getVisiblePillarHeaderKeys,
  getVisiblePillarKeys,
  hasKnownBirthTime,
  isThreePillarsProfile,
  type ChartProfile,
} from './pillars';

const date = { year: 1998, month: 7, day: 31 };
const midnight = { ...date, hour: 0, minute: 0 };

test.each<[string, ChartProfile | undefined, boolean, string]>([
  ['six characters', { bazi: '甲子乙丑丙寅', solarTime: midnight }, true, '甲子乙丑丙寅**'],
  ['an asterisk and no time', { bazi: '甲子乙丑丙寅*', solarTime: date }, true, '甲子乙丑丙寅**'],
  ['an asterisk and a time', { bazi: '甲子乙丑丙寅*', solarTime: midnight }, false, '甲子乙丑丙寅*'],
  ['four pillars', { bazi: ' 甲子 乙丑\n丙寅 丁卯 ', solarTime: midnight }, false, '甲子乙丑丙寅丁卯'],
  ['two pillars', { bazi: '甲子乙丑' }, true, '甲子乙丑'],
  ['the analysis first', { bazi: '甲子', basicInfo: { 八字: '甲子乙丑丙寅' } }, true, '甲子乙丑丙寅**'],
  ['no chart and no time', { solarTime: date }, true, ''],
  ['no chart but midnight', { solarTime: midnight }, false, ''],
  ['nothing', {}, false, ''],
  ['no profile', undefined, false, ''],
])('a chart text with %s', (_, profile, threePillars, shown) => {
  expect(isThreePillarsProfile(profile)).toBe(threePillars);
  expect(getBaziDisplayText(profile)).toBe(shown);
});

test('a chart without a birth hour keeps the column and fills it with an asterisk', () => {
  const profile = { bazi: '甲子乙丑丙寅' };
  expect(getVisiblePillarKeys(profile)).toEqual(['年', '月', '日']);
  expect(getVisiblePillarHeaderKeys(profile)).toEqual(['year', 'month', 'day']);
  const row = (of: ChartProfile) =>
    getDisplayPillarKeys(of).map((key) => [
      getPillarDisplayText(of, key, key === '月' ? undefined : '甲'),
      ...getPillarDisplayArray(of, key, ['乙', '丙']),
    ]);
  expect(row(profile)).toEqual([
    ['甲', '乙', '丙'],
    ['', '乙', '丙'],
    ['甲', '乙', '丙'],
    ['*', '*'],
  ]);
  expect(row({ bazi: '甲子乙丑丙寅丁卯' })[3]).toEqual(['甲', '乙', '丙']);
});

test('the birth date is shown by true solar time when the hour is known', () => {
  const solarTime = { ...midnight, second: 30 };
  const trueSolarTime = { year: 1998, month: 7, day: 30, hour: 23, minute: 41, second: 8 };
  const [four, three] = ['甲子乙丑丙寅丁卯', '甲子乙丑丙寅'];
  const shown = (profile: ChartProfile) => getProfileBirthDate(profile);
  expect(shown({ bazi: four, solarTime, trueSolarTime })).toEqual({
    year: 1998,
    month: 7,
    day: 30,
    hour: 23,
    minute: 41,
  });
  expect(shown({ bazi: four, solarTime, trueSolarTime: date })).toEqual(midnight);
  expect(shown({ bazi: three, solarTime: date, trueSolarTime })).toEqual(date);
  expect(shown({ bazi: four, solarTime: { ...midnight, month: 0 } })).toBeUndefined();
  expect(hasKnownBirthTime({ ...date, hour: 4 })).toBe(false);
});

test('a choice of pillars ends in asterisks only when it lacks nothing but the hour', () => {
  const chosen = { yearGanZhi: '甲子', monthGanZhi: '乙丑', dayGanZhi: '丙寅' };
  expect(getGanzhiParts(chosen)).toEqual(['甲子', '乙丑', '丙寅', '**']);
  expect(getGanzhiParts({ ...chosen, timeGanZhi: '丁卯' })).toEqual(['甲子', '乙丑', '丙寅', '丁卯']);
  expect(getGanzhiParts({ ...chosen, dayGanZhi: '' })).toEqual(['甲子', '乙丑']);
  expect(getGanzhiParts(undefined)).toEqual([]);
});
