/*
 * Checks the two sources of the pillars against each other: the calculation from a birth date and
 * the text cast by the back end.
 */
import type { Profile } from '@/profiles/types';
import { pillarsOfBirth, pillarsOfChart } from './pillarsOfBirth';

const solarTime = { year: 2001, month: 1, day: 9, hour: 23, minute: 30 };
const born: Profile = { id: 'a', nickname: '', gender: 0, solarTime };

test('a chart in one line is the one that the back end has cast, where there is one', () => {
  // In the southern summer the month isn't that of the northern winter.
  expect(pillarsOfBirth(solarTime)?.zhi[1]).toBe('丑');
  // The cast month branch 未 differs from the calculated 丑, so a fallback to the calculation would
  // show.
  expect(pillarsOfChart({ ...born, bazi: '庚辰 癸未 壬申 辛亥' })).toEqual({
    tian: ['庚', '癸', '壬', '辛'],
    zhi: ['辰', '未', '申', '亥'],
  });
  // Six characters are enough for three pillars; the missing fourth becomes "*".
  const hourless = { ...born, solarTime: { year: 2001, month: 1, day: 9 }, bazi: '庚辰己丑壬申' };
  expect(pillarsOfChart(hourless)?.tian).toEqual(['庚', '己', '壬', '*']);
  expect(pillarsOfChart(born)).toBeUndefined();
});
