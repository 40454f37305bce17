import { buildLiuRi, buildLiuShi, buildLiuYue, buildMe } from '.';

const bazi = '癸未己未乙巳癸未';
const me = buildMe('乙');
const browser = { dayAtMidnight: true, webAnnualReference: true };

test('a luck year has twelve months, each opened by its solar term', () => {
  const months = buildLiuYue(bazi, me, 2024, browser);
  expect(
    months.map(
      ({ termName, termStartMonth, termStartDay }) => `${termName} ${termStartMonth}-${termStartDay}`,
    ),
  ).toEqual([
    ...['立春 2-4', '惊蛰 3-5', '清明 4-4', '立夏 5-5', '芒种 6-5', '小暑 7-6'],
    ...['立秋 8-7', '白露 9-7', '寒露 10-8', '立冬 11-7', '大雪 12-6', '小寒 1-5'],
  ]);
  expect([months[0]?.sixtyCycle, months[11]?.sixtyCycle, months[11]?.month]).toEqual(['丙寅', '丁丑', 1]);
  expect(buildLiuYue(bazi, me, 2024, { ...browser, south: true })[0]).toMatchObject({
    sixtyCycle: '丙寅',
    termName: '立春',
    termStartMonth: 8,
  });
});

test('the days of a month carry their civil and lunar dates', () => {
  const days = buildLiuRi(bazi, me, 2023, 3, 6, browser);
  expect(days[0]).toMatchObject({
    solarMonth: 3,
    solarDay: 6,
    lunarMonthName: '二月',
    lunarDayName: '十五',
    isLeapMonth: false,
  });
  const leap = days.find(({ isLeapMonth }) => isLeapMonth);
  expect(leap).toMatchObject({ solarMonth: 3, solarDay: 22, lunarMonthName: '闰二月', lunarDayName: '初一' });
  expect(days.at(-1)).toMatchObject({ solarMonth: 4, solarDay: 5 });
  expect(buildLiuRi(bazi, me, 2023, 3, 7, browser)).toEqual([]);
});

test('the website counts days from midnight, whatever the day rule', () => {
  const days = (options: object) => buildLiuRi(bazi, me, 2024, 2, 4, options).map(({ solarDay }) => solarDay);
  expect(days({}).slice(0, 3)).toEqual([4, 4, 5]); // the evening of the 4th opens the next day
  expect(days({ webAnnualReference: true }).slice(0, 3)).toEqual([4, 5, 6]);
});

test('the hours of a day follow from its stem or from its date', () => {
  const byStem = buildLiuShi({ bazi, me, liuRiTianGan: '庚' });
  expect(byStem.map(({ sixtyCycle }) => sixtyCycle).join('')).toBe(
    '丙子丁丑戊寅己卯庚辰辛巳壬午癸未甲申乙酉丙戌丁亥',
  );
  expect([byStem[0], byStem[1], byStem[11]].map((slot) => `${slot?.start} ${slot?.end}`)).toEqual([
    '23:00 00:59',
    '01:00 02:59',
    '21:00 22:59',
  ]);
  // A 己 day: the 子 slot is read late that evening.
  const byDate = buildLiuShi({ bazi, me, year: 2024, month: 2, day: 5, options: browser });
  expect(byDate.map(({ sixtyCycle }) => sixtyCycle).slice(0, 2)).toEqual(['丙子', '乙丑']);
});

test.each([{}, { year: 2024, month: 2 }, { liuRiTianGan: '子' }, { year: 4000, month: 1, day: 1 }])(
  'a day given as %j has no hours',
  (day) => expect(buildLiuShi({ bazi, me, ...day })).toEqual([]),
);

test('a chart of three pillars reads luck pillars in the place of the hour', () => {
  const spirits = (chart: string) => buildLiuShi({ bazi: chart, me, liuRiTianGan: '乙' })[1]?.shenSha;
  expect(buildLiuShi({ bazi, me, liuRiTianGan: '甲' })[1]?.sixtyCycle).toBe('乙丑');
  const yiChou = (chart: string) => buildLiuShi({ bazi: chart, me, liuRiTianGan: '甲' })[1]?.shenSha;
  expect(spirits('')).toEqual([]);
  expect(yiChou('癸未己未乙巳癸未')).toEqual(['华盖', '福星贵人', '德秀贵人']);
  for (const chart of ['癸未己未乙巳', '癸未己未乙巳*', ' 癸未-己未 乙巳 '])
    expect(yiChou(chart)).toContain('金神');
  expect(yiChou('癸未 己未 乙巳 *')).toEqual(['华盖', '福星贵人', '德秀贵人']);
});
