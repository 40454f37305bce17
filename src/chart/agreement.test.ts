import type { Profile } from '@/profiles/types';
import { basicInfoOf } from '../../backend/chart/basicInfo';
import { readChart } from '../../backend/chart/chart';
import { sayIn } from '../../backend/chart/words';
import { relationColumns, relationsAmong } from './luck/relationColumns';
import { pillarsOfBirth } from './pillars/pillarsOfBirth';
import { relationDiagramOf } from './pillars/relationDiagram';

test('pillars, relations and spirits from the back end are those that the app finds itself', () => {
  for (let birth = 0; birth < 200; birth++) {
    const time = birth % 5 === 0 ? {} : { hour: birth % 24, minute: 30 };
    const solarTime = { year: 1930 + (birth % 90), month: 1 + (birth % 12), day: 10 + (birth % 18), ...time };
    const person = { id: 'lan', nickname: 'Lan', gender: birth % 2, solarTime };
    const info = basicInfoOf(readChart(person), sayIn('en'));
    const profile: Profile = { ...person, bazi: info.八字, basicInfo: info };

    const { columns, ...drawn } = relationDiagramOf(profile);
    const own = pillarsOfBirth(solarTime);
    expect(columns.map(({ tiangan }) => tiangan)).toEqual(own?.tian);
    expect(columns.map(({ dizhi }) => dizhi)).toEqual(own?.zhi);
    expect(drawn).toMatchObject(relationsAmong(relationColumns(profile, {})));

    const spirits = Object.values(info.神煞).flat();
    expect(spirits).toEqual(expect.arrayContaining(info.神煞分析信息.flatMap(({ 神煞列表 }) => 神煞列表)));
  }
});
