// A chart as everything else here reads it: the pillars of a birth, and who is its day master.
import {
  gods,
  SixtyCycleTime,
  type EarthBranch,
  type HeavenStem,
  type SixtyCycle,
} from '../../src/bazi/rules';
import { diZhiWuXingMap, shengXiaoPinyinMap, tianGanWuXingMap } from '../../src/bazi/Bazi';
import type { DiZhiName, TianGanName, WuXingName } from '../../src/bazi/Bazi';
import type { NatalPillarKey } from '../../src/bazi/types';
import { readBirthTime, toDatetime, type BirthClock } from './birthTime';

export const PILLAR_KEYS: readonly NatalPillarKey[] = ['年', '月', '日', '时'];

export interface BirthData extends BirthClock {
  gender: number;
  sect?: number;
  autoSouth?: boolean;
}

export interface ChartPillar {
  key: NatalPillarKey;
  pillar: SixtyCycle;
  stem: HeavenStem;
  branch: EarthBranch;
  spirits: string[];
}

export type Chart = ReturnType<typeof readChart>;

export function readChart(birth: BirthData) {
  const time = readBirthTime(birth);
  const [year, month, day, hour] = SixtyCycleTime.fromDatetime({
    datetime: toDatetime(time.trueSolarTime),
    timeOffsetAt: time.timeOffsetAt,
    dayAtMidnight: birth.sect === 2,
    south: birth.autoSouth,
  }).getSixtyCycles();
  const cycles = birth.solarTime.hour === undefined ? [year, month, day] : [year, month, day, hour];

  const names = cycles.map((cycle) => cycle.getName());
  const spirits = gods.match({ pillars: names, gender: birth.gender });
  const pillars = cycles.map((pillar, index): ChartPillar => ({
    key: PILLAR_KEYS[index]!,
    pillar,
    stem: pillar.getHeavenStem(),
    branch: pillar.getEarthBranch(),
    // Two rules may find the same one.
    spirits: [...new Set(spirits[index])],
  }));
  return {
    ...time,
    gender: birth.gender,
    pillars,
    year: pillars[0]!,
    month: pillars[1]!,
    day: pillars[2]!,
    /** The pillars in one text. */
    bazi: names.join(''),
    zodiac: Object.keys(shengXiaoPinyinMap)[year.getEarthBranch().index]!,
    /** The day master */
    me: day.getHeavenStem(),
    stems: pillars.map(({ stem }) => stem),
    hiddenStems: pillars.flatMap(({ branch }) => branch.getHiddenStems()),
  };
}

export const elementOfStem = (stem: HeavenStem): WuXingName =>
  tianGanWuXingMap[stem.getName() as TianGanName];
export const elementOfBranch = (branch: EarthBranch): WuXingName =>
  diZhiWuXingMap[branch.getName() as DiZhiName];
