import { changeChoice, chosenTime, normalizeDateParts, startingChoice } from './dateChoice';

test.each([
  ['solar', [2023, 2, 31], [2023, 2, 28]],
  ['solar', [2024, 2, 31], [2024, 2, 29]],
  // Coming from the lunar wheels
  ['solar', [1998, -5, 30], [1998, 5, 30]],
  // 1998 has a leap month after its fifth, 1999 hasn't.
  ['lunar', [1998, -5, 29], [1998, -5, 29]],
  ['lunar', [1999, -5, 29], [1999, 5, 29]],
  ['lunar', [1999, 12, 30], [1999, 12, 29]],
  ['lunar', [1999, 13, 0], [1999, 1, 1]],
] as const)('a %s date %j becomes %j', (dateKind, [year, month, day], fitting) => {
  const date = normalizeDateParts({ dateKind, year, month, day });
  expect([date.year, date.month, date.day]).toEqual(fitting);
});

const defaultDate = new Date(1998, 6, 31, 14, 10);

test('wheels start at what is given, and without a birth time at "unknown" where that is a choice', () => {
  const start = { defaultDate, allowUnknownTime: true };
  expect(startingChoice('solar', {}, start)).toEqual({
    year: 1998,
    month: 7,
    day: 31,
    hour: 'unknown',
    minute: 'unknown',
  });
  expect(startingChoice('lunar', null, start).day).toBe(30);
  expect(startingChoice('solar', { year: 2001, month: 3, day: 4, hour: 0, minute: 5 }, start)).toEqual({
    year: 2001,
    month: 3,
    day: 4,
    hour: '00',
    minute: '05',
  });
  expect(startingChoice('solar', {}, { defaultDate, allowUnknownTime: false }).hour).toBe('14');
});

test('a birth time is known on both wheels or on none', () => {
  const start = startingChoice('solar', {}, { defaultDate, allowUnknownTime: true });
  expect(chosenTime(start)).toEqual({ year: 1998, month: 7, day: 31 });

  const known = changeChoice('solar', start, { hour: '14' });
  expect(chosenTime(known)).toEqual({ year: 1998, month: 7, day: 31, hour: 14, minute: 0 });
  expect(changeChoice('solar', known, { month: 2 })).toEqual({ ...known, month: 2, day: 28 });
  expect(changeChoice('solar', known, { minute: 'unknown' })).toEqual(start);
  expect(changeChoice('solar', start, { minute: '30' })).toMatchObject({ hour: '00', minute: '30' });
});
