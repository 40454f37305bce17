/*
 * Runs births through the real chart code of the back end and checks the diagram made from them,
 * so that a change in the shape of either side shows here.
 */
import type { Profile } from '@/profiles/types';
import { basicInfoOf } from '../../../backend/chart/basicInfo';
import { readChart } from '../../../backend/chart/chart';
import { sayIn } from '../../../backend/chart/words';
import { relationDiagramOf } from './relationDiagram';

const born = (solarTime: Profile['solarTime']): Profile => {
  const profile = { id: 'a', nickname: '', gender: 1, solarTime };
  const chart = readChart(profile);
  return { ...profile, bazi: chart.bazi, basicInfo: basicInfoOf(chart, sayIn('en')) };
};
/**
 * Has no hour or minute; a test adds them where it needs a known time.
 */
const day = { year: 1990, month: 6, day: 15 };

test('pillars relate as long as they are known', () => {
  // 庚午 壬午 辛亥 甲午: the hour stands at 0, the year at 3.
  const whole = relationDiagramOf(born({ ...day, hour: 12, minute: 0 }));
  // Columns run from year to hour, while relations count from the other end: column 0 is position
  // 3, and column 3 is position 0.
  expect(whole.columns.map(({ tiangan, dizhi }) => tiangan + dizhi)).toEqual([
    '庚午',
    '壬午',
    '辛亥',
    '甲午',
  ]);
  expect(whole.tianganRelations).toEqual([{ from: 3, to: 0, label: '冲' }]);
  expect(whole.dizhiRelations).toContainEqual({ from: 3, to: 0, label: '刑' });

  // The columns are taken out because the rest is checked separately.
  const { columns, ...hourless } = relationDiagramOf(born(day));
  expect(columns.at(-1)).toEqual({ tiangan: '*', dizhi: '*', label: '时', i18nKey: 'dashboard:header.hour' });
  expect(hourless.tianganRelations).toEqual([]);
  // Without the hour, year and month still relate: both branches are 午, at positions 3 and 2.
  expect(hourless.dizhiRelations).toContainEqual({ from: 3, to: 2, label: '刑' });
  expect(hourless.isDrawable).toBe(true);

  // A date alone isn't enough: the pillars are read from basicInfo, which is absent here.
  const empty = relationDiagramOf({ id: 'a', nickname: '', gender: 1, solarTime: day });
  expect([empty.isDrawable, empty.dizhiRelations]).toEqual([false, []]);
});
