import {
  changeLunarMonth,
  changeLunarYear,
  changeSolar,
  daysInLunarMonth,
  draftOf,
  lunarCalendarOf,
} from './dateDraft';

const chinese = lunarCalendarOf('en');

test('a day that the new month lacks becomes its last one', () => {
  expect(changeSolar({ year: 2023, month: 1, day: 31 }, { month: 2 })).toEqual({
    year: 2023,
    month: 2,
    day: 28,
  });
  expect(changeSolar({ year: 2024, month: 2, day: 29 }, { year: 2025 })).toEqual({
    year: 2025,
    month: 2,
    day: 28,
  });
  // Of these two months of 2024 only the first has 30 days.
  const date = { year: 2024, monthWithLeap: 2, day: 30 };
  expect([daysInLunarMonth(date, chinese), changeLunarMonth(date, 3, chinese).day]).toEqual([30, 29]);
});

test('another lunar year begins with its first month', () => {
  // 2023 had a second month twice.
  expect(changeLunarYear({ year: 2023, monthWithLeap: -2, day: 30 }, 2024, chinese)).toEqual({
    year: 2024,
    monthWithLeap: 1,
    day: 29,
  });
});

// Vietnam is an hour behind Beijing: some new moons fall on another day there, and in 1985 a month was leap elsewhere.
test.each([
  ['zh_cn', { year: 1985, monthWithLeap: 1, day: 1 }, { year: 1985, month: 2, day: 20 }],
  ['vi', { year: 1985, monthWithLeap: 1, day: 1 }, { year: 1985, month: 1, day: 21 }],
  ['zh_cn', { year: 2007, monthWithLeap: 1, day: 1 }, { year: 2007, month: 2, day: 18 }],
  ['vi', { year: 2007, monthWithLeap: 1, day: 1 }, { year: 2007, month: 2, day: 17 }],
] as const)('each language has the new year of its culture: %s %j', (language, lunar, solar) => {
  const calendar = lunarCalendarOf(language);
  expect(calendar.toSolar(lunar)).toEqual(solar);
  expect(draftOf(solar, calendar)).toEqual({ solar, lunar });
});
