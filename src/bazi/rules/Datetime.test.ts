import { Datetime } from '.';

const text = ({ year, month, day, hour, minute, second }: Datetime) =>
  [year, month, day, hour, minute, second].join(' ');

test('calendar arithmetic agrees with the platform from the year 0 on', () => {
  // A step that is no whole number of days, over all the years that charts can have.
  for (let time = Date.UTC(-1, 11, 1); time < Date.UTC(3000, 0, 1); time += 98_765_432_000) {
    const date = new Date(time);
    const datetime = Datetime.fromTimestamp(time, 0);
    expect(text(datetime)).toBe(
      [
        date.getUTCFullYear(),
        date.getUTCMonth() + 1,
        date.getUTCDate(),
        date.getUTCHours(),
        date.getUTCMinutes(),
        date.getUTCSeconds(),
      ].join(' '),
    );
    expect(datetime.toUtcTimestamp()).toBe(time);
  }
});

test('an offset moves the clock, not the instant', () => {
  const instant = Date.UTC(1984, 0, 31);
  expect(text(Datetime.fromTimestamp(instant, 28_800_000))).toBe('1984 1 31 8 0 0');
});

test.each([
  [{ month: 1 }, '2024 2 29 22 30 15'],
  [{ year: 1, month: 1 }, '2025 2 28 22 30 15'],
  [{ month: -2 }, '2023 11 30 22 30 15'],
  [{ day: 30, hour: 1, minute: 30 }, '2024 3 2 0 0 15'],
  [{ day: -31 }, '2023 12 31 22 30 15'],
])('31 January 2024 22:30:15 plus %o', (amounts, expected) => {
  const start = new Datetime({ year: 2024, month: 1, day: 31, hour: 22, minute: 30, second: 15 });
  expect(text(start.add(amounts))).toBe(expected);
});
