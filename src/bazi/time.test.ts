import {
  checkZiShi,
  getLunarTimeFromSolarTime,
  getSolarTimeFromLunarTime,
  getTranslatedLunarTime,
  transformTimeToString,
} from './time';

test('dates go from one calendar to the other and back', () => {
  const late = { year: 2023, month: 3, day: 25, hour: 23, minute: 30, second: 5 };
  const { lunarTime } = getLunarTimeFromSolarTime(late);
  expect(lunarTime).toEqual({ ...late, month: -2, day: 4 });
  expect(getSolarTimeFromLunarTime(lunarTime)).toEqual(late);

  const date = { year: 1998, month: 7, day: 31 };
  expect(getLunarTimeFromSolarTime(date).lunarTime).toEqual({
    ...{ year: 1998, month: 6, day: 9 },
    ...{ hour: 0, minute: 0, second: 0 },
  });
  expect(getSolarTimeFromLunarTime({ year: 1998, month: 6, day: 9 })).toEqual({
    ...date,
    ...{ hour: 12, minute: 0, second: 0 },
  });
  expect([getLunarTimeFromSolarTime(null), getSolarTimeFromLunarTime(undefined)]).toEqual([
    undefined,
    undefined,
  ]);
});

test.each([
  { year: 2023, month: -3, day: 1 }, // 2023 has a second month 2
  { year: 2023, month: 12, day: 31 },
  { year: 2023, month: 3, day: 30 }, // a month of 29 days
  { year: 2023, month: 1, day: 1, hour: 24, minute: 0 },
])('the lunar date-time %j is refused', (time) => {
  expect(() => getSolarTimeFromLunarTime(time)).toThrow(/^illegal/);
});

test('the 子 hour has two halves', () => {
  const times = [
    [22, 59],
    [23, 0],
    [23, 59],
    [0, 0],
    [0, 59],
    [1, 0],
  ] as const;
  expect(times.map(([hour, minute]) => checkZiShi({ hour, minute }))).toEqual([
    ...[undefined, 'wan', 'wan'],
    ...['zao', 'zao', undefined],
  ]);
});

test('date-times as text', () => {
  const date = { year: 1998, month: 6, day: 9 };
  const text = (time: object, kind: 'solar' | 'lunar') => transformTimeToString({ ...date, ...time }, kind);
  expect(text({}, 'solar')).toBe('1998-06-09');
  expect(text({ hour: 9, minute: 5 }, 'solar')).toBe('1998-06-09 09:05:00');
  expect(text({ hour: 9, minute: 5, second: 7 }, 'lunar')).toBe('1998年 六月 初九 09:05:07');
  for (const broken of [{ year: undefined }, { month: {} }, { day: NaN, hour: 9, minute: 5 }])
    expect(text(broken, 'solar')).toBe('');
});

describe('the lunar date line', () => {
  type Language = Parameters<typeof getTranslatedLunarTime>[1];
  const leap = { year: 2020, month: -4, day: 3, hour: 23, minute: 10 };
  const plain = { year: 2020, month: 11, day: 21, hour: 11, minute: 0 };

  test.each([
    ['zh_cn', '庚子年 闰四月初三 子时', '庚子年 十一月廿一 午时'],
    ['zh_tw', '庚子年 閏四月三日 子時', '庚子年 十一月廿一日 午時'],
    ['ja', '庚子年 閏四月三日  子時（23時\u301c1時ごろ）', '庚子年 十一月廿一日  午時（11時\u301c13時ごろ）'],
    [
      'ko',
      '음력 庚(경)子(자)년 윤4월 3일생 자시 (23시~01시)',
      '음력 庚(경)子(자)년 11월 21일생 오시 (11시~13시)',
    ],
    [
      'vi',
      'Năm Canh Tý, tháng nhuận 4, ngày 3, Giờ Tý (khoảng 23:00\u201300:59)',
      'Năm Canh Tý, tháng 11, ngày 21, Giờ Ngọ (khoảng 11:00\u201312:59)',
    ],
    [
      'en',
      'GengZi Year, Leap 4th Month, Day 3, Zi Hour (around 11 PM\u20131 AM)',
      'GengZi Year, 11th Month, Day 21, Wu Hour (around 11 AM\u20131 PM)',
    ],
    ['fr', '庚子年 闰四月初三 子时', '庚子年 十一月廿一 午时'],
  ])('in %s', (language, leapLine, plainLine) => {
    expect(getTranslatedLunarTime(leap, language as Language)).toBe(leapLine);
    expect(getTranslatedLunarTime(plain, language as Language)).toBe(plainLine);
  });

  test('without the hour nothing hangs on behind', () => {
    const line = (language: Language) => getTranslatedLunarTime(plain, language, { withHour: false });
    expect((['zh_cn', 'zh_tw', 'ja', 'ko', 'vi', 'en'] as const).map(line)).toEqual([
      '庚子年 十一月廿一',
      '庚子年 十一月廿一日',
      '庚子年 十一月廿一日',
      '음력 庚(경)子(자)년 11월 21일생',
      'Năm Canh Tý, tháng 11, ngày 21',
      'GengZi Year, 11th Month, Day 21',
    ]);
  });

  test('without blanks Japanese keeps one before the hour', () => {
    const line = (language: Language) => getTranslatedLunarTime(leap, language, { withSpace: false });
    expect(line('zh_cn')).toBe('庚子年闰四月初三子时');
    expect(line('ja')).toBe('庚子年閏四月三日 子時（23時\u301c1時ごろ）');
    expect(line('ko')).toBe(getTranslatedLunarTime(leap, 'ko'));
  });

  test('short English explains the asterisk of a leap month, and always keeps its comma and last blank', () => {
    const short = (time: typeof leap, withHour: boolean) =>
      getTranslatedLunarTime(time, 'en', { simplifyEnglish: true, withHour });
    expect(short(leap, true)).toBe(
      'GengZi Year, 4*/3, Zi Hour (around 11 PM\u20131 AM) (* indicates leap month)',
    );
    expect(short(plain, true)).toBe('GengZi Year, 11/21, Wu Hour (around 11 AM\u20131 PM) ');
    expect(short(plain, false)).toBe('GengZi Year, 11/21,  ');
  });

  test('the year changes with the Start of Spring', () => {
    // The lunar year 2024 began on 10 February, the Start of Spring was on the 4th at 16:27.
    const yearOf = (hour: number, minute: number) =>
      getTranslatedLunarTime({ year: 2023, month: 12, day: 25, hour, minute }, 'zh_cn').slice(0, 2);
    expect([yearOf(16, 26), yearOf(16, 28)]).toEqual(['癸卯', '甲辰']);
    // In 2023 the lunar year came first, on 22 January.
    expect(getTranslatedLunarTime({ year: 2023, month: 1, day: 1, hour: 8, minute: 0 }, 'en')).toMatch(
      /^RenYin/,
    );
  });

  test('nothing to write without a date or a language', () => {
    expect([getTranslatedLunarTime(null, 'en'), getTranslatedLunarTime(leap, undefined)]).toEqual(['', '']);
  });
});
