import { describeProfile, formatBirthTime, formatProfileBirthTime } from './profileTexts';

const known = { year: 1998, month: 7, day: 1, hour: 0, minute: 5 };
const date = { year: 1998, month: 7, day: 1 };

test.each([
  ['en', known, '07/01/1998 00:05'],
  ['en', date, '07/01/1998'],
  ['zh_CN', known, '1998/07/01 00:05'],
  ['vi', date, '01/07/1998'],
  ['ko', known, '1998. 07. 01. 00:05'],
  ['no such language', known, '1998-07-01 00:05'],
  ['en', { year: 1998 }, '1998-00-00'],
  ['en', null, ''],
])('in %s a birth at %j reads "%s"', (locale, time, text) => {
  expect(formatProfileBirthTime(time, locale)).toBe(text);
});

test('lists write the date the same way everywhere', () => {
  expect([known, date, { year: 1998, month: 3 }, undefined].map(formatBirthTime)).toEqual([
    '1998-07-01 00:05',
    '1998-07-01',
    '1998-03-00',
    '',
  ]);
});

test('a screen reader hears all that the row shows', () => {
  const texts: Record<string, string> = {
    'main:solar.男': 'Male',
    'main:self': 'Me',
    'main:birthTime': 'Born ',
    'global:bazi.shenxiao.鼠': '鼠\n<b>Rat</b>',
  };
  const profile = { id: 'a1', nickname: 'Jun', gender: 1, solarTime: date, bazi: '甲子 乙丑 丙寅' };
  const describe = (fields: object) =>
    describeProfile({ ...profile, ...fields }, '1998', (key) => texts[key] ?? key);
  expect(describe({ isDefault: true, zodiac: '鼠' })).toBe(
    'Jun. Male. Me. Born 1998. 鼠 Rat. 甲子乙丑丙寅**',
  );
  expect(describe({ nickname: '', bazi: '' })).toBe('a1. Male. Born 1998');
});
