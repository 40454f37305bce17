// The chart that a guest sees before signing in, made on the device. It is a preview by clock time: the place of birth
// counts only in the profile that the back end reads later.
import { DI_ZHI_LIST, getWuXingFromTiangan, isDiZhi, isTianGan } from '@/bazi/Bazi';
import { getGanZhiTime } from '@/bazi/ganZhiTime';
import { EarthBranch, gods, HeavenStem, type ShenShaName } from '@/bazi/rules';
import { getSolarTimeFromLunarTime } from '@/bazi/time';
import type { GanZhiTime } from '@/bazi/types';
import type { BirthEntry } from './birthEntry';

export interface LoginChartData {
  /** Stem and branch. The hour pillar is empty while the birth time is open. */
  pillars: Record<'year' | 'month' | 'day' | 'time', string>;
  /** The animal of the year, one character. */
  zodiac: string;
  /** Each once, by pillar. None without a birth time. */
  shensha: readonly ShenShaName[];
  /** The day stem and its element: 乙木. */
  dayMaster: string;
  /** The ten god on which the day master sits. */
  selfSittingTenGod: string;
  yearStemTenGod: string;
}

const ANIMALS = '鼠牛虎兔龙蛇马羊猴鸡狗猪';

/** Shown should a date ever be beyond the calendar. */
const SAMPLE_CHART: LoginChartData = {
  pillars: { year: '癸未', month: '己未', day: '乙巳', time: '癸未' },
  zodiac: '羊',
  shensha: [
    ...(['天德合', '月德合', '华盖', '天乙贵人', '太极贵人', '金舆', '德秀贵人'] as const),
    ...(['吊客', '驿马', '孤鸾', '十恶大败', '童子煞', '隔角煞'] as const),
  ],
  dayMaster: '乙木',
  selfSittingTenGod: '伤官',
  yearStemTenGod: '偏印',
};

export const toThreePillarLoginChart = (chart: LoginChartData): LoginChartData => ({
  ...chart,
  pillars: { ...chart.pillars, time: '' },
  shensha: [],
});

export function getLoginChart(entry: Omit<BirthEntry, 'location' | 'nickname'>): LoginChartData {
  const { dateKind, year, month, day, hasNoTime, gender } = entry;
  const clock = hasNoTime ? { hour: 12, minute: 0 } : { hour: entry.hour, minute: entry.minute };
  const time = { year, month, day, ...clock, second: 0 };
  const finish = hasNoTime ? toThreePillarLoginChart : (chart: LoginChartData) => chart;
  try {
    const solarTime = dateKind === 'lunar' ? getSolarTimeFromLunarTime(time) : time;
    return finish(chartOf(getGanZhiTime(solarTime), gender === '男' ? 1 : 0));
  } catch {
    return finish(SAMPLE_CHART);
  }
}

function chartOf(ganZhi: Required<GanZhiTime>, gender: number): LoginChartData {
  const { yearGanZhi: year, monthGanZhi: month, dayGanZhi: day, timeGanZhi: time } = ganZhi;
  const [yearStem, yearBranch] = year;
  const [dayStem, dayBranch] = day;
  const element = getWuXingFromTiangan(dayStem);
  return {
    pillars: { year, month, day, time },
    zodiac: ANIMALS.charAt(DI_ZHI_LIST.findIndex((branch) => branch === yearBranch)),
    shensha: getLoginShenSha([year, month, day, time], gender),
    dayMaster: element ? `${dayStem}${element}` : '',
    selfSittingTenGod: getFirstEarthBranchTenGod(dayStem, dayBranch),
    yearStemTenGod: getTenGod(dayStem, yearStem),
  };
}

export function getLoginShenSha(pillars: string[], gender: number): ShenShaName[] {
  return [...new Set(gods.match({ pillars, gender }).flat())];
}

/** The ten god that a stem is to the day master; empty when either is no stem. */
export function getTenGod(dayStem: string | undefined, stem: string | undefined): string {
  if (!isTianGan(dayStem) || !isTianGan(stem)) return '';
  return HeavenStem.fromName(dayStem).getTenGod(HeavenStem.fromName(stem));
}

/** The ten god of the main stem hidden in a branch. */
export function getFirstEarthBranchTenGod(dayStem: string | undefined, branch: string | undefined): string {
  if (!isDiZhi(branch)) return '';
  return getTenGod(dayStem, EarthBranch.fromName(branch).getHiddenStems()[0]?.getName());
}
