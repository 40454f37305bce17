import {
  changeDate,
  chooseHour,
  chooseMinute,
  INITIAL_BIRTH_ENTRY as start,
  toProfileDraft,
  type BirthEntry,
} from './birthEntry';

const dateOf = ({ dateKind, year, month, day }: BirthEntry) => [dateKind, year, month, day];

test.each<[string, Partial<BirthEntry>, Parameters<typeof changeDate>[1], unknown[]]>([
  ['a shorter month', { month: 5, day: 31 }, { month: 4 }, ['solar', 2000, 4, 30]],
  ['a year without 29 February', { month: 2, day: 29 }, { year: 2001 }, ['solar', 2001, 2, 28]],
  ['the lunar calendar', {}, { dateKind: 'lunar' }, ['lunar', 2000, 5, 15]],
  [
    'a lunar year without the leap month',
    { dateKind: 'lunar', year: 2020, month: -4 },
    { year: 2021 },
    ['lunar', 2021, 4, 15],
  ],
  [
    'the solar calendar from a leap month',
    { dateKind: 'lunar', year: 2020, month: -4 },
    { dateKind: 'solar' },
    ['solar', 2020, 4, 15],
  ],
])('the date follows %s', (_, before, change, after) => {
  expect(dateOf(changeDate({ ...start, ...before }, change))).toEqual(after);
});

test('an open birth time waits for the part that is chosen first', () => {
  const open = chooseHour(start, 'unknown');
  expect(chooseHour(open, 9)).toMatchObject({ hour: 9, minute: 0, hasNoTime: false });
  expect(chooseMinute(open, 30)).toMatchObject({ hour: 0, minute: 30, hasNoTime: false });
  expect(chooseMinute(start, 30)).toMatchObject({ hour: 14, minute: 30 });
  // The row below the wheels only lifts the mark.
  expect({ ...open, hasNoTime: false }).toEqual(start);
});

test('the draft holds what was entered, trimmed, and no time when there is none', () => {
  const date = { dateKind: 'solar', year: 2000, month: 5, day: 15 };
  expect(toProfileDraft({ ...start, location: ' Huế ', nickname: '  ' })).toEqual({
    ...date,
    hour: 14,
    minute: 10,
    location: 'Huế',
    nickname: '',
    gender: '男',
  });
  expect(toProfileDraft(chooseMinute(start, 'unknown'))).toEqual({
    ...date,
    location: '',
    nickname: '',
    gender: '男',
  });
});
