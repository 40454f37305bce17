/*
 * Counts calls of a mocked compute function to tell which months are still held.
 */
import { MonthCells } from './MonthCells';

test('a month is computed once, and the ninth sends the first away, however lately that was looked at', () => {
  const compute = jest.fn(() => []);
  const months = new MonthCells(compute);
  const look = (month: number) => months.of({ year: 2025, month, day: 1 });
  for (let month = 1; month <= 8; month++) look(month);
  look(1);
  expect(compute).toHaveBeenCalledTimes(8);
  look(9);
  // Month 1 has just gone, so 2 is now the oldest one held and costs no tenth call.
  look(2);
  expect(compute).toHaveBeenCalledTimes(9);
  look(1);
  expect(compute.mock.calls.at(-1)).toEqual([2025, 1]);
});
